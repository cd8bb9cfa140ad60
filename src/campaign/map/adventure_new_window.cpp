#include "campaign/map/adventure_new_window.h"

#include "campaign/levels/adventure_helper.h"
#include "campaign/levels/adventure_manager.h"
#include "campaign/map/adventure_camera.h"
#include "campaign/map/adventure_window.h"
#include "campaign/rewards/adventure_gold_windows.h"
#include "campaign/rewards/adventure_reward_window.h"
#include "content/joined_words.h"
#include "content/language_manager.h"
#include "kit/unlocks.h"
#include "player/team_manager.h"
#include "schema/tables/campaign_rows.wire.h"
#include "ui/change_colors.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(AdventureNewWindow)

constexpr float pointListIn = 0, pointListOut = -900;

AdventurePtr& AdventureNewWindow::Selected() { return AdventureHelper::Instance().mAdventure; }

void AdventureNewWindow::OnInitWindow() {
    for (const auto& cell : mListAdventureUI) Wire(*cell);
    mAnimationReward->playAutomatically = false;
}

void AdventureNewWindow::OnRegisterEvent() {
    AdventureManager& campaign = *AdventureManager::Instance;
    whileOpen += campaign.actionChapterUpdate.add([this](AdventureMode mode, const ChapterPtr& chapter) {
        if (!AdventureHelper::Instance().mChapterInfo) showFurthestPoint();
        if (mode == AdventureHelper::Instance().mNowMode) onChapterChanged(chapter->ConfigID());
    });
    whileOpen +=
        campaign.actionAdventureUpdate.add([this](const AdventurePtr& level) { onChapterChanged(level->ChapterID()); });
    whileOpen += campaign.actionAdventureModeUpdate.add([this](AdventureMode) { refreshRewards(); });
    whileOpen += TeamManager::Instance->actionTeamPropertyChange.add([this](AttributeName name, int, int) {
        if (AdventureManager::ModeOfClaimed(name)) RefreshStarReward();
        if (name == AttributeName::adventure_gold || name == AttributeName::adventure_gold_flag) RefreshGoldReward();
    });
}

void AdventureNewWindow::OnOpenWindow() {
    const AdventureHelper& chosen = AdventureHelper::Instance();
    if (!chosen.mChapterInfo) {
        showFurthestPoint();
        PlacePagesOut(pointListOut);
    }
    Page().IsSweep(false);
    RefreshBtn();
    if (chosen.mChapterInfoStar)
        UIManager::Instance()->OpenWindowByParam<AdventureWindow>({chosen.mChapterInfoStar});
    else
        RefreshChapter();
    refreshRewards();
}

void AdventureNewWindow::showFurthestPoint() {
    AdventureManager& campaign = *AdventureManager::Instance;
    if (const AdventurePtr level = campaign.GetFarAdventure(AdventureHelper::Instance().mNowMode))
        mLabChapterName2->setText(
            GameUtils::JoinWords(campaign.ChapterName(level->ChapterID()), LevelId::Point(level->ConfigID())));
}

void AdventureNewWindow::onChapterChanged(int chapter) {
    const AdventureHelper& chosen = AdventureHelper::Instance();
    if (chosen.openedAdventureWindow || !chosen.mChapterInfo || chosen.mChapterInfo->ConfigID() != chapter) return;
    if (!chosen.mChapterInfoStar) RefreshChapter();
    refreshRewards();
}

// ---- the levels of a point

void AdventureNewWindow::RefreshChapter() {
    AdventureHelper& chosen = AdventureHelper::Instance();
    if (!chosen.mChapterInfo) return;
    const std::string name = GameUtils::JoinWords(chosen.mChapterInfo->Name(), chosen.mIndex);
    mLabChapterName->setText(name);
    mLabChapterName2->setText(name);

    const std::vector<AdventurePtr> levels = chosen.mChapterInfo->GetAdventures(chosen.mNowMode, chosen.mIndex);
    if (!levels.empty() && chosen.TakeAdvance()) chosen.mAdventure = levels.back();
    for (std::size_t i = 0; i < mListAdventureUI.size(); ++i) {
        mListAdventureUI[i]->object().setActive(i < levels.size());
        if (i < levels.size()) mListAdventureUI[i]->SetData(int(i), levels[i], true);
    }
    RefreshAdventure();
    ShowLeftPage(true, pointListIn);
}

void AdventureNewWindow::DropChoice() {
    AdventureHelper::Instance().mChapterInfo.reset();
    ShowLeftPage(false, pointListOut);
}

void AdventureNewWindow::Leave() {
    AdventureHelper::Instance().Clear();
    TeamManager::Instance->ChangeStage(StageType::TownStage);
}

// ---- modes

void AdventureNewWindow::RefreshBtn() {
    constexpr int campaignText = 292, hellShownFrom = 62;
    constexpr std::array sprites = {"mx-anpt", "mx-anjy", "mx-ansl"};
    const AdventureMode mode = AdventureHelper::Instance().mNowMode;
    mLabTitle->setText(LanguageManager::GetLanguage(campaignText) + ModeCaption(mode));
    for (std::size_t i = 0; i < sprites.size(); ++i) {
        mTrBtnList[i]->setSprite(engine::join(sprites[i], AdventureMode(i + 1) == mode ? "02" : "01"));
        mTrBtnList[i]->setNaturalSize();
    }
    mTrBtnList.back()->object().setActive(TeamManager::Instance->Level() >= hellShownFrom);
}

void AdventureNewWindow::ChangeMode(AdventureMode mode) {
    if (mode == AdventureHelper::Instance().mNowMode) return;
    HidePages();  // they show levels of the other mode
    AdventureHelper::Instance().SetNowMode(mode);
    AdventureManager& campaign = *AdventureManager::Instance;
    campaign.QueuryChapter(mode);
    showFurthestPoint();
    RefreshBtn();
    RefreshStarReward();
    const AdventurePtr furthest = campaign.GetFarAdventure(mode);
    AdventureCamera::ResetTargetPos(furthest ? furthest->ChapterID() : 1);
}

void AdventureNewWindow::OnClickNormal() {
    GameUtils::PlaySound("page");
    ChangeMode(AdventureMode::normal);
}

void AdventureNewWindow::OnClickDiff() {
    GameUtils::PlaySound("page");
    ChangeMode(AdventureMode::diff);
}

void AdventureNewWindow::OnClickBoss() {
    GameUtils::PlaySound("page");
    if (CheckUnlocked(FunType::adventure_boss)) ChangeMode(AdventureMode::hell);
}

// ---- star rewards and daily gold

void AdventureNewWindow::refreshRewards() {
    RefreshStarReward();
    RefreshGoldReward();
}

void AdventureNewWindow::RefreshStarReward() {
    const AdventureMode mode = AdventureHelper::Instance().mNowMode;
    const AdventureRewardData* step = AdventureManager::NextStep(mode);
    const int stars = AdventureManager::Instance->GetAdventureStar(mode);
    const bool reached = step && stars >= step->needStar;
    mLabStarFinish->object().setActive(!step);
    mLabStarReward->object().setActive(step != nullptr);
    GameUtils::setGrey(&mSprReward->object(), !step);
    if (step) {
        mLabStarReward->setText(engine::join(stars, '/', step->needStar));
        mLabStarReward->setColor(reached ? engine::Color() : lossColor);
    }
    if (reached) {
        mAnimationReward->play();
    } else {
        mAnimationReward->stop();
        mAnimationReward->object().setLocalEuler(Vec3(0));
    }
}

void AdventureNewWindow::RefreshGoldReward() {
    constexpr int firstPayingLevel = 10106;
    const TeamManager& team = *TeamManager::Instance;
    const bool taken = team.AdventureGoldFlag();
    mSprGoldReward->object().setActive(
        AdventureManager::Instance->HasOpenAdventure(AdventureMode::normal, firstPayingLevel));
    mTrGoldRewardFlag->setActive(taken);
    mTrGoldRewardDot->setActive(!taken);
    mLabGoldReward->object().setActive(!taken);
    mLabGoldReward->setText(team.AdventureGold());
    mSprGoldReward->setGrey(taken);
}

void AdventureNewWindow::OnClickStarReward() {
    GameUtils::PlaySound("click");
    if (!CheckStarRewardsLeft()) return;
    HidePages();
    UIManager::Instance()->OpenWindowByParam<AdventureRewardWindow>(AdventureHelper::Instance().mNowMode);
}

void AdventureNewWindow::OnClickGoldReward() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->OpenWindow<AdventureGoldWindow>();
}

}  // namespace game
