// The rows of the general, the achievement and the origin board.
#pragma once
#include "schema/common.wire.h"
#include "social/ranks/views/rank_board.h"

namespace game {

inline std::vector<RankRow> ServiceRows(const std::vector<NFMsg::MsgServiceRank>& messages) {
    std::vector<RankRow> rows;
    for (const NFMsg::MsgServiceRank& one : messages)
        rows.push_back({.id = one.id,
                        .head = one.head,
                        .name = one.name,
                        .score = std::to_string(one.score),
                        .upvote = one.upvote});
    return rows;
}

}  // namespace game
