// One card on the screen. Its sources: battle_skill_card (its face), card_gestures (press, drag, let go).
#pragma once
#include "battle/play/screen/battle_skill_ctr.h"
#include "engine/scene/tween.h"
#include "engine/ui/view.h"
#include "ui/tutorial_copy.h"

namespace game {

enum class SkillCardState { Normal = 0, InActive = 1, Replay = 2 };

class BattleSkillCard : public ui::View, public ITutorialCleanacble {
public:
    DECLARE_VIEW(BattleSkillCard)
    UI(Panel, mUIPanel)
    UI(Sprite, career)
    UI(Sprite, icon)
    UI(Label, nameLabel)
    UI(Label, desc)
    UI(Sprite, frame)
    UI(Label, mpLab)
    UI(Node, hlFrame)  // it is pressed
    UI(Node, forbid)   // it is locked
    UI(Node, effect)
    UI(Node, xiaohui)  // it is lost at the end of the round
    UI(Node, shaohui)  // it burns when it is played

    virtual void Init(BattleSkillSelectUI& hand, const BattleSkillInst& card, int currMp, int costAdd);
    void CopyFrom(const engine::Component& raw) override;
    void ChangeState(const BattleSkillInst& card);  // its flags and its extra cost
    void CheckMp(int currMp, int costAdd);
    void CardActiveState(SkillCardState state);
    void SetDepth(int depth);
    void ShowNameWithin(float seen);  // the next card covers what is right of that

    const BattleSkillInst& SkillInst() const { return saveInst; }
    std::int64_t ID() const { return saveInst.ID; }
    int ConfigId() const { return saveInst.ConfigID; }
    std::optional<int> Cost() const;  // none: its owner has no such skill
    bool CanUseCard() const;          // somebody of its career is left
    float Age() const;                // game seconds since it was set up

    // ---- motion, in the hand's space. Each replaces the one of its kind that still runs.
    engine::tween::Motion& MoveTo(engine::Vec3 place, float seconds);
    engine::tween::Motion& TurnTo(float degrees, float seconds);  // as far as the number says, also beyond a turn
    engine::tween::Motion& ScaleTo(float scale, float seconds);
    void Burn();  // and fade
    float Angle() const { return angle_; }
    engine::Vec3 home{0};  // its place on the arc

    // ---- gestures
    UI_EVENT(press, OnPress, bool)
    UI_EVENT(drag, OnDrag)
    UI_EVENT(release, OnRelease)
    void OnCardSelect();
    void OnCardUnselect(float pressedX);  // it makes room for the card that is pressed there
    void OnCardReset();                   // puts it back, if it is pressed
    bool IsDragOut() const { return bDragOut; }
    engine::Handle<BattleSkillSelectUI> ctr;

private:
    void showFace();
    void OnPreviewSkill();
    void OffPreviewSkill();
    void lookUnder(engine::Vec2 finger);
    void restAlpha();

    BattleSkillInst saveInst;
    const SkillData* skill = nullptr;
    SkillCardState mState = SkillCardState::Normal;
    double initTime = 0;
    float angle_ = 0;
    int cardDepth = 0;
    engine::Handle<engine::tween::Motion> move_, turn_, scale_;
    engine::Handle<Node> flames_;

    bool bSelect = false, bDragOut = false;
    int finger_ = -1;
    engine::Handle<engine::Tracked> hoverActor;
    int hoverPos = -1;
};

// The large copy of the pressed card, with its owner and what its marks mean.
class BattleSkillCardCenter : public BattleSkillCard {
public:
    DECLARE_VIEW(BattleSkillCardCenter)
    UI(Node, actorNode)
    UI(Sprite, actorFrame)
    UI(Sprite, actorIcon)
    UI(Node, xiaohuiDescription)
    UI(Label, xiaohuiDes)
    UI(Label, xiaohuiName)
    UI(Node, shaohuiIcon)
    UI(Node, xiaohuiIcon)

    void Init(BattleSkillSelectUI& hand, const BattleSkillInst& card, int currMp, int costAdd) override;
    void CopyFrom(const engine::Component& raw) override;

private:
    void InitActor(std::int64_t actorId);
};

}  // namespace game
