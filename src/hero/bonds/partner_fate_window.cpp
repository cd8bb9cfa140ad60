/*
 * Fills the window of one bond and leads on to the mercenary run that raises it. OnOpenWindow
 * swaps the bond it was opened with for the team's own, writes the heroes, levels and first stat,
 * and has ShowReward list what the next level gives. The run named in the text and the one opened
 * by the challenge button are both level + 2, so the two must change together.
 */
#include "hero/bonds/partner_fate_window.h"

#include "content/joined_words.h"
#include "content/language_manager.h"
#include "content/time_texts.h"
#include "doors/mercenary.h"
#include "engine/base/log.h"
#include "hero/bonds/partner_fate_ui.h"
#include "model/hero/partner_fate_info.h"
#include "model/item/reward_info.h"
#include "model/rows.h"
#include "player/team_manager.h"
#include "schema/tables/client_rows.wire.h"
#include "schema/tables/hero_rows.wire.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(PartnerFateWindow)

void PartnerFateWindow::OnOpenWindow() {
    using LanguageManager::GetLanguage;
    // The bond passed in may be outdated, so it is looked up again by config id. If that finds
    // nothing, info stays null: the labels are left alone and OnClickChallenge only plays its
    // sound.
    if (info) info = TeamManager::Instance->GetPartnerFate(info->ConfigID());  // as it is now
    if (!info) return;
    const int level = info->level;
    mLabName->setText(info->Name());
    mLabLevelTitle->setText(GameUtils::Caption(GetLanguage(level ? 410264 : 410263)));
    mLabNowLevel->setText(level ? GameUtils::GetLevelString(level) : engine::join("[dd2121]", GetLanguage(115), "[-]"));
    mLabNextLevel->setText(GameUtils::GetLevelString(level + 1));

    ShowBondHeads(mListHeadUI, *info);
    ShowReward();

    const FateStat stat(*info);
    if (!stat.name.empty()) {
        mLabProperty->setText(GameUtils::Caption(stat.name));
        mLabNowProperty->setText(stat.now);
    }
    mLabNextProperty->object().setActive(!stat.next.empty());
    mLabNextProperty->setText(stat.next);

    const auto* notice = row<GameNoticeData>(level ? 3040 : 3039);
    const std::string run = engine::join("[89ff36]", Door::MercenaryName(level + 2), "[-]");
    mLabDes->setText(engine::join("[dbdbdb]", notice ? LanguageManager::Format(notice->info, {run}) : "", "[-]"));
}

void PartnerFateWindow::ShowReward() {
    const auto* next = info->GetRankData(info->level + 1);
    // Without a row for the next level the grid is still refreshed, with an empty list instead of
    // a reward.
    const RewardPtr reward = next ? RewardInfo::NewRewardInfo(next->rewardID) : nullptr;
    GameUtils::RefreshFinalItemUI(*this, mGridReward, reward ? reward->GetAwardItemList() : std::vector<IconPtr>(),
                                  cells, 1);
}

void PartnerFateWindow::OnClickChallenge() {
    GameUtils::PlaySound("click");
    if (info) ToMercenary(info->level + 2);
}
void PartnerFateWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
