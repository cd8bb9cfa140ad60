// What the two events with fights share: winter and new year.
#pragma once
#include "battle/play/results/battle_end_window.h"
#include "schema/common.wire.h"
#include "social/ranks/views/rank_page.h"
#include "ui/items/icon_grid.h"

namespace game {

enum class BattleType;

// Both fight with the same saved formation.
bool HasEventFormation();
void OpenEventFormation(BattleType battle, int confirmText, std::function<void()> saved = {});
inline constexpr int saveFormationText = 95, noFormationQuestion = 3104;

// Heirs' layouts are "like" EventEndWindow.
class EventEndWindow : public BattleEndWindow {
public:
    using Self = EventEndWindow;
    UI(Label, mLabPoint)
    UI(Grid, mGrid)
    UI_LIST(Sprite, mSprLabBks, {1})

    void OnCloseWindow() override;

protected:
    void ShowResult(bool won, int points, const std::vector<NFMsg::MsgRewardItem>& rewards);
    std::function<void()> callback;  // runs once, however the window closes

private:
    GameUtils::FinalItemUIs finalItemList;
};

// A plain list: nobody can be chosen or liked. Heirs' layouts are "like" EventRankPage.
class EventRankPage : public RankPage {};

}  // namespace game
