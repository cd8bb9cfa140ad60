// Plays the war's pending events on the map, one after another. Each is applied to the war when it has been shown, and
// before the next one starts; one whose mob or team is missing ends at once.
#pragma once
#include "modes/goddess/goddess_war.h"
#include "ui/motion/curve.h"
#include "ui/view_base.h"

namespace game {

class GoddessMapView;

class GoddessEventPlayer {
public:
    // `changed` runs when the playing begins, after each event, and when all are played.
    void Init(GoddessMapView& map, std::function<void()> changed);
    void Play();  // unless it does already
    void Stop();  // what is pending stays so
    bool IsPlaying() const { return bool(run_); }
    void LocateSrollTo(int cell, Curve::Done then);

private:
    using Sprite = engine::ui::Sprite;
    void playNext();
    void OnClipOver(int combatTeamIndex = 0);
    Curve::Done whileRunning(Curve::Done then) const;  // for other windows, which may outlast the playing

    void play(const NFMsg::GoddessMobAddAck& born);
    void play(const NFMsg::GoddessMobMoveAck& step);
    void play(const NFMsg::GoddessMobAttackAck& attack);
    void play(const NFMsg::GoddessCombatStartAck& start);
    void play(const NFMsg::GoddessCombatEndAck& end);
    void play(const NFMsg::GoddessWarOverAck& over);
    void awaitFightEnd();
    void showWinner(const NFMsg::GoddessCombatEndAck& end);

    void SetMobInfo(const GoddessMob& mob);
    void hideCell(int cell);
    void move(Sprite& icon, engine::Vec2 to, Curve::Done then, float delay = 0, Ease::Type ease = Ease::Type::Smooth);
    void scale(Sprite& icon, Ease::Type ease, float from, float to, float seconds, Curve::Done then = {});
    void ShowDamage(int damage);

    GoddessMapView* map_ = nullptr;
    std::function<void()> changed_;
    std::shared_ptr<void> run_;
    CurveCtrl curves_;
    const std::int64_t curveMoveScroll = Curve::GenerInstanceID(), curveDamage = Curve::GenerInstanceID(),
                       curveLose = Curve::GenerInstanceID();
};

}  // namespace game
