#include "modes/legend/finals/legend_contest_final_window.h"

#include "content/language_manager.h"
#include "core/outside_links.h"
#include "modes/legend/challenge/legend_contest_record_window.h"
#include "modes/legend/finals/legend_finals_view.h"
#include "modes/legend/legend_contest_manager.h"
#include "player/team_manager.h"
#include "start/outside/share_window.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(LegendContestFinalWindow)

static int slotOfMatch(const NFMsg::MsgLegendFinalGroup& match) { return match.index % 100; }

static BracketMatch inBracket(const NFMsg::MsgLegendFinalGroup& match) {
    const auto [first, second] = Legend::WinsOfScore(match.score);
    const bool played = !match.vidID.empty(), isFinal = slotOfMatch(match) == BracketMatch::finalSlot;
    return {.slot = slotOfMatch(match),
            .first = {match.playerName1, match.playerIcon1, first},
            .second = {match.playerName2, match.playerIcon2, second},
            .showsScore = isFinal ? first + second > 0 : played,
            .hasButton = played};
}

void LegendContestFinalWindow::OnInitWindow() {
    trShareBtn->setActive(GameUtils::ShowShareBtn());
    mBracket->actionClickScore = [this](int slot) { OnClickMatch(slot); };
}

void LegendContestFinalWindow::OnRegisterEvent() {
    whileOpen += LegendContestManager::Instance->OnQueryFinalVSGroupHistory.add([](const LegendSeries& match) {
        const bool isSecond = match.record.isAtker == 1 && match.record.othername == TeamManager::Instance->name;
        UIManager::Instance()->OpenWindowByParam<LegendContestRecordWindow>({match, isSecond});
    });
}

void LegendContestFinalWindow::OnOpenWindow() {
    constexpr int finalsOfGroup = 65224;
    const LegendContestManager& contest = *LegendContestManager::Instance;
    mLabName->setText(LanguageManager::GetLanguage(finalsOfGroup, LegendGroupName(contest.IsFinal ? group : 1)));
    std::vector<BracketMatch> matches;
    for (const NFMsg::MsgLegendFinalGroup& match : contest.GetFinalGroups(group)) matches.push_back(inBracket(match));
    mBracket->Show(matches);
}

void LegendContestFinalWindow::OnClickMatch(int slot) const {
    const auto matches = LegendContestManager::Instance->GetFinalGroups(group);
    if (const auto match = std::ranges::find(matches, slot, slotOfMatch); match != matches.end())
        LegendContestManager::Instance->ReqQueryLegendFinalGroupHistory(match->vidID);
}

void LegendContestFinalWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->CloseWindow(this, true);
}

void LegendContestFinalWindow::OnClickShare() {
    GameUtils::PlaySound("click");
    GameNotice::ShowShare(false);
}

}  // namespace game
