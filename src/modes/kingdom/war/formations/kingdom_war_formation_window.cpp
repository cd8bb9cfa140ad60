#include "modes/kingdom/war/formations/kingdom_war_formation_window.h"

#include "content/language_manager.h"
#include "modes/kingdom/war/formations/kingdom_war_array_window.h"
#include "modes/kingdom/war/roads/road_widgets.h"
#include "ui/items/icon_grid.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(KingdomWarFormationWindow)
DEFINE_VIEW(KingdomWarSelectWindow)

// ---- the roads

void KingdomWarFormationWindow::OnInitWindow() {
    for (int road = 1; const auto& tab : mBtns)
        InitWarTab(*tab, [this, road = road++] {
            idx = road;
            RefreshUI();
        });
}

void KingdomWarFormationWindow::OnRegisterEvent() {
    whileOpen += KingdomWar::Instance().actionWarFormationChange.add([this](int) {
        if (std::exchange(*isSelect, false)) UIManager::Instance()->OpenWindowByParam<KingdomWarSelectWindow>(idx);
        RefreshUI();
    });
    whileOpen += KingdomWar::Instance().actionQueryWar.add([this] { RefreshUI(); });  // after a lost connection
}

void KingdomWarFormationWindow::OnOpenWindow() { RefreshUI(); }

void KingdomWarFormationWindow::RefreshUI() {
    constexpr int warTitle = 45032;
    const KingdomWar::Formations onRoad = KingdomWar::Instance().GetWarFormationByRoad(idx);
    mLabRoad->setText(LanguageManager::GetLanguage(warTitle) + KingdomWar::RoadName(idx));
    GameUtils::RefreshCells<KingdomWarTeamUI>(
        *this, mGrid, onRoad.size(), teamList, 1,
        [&](KingdomWarTeamUI& card, std::size_t i) { card.SetFormation(onRoad[i]); });
    mTrNone->setActive(onRoad.empty());
    for (int road = 1; const auto& tab : mBtns) tab->RefreshSelect(road++ == idx);
}

void KingdomWarFormationWindow::OnClickAdd() {
    if (KingdomWar::Instance().GetWarFormationCount() == 0) {
        OnClickCreate();
        isSelect = true;
        return;
    }
    GameUtils::PlaySound("click");
    UIManager::Instance()->OpenWindowByParam<KingdomWarSelectWindow>(idx);
}

void KingdomWarFormationWindow::OnClickCreate() {
    GameUtils::PlaySound("click");
    isSelect = false;
    UIManager::Instance()->OpenWindow<KingdomWarArrayWindow>();
}

void KingdomWarFormationWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

// ---- the choice

void KingdomWarSelectWindow::OnRegisterEvent() {
    whileOpen += KingdomWar::Instance().actionWarFormationChange.add([this](int changed) {
        const KingdomWar::Formations others = KingdomWar::Instance().GetWarFormationByNoRoad(idx);
        const bool joined = changed != 0 && !std::ranges::count(others, changed, &KingdomWarFormationInfo::index);
        joined ? Close() : showFormations();
    });
    whileOpen += KingdomWar::Instance().actionQueryWar.add([this] { showFormations(); });  // the same
}

void KingdomWarSelectWindow::OnOpenWindow() {
    constexpr int chooseFor = 45046;
    mLabTitle->setText(LanguageManager::GetLanguage(chooseFor, KingdomWar::RoadName(idx)));
    showFormations();
}

void KingdomWarSelectWindow::showFormations() {
    const auto toggle = [this](int index) {
        if (std::erase(*selectList, index)) return false;
        selectList->push_back(index);
        return true;
    };
    const KingdomWar::Formations others = KingdomWar::Instance().GetWarFormationByNoRoad(idx);
    std::erase_if(*selectList, [&others](int index) {
        return std::ranges::count(others, index, &KingdomWarFormationInfo::index) == 0;
    });
    GameUtils::RefreshCells<KingdomWarTeamUI>(
        *this, mGrid, others.size(), teamList, 1, [&](KingdomWarTeamUI& card, std::size_t i) {
            card.SetFreeFormation(others[i], std::ranges::count(*selectList, others[i].index) > 0, toggle);
        });
}

void KingdomWarSelectWindow::OnClickOK() {
    constexpr int nothingTicked = 3210;
    GameUtils::PlaySound("click");
    if (selectList->empty()) GameNotice::ShowNotcie(nothingTicked);
    for (const int index : *selectList) KingdomWar::Instance().SetKingdomWarRoad(index, idx);
}

void KingdomWarSelectWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
