#include "core/game_time.h"
#include "doors/hero.h"
#include "doors/mercenary.h"
#include "doors/mercenary_lobby.h"
#include "hero/detail/partner_window.h"
#include "model/rows.h"
#include "modes/mercenary/endless/mercenary_endless_page.h"
#include "modes/mercenary/endless/mercenary_endless_window.h"
#include "modes/mercenary/lobby/fates/fate_rules.h"
#include "modes/mercenary/lobby/fates/mercenary_fate_window.h"
#include "modes/mercenary/lobby/mercenary_ready_window.h"
#include "modes/mercenary/lobby/pool/mercenary_king_window.h"
#include "modes/mercenary/lobby/records/mercenary_rank_page.h"
#include "modes/mercenary/run/mercenary_manager.h"
#include "player/endless_state.h"
#include "player/team_manager.h"
#include "sample/server/mercenary/run.h"
#include "schema/hero.wire.h"
#include "schema/login.wire.h"
#include "schema/ranks.wire.h"
#include "schema/tables/hero_rows.wire.h"
#include "schema/tables/mercenary_rows.wire.h"
#include "support/game.h"

namespace game {

namespace {

using testing::ElementsAre;

struct Lobby : Game {
    TeamManager& team = *TeamManager::Instance;
    MercenaryManager& run = *MercenaryManager::Instance;

    void set(AttributeName name, int value) {
        receive(NFMsg::UserAttrAck{.id = team.id, .attr = int(name), .value = value});
    }
    void raiseFate(int config, int level) {
        receive(NFMsg::PartnerFateAck{.fate = NFMsg::MsgPartnerFate{config, level}});
    }
    MercenaryReadyWindow& openReady(int difficulty) {
        run.LastConfig = difficulty;
        Door::OpenMercenaryReady(true);
        UNTIL(canTap("MercenaryStartPage/start"));
        return window<MercenaryReadyWindow>();
    }
    MercenaryKingWindow& openPool() {
        UIManager::Instance()->OpenWindowByParam<MercenaryKingWindow>(4, true);
        UNTIL(window<MercenaryKingWindow>().Marks().IsLoaded());
        tap("MercenaryKingWindow/qualities/3");
        return window<MercenaryKingWindow>();
    }
    MercenaryEndlessPage& openEndless() {
        Door::OpenMercenaryEndless();
        UNTIL(canTap("MercenaryEndlessPage/start"));
        return dynamic_cast<MercenaryEndlessPage&>(*window<MercenaryEndlessWindow>().GetCurPage());
    }
};

TEST_F(Lobby, TheReadyWindowOpensOnTheDifficultyOfThePlayersRuns) {
    struct Case {
        int current, last;
        bool endless;
        int open, shown;
    };
    for (const auto [current, last, endless, open, shown] : {Case{3, 4, false, 5, 3},
                                                             {1, 4, false, 5, 4},
                                                             {10, 10, true, 5, 5},
                                                             {0, 0, false, 9, 7},
                                                             {0, 0, false, 2, 2}}) {
        set(AttributeName::mercenary_level, open);
        run.configID = current;
        run.IsEndless = endless;
        MercenaryReadyWindow& ready = openReady(last);
        EXPECT_EQ(ready.Level(), shown) << current << " " << last;
        ready.Close();
    }
}

TEST_F(Lobby, AStartIsRefusedForTheCooldownFirstAndThenForTheLevel) {
    openReady(5);
    team.SetLevel(20);
    set(AttributeName::mercenary_time, int(GameTime::CurrentTime()) - 55);
    tap("MercenaryStartPage/start");
    UNTIL(seesNotice(3017));
    UNTIL(sees("Needs level"));
    tap("MercenaryStartPage/start");
    UNTIL(seesNotice(3140));
    tap("MercenaryStartPage/difficulty");
    tap("MercenaryStartPage/difficulties/0");
    UNTIL(seesNotice(3012));
    set(AttributeName::mercenary_week_limit, 12);
    EXPECT_TRUE(sees("0/10"));
    tap("MercenaryStartPage/sweep");
    UNTIL(seesNotice(64));
    EXPECT_TRUE(sent<NFMsg::MercenaryReq>().empty() && sent<NFMsg::MercenarySweepReq>().empty());
}

TEST_F(Lobby, ARunUnderWayIsContinuedWhateverDifficultyIsChosen) {
    receive(NFMsg::QueryMercemaryAck{.mercenary_id = 7, .mercenary_level = 3});
    openReady(0);
    tap("MercenaryStartPage/difficulty");
    tap("MercenaryStartPage/difficulties/2");
    EXPECT_FALSE(canTap("MercenaryStartPage/sweep"));
    tap("MercenaryStartPage/start");
    confirm();
    UNTIL(!sent<NFMsg::MercenaryReq>().empty());
    EXPECT_EQ(sent<NFMsg::MercenaryReq>().back().configID, 3);
}

TEST_F(Lobby, BondsAreListedByLevelAndSizeAndARunTakesOnlySoMany) {
    raiseFate(8, 1);
    raiseFate(5, 1);
    raiseFate(4, 2);
    std::vector<int> listed;
    for (const FatePtr& fate : FatesToReach(3)) listed.push_back(fate->ConfigID());
    EXPECT_THAT(listed, ElementsAre(5, 8, 2, 3, 6, 7, 1));

    set(AttributeName::moon_card, 0);
    openReady(3);
    tap("MercenaryStartPage/start");
    for (const int place : {2, 0, 1, 3}) tap(engine::join("FateSelectWindow/list/MercenaryFateItemUI#", place));
    UNTIL(seesNotice(3294));
    tap("FateSelectWindow/chosen/mFateUI#1");
    tap("FateSelectWindow/ok");
    UNTIL(!sent<NFMsg::MercenaryReq>().empty());
    EXPECT_THAT(sent<NFMsg::MercenaryReq>().back().fates, ElementsAre(2, 8));
}

TEST_F(Lobby, ABondFromTheWheelOnlyCloses) {
    raiseFate(2, 1);
    Door::ShowWonFate(2);
    UNTIL(canTap("MercenaryFateWindow/ok"));
    EXPECT_FALSE(canTap("MercenaryFateWindow/next"));
    tap("MercenaryFateWindow/ok");
    UNTIL(!opened<MercenaryFateWindow>());
}

TEST_F(Lobby, APoolIsFilteredByQualityAndCareerTheBestFirst) {
    const auto filtered = [](int quality, int career) {
        std::vector<int> ids;
        for (const PartnerData* hero : FilterPool({1, 1005, 1002, 1001, 1011, 1004}, quality, career))
            ids.push_back(hero->id);
        return ids;
    };
    EXPECT_THAT(filtered(0, 0), ElementsAre(1011, 1004, 1005, 1001, 1002, 1));
    EXPECT_THAT(filtered(2, 3), ElementsAre(1002));
    EXPECT_THAT(filtered(0, CareerRaceUI::other), ElementsAre(1));
}

TEST_F(Lobby, MarksStopAtTheCapWhichThePrivilegeRaises) {
    MercenaryKingWindow& pool = openPool();
    const int cap = pool.Marks().CapOf(3);
    for (int hero = 1004; hero <= 1004 + cap; ++hero) pool.OnClickPartner(hero);
    UNTIL(seesNotice(3109));
    tap("MercenaryKingWindow/buy");
    confirm();
    UNTIL(!canTap("MercenaryKingWindow/buy"));
    pool.OnClickPartner(1004 + cap);
    EXPECT_EQ(pool.Marks().CountOf(3), cap + 1);

    set(AttributeName::flag, 0);
    tap("MercenaryKingWindow/difficulties/2");
    confirm();
    UNTIL(seesNotice(3196));
    EXPECT_EQ(pool.Marks().Level(), 4);
    EXPECT_TRUE(sent<NFMsg::MercenarySetLimitReq>().empty());
}

TEST_F(Lobby, NoListIsSavedThatIsEmptiedOrOfAnotherDifficulty) {
    MercenaryKingWindow& pool = openPool();
    pool.OnClickPartner(1004);
    pool.OnClickSave();
    EXPECT_THAT(pool.Marks().Heroes(), ElementsAre(1004));  // before the answer
    seconds(1);

    engine::ui::Node& tab = pool.mLevelBtns.at(0)->object();
    engine::ui::TouchListener::of(tab).click(tab);
    pool.OnClickPartner(1005);
    pool.OnClickSave();
    seconds(1);
    EXPECT_EQ(sent<NFMsg::MercenarySetLimitReq>().size(), 1);
    EXPECT_TRUE(pool.Marks().Heroes().empty());

    pool.OnClickPartner(1005);
    tap("MercenaryKingWindow/close");
    tap("ConfirmWindow/mTrCancel");
    EXPECT_TRUE(pool.HasOpen() && pool.Marks().Heroes().empty());
}

TEST_F(Lobby, ARankedRunIsOfItsOwnBoardAndOutlastsALookAtAHero) {
    const auto showTheBest = [this] {
        tap("tabs/MercenaryRank");
        tap("MercenaryRankUI#0");
        UNTIL(canTap("MercenaryRankPage/addFriend"));
        return dynamic_cast<MercenaryRankPage&>(*window<MercenaryReadyWindow>().GetCurPage()).mRecord;
    };
    openReady(4);
    const std::string harder = showTheBest()->labList.back()->text();
    tap("tabs/MercenaryStart");
    tap("MercenaryStartPage/difficulty");
    tap("MercenaryStartPage/difficulties/3");
    const std::string best = showTheBest()->labList.back()->text();
    EXPECT_NE(best, harder);

    tap("MercenaryRankPage/hero#0");
    tap("PartnerWindow/mWdRight/close");
    UNTIL(canTap("MercenaryRankPage/addFriend"));
    EXPECT_EQ(window<MercenaryReadyWindow>().Level(), 3);
    EXPECT_TRUE(sees(best));
}

TEST_F(Lobby, TheEndlessRunNeedsThreeBondsAndItsPaidTrackTheCard) {
    raiseFate(1, 1);
    raiseFate(2, 3);
    MercenaryEndlessPage& page = openEndless();
    tap("MercenaryEndlessPage/start");
    UNTIL(sees("(2/3)"));
    set(AttributeName::endless_score, 300);
    EXPECT_FLOAT_EQ(page.mSliEndlessReward->value(), 0.2f);
    tap("MercenaryEndlessPage/paid/2");
    frames(2);
    EXPECT_TRUE(sent<NFMsg::EndlessRewardReq>().empty());
    set(AttributeName::flag, int(TeamFlag::buyMercenaryCard));
    tap("MercenaryEndlessPage/paid/2");
    UNTIL(!sent<NFMsg::EndlessRewardReq>().empty());
    EXPECT_EQ(sent<NFMsg::EndlessRewardReq>().back().paid, 1);
    tap("MercenaryEndlessPage/free/3");
    UNTIL(sees("You will get these rewards"));
}

TEST_F(Lobby, WhatChangesWhileTheBarsMoveShowsAtTheirEndAndClosingEndsThem) {
    MercenaryEndlessPage& page = openEndless();
    const auto comeBack = [this] {
        run.isComeBack = true;
        run.tarVal = 0.4f;
        set(AttributeName::endless_score, 600);
    };
    comeBack();
    set(AttributeName::endless_flag, 1 << 1);
    EXPECT_EQ(page.mSliEndlessReward->value(), 0);
    EXPECT_FALSE(page.mListEndlessRewardUI[0]->mSprMark->active());
    UNTIL(!page.IsAnimating());
    EXPECT_FLOAT_EQ(page.mSliEndlessReward->value(), 0.4f);
    EXPECT_TRUE(page.mListEndlessRewardUI[0]->mSprMark->active());

    comeBack();
    page.ClosePage();
    EXPECT_FALSE(page.IsAnimating());
}

}  // namespace

}  // namespace game
