#include "doors/tavern.h"

#include "core/game_setting.h"
#include "model/hero/partner_info.h"
#include "modes/tavern/pub_select_window.h"
#include "modes/tavern/pub_shop_window.h"
#include "modes/tavern/pub_stage.h"
#include "player/team_manager.h"
#include "player/window_memory.h"
#include "sample/server/player_state.h"
#include "schema/shops.wire.h"
#include "schema/tavern.wire.h"
#include "support/game.h"
#include "ui/notice/toasts.h"

namespace game {
namespace {

using testing::ElementsAre;

struct Tavern : GameAtStart {
    sample::PlayerState& state = player().of<sample::PlayerState>();

    void enter() {
        signIn();
        Door::OpenPub();
        UNTIL(canTap("PubShopWindow/1003/buy"));
    }
    // "x" for each figure.
    static std::string figures() {
        std::string all;
        for (const PubActor& actor : Stage::GetStage<PubStage>()->Actors()) all += actor.Model() ? 'x' : '-';
        return all;
    }
    std::string cells() {
        std::string all;
        for (const auto& cell : window<PubShopWindow>().mShopPartnerList) all += cell->Partner() ? 'x' : '-';
        return all;
    }
};

TEST_F(Tavern, FiguresAndCellsFollowWhatIsOnOffer) {
    enter();
    const auto expect = [&](const std::string& shown) {
        EXPECT_EQ(figures(), shown);
        EXPECT_EQ(cells(), shown);
    };
    for (const auto& [pos, result] : {std::pair(0, 0), {1, 2}, {-1, 1}, {5, 1}, {3, 1}})
        receive(NFMsg::PubShopBuyAck{.pos = pos, .result = result});
    expect("xxx-x");
    receive(NFMsg::PubShopQueryAck{});
    expect("xxx-x");
    receive(NFMsg::PubShopQueryAck{.partners = {1, 999, 0, 8}, .lastCount = 1});
    expect("x--x-");
    EXPECT_TRUE(sees("on the next refresh"));
}

TEST_F(Tavern, LoadingEndsWhenEverySlotIsFilledOrFoundEmpty) {
    enter();
    std::vector<PubActor> slots{PubActor(0), PubActor(1)};
    PubLoadingWatcher loading(StageType::PubStage);
    slots[0].CreatePartner(1);
    loading.Update(slots);
    EXPECT_FALSE(loading.IsFinish());
    slots[1].CreatePartner(999);
    loading.Update(slots);
    EXPECT_TRUE(loading.IsFinish());
}

TEST_F(Tavern, AnOwnedHeroStandsThereInItsSkin) {
    enter();
    const PubActor& slot = Stage::GetStage<PubStage>()->Actors()[0];
    constexpr int halden = 8, pim = 1;  // rows of the tavern
    receive(NFMsg::PubShopQueryAck{.partners = {halden}});
    const PartnerPtr own = TeamManager::Instance->GetPartnerByConfigID(1003);
    const ModelData* usual = &own->Model();
    own->SetCloth(1);
    receive(NFMsg::PubShopQueryAck{.partners = {pim}});
    EXPECT_NE(slot.Model(), usual);
    EXPECT_EQ(slot.Model(), TeamInfo::GetModelDataByPartnerInfo(own.get()));
}

TEST_F(Tavern, ARefreshLocksItsButtonAndWarnsOfRareHeroes) {
    enter();
    tap("PubShopWindow/refresh");
    tap("PubShopWindow/refresh");
    EXPECT_EQ(sent<NFMsg::PubShopRefreshReq>().size(), 1u);
    seconds(2.1);
    tap("PubShopWindow/refresh");
    UNTIL(seesNotice(3032));
    EXPECT_EQ(sent<NFMsg::PubShopRefreshReq>().size(), 1u);
    confirm();
    UNTIL(sees("1/9"));
}

TEST_F(Tavern, ARefreshThatCannotBePaidIsRefusedAfterTheWarningToo) {
    std::erase_if(state.items, [](const NFMsg::MsgItem& item) { return item.configID == 7; });
    enter();
    tap("PubShopWindow/refresh");  // the free one
    seconds(2.1);
    tap("PubShopWindow/refresh");
    UNTIL(seesNotice(3032));
    confirm();
    UNTIL(seesNotice(3035));
    EXPECT_EQ(sent<NFMsg::PubShopRefreshReq>().size(), 1u);
}

TEST_F(Tavern, WhatCannotBePaidIsNotAskedFor) {
    state.attribute(AttributeName::gold) = 3000;
    state.attribute(AttributeName::pub_refresh_free) = 1;
    std::erase_if(state.items, [](const NFMsg::MsgItem& item) { return item.configID == 7; });
    enter();
    GameSetting::SetForbidWeeklyConfirm(WeeklyConfirmType::PubBuy, true);
    tap("PubShopWindow/1006/buy");
    UNTIL(seesNotice(3035));
    EXPECT_TRUE(sent<NFMsg::PubShopBuyReq>().empty());
    window<PubShopWindow>().OnClickRefresh();
    frames(2);
    EXPECT_TRUE(sent<NFMsg::PubShopRefreshReq>().empty());

    window<PubShopWindow>().mShopPartnerList[0]->OnClickItem();  // to the last coin, for a hero that is owned
    UNTIL(TeamManager::Instance->Gold() == 0);
    EXPECT_THAT(TeamManager::Instance->memory->LastBuyPartners,
                ElementsAre(TeamManager::Instance->GetPartnerByConfigID(1003)));
    EXPECT_FALSE(GameNotice::StopItemNotice());
}

TEST_F(Tavern, TheCityIsLeftTheLatestFiveHeroesEachOnce) {
    enter();
    TeamManager& team = *TeamManager::Instance;
    for (const int config : {1001, 1002, 1003, 1005, 1006, 1007, 1003})
        team.actionPartnerChange(team.GetPartnerByConfigID(config), true);
    std::vector<int> left;
    for (const PartnerPtr& hero : team.memory->LastBuyPartners) left.push_back(hero->ConfigID());
    EXPECT_THAT(left, ElementsAre(1002, 1003, 1005, 1006, 1007));
}

TEST_F(Tavern, TheToggleIsKeptByTheServer) {
    enter();
    tap("PubShopWindow/announce");
    UNTIL(TeamManager::Instance->HasTeamFlag(TeamFlag::pubChange));
    frames(3);
    EXPECT_EQ(sent<NFMsg::PubChangeRep>().size(), 1u);

    server().lateness = 1;  // the first answer comes after the second tap
    tap("PubShopWindow/announce");
    tap("PubShopWindow/announce");
    seconds(5);
    EXPECT_EQ(sent<NFMsg::PubChangeRep>().size(), 3u);
}

TEST_F(Tavern, TheChoiceListsRecommendedThenLackingHeroesAndNeedsTenCoins) {
    std::erase_if(state.items, [](const NFMsg::MsgItem& item) { return item.configID == 5; });
    state.own(5, 9);
    enter();
    EXPECT_THAT(ChoosableHeroes(), ElementsAre(1005, 1007, 1011, 1004, 1010, 1012, 1013, 1014, 1016, 1001, 1002, 1003,
                                               1006, 1008, 1009, 1015));
    tap("PubShopWindow/choice");
    tap("PubSelectWindow/choose");
    UNTIL(seesNotice(3035));
    EXPECT_FALSE(seesNotice(3003));
}

}  // namespace
}  // namespace game
