#include "modes/tower/pages/jialan_rank_page.h"

#include "modes/tower/jialan_manager.h"
#include "social/ranks/rank_manager.h"

namespace game {

DEFINE_VIEW(JiaLanRankPage)

ServerRankType JiaLanRankPage::Type() const { return ServerRankType::JiaLanRank; }

std::vector<RankRow> JiaLanRankPage::Rows() const {
    std::vector<RankRow> rows;
    for (const NFMsg::MsgJiaLanRank& one : RankManager::Instance->Boards().jiaLan.rankInfo)
        rows.push_back({one.id, one.head, one.name, 0, JiaLanManager::GetLayerStr(one.level), one.upvote});
    return rows;
}

}  // namespace game
