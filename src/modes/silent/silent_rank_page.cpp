#include "modes/silent/silent_rank_page.h"

#include "social/ranks/rank_manager.h"

namespace game {

DEFINE_VIEW(SilentRankUI)
DEFINE_VIEW(SilentRankPage)

void SilentRankUI::OnShow(const RankRow& row) {
    RankCell::OnShow(row);
    if (const auto* climber = row.source.as<NFMsg::MsgSilentRank>()) mLabFloor->setText(climber->floor);
}

ServerRankType SilentRankPage::Type() const { return ServerRankType::Silent; }

std::vector<RankRow> SilentRankPage::Rows() const {
    std::vector<RankRow> rows;
    for (const NFMsg::MsgSilentRank& one : RankManager::Instance->Boards().silent.rankInfo)
        rows.push_back({.id = one.id,
                        .head = one.icon,
                        .name = one.name,
                        .score = std::to_string(one.point),
                        .upvote = one.upvote,
                        .source = one});
    return rows;
}

}  // namespace game
