#include "campaign/map/adventure_window.h"

#include "campaign/levels/adventure_helper.h"
#include "campaign/levels/adventure_manager.h"
#include "campaign/rewards/adventure_reward_window.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(AdventureWindow)

constexpr float chapterListIn = 190, chapterListOut = -500, chapterListAtFirst = -300;

AdventurePtr& AdventureWindow::Selected() { return AdventureHelper::Instance().mAdventureStar; }

void AdventureWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::Independent);
    mSollAdventure->WireCells<AdventureUI>([this](AdventureUI& cell) { Wire(cell); });
}

void AdventureWindow::OnSetWndParamList(const WndParam& param) {
    CurChapter = param.as<Param>().chapter;
    if (!CurChapter) CurChapter = AdventureHelper::Instance().mChapterInfoStar;
}

void AdventureWindow::OnRegisterEvent() {
    AdventureManager& campaign = *AdventureManager::Instance;
    whileOpen += campaign.actionChapterUpdate.add([this](AdventureMode mode, const ChapterPtr& chapter) {
        if (mode == AdventureHelper::Instance().mNowMode && chapter == CurChapter) RefreshChapter();
    });
    whileOpen += campaign.actionAdventureUpdate.add([this](const AdventurePtr& level) {
        if (CurChapter && CurChapter->ConfigID() == level->ChapterID()) RefreshChapter();
    });
    AdventureHelper::Instance().openedAdventureWindow = true;
}

void AdventureWindow::OnUnRegisterEvent() { AdventureHelper::Instance().openedAdventureWindow = false; }

void AdventureWindow::OnOpenWindow() {
    AdventureHelper::Instance().mChapterInfoStar.reset();
    if (!CurChapter) PlacePagesOut(chapterListAtFirst);
    Page().IsSweep(false);
    RefreshChapter();
}

void AdventureWindow::RefreshChapter() {
    if (!CurChapter) return;
    AdventureHelper& chosen = AdventureHelper::Instance();
    const std::vector<AdventurePtr> levels = CurChapter->GetAdventures(chosen.mNowMode);
    mLabChapterName->setText(CurChapter->Name());
    mSollAdventure->ShowList(levels);
    if (!std::ranges::count(levels, Selected())) Selected().reset();  // chosen in another chapter, or another mode
    if (!levels.empty()) {
        if (chosen.TakeAdvance()) Selected() = levels.back();
        mSollAdventure->MoveTo(Selected() ? Selected() : levels.back());
    }
    Page().starChapterInfo = CurChapter;
    RefreshAdventure();
    ShowLeftPage(true, chapterListIn);
}

void AdventureWindow::DropChoice() {
    CurChapter.reset();
    ShowLeftPage(false, chapterListOut, [this] { Close(); });
}

void AdventureWindow::OnClickStarReward() {
    GameUtils::PlaySound("click");
    if (CheckStarRewardsLeft())
        UIManager::Instance()->OpenWindowByParam<AdventureRewardWindow>(AdventureHelper::Instance().mNowMode);
}

}  // namespace game
