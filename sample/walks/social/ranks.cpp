#include "doors/social.h"
#include "sample/server/rivals.h"
#include "sample/walks/support/walk.h"
#include "schema/player.wire.h"
#include "social/ranks/rank_manager.h"
#include "social/ranks/views/rank_window.h"

namespace game {

WALK(SocialRanks) {
    tap("MainWindow/rank");
    UNTIL(sees("Isolde"));
    auto& ranks = station<RankWindow>("board");
    MUST(sees("Server Ranking"));

    tap("RankWindow/career2");
    UNTIL(sent<NFMsg::LoadAllServiceRankReq>().size() == 2 && !sees("Server Ranking"));
    const RankRow leader = ranks.board.Rows().at(0);
    tap("place1/like");
    UNTIL(sees("2/3"));
    MUST_EQ(ranks.board.Rows().at(0).upvote, leader.upvote + 1);
    station("liked");

    tap("ServiceRankUI#1");
    UNTIL(ranks.board.Chosen() == ranks.board.Rows().at(1).id);
    station("card");
    MUST(!canTap("place1/like"));
    tap("ServiceRankUI#1");
    tap("ServiceRankUI#1");
    MUST_EQ(sent<NFMsg::QueryServiceRankReq>().size(), 1);
    tap("RankWindow/close");

    Door::OpenHeroRanks(sample::rival(1).heroes[0].configID);
    UNTIL(sent<NFMsg::LoadAllServiceRankReq>().size() == 3);
    tap("text:Isolde");
    UNTIL(ranks.mRankTipsUI->sprParIcon->object().active());
    station("hero");
}

}  // namespace game
