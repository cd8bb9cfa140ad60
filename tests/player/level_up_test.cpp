// A new level shows itself, and stays long enough to be read.
#include "engine/ui/finger.h"
#include "player/store.h"
#include "player/team_level_up_window.h"
#include "schema/tables/player_rows.wire.h"

namespace game {
namespace {

// A level that changes before the end of loading opens nothing, while a later change opens a
// window that sets the old level, 10, beside the new one, 13. The window can be closed only after
// a while.
TEST_F(Store, ANewLevelIsComparedWithTheOldOne) {
    const auto row = [](int level) { return *LoaderManager::Instance->GetConfigData<TeamExpData>(level); };
    attribute(AttributeName::level, 10);
    says(NFMsg::LoadUserEndAck{});
    EXPECT_FALSE(ui().IsOpen<TeamLevelUpWindow>());  // that was the sign-in
    attribute(AttributeName::level, 13);
    client.frames(3, 10);
    auto* window = ui().FindWindow<TeamLevelUpWindow>();
    ASSERT_TRUE(window && window->HasOpen());
    EXPECT_EQ(window->oldDatas[0]->text(), "10");
    EXPECT_EQ(window->newDatas[0]->text(), "13");
    EXPECT_EQ(window->oldDatas[2]->text(), std::to_string(row(10).formationCount));
    EXPECT_EQ(window->newDatas[1]->text(), std::to_string(row(13).partnerLevel));
    // This label stands on the old side but shows the reward of the new level.
    EXPECT_EQ(window->oldDatas[3]->text(), std::to_string(row(13).rewardVp));

    // One second is too soon for closing; after 1.3 seconds it works.
    seconds(1);
    window->OnClickClose();
    EXPECT_TRUE(window->HasOpen());
    seconds(0.3);
    window->OnClickClose();
    EXPECT_FALSE(window->HasOpen());
}

}  // namespace
}  // namespace game
