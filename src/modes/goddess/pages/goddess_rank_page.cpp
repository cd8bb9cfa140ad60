#include "modes/goddess/pages/goddess_rank_page.h"

#include "social/ranks/rank_manager.h"

namespace game {

DEFINE_VIEW(GoddessRankPage)

ServerRankType GoddessRankPage::Type() const { return ServerRankType::GoddessRank; }

std::vector<RankRow> GoddessRankPage::Rows() const {
    std::vector<RankRow> rows;
    for (const NFMsg::MsgGoddessRank& one : RankManager::Instance->Boards().goddess.rankInfo)
        rows.push_back({one.id, one.head, one.name, 0, std::to_string(one.level), one.upvote});
    return rows;
}

}  // namespace game
