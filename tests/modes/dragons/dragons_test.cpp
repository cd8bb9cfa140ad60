// The dragons: what the server tells of them, their labels, their window, the banners.
#include "doors/dragons.h"
#include "city/scene/city_actor_ctrl.h"
#include "core/game_time.h"
#include "engine/text/literal.h"
#include "formation/window/array_window.h"
#include "modes/dragons/banner_text.h"
#include "modes/dragons/world_boss_window.h"
#include "player/team_manager.h"
#include "sample/server/city/dragons.h"
#include "support/game.h"

namespace game {
namespace {

struct DragonHunt : Game {
    static constexpr std::int64_t first = 9001;
    SinGragonManager& dragons = *SinGragonManager::Instance;
    NFMsg::SinGragonAck& onServer = player().of<sample::Dragons>().all.at(0).state;
};

TEST_F(DragonHunt, TheTownsListAddsRevivesAndForgets) {
    receive(onServer);
    receive(NFMsg::SinGragonTownAck{{{5, 2}, {first, 1}, {6, 3}}});
    receive(NFMsg::RemoveSinGragonAck{first});
    EXPECT_EQ(dragons.GetSinDragon(0)->ID, first);
    EXPECT_EQ(dragons.DragonAliveCount(), 2);
    EXPECT_TRUE(canTap("WorldBossNameUI#1") && !canTap("WorldBossNameUI#2"));
    tap("WorldBossNameUI#1");  // the last one keeps its label
    EXPECT_EQ(sent<NFMsg::SinGragonQueryReq>().back().id, 6);

    receive(NFMsg::SinGragonTownAck{{{first, 3}}});
    ASSERT_EQ(dragons.GetDicSinDragonInfo().size(), 1u);
    const SinDragonInfo& revived = *dragons.GetSinDragon(first);
    EXPECT_TRUE(!revived.IsRemove && !revived.IsLoad && revived.HP == 0 && revived.MsgList.empty());
    ASSERT_EQ(CityActorCtrl::Instance->dragons.All().size(), 1u);
    EXPECT_FLOAT_EQ(CityActorCtrl::Instance->dragons.All()[0].mActor->object().position().x, -11.67f);
}

TEST_F(DragonHunt, TheWindowKeepsToItsDragonUntilThatLeaves) {
    onServer.close_time = server().clock.now() + 5;
    receive(NFMsg::SinGragonTownAck{{{first, 1}, {5, 2}}});
    Door::OpenDragon(first);
    UNTIL(sees("87.5%"));
    receive(NFMsg::SinGragonAck{.hprate = 100, .close_time = onServer.close_time + 99, .id = 5});
    EXPECT_TRUE(sees("87.5%"));
    seconds(6);
    EXPECT_FALSE(opened<WorldBossWindow>());
}

TEST_F(DragonHunt, RefusalsComeInTheirOrder) {
    const auto fight = [this] {
        receive(onServer);
        tap("WorldBossWindow/fight");
        EXPECT_FALSE(opened<ArrayWindow>());
    };
    Door::OpenDragon(first);
    onServer.left_count = 3;
    onServer.combat_cd = server().clock.now() - 597;
    fight();
    EXPECT_TRUE(seesNotice(45));
    UNTIL(window<WorldBossWindow>().mLabVP->object().active());  // by itself
    fight();
    UNTIL(seesNotice(3290));
    onServer.hprate = 0;
    fight();
    UNTIL(seesNotice(3289));
    EXPECT_FALSE(opened<WorldBossWindow>());
}

TEST_F(DragonHunt, NamesInBannersAndLogAreNoMarkup) {
    const std::string name = "[-][ff0000]Ann", shown = "[00ff00]" + engine::literal(name) + "[-]";
    EXPECT_EQ(BannerText({.lanid = 410678, .param = {"x", name}}), "[00ff00]x[-] ago: defeated by " + shown);
    EXPECT_THAT(BannerText({.lanid = 410698, .param = {name, "1001"}}),
                testing::AllOf(testing::StartsWith(shown), testing::HasSubstr("[00ff00]Bram[-]")));
    EXPECT_EQ(BannerText({.lanid = 410699}), "[00ff00][-] has appeared in the city!");
    EXPECT_EQ(BannerText({.lanstr = "as it is"}), "as it is");

    const std::int64_t now = GameTime::CurrentTime();
    EXPECT_EQ(DragonLog({.MsgList = {{now, name, 250, 2}, {now, name, 0, 9}}}),
              "[00ff00]1m[-] ago: " + shown + " lowered its HP by [00ff00]2.5%[-]\n");
}

}  // namespace
}  // namespace game
