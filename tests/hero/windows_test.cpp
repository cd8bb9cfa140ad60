#include "hero/book/book_list.h"
#include "hero/memory_game/card_game_window.h"
#include "hero/story/partner_story_window.h"
#include "model/rows.h"
#include "player/team_manager.h"
#include "player/window_memory.h"
#include "sample/server/player_state.h"
#include "schema/tables/hero_rows.wire.h"
#include "support/game.h"

namespace game {
namespace {

struct HeroBookTest : GameAtStart {};
struct HeroList : Game {};
struct MemoryGame : Game {};
struct HeroStory : Game {};

TEST_F(HeroStory, IsCutIntoPagesOfWholeWords) {
    UIManager::Instance()->OpenWindow<PartnerStoryWindow>();
    engine::ui::Label& label = *window<PartnerStoryWindow>().mLabList.back();
    using Pages = std::vector<std::string>;
    EXPECT_EQ(StoryPages(label, 300, ""), Pages{""});
    EXPECT_EQ(StoryPages(label, 300, "one\ntwo"), Pages{"one\n  two"});
    std::string story = "Once", read;
    for (int i = 0; i < 300; ++i) story += " anvils";
    const Pages pages = StoryPages(label, 300, story);
    for (const std::string& page : pages) read += (read.empty() ? "" : " ") + page;
    EXPECT_EQ(read, story);
    EXPECT_LT(StoryPages(label, 600, story).size(), pages.size());
}

TEST_F(HeroBookTest, ListsOwnedHeroesFirstAndThenThoseNearestToTheirSummoning) {
    using enum BookItemUIType;
    auto& state = player().of<sample::PlayerState>();
    std::erase_if(state.partners, [](const NFMsg::MsgPartner& hero) { return hero.configID == 1005; });
    std::erase_if(state.items,
                  [](const NFMsg::MsgItem& item) { return item.configID == 2004 || item.configID == 2005; });
    state.own(2004, 3);
    state.own(2005, 5);
    signIn();
    const std::vector<const PartnerData*> heroes{row<PartnerData>(1004), row<PartnerData>(1005),
                                                 row<PartnerData>(1001)};
    using Entries = std::vector<BookItemInfo>;
    EXPECT_EQ(
        BookEntries(heroes, {}),
        (Entries{
            {UnlockedBookUI, 1001}, {BookEmpty}, {Line}, {LineEmpty}, {LockedBookUI, 1005}, {LockedBookUI, 1004}}));
    EXPECT_EQ(BookEntries(heroes, {.ownedOnly = true}), (Entries{{UnlockedBookUI, 1001}, {BookEmpty}}));
    EXPECT_EQ(BookEntries(heroes, {.races = {120}}), Entries{});
}

TEST_F(HeroList, HasEverybodyAgainAtATapOnAll) {
    constexpr int beasts = 102;
    TeamManager::Instance->memory->partnerBookRace = {beasts};  // as chosen for a formation
    tap("MainWindow/hero");
    seconds(1);
    EXPECT_FALSE(canTap("scroll/1002/UnlockedBookUI/root"));
    tap("PartnerBookWindow/0");
    seconds(1);
    EXPECT_TRUE(canTap("scroll/1002/UnlockedBookUI/root"));
}

TEST_F(MemoryGame, GrowsWithEachWinAndForgetsAPairAtANewDeal) {
    UIManager::Instance()->OpenWindow<CardGameWindow>();
    frames(3);
    CardGameWindow& game = window<CardGameWindow>();
    EXPECT_EQ(game.mLabTurnCount->text(), "69");
    game.OnClickCard(0);
    game.OnClickCard(1);
    game.OnClickCard(2);
    EXPECT_EQ(game.mLabTurnCount->text(), "67") << "no flip while a pair is looked at";
    game.SetGame(3);
    game.OnClickCard(0);
    seconds(1.2);
    ASSERT_TRUE(game.Cards()[0].mHasShow && game.Cards()[0].tr->active()) << "the old pair's timer is gone";

    game.SetGame(3);
    EXPECT_EQ(game.mLabTurnCount->text(), "6");
    std::vector<std::size_t> slots{0, 1, 2, 3};
    std::ranges::sort(slots, {}, [&](std::size_t slot) { return game.Cards()[slot].itemID; });
    for (const std::size_t slot : slots) {
        game.OnClickCard(slot);
        seconds(1.2);
    }
    EXPECT_EQ(game.GetGameCount(), 8);
    EXPECT_EQ(game.mLabTurnCount->text(), "12");
}

}  // namespace
}  // namespace game
