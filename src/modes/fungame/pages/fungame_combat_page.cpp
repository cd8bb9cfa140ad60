/*
 * Shows the drafted heroes and skills, the defence lineup and the countdowns, and opens the
 * windows where they are changed. The page keeps no copy of the arena's state: manager events pick
 * the part to redraw, and each part reads FunGameManager afresh. RefreshUI redraws everything on
 * opening and after a query, while OnUpdate handles only what depends on the clock.
 */
#include "modes/fungame/pages/fungame_combat_page.h"

#include "content/language_manager.h"
#include "content/time_texts.h"
#include "core/game_time.h"
#include "core/scene_helpers.h"
#include "modes/fungame/draft/fungame_partner_windows.h"
#include "modes/fungame/draft/fungame_train_window.h"
#include "modes/fungame/fights/fungame_array_window.h"
#include "modes/fungame/fights/fungame_challeng_window.h"
#include "player/city_event.h"
#include "player/team_manager.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {
namespace {

// Takes the list by value and pads that copy, so the caller's list keeps its real entries and its
// size can still be used for the counts.
std::vector<FunGameInfoPtr> withEmptyPlaces(std::vector<FunGameInfoPtr> entries, int columns, int rows) {
    entries.resize(std::size_t(Utils::GetRowLimitCount(int(entries.size()), columns, rows)));
    return entries;
}

}  // namespace

DEFINE_VIEW(FunGameCombatPage)

void FunGameCombatPage::OnInitPage() {
    lineups_.Init({.first = goLineup, .grid = mGrid, .scroll = mScroll});
    mScrollPartner->WireCells<FunGamePartnerUI>([](FunGamePartnerUI& cell) {
        cell.actionClickPartner = [](const FunGameInfoPtr& info) {
            UIManager::Instance()->OpenWindowByParam<FunGamePartnerWindow>(info->mPartner);
        };
    });
    mScrollSkill->WireCells<FunGameSkillUI>([this](FunGameSkillUI& cell) {
        // Goes through skills_ so that OnClosePage can close what was opened here together with
        // the page.
        cell.actionClickSkill = [this](const FunGameInfoPtr& info) { skills_.Show({info->Skill, info}); };
    });
}

void FunGameCombatPage::OnRegisterEvent() {
    FunGameManager& arena = *FunGameManager::Instance;
    whileOpen += arena.actionFunGameQuery.add([this] { RefreshUI(); });
    whileOpen += arena.actionFormationUpdate.add([this](bool attack) {
        // This part shows the defenders, so a new attack formation changes nothing in it.
        if (!attack) RefreshPartner();
    });
    whileOpen += arena.actionShopUpdate.add([this](int) { RefreshPartner(); });
    // A training or a changed use passes false for fromStart, unlike RefreshUI, which shows the
    // list from its start.
    whileOpen += arena.actionTrainUpdate.add([this](int) { RefreshSkill(false); });
    whileOpen += arena.actionUsedUpdate.add([this](int, bool) { RefreshSkill(false); });
    whileOpen += arena.actionChallengeUpdate.add([this] { RefreshCombat(); });
    whileOpen += TeamManager::Instance->actionRedDot.add([this] { OnRedDot(); });
}

void FunGameCombatPage::OnOpenPage() {
    FunGameManager& arena = *FunGameManager::Instance;
    RefreshUI();
    // The exchange comes first in the condition, so the flag is used up even when challenges are
    // closed. One setting of it opens the window once at most, and not again on a later visit.
    if (std::exchange(arena.combatflag, false) && arena.ChallengesAreOpen())
        UIManager::Instance()->OpenWindow<FunGameChallengWindow>();
}

void FunGameCombatPage::OnUpdate() {
    // The texts count in whole seconds, so a redraw is due only when the time differs from the one
    // RefreshCombat stored.
    if (shownSecond_ != GameTime::CurrentTime()) RefreshCombat();
}

// ---- what it shows

void FunGameCombatPage::RefreshUI() {
    mStanding->Refresh();
    OnRedDot();
    RefreshPartner();
    RefreshSkill(true);
    RefreshCombat();
}

// Each dot follows its own event in TeamManager. The page asks for all four again whenever
// actionRedDot fires, as the event doesn't say which one changed.
void FunGameCombatPage::OnRedDot() {
    const TeamManager& team = *TeamManager::Instance;
    mTrShopFlag->setActive(team.GetDotShow(CityEventType::FunGameShop));
    mTrTrainCount->setActive(team.GetDotShow(CityEventType::FunGameSkill));
    mTrDefenceFlag->setActive(team.GetDotShow(CityEventType::FunGameArray));
    mTrChallengeFlag->setActive(team.GetDotShow(CityEventType::FunGameCombat));
}

void FunGameCombatPage::RefreshPartner() {
    constexpr int tavernText = 410089, heroesText = 410781;
    const FunGameManager& arena = *FunGameManager::Instance;
    const std::vector<FunGameInfoPtr> all = arena.GetPartnerList();
    std::vector<PartnerPtr> defenders;
    // The heroes in use feed both the count and the lineup. With 8 drafted and 5 in use, the label
    // gets 5 and 8, while the scroll list still shows all 8.
    for (const FunGameInfoPtr& one : all)
        if (arena.IsUsed(*one)) defenders.push_back(one->mPartner);
    mLabShopCount->setText(WithCountLeft(LanguageManager::GetLanguage(tavernText), arena.ShopCount,
                                         FunCompetitionParamData::Instance.pubFreeCount));
    mLabPartnerCount->setText(LanguageManager::GetLanguage(heroesText, defenders.size(), all.size()));
    mScrollPartner->ShowList(withEmptyPlaces(all, 2, 6));
    ShowFunGameLineups(lineups_, defenders, 5);
}

void FunGameCombatPage::RefreshSkill(bool fromStart) {
    constexpr int trainingText = 10021, skillsText = 410782;
    const FunGameManager& arena = *FunGameManager::Instance;
    const std::vector<FunGameInfoPtr> all = arena.GetSkillList();
    mLabTrainCount->setText(WithCountLeft(LanguageManager::GetLanguage(trainingText, ""), arena.TrainCount,
                                          FunCompetitionParamData::Instance.skillFreeCount));
    // Counted before the padding: 3 skills with 2 in use give 2 and 3, however many empty places
    // the list shows below.
    mLabSkillCount->setText(
        LanguageManager::GetLanguage(skillsText, std::ranges::count_if(all, &FunGameInfo::use), all.size()));
    mScrollSkill->ShowList(withEmptyPlaces(all, 1, 5), fromStart);
}

void FunGameCombatPage::RefreshCombat() {
    using LanguageManager::GetLanguage;
    constexpr int endsText = 410779, opensText = 410780, challengesLeftText = 410783;
    const FunGameManager& arena = *FunGameManager::Instance;
    // Read once and kept, so that both countdowns use the same moment and OnUpdate knows which
    // second is on the screen.
    shownSecond_ = GameTime::CurrentTime();
    const int left = int(arena.EndTime - shownSecond_);
    mLabFinishTime->setText(
        "[d0baa0]" + GetLanguage(endsText) + "[-]" +
        (left > GameTime::daySecond ? GameUtils::GetDayLongTime(left) : GameUtils::GetShopTime(left)));

    // The countdown and the button exclude each other. With an opening at 1000, second 999 shows 1
    // second to wait and no button; at 1000 the wait is over, and the button and the challenges
    // left appear.
    const bool waits = arena.TodayOpenTime > shownSecond_;
    mLabStartTime->object().setActive(waits);
    if (waits)
        mLabStartTime->setText(GetLanguage(opensText) + GameUtils::GetShopTime(arena.TodayOpenTime - shownSecond_));
    mLabLeftCount->object().setActive(!waits);
    mLabLeftCount->setText(engine::join(GetLanguage(challengesLeftText), arena.TodayChallengeCount));
    mTrCombat->setActive(!waits);
}

// ---- buttons

void FunGameCombatPage::OnClickCombat() {
    GameUtils::PlaySound("click");
    if (!FunGameManager::Instance->ChallengesAreOpen()) return;
    // A click starts with an empty list of opponents, whereas the way through OnOpenPage leaves
    // the list as it is.
    FunGameManager::Instance->mListChallengePlayer.clear();
    UIManager::Instance()->OpenWindow<FunGameChallengWindow>();
}

void FunGameCombatPage::OnClickDefense() {
    GameUtils::PlaySound("click");
    // The page doesn't keep the positions: the callback hands them to the manager, and the redraw
    // comes with actionFormationUpdate.
    UIManager::Instance()->OpenWindowByParam<FunGameArrayWindow>(
        {false, [](const Positions& positions) { FunGameManager::Instance->SetArray(positions, false); }});
}

void FunGameCombatPage::OnClickShop() {
    GameUtils::PlaySound("click");
    TeamManager::Instance->ChangeStage(StageType::FunGamePubStage);
}

void FunGameCombatPage::OnClickTrain() {
    constexpr int noTrainingLeft = 3322;
    GameUtils::PlaySound("click");
    // With nothing left, a notice takes the place of the window.
    if (FunGameManager::Instance->TrainCount <= 0) return GameNotice::ShowNotcie(noTrainingLeft);
    UIManager::Instance()->OpenWindow<FunGameTrainWIndow>();
}

}  // namespace game
