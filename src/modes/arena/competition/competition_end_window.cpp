#include "modes/arena/competition/competition_end_window.h"

#include "core/game_setting.h"
#include "doors/arena.h"
#include "model/item/item_info.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(CompetitionEndWindow)

void CompetitionEndWindow::OnInitWindow() {
    BattleEndWindow::OnInitWindow();
    SetUIFlag(UIFlagType::FullScreen, false);
}

void CompetitionEndWindow::OnRegisterEvent() {
    whileOpen +=
        GameSetting::actionChallengeCombatAutoChange.add([this](bool on) { mLabAuto->object().setActive(on); });
}

void CompetitionEndWindow::OnOpenWindow() {
    ShowOutcome(msg.win);
    game::ShowOutcome({.labelBacks = mSprLabBks}, msg.win);
    mLabHonor->setText(msg.honor);
    mLabLastLiansheng->setText(msg.nowPoint - msg.addPoint);
    mLabNowLiansheng->setText(msg.nowPoint);
    std::vector<ItemPtr> items;
    for (const NFMsg::MsgRewardItem& reward : msg.rewarditem)
        if (ItemPtr item = ItemInfo::NewItemInfo(reward.config, reward.num)) items.push_back(std::move(item));
    GameUtils::RefreshFinalItemUI(*this, mGridItem, items, mFinalItemUIList, 1);

    const bool automatic = GameSetting::ChallengeCombatAuto;
    mLabAuto->object().setActive(automatic);
    automatic ? return_.Start() : return_.Stop();
}

void CompetitionEndWindow::OnUpdate() {
    constexpr int nextMatchIn = 65233;
    if (return_.Due(IsLeftAside(), mLabAuto, nextMatchIn)) Door::EnterCompetition();
}

void CompetitionEndWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    return_.Stop();
    Door::EnterCompetition();
}

void CompetitionEndWindow::OnClickStopAuto() {
    GameUtils::PlaySound("click");
    GameSetting::ChallengeCombatAuto = false;
}

}  // namespace game
