#include "modes/legend/legend_contest_combat_page.h"

#include "content/language_manager.h"
#include "core/game_setting.h"
#include "engine/base/clock.h"
#include "engine/text/literal.h"
#include "engine/ui/unseen.h"
#include "modes/legend/finals/legend_contest_bet_window.h"
#include "modes/legend/finals/legend_contest_final_window.h"
#include "modes/legend/formation/legend_war_array_window.h"
#include "modes/legend/legend_contest_manager.h"
#include "schema/tables/contest_rows.wire.h"
#include "ui/mode_widgets.h"
#include "ui/motion/slide.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

// ---- LegendWarTeamUI

DEFINE_VIEW(LegendWarTeamUI)

void LegendWarTeamUI::SetUI(const LegendPlayer* player) {
    constexpr int points = 410253;
    object().setActive(player);
    id_ = player ? player->id : 0;
    if (!player) return;
    ShowHead(mSprIcon, mSprIconFrame, player->head);
    mLabName->setText(engine::literal(player->name));
    mLabRank->setText(player->rank);
    mLabLevel->object().setActive(player->level >= 1);
    mLabLevel->setText(player->level);
    mLabWin->setText(player->score);
    mLabWin2->setText(LanguageManager::GetLanguage(points, ""));
    if (GameSetting::LanguagePackage != LanguageType::English) return;
    PlaceX(&mLabWin->object(), 140);
    PlaceX(&mLabWin2->object(), 88);
}

void LegendWarTeamUI::RefreshSelect(std::int64_t chosen) {
    mSprBk->setSprite(id_ == chosen ? "ybzl-phd2" : "ybzl-phd1");
}

void LegendWarTeamUI::OnClickTeam() {
    GameUtils::PlaySound("ui_toggle");
    if (actionClickTeam) actionClickTeam(id_);
}

// ---- LegendContestCombatPage

DEFINE_VIEW(LegendContestCombatPage)

static constexpr float legendLeftHidden = -869, legendRightHidden = 950;
static LegendContestManager& legendContest() { return *LegendContestManager::Instance; }

void LegendContestCombatPage::OnInitPage() {
    PlaceX(trL, legendLeftHidden);
    PlaceX(trR, legendRightHidden);
    mTeams->Init([this](int number) { return shownTeam(number); });
    for (const auto& row : teamUIs)
        row->actionClickTeam = [this](std::int64_t id) {
            opponent_ = id;
            askOpponentsTeams();
        };
}

void LegendContestCombatPage::OnRegisterEvent() {
    LegendContestManager& contest = legendContest();
    whileOpen += contest.OnRefreshCombat.add([this] { OnRefresh(); });
    whileOpen += contest.OnRefreshPlayers.add([this] {
        OnRefresh();
        engine::ui::standsForAnother(*mTrRefresh);  // who taps on hasn't seen them yet
    });
    whileOpen += contest.OnRefreshPlayerFormation.add([this] { RefreshPlayerFormation(); });
    whileOpen += contest.OnCombatResult.add([this](const LegendResult&) { showCounters(); });
    whileOpen += contest.OnFormationInfoUpdate.add([this](bool) { isFinal ? showOwnTeams() : showCounters(); });
    whileOpen += contest.OnBetted.add([this](std::int64_t) { trLeftFinal->Refresh(); });
    whileOpen += contest.OnQueryFinalGroup.add(
        [](int group) { UIManager::Instance()->OpenWindowByParam<LegendContestFinalWindow>(group, true); });
    whileOpen += contest.OnQueryBetGroups.add([] { UIManager::Instance()->OpenWindow<LegendContestBetWindow>(true); });
}

void LegendContestCombatPage::OnOpenPage() {
    isFinal = legendContest().IsFinal;
    trLeftFinal->object().setActive(isFinal);
    trRightFinal->setActive(isFinal);
    trRightInRank->setActive(legendContest().IsInFinalRank());
    trLeftAssault->setActive(!isFinal);
    trRightAssault->setActive(!isFinal);
    SlideX(trL, 0);
    if (!IsRecovery()) SlideX(trR, legendRightHidden);
    OnRefresh();
}

void LegendContestCombatPage::OnClosePage() {
    SlideX(trL, legendLeftHidden);
    SlideX(trR, legendRightHidden);
}

void LegendContestCombatPage::OnRefresh() {
    labRank->setText(legendContest().Rank);
    labPoint->setText(legendContest().Point);
    if (isFinal) {
        trLeftFinal->Refresh();
        showOwnTeams();
    } else {
        showCounters();
        showOpponents();
    }
}

void LegendContestCombatPage::showCounters() {
    constexpr int freeRefreshes = 70, challengesLeft = 85, refresh = 86;
    using LanguageManager::GetLanguage;
    const LegendParamData& limits = LegendParamData::Instance;
    const LegendContestManager& contest = legendContest();
    const int freeLeft = limits.freeRefreshCount - contest.FreeRefreshTimes;
    const int paidLeft = limits.paidRefreshCount - contest.PaidRefreshTimes;
    labRefresh->setText(freeLeft > 0 ? GetLanguage(freeRefreshes, freeLeft, limits.freeRefreshCount) : "");
    labRefreshPaid->setText(
        freeLeft > 0 ? "" : engine::join(GetLanguage(refresh), "\n(", paidLeft, "/", limits.paidRefreshCount, ")"));
    labPaidRefreshPrice->setText(contest.GetCurRefreshCost());
    trPaidRefreshGroup->setActive(freeLeft <= 0);
    labLeftChallenge->setText(
        GetLanguage(challengesLeft, limits.challengeCount - contest.ChallengeTimes, limits.challengeCount));
    trDotDefFormation->setActive(contest.IsDefenceShort());
}

void LegendContestCombatPage::showOpponents() {
    const std::vector<LegendPlayer> players = legendContest().GetPlayers();
    for (std::size_t i = 0; i < teamUIs.size(); ++i) teamUIs[i]->SetUI(i < players.size() ? &players[i] : nullptr);
    mTrNobody->setActive(players.empty());
    opponent_.In(players, &LegendPlayer::id);
    askOpponentsTeams();
}

void LegendContestCombatPage::askOpponentsTeams() {
    for (const auto& row : teamUIs) row->RefreshSelect(opponent_.id());
    RefreshPlayerFormation();  // what the list knows of him, until the answer comes
    if (legendContest().GetPlayer(opponent_.id())) legendContest().ReqPlayerFormation(opponent_.id());
}

// ---- the right panel

LegendTeamsView::Team LegendContestCombatPage::shownTeam(int number) const {
    if (!isFinal) return legendContest().GetPlayerPartners(opponent_.id(), number);
    return LegendContestManager::GetMyMsgPartners(legendContest().GetMyFormations(true).at(std::size_t(number - 1)));
}

void LegendContestCombatPage::showOwnTeams() {
    mTeams->ShowTeams(0);
    SlideX(trR, 0);
}

void LegendContestCombatPage::RefreshPlayerFormation() {
    if (isFinal) return;
    const LegendPlayer* opponent = legendContest().GetPlayer(opponent_.id());
    SlideX(trR, opponent ? 0 : legendRightHidden);
    if (!opponent) return;
    labName->setText(engine::literal(opponent->name));
    labWinPoint->setText(LegendContestManager::WinGetJJJF());
    mTeams->ShowTeams(opponent_.id());
}

// ---- buttons

void LegendContestCombatPage::OnClickRefresh() {
    GameUtils::PlaySound("click");
    if (engine::clock().time() <= nextClickRefreshTime) return;
    nextClickRefreshTime = engine::clock().time() + 1;
    legendContest().ReqRefresh();
}

void LegendContestCombatPage::OnClickDefenceFormation() {
    GameUtils::PlaySound("click");
    LegendWarArrayWindow::Open(0);
}

void LegendContestCombatPage::OnClickChallenge() {
    constexpr int noChallengesLeft = 3034;
    GameUtils::PlaySound("click");
    if (legendContest().IsCombating) return;
    if (legendContest().ChallengeTimes >= LegendParamData::Instance.challengeCount)
        return GameNotice::ShowNotcie(noChallengesLeft);
    if (legendContest().GetPlayer(opponent_.id())) LegendWarArrayWindow::Open(opponent_.id());
}

}  // namespace game
