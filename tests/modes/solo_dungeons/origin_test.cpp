#include "core/game_setting.h"
#include "modes/origin/origin_end_window.h"
#include "modes/origin/origin_manager.h"
#include "modes/origin/origin_window.h"
#include "support/game.h"

namespace game {
namespace {

struct Origin : Game {
    OriginManager& tree = *OriginManager::Instance;

    void load(int level, std::vector<int> stars, int claimed = 0) {
        NFMsg::MsgTreeInfo info{.level = level, .reward = claimed};
        for (const int bits : stars) info.stars.push_back({int(info.stars.size()) + 1, bits});
        receive(NFMsg::QueryTreeAck{{info}, 1});
    }
};

TEST_F(Origin, TheNextLevelNeedsTheStarsAndTheLastStage) {
    const std::vector<std::pair<std::vector<int>, bool>> cases{{{7, 7, 7, 7, 7, 7, 7, 7, 7}, false},
                                                               {{7, 7, 1, 1, 1, 1, 1, 1, 1, 1}, false},
                                                               {{7, 7, 7, 1, 1, 1, 1, 1, 1, 8}, true}};
    for (const auto& [stars, open] : cases) {
        load(1, stars);
        EXPECT_EQ(tree.CanCombat(2, 1), open) << tree.GetLevelStar(1);
    }
}

TEST_F(Origin, AChestWaitsUntilItIsClaimed) {
    load(2, {7, 7});
    EXPECT_TRUE(tree.HasRewardToReceive(0));
    EXPECT_FALSE(tree.HasRewardToReceive(0, 2));
    EXPECT_FALSE(tree.CanRewardToReceive(2, 2));
    receive(NFMsg::TreeRewardAck{2, 0b10, 35011});
    EXPECT_FALSE(tree.HasRewardToReceive(0));
}

TEST_F(Origin, ASavedLevelWithoutARowBecomesTheHighest) {
    tree.SelectLevel(4);
    load(1, {1});
    EXPECT_EQ(tree.NowLevel(), 3);
}

TEST_F(Origin, ARequestWithinThreeSecondsIsDropped) {
    for (const double wait : {2.8, 0.3, 0.1}) {
        tree.OriginCombat(999, {});
        seconds(wait);
    }
    EXPECT_EQ(sent<NFMsg::TreeCombatReq>().size(), 2);
}

TEST_F(Origin, TheAutomaticModeFightsTheNextStageButNotBeyondTheLevel) {
    tap("scene:qiyuan");
    tap("OriginCombatPage/auto");
    const auto end = [this](const NFMsg::TreeCombatEndAck& ack) {
        receive(ack);
        UIManager::Instance()->OpenWindowByParam<OriginEndWindow>(ack, true);
    };
    end({1, 10, 1, 0});
    EXPECT_FALSE(station<OriginEndWindow>("the last").mLabAuto->object().active());
    window<OriginEndWindow>().Close();
    UNTIL(!opened<OriginEndWindow>());
    end({1, 2, 0b011, 0});
    EXPECT_EQ(tree.GetLevelRankStar(1, 2), 0b111);
    UNTIL(!sent<NFMsg::TreeCombatReq>().empty());
    EXPECT_EQ(sent<NFMsg::TreeCombatReq>()[0].configid, 103);
}

}  // namespace
}  // namespace game
