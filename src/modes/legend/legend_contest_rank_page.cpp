#include "modes/legend/legend_contest_rank_page.h"

#include "engine/text/literal.h"
#include "modes/legend/legend_contest_manager.h"
#include "social/ranks/rank_manager.h"

namespace game {

DEFINE_VIEW(LegendContestRankPage)

void LegendContestRankPage::OnInitPage() {
    RankPage::OnInitPage();
    mTeams->Init(
        [this](int number) { return LegendContestManager::Instance->GetPlayerPartners(board.Chosen(), number); });
}

void LegendContestRankPage::OnRegisterEvent() {
    RankPage::OnRegisterEvent();
    whileOpen += LegendContestManager::Instance->OnRefreshPlayerFormation.add([this] { OnQueryRankPlayer(); });
}

ServerRankType LegendContestRankPage::Type() const { return ServerRankType::LegendContestRank; }

std::vector<RankRow> LegendContestRankPage::Rows() const {
    std::vector<RankRow> rows;
    for (const NFMsg::MsgLegendWarRankData& one : RankManager::Instance->Boards().legendContest.rankInfo)
        rows.push_back({one.pid, one.icon, one.pname, one.curRank, std::to_string(one.stars), one.upvote});
    return rows;
}

void LegendContestRankPage::AskDetails(const RankRow& row) {
    if (row.id == 0) return;
    board.Choose(row.id);
    // The finals show nobody's teams: the row is only marked.
    if (LegendContestManager::Instance->IsFinal) return mPartnerTip->object().setActive(true);
    LegendContestManager::Instance->ReqPlayerFormation(row.id);
}

void LegendContestRankPage::OnQueryRankPlayer() {
    const std::int64_t player = board.Chosen();
    if (player == 0) return;
    const RankRow* row = board.Find(player);
    mLabName->setText(row ? engine::literal(row->name) : "");
    if (mTeams->Owner() != player) mTeams->ChooseFirst();
    mTeams->ShowTeams(player);
    Choose(player);
}

}  // namespace game
