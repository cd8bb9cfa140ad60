/*
 * Shows the fate battle's ranking, with one ranked player's team and buffs beside it. The rows are
 * built from the board that RankManager holds. Asking for a row's details sends a query with the
 * player's id, and its answer fills the name, the team and the buffs and then passes the id to
 * Choose.
 */
#include "modes/fate_battle/fate_battle_ranking_page.h"

#include "engine/text/literal.h"
#include "social/ranks/rank_manager.h"

namespace game {

DEFINE_VIEW(FateBattleRankingPage)

void FateBattleRankingPage::OnInitPage() {
    RankPage::OnInitPage();
    // Without a click handler the cells ignore taps, so the buffs can only be read here.
    AddedFateBuffCell::Wire(*mScrollBuff, *buffCell);
}

void FateBattleRankingPage::OnRegisterEvent() {
    RankPage::OnRegisterEvent();
    whileOpen += RankManager::Instance->actionQueryFateBattlePlayer.add([this](std::int64_t id, const std::string& name,
                                                                               const FormationPartners& heroes,
                                                                               const std::vector<int>& buffs) {
        mLabName->setText(engine::literal(name));
        mTeam->Show(heroes, 0);  // a tap shows the kind of hero, not this player's
        // The answer carries bare ids; those without a row drop out before the list is shown.
        mScrollBuff->ShowList(StarBuffsLast(FateBuffsOf(buffs)));
        Choose(id);
    });
}

ServerRankType FateBattleRankingPage::Type() const { return ServerRankType::FateBattle; }

std::vector<RankRow> FateBattleRankingPage::Rows() const {
    std::vector<RankRow> rows;
    for (const NFMsg::MsgFateRankData& one : RankManager::Instance->Boards().fateBattle.rankInfo)
        rows.push_back({one.pid, one.icon, one.pname, one.curRank, std::to_string(one.stars), one.upvote});
    return rows;
}

void FateBattleRankingPage::AskDetails(const RankRow& row) { RankManager::Instance->QueryFateBattlePlayer(row.id); }

}  // namespace game
