#include "campaign/rewards/adventure_reward_window.h"

#include "campaign/levels/adventure_helper.h"
#include "campaign/levels/adventure_manager.h"
#include "campaign/map/adventure_window.h"
#include "content/joined_words.h"
#include "content/language_manager.h"
#include "model/item/reward_info.h"
#include "model/rows.h"
#include "player/team_manager.h"
#include "schema/tables/campaign_rows.wire.h"
#include "ui/change_colors.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(AdventureRewardWindow)
DEFINE_VIEW(AdventureSelectUI)
DEFINE_VIEW(AdventureStarWindow)

void AdventureRewardWindow::OnRegisterEvent() {
    whileOpen += TeamManager::Instance->actionTeamPropertyChange.add([this](AttributeName, int, int) { RefreshUI(); });
}

void AdventureRewardWindow::RefreshUI() {
    using LanguageManager::GetLanguage;
    constexpr int starRewards = 289, allClaimed = 290, campaign = 292;
    const std::string title = GetLanguage(campaign) + ModeCaption(mAdventureMode);
    const int stars = AdventureManager::Instance->GetAdventureStar(mAdventureMode);
    const AdventureRewardData* next = AdventureManager::NextStep(mAdventureMode);
    const bool reached = next && stars >= next->needStar;

    mLabDes->setText(title + GetLanguage(starRewards));
    mLabDes->object().setActive(next != nullptr);
    mLabAll->setText(GetLanguage(allClaimed, title));
    mLabAll->object().setActive(!next);
    mTrReward->setActive(reached);
    if (next) {
        mLabStar->setText(engine::join(std::min(stars, next->needStar), '/', next->needStar));
        mLabStar->setColor(reached ? engine::rgb(0x7ddc6a) : lossColor);
    }
    const auto* shown = next ? next : row<AdventureRewardData>(AdventureManager::ClaimedStep(mAdventureMode));
    if (const RewardPtr reward =
            shown ? RewardInfo::NewRewardInfo(AdventureManager::RewardOfStep(*shown, mAdventureMode)) : nullptr)
        GameUtils::RefreshFinalItemUI(*this, mGrid, reward->GetAwardItemList(), mFinalItemUIList, 1);
}

void AdventureRewardWindow::OnClickReward() {
    constexpr int allClaimed = 3061;
    GameUtils::PlaySound("click");
    const AdventureRewardData* next = AdventureManager::NextStep(mAdventureMode);
    if (!next) return GameNotice::ShowNotcie(allClaimed);
    if (AdventureManager::Instance->GetAdventureStar(mAdventureMode) < next->needStar) return;
    AdventureManager::Instance->AdventureReward(mAdventureMode);
}

void AdventureRewardWindow::OnClickBuStar() {
    UIManager::Instance()->OpenWindowByParam<AdventureStarWindow>(mAdventureMode);
    OnClickClose();
}

void AdventureRewardWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

// ---- the chapters

void AdventureSelectUI::OnShow(const ChapterPtr& chapter) {
    mLabName->setText(GameUtils::JoinWords(engine::join(chapter->ConfigID(), '.'), chapter->Name()));
    if (GetMode) mLabStar->setText(engine::join('(', chapter->GetPassStar(GetMode()), "/60)"));
}

void AdventureSelectUI::OnClickChapter() {
    GameUtils::PlaySound("click");
    if (actionClickChapter) actionClickChapter(Data());
}

void AdventureStarWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::Independent);
    mScroll->WireCells<AdventureSelectUI>([this](AdventureSelectUI& cell) {
        cell.actionClickChapter = [this](const ChapterPtr& chapter) { OnClickChapter(chapter); };
        cell.GetMode = [this] { return mAdventureMode; };
    });
}

void AdventureStarWindow::OnOpenWindow() {
    AdventureManager& campaign = *AdventureManager::Instance;
    std::vector<ChapterPtr> chapters;
    for (int id = AdventureManager::lastQueriedChapter; id >= 1; --id) {
        const auto* data = row<AdventureChapterData>(id);
        if (data && data->needLevel <= TeamManager::Instance->Level() && campaign.HasOpenChapter(mAdventureMode, id))
            chapters.push_back(campaign.FindChapterInfo(id));
    }
    mScroll->ShowList(chapters);
}

void AdventureStarWindow::OnClickChapter(ChapterPtr chapter) {
    AdventureHelper::Instance().mChapterInfoStar = chapter;
    UIManager::Instance()->OpenWindowByParam<AdventureWindow>({std::move(chapter)});
    Close();
}

void AdventureStarWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
