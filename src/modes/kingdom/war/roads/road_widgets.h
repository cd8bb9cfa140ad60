// What stands on a road of the war map: a tower at each end, and between them the two teams that fight now.
#pragma once
#include <optional>

#include "engine/scene/clips.h"
#include "modes/kingdom/war/kingdom_war.h"
#include "ui/view_base.h"

namespace game {

class SimpleBtn;

void PlayWarReplay(const NFMsg::KingdomWarCombat& combat);
// The crest of a side, with the word that belongs below it.
void ShowWarVerdict(engine::ui::Sprite& crest, bool won, engine::ui::Node& winWord, engine::ui::Node& loseWord);
void InitWarTab(SimpleBtn& tab, std::function<void()> tapped);

class KingdomWarTowerUI : public engine::ui::View {
public:
    DECLARE_VIEW(KingdomWarTowerUI)
    UI(Sprite, mSprTower)
    UI(Node, mTrTeam)  // the first one that stands here
    UI(Sprite, mSprIcon)
    UI(Label, mLabName)
    UI(Label, mLabTeamIdx)
    UI(Label, mLabCount)
    UI(Node, mTrPlural)
    UI_VALUE(int, Road, 1)
    UI_VALUE(bool, Own, true)
    UI_ON(OnClickRoad)

    void SetTower(const NFMsg::KingdomWarTower& tower);
};

class KingdomWarBattleUI : public engine::ui::View {
public:
    DECLARE_VIEW(KingdomWarBattleUI)
    UI(engine::ClipPlayer, mAnima)
    UI(Node, mTrPlayer1)  // own
    UI(Label, mLabName1)
    UI(Sprite, mSprIcon1)
    UI(Label, mLabTeam1)
    UI(Node, mTrCup1)
    UI(Node, mTrPlayer2)  // the enemy's
    UI(Label, mLabName2)
    UI(Sprite, mSprIcon2)
    UI(Label, mLabTeam2)
    UI(Node, mTrCup2)
    UI(Node, mTrBattle)
    UI_VALUE(int, Road, 1)
    UI_VALUE(Vec2, start_pos_1, Vec2(0))
    UI_VALUE(Vec2, end_pos_1, Vec2(0))
    UI_VALUE(Vec2, start_pos_2, Vec2(0))
    UI_VALUE(Vec2, end_pos_2, Vec2(0))
    UI_ON(OnClickCombat)
    UI_EVENT(finished, OnFinishAnima)

    // The result of the fight before is played first. `shown` runs when this one appears.
    void SetCombat(const NFMsg::KingdomWarCombat& combat, std::function<void()> shown = {});
    void SetResult(WarSituation result);  // played when the next fight comes, or after the time a fight takes to watch
    void Clear();
    void onUpdate() override;

private:
    enum ClipNumber { walkIn = 1, ownWins = 2, enemyWins = 3 };
    void play(ClipNumber clip);
    void playResult();
    void showTeams(bool arrived);

    std::optional<NFMsg::KingdomWarCombat> msg;
    std::function<void()> callback;  // when the clip ends
    WarSituation Result = WarSituation::undecided;
    bool IsInAnima = false, walkingIn_ = false;
    float wait_time = 0;
};

}  // namespace game
