#include "city/test_fight/test_window.h"

#include "battle/play/control/combat_manager.h"
#include "core/battle_type.h"
#include "doors/city.h"
#include "formation/window/array_window.h"
#include "player/player_requests.h"
#include "player/team_manager.h"
#include "player/window_memory.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(TestWindow)

namespace {

constexpr int testChallengeText = 52, setAsDefenceText = 410787;
constexpr int nobodyPlacedNotice = 3009, formationSavedNotice = 3062, noDefenceNotice = 136;

// Without the heroes that the player no longer has.
FormationInfo testDefence() {
    const TeamManager& team = *TeamManager::Instance;
    FormationInfo defence = team.memory->defenseTestFormation.value_or(FormationInfo());
    std::erase_if(defence.mListPos,
                  [&team](const NFMsg::MsgFormationPos& place) { return !team.GetPartner(place.partnerid); });
    return defence;
}

bool checkPlaced(const FormationInfo& formation, int notice) {
    if (formation.mListPos.empty()) GameNotice::ShowNotcie(notice);
    return !formation.mListPos.empty();
}

// `chosen` runs when the formation window has closed.
void chooseTestFormation(BattleType type, int caption, std::function<void(const FormationInfo&, int index)> chosen) {
    const auto confirm = [chosen = std::move(chosen)](FormationInfo formation, int index) {
        if (!checkPlaced(formation, nobodyPlacedNotice)) return;
        const auto then = chosen;  // the window may let go of this function as it closes
        UIManager::Instance()->CloseWindow<ArrayWindow>();
        then(formation, index);
    };
    const auto save = [type](const FormationInfo& formation) {
        if (!checkPlaced(formation, nobodyPlacedNotice)) return;
        GameNotice::ShowNotcie(formationSavedNotice);
        PlayerRequests& requests = *TeamManager::Instance->requests;
        requests.SendFormation(formation);
        if (type == BattleType::test) requests.SendFormationIndex(FormationType::adventure, formation.index);
    };
    ArrayWindow::Open({.battleType = type,
                       .challengeLanId = caption,
                       .canSaveIndex = true,
                       .callbackOK = confirm,
                       .callbackSet = save});
}

}  // namespace

void Door::OpenTestFights() { UIManager::Instance()->OpenWindow<TestWindow>(); }

void TestWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::MaskWnd);
    lineups_.Init({.first = goLineup, .grid = mGrid, .scroll = mScroll});
}

void TestWindow::RefreshUI() {
    TeamManager& team = *TeamManager::Instance;
    const std::vector<NFMsg::MsgFormationPos> places = testDefence().mListPos;
    for (std::size_t i = 0; i < mListPartner.size(); ++i)
        mListPartner[i]->SetPartner2(i < places.size() ? &places[i] : nullptr, 0);
    std::vector<PartnerPtr> heroes;
    for (const NFMsg::MsgFormationPos& place : places) heroes.push_back(team.GetPartner(place.partnerid));
    const std::vector<IntPair> reached = team.GetFormationLineups(heroes);
    lineups_.Fill(reached.size(), [&reached](ArrayRaceUI& cell, std::size_t i) {
        cell.SetNewLineup(reached[i].first, reached[i].second, false);
    });
    mScroll->reset();
    mSprCombat->setGrey(places.empty());
}

void TestWindow::OnClickDefault() {
    GameUtils::PlaySound("click");
    chooseTestFormation(BattleType::test, testChallengeText, [](const FormationInfo& formation, int) {
        TeamManager::Instance->requests->SendFormation(formation);
        CombatManager::Instance->TestCombat(formation);
    });
}

void TestWindow::OnClickSetDefense() {
    GameUtils::PlaySound("click");
    chooseTestFormation(BattleType::testdefense, setAsDefenceText,
                        [self = Handle(this)](FormationInfo defence, int index) {
                            TeamManager& team = *TeamManager::Instance;
                            team.memory->ChallengeTestDefIndex = defence.index = index;
                            team.memory->defenseTestFormation = defence;
                            team.requests->SendFormation(defence);
                            if (self) self->RefreshUI();
                        });
}

void TestWindow::OnClickCombat() {
    GameUtils::PlaySound("click");
    if (!checkPlaced(testDefence(), noDefenceNotice)) return;
    chooseTestFormation(BattleType::testattack, testChallengeText, [](const FormationInfo& attack, int) {
        const FormationInfo defence = testDefence();
        if (!checkPlaced(defence, noDefenceNotice)) return;
        TeamManager::Instance->requests->SendFormation(attack);
        TeamManager::Instance->memory->ChallengeTestAtkIndex = attack.index;
        CombatManager::Instance->TestCombat(attack, &defence);
    });
}

void TestWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
