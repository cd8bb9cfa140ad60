#include "modes/legend/challenge/legend_war_combat_end_window.h"

#include "battle/play/results/result_widgets.h"
#include "engine/base/log.h"
#include "model/item/item_info.h"
#include "model/item/reward_info.h"
#include "modes/legend/challenge/legend_contest_record_window.h"
#include "player/team_manager.h"
#include "schema/tables/contest_rows.wire.h"
#include "ui/notice/toasts.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(LegendWarCombatEndWindow)

static void showLegendChange(ui::Label& first, ui::Sprite& arrow, ui::Label& second, int before, int after,
                             bool better) {
    first.setText(before);
    arrow.setSprite(better ? "sj-jt" : "sj-jt2");
    second.setText(better ? engine::join("[39e12f]", after, "[-]") : std::to_string(after));
    arrow.object().setActive(before != after);
    second.object().setActive(before != after);
}

void LegendWarCombatEndWindow::OnOpenWindow() {
    if (!param_.result) return;
    const auto& [msg, rawRank, rawPoint] = *param_.result;
    const bool won = msg.win >= Legend::winsNeeded;
    mAnimation->stop();
    mAnimation->play();
    ShowOutcome({labTitle, sprTitleLine, sprBG, {trWin}, {trLose}, sprLines}, won);
    showLegendChange(*labRawPoint, *sprArrow1, *labCurPoint, rawPoint, msg.point, msg.point > rawPoint);
    showLegendChange(*labRawRank, *sprArrow2, *labCurRank, rawRank, msg.rank, msg.rank < rawRank);
    showReward(won);
}

void LegendWarCombatEndWindow::showReward(bool won) {
    const LegendParamData& rules = LegendParamData::Instance;
    const RewardPtr reward = RewardInfo::NewRewardInfo(won ? rules.winReward : rules.loseReward);
    const std::vector<ItemInfoPtr> items = reward ? reward->GetAwardItems() : std::vector<ItemInfoPtr>();
    labGetGold->setText(items.size() > 0 ? items[0]->Count() : 0);
    labGetPoint->setText(items.size() > 1 ? items[1]->Count() : 0);
    if (!std::exchange(param_.showReward, false)) return;
    for (const ItemInfoPtr& item : items)
        GameNotice::ShowAchieve(
            {item->Icon(), item->Name(), item->Count(), item->Quality(), item->ItemType(), item->Value()});
}

void LegendWarCombatEndWindow::OnClickRecord() {
    GameUtils::PlaySound("click");
    if (!param_.result) return;
    const NFMsg::LegendWarCombatResultAck& msg = param_.result->msg;
    const LegendSeries series{{.myicon = TeamManager::Instance->Head(),
                               .myname = TeamManager::Instance->name,
                               .othericon = param_.opponent.head,
                               .othername = param_.opponent.name,
                               .otherscore = msg.lose,
                               .myscore = msg.win,
                               .isAtker = 1},
                              Legend::BattlesOfResult(msg.vidID)};
    if (!series.battles.empty()) UIManager::Instance()->OpenWindowByParam<LegendContestRecordWindow>({series});
}

void LegendWarCombatEndWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
