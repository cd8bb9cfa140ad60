#include "modes/tower/pages/jialan_tower_page.h"

#include "core/game_setting.h"
#include "core/session.h"
#include "modes/tower/combat/jialan_combat_window.h"
#include "modes/tower/jialan_window.h"
#include "player/prizes.h"
#include "ui/notice/game_notice.h"
#include "ui/notice/toasts.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(JiaLanUI)
DEFINE_VIEW(JiaLanTowerPage)

void JiaLanUI::SetInfo(const JiaLanInfo& floor) {
    JLInfo = floor;
    mSprIcon->setSprite(floor.GetIconName());
    mLabLevel->setText(JiaLanManager::GetLayerStr(floor.Level()));
}

void JiaLanUI::OnClickJiaLanUI() {
    GameUtils::PlaySound("click");
    if (JLInfo && actionClickUI) actionClickUI(*JLInfo);
}

// ---- the page

void JiaLanTowerPage::OnInitPage() {
    for (const auto& button : mListJiaLanUI)
        button->actionClickUI = [this](const JiaLanInfo& floor) { OnClickJiaLanUI(floor); };
}

void JiaLanTowerPage::OnRegisterEvent() {
    JiaLanManager& tower = *JiaLanManager::Instance;
    whileOpen += tower.actionQueryJialan.add([this] { OnQueryJialan(); });
    whileOpen += tower.actionSweep.add([this](const std::vector<int>& range) { OnSweep(range); });
    whileOpen += GameSetting::actionCombatJiaLanAutoChange.add([this](bool on) { mTrAuto->setActive(on); });
}

void JiaLanTowerPage::OnOpenPage() {
    mTrAuto->setActive(GameSetting::CombatJiaLanAuto);
    OnQueryJialan();
    if (JiaLanManager& tower = *JiaLanManager::Instance; !tower.IsCurrent()) tower.JiaLanQuery();
}

void JiaLanTowerPage::OnQueryJialan() {
    JiaLanManager& tower = *JiaLanManager::Instance;
    RefreshInfo();
    if (std::exchange(tower.NeedEnterCombatWindow, false)) JiaLanCombatWindow::Open();
    tower.OpenJiaLanReward();
}

void JiaLanTowerPage::RefreshInfo() {
    const JiaLanManager& tower = *JiaLanManager::Instance;
    showFloors(tower.GetJiaLanInfoList());
    mLabLayer->setText(tower.NowLevelStr());
    mLabMaxLevel->setText(tower.MaxLevelStr());
    mTrSweep->setActive(tower.NowLevel != tower.maxlevel);
    GameUtils::setGrey(mTrSweep, !tower.CanSweep());
}

void JiaLanTowerPage::showFloors(const std::vector<JiaLanInfo>& floors) {
    mTraSelect->setActive(false);
    for (std::size_t i = 0; i < std::min(floors.size(), mListJiaLanUI.size()); ++i) {
        mListJiaLanUI[i]->SetInfo(floors[i]);
        if (floors[i].Level() != JiaLanManager::Instance->NowLevel) continue;
        mTraSelect->setActive(true);
        mTraSelect->setLocalPosition(mListJiaLanUI[i]->object().localPosition());
    }
}

void JiaLanTowerPage::OnUpdate() {
    JiaLanManager& tower = *JiaLanManager::Instance;
    if (Session::isUpdateFrame) renewal_.Show(mLabReTime, tower.RefreshTime(), [&tower] { tower.JiaLanQuery(); });
}

bool JiaLanTowerPage::scrolls() const {
    const auto* window = object().getInParents<JiaLanWindow>();
    return window && window->IsSweep;
}

void JiaLanTowerPage::OnClickJiaLanUI(const JiaLanInfo& floor) {
    constexpr int notReached = 3168, passed = 3169;
    if (scrolls()) return;
    if (floor.Level() == JiaLanManager::Instance->NowLevel) return JiaLanCombatWindow::Open();
    GameNotice::ShowNotcie(floor.IsFinished() ? passed : notReached);
}

void JiaLanTowerPage::OnClickJiaLanAuto() {
    GameUtils::PlaySound("click");
    GameSetting::CombatJiaLanAuto = !GameSetting::CombatJiaLanAuto;
}

// ---- sweeping

void JiaLanTowerPage::OnClickSweep() {
    constexpr int nothingToSweep = 3186;
    JiaLanManager& tower = *JiaLanManager::Instance;
    GameUtils::PlaySound("click");
    if (scrolls()) return;
    if (!tower.CanSweep()) return GameNotice::ShowNotcie(nothingToSweep);
    tower.LastFirstLevel = tower.FirstRewardLevel;
    tower.Sweep();
    GameNotice::HoldToastsForAnswer();
}

void JiaLanTowerPage::OnSweep(const std::vector<int>& range) {
    if (range.empty()) return engine::error("A sweep of the tower names no floors");
    const int last = std::min(range.back(), JiaLanParamData::Instance.maxGrid), onPage = JiaLanManager::FloorsOnPage();
    Prizes prizes;
    for (int level = std::max(range.front(), 1); level <= last; ++level) {
        const auto floor = JiaLanInfo::NewJiaLanInfo(level);
        if (!floor) continue;
        prizes.rewards.push_back(floor->RewardID());
        if (level >= JiaLanManager::Instance->LastFirstLevel) prizes.rewards.push_back(floor->FirstRewardID());
    }

    RefreshInfo();
    if (onPage > 0 && last % onPage == 0) {
        showFloors(JiaLanManager::FloorsAround(last));  // until they have scrolled away
        prizes.closed = [page = Handle<JiaLanTowerPage>(this)] {
            if (page) page->turnPage();
        };
    }
    ShowPrize(std::move(prizes));
}

void JiaLanTowerPage::turnPage() {
    constexpr Vec3 screenAbove{0, 720, 0};
    auto* window = object().getInParents<JiaLanWindow>();
    if (!window || !IsOpen) return;
    const std::vector<JiaLanInfo> floors = JiaLanManager::Instance->GetJiaLanInfoList();
    for (std::size_t i = 0; i < std::min(floors.size(), mListJiaLanUI.size()); ++i) {
        Node& pattern = mListJiaLanUI[i]->object();
        if (i == newUIlist.size()) newUIlist.emplace_back(engine::copy(pattern, mTrBtns).get<JiaLanUI>());
        newUIlist[i]->object().setLocalPosition(pattern.localPosition() + screenAbove);
        newUIlist[i]->object().setActive(true);
        newUIlist[i]->SetInfo(floors[i]);
    }
    window->Scroll(*mTrBtns, [this] {
        RefreshInfo();
        for (const auto& button : newUIlist) button->object().setActive(false);
    });
}

}  // namespace game
