#include "campaign/map/adventure_map_window.h"

#include "campaign/levels/adventure_helper.h"
#include "campaign/levels/adventure_manager.h"
#include "campaign/map/adventure_camera.h"
#include "campaign/map/adventure_new_window.h"
#include "campaign/map/adventure_stage.h"
#include "campaign/rewards/adventure_gold_windows.h"
#include "kit/currency/currency_window.h"
#include "kit/unlocks.h"
#include "player/team_manager.h"
#include "ui/notice/game_notice.h"
#include "ui/notice/pop_queue.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(AdventureMapWindow)

void AdventureMapWindow::OnInitWindow() {
    mTrAnima->setActive(false);
    mAdventureMapUI->object().setActive(false);
}

void AdventureMapWindow::OnSetWndParamList(const WndParam& param) {
    const auto& [mode, level] = param.as<Param>();
    AdventureManager& campaign = *AdventureManager::Instance;
    AdventureHelper& chosen = AdventureHelper::Instance();
    chosen.mNowMode = mode;
    chosen.mAdventure = level ? campaign.FindAdventureInfo(level) : nullptr;
    chosen.mChapterInfo = chosen.mAdventure ? campaign.FindChapterInfo(LevelId::Chapter(level)) : nullptr;
    if (chosen.mAdventure) chosen.mIndex = LevelId::Point(level);
}

WndParam AdventureMapWindow::OnGetWndParamList() const {
    const AdventureHelper& chosen = AdventureHelper::Instance();
    return Param{chosen.mNowMode, chosen.mAdventure ? chosen.mAdventure->ConfigID() : 0};
}

void AdventureMapWindow::OnOperateRelatedWindow() {
    UIManager::Instance()->OpenRelatedWindow<AdventureNewWindow>(this);
    CurrencyWindow::OpenFor(*this, CurrencyType::OnlyVP);
}

void AdventureMapWindow::OnRegisterEvent() {
    AdventureManager& campaign = *AdventureManager::Instance;
    const auto refresh = [this](const auto&...) { RefreshMap(); };
    whileOpen += campaign.actionAdventureModeUpdate.add(refresh);
    whileOpen += campaign.actionChapterUpdate.add(refresh);
    whileOpen += campaign.actionAdventureUpdate.add(refresh);
    whileOpen += AdventureHelper::Instance().actionUpdateNowMode.add(refresh);
    whileOpen += TeamManager::Instance->actionResetClearData.add([this](bool) { query(); });
    whileOpen += GameNotice::actionFinishNoticeTip.add([this] { showGoldRise(); });
}

void AdventureMapWindow::OnOpenWindow() {
    mTrFlag->setActive(false);
    mTrFlag2->setActive(false);
    query();
}

void AdventureMapWindow::query() {
    const AdventureHelper& chosen = AdventureHelper::Instance();
    AdventureManager::Instance->QueuryChapter(chosen.mNowMode);
    AdventureManager::Instance->QueuryAdventure(chosen.mNowMode, chosen.mChapterInfo);
}

void AdventureMapWindow::OnUpdate() {
    for (const auto& label : mListMapUI) label->UpdatePosition();
}

void AdventureMapWindow::OnSSSrag() { AdventureCamera::FollowFinger(); }

void AdventureMapWindow::makeLabels() {
    if (!AdventureMapSystem::Instance) return;
    const auto& points = AdventureMapSystem::Instance->GetPointList();
    for (std::size_t i = 0; i < points.size(); ++i) {
        if (i == mListMapUI.size())
            mListMapUI.emplace_back(engine::copy(mAdventureMapUI->object(), &object()).get<AdventureMapUI>());
        const int counted = points[i].index - 1;
        mListMapUI[i]->actionClickChapter = OnClickChapter;
        mListMapUI[i]->SetInfo(AdventureManager::Instance->FindChapterInfo(counted / LevelId::pointsOfChapter + 1),
                               counted % LevelId::pointsOfChapter + 1, points[i].trans);
    }
}

void AdventureMapWindow::RefreshMap() {
    makeLabels();
    mTrFlag->setActive(false);
    mTrFlag2->setActive(false);
    const AdventureMode mode = AdventureHelper::Instance().mNowMode;
    bool showLock = true;
    for (const auto& label : mListMapUI) {
        label->UpdateUI(mode, showLock);
        const ChapterPtr& chapter = label->mChapterInfo;
        if (chapter && chapter->HasOpen(mode, label->index) && !chapter->HasPass(mode, label->index))
            markCurrent(*label);
    }
    TeamManager::Instance->CheckAdventureDot();
    showGoldRise();
}

void AdventureMapWindow::markCurrent(AdventureMapUI& label) {
    for (Node* flag : {mTrFlag.get(), mTrFlag2.get()}) {
        ui::setParent(flag, &label.object());
        flag->setActive(true);
    }
    mTrFlag->setLocalPosition({-1, label.IsLast() ? 80 : 25, 0});
}

void AdventureMapWindow::showGoldRise() {
    auto& pending = AdventureManager::Instance->goldGroup;
    if (!pending || GameNotice::NextPopShow()) return;
    const auto [level, lastGold, nowGold] = *std::exchange(pending, std::nullopt);
    if (!level || lastGold >= nowGold) return;
    const int chapter = level->ChapterID(), point = LevelId::Point(level->ConfigID());
    const auto label = std::ranges::find_if(mListMapUI, [&](const auto& one) {
        return one->mChapterInfo && one->mChapterInfo->ConfigID() == chapter && one->index == point;
    });
    if (label == mListMapUI.end()) return;

    const auto look = std::size_t(AdventureHelper::Instance().mNowMode) - 1;
    if (look < mListMaterial.value.size()) mRender->setSprite(mListMaterial.value[look]);
    ui::setParent(mTrAnima, &(*label)->object());
    mTrAnima->setActive(true);
    (*label)->ShowPointEffect([this, rise = AdventureGoldUpWindow::Param{lastGold, nowGold}] {
        mTrAnima->setActive(false);
        GameNotice::ShowPopShowWnd(PopShowType::AdventureGold, rise);
    });
}

void AdventureMapWindow::OnClickChapter(const ChapterPtr& chapter, int index) {
    constexpr int notOpen = 3006, finishFirst = 3064;
    GameUtils::PlaySound("click");
    if (!chapter) return;
    AdventureHelper& chosen = AdventureHelper::Instance();
    const AdventureMode mode = chosen.mNowMode;
    if (!chapter->HasOpen(mode)) {
        if (mode == AdventureMode::normal) return GameNotice::ShowNotcie(notOpen);
        const auto [other, itsMode] = LockOf(*chapter, mode);
        return GameNotice::ShowNotcie(finishFirst, other, itsMode);
    }
    if (mode == AdventureMode::normal && !CheckLevel(chapter->NeedLevel())) return;
    if (!chapter->HasOpen(mode, index)) return GameNotice::ShowNotcie(notOpen);
    chosen.mChapterInfo = chapter;
    chosen.mIndex = index;
    AdventureManager::Instance->QueuryAdventure(mode, chapter);
}

}  // namespace game
