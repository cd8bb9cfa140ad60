// The peak tournament: phases, scores, the bracket, and what each phase shows.
#include "core/game_time.h"
#include "doors/arena.h"
#include "model/hero/partner_info.h"
#include "modes/arena/peak/home/peak_match_page.h"
#include "modes/arena/peak/peak_games.h"
#include "modes/arena/peak/peak_history_page.h"
#include "modes/arena/peak/peak_match_window.h"
#include "modes/arena/peak/peak_window.h"
#include "schema/shops.wire.h"
#include "support/game.h"

namespace game {

namespace {

struct PeakTournament : Game {
    PeakManager& peak = *PeakManager::Instance;

    // Its phase has begun in this very second.
    static NFMsg::LoadPeakAck seasonIn(int phase, int number = 3) {
        const auto end = [phase](int of) {
            return int(GameTime::CurrentTime()) + (of + 1 - phase) * GameTime::daySecond;
        };
        return {end(0), end(1), end(2), end(3), end(4), end(5), 0, 0, number};
    }
    PeakMatchPage& openHome() {
        Door::OpenPeak();
        window<PeakWindow>();
        seconds(0.5);
        return dynamic_cast<PeakMatchPage&>(*window<PeakWindow>().GetCurPage());
    }
};

TEST(PeakScore, ReadsADigitAGame) {
    const struct {
        int digits;
        const char* text;
        bool decided;
    } cases[] = {{0, "0:0", false},    {11200, "2:1", false}, {12121, "3:2", true},  {222, "0:3", true},
                 {1011, "1:0", false}, {1912, "2:1", false},  {1212122, "3:2", true}};
    for (const auto& one : cases) {
        EXPECT_EQ(PeakScore(one.digits).Text(), one.text) << one.digits;
        EXPECT_EQ(PeakScore(one.digits).IsDecided(), one.decided) << one.digits;
    }
}

TEST_F(PeakTournament, EachPhaseOffersItsOwnButtons) {
    const struct {
        int phase, inFinals, eliminate;
        std::vector<std::string> captions;
    } cases[] = {{1, 0, 0, {"Rules"}},
                 {2, 0, 1, {"My matches", "Set formation"}},
                 {3, 0, 0, {}},
                 {4, 1, 0, {"My matches", "Support", "Set formation"}},
                 {4, 0, 0, {"All matches", "Support"}},
                 {5, 1, 1, {}}};
    PeakMatchPage& home = openHome();
    for (const auto& one : cases) {
        NFMsg::LoadPeakAck season = seasonIn(one.phase);
        season.isInMatch = one.inFinals;
        season.eliminate = one.eliminate;
        season.type = 1;
        receive(season);
        EXPECT_EQ(int(peak.NowPeakType()), one.phase);
        std::vector<std::string> captions;
        for (std::size_t i = 0; i < home.mTrBtnList.size(); ++i)
            if (home.mTrBtnList[i]->active()) captions.push_back(home.mLabBtnList[i]->text());
        EXPECT_EQ(captions, one.captions) << "phase " << one.phase;
    }
}

TEST_F(PeakTournament, WithFewPlayersTheKnockoutPaysForQualifyingToo) {
    PeakStageView& stages = *openHome().mStages;
    for (const int players : {4095, 4096}) {
        NFMsg::LoadPeakAck season = seasonIn(3);
        season.sign_count = players;
        receive(season);
        EXPECT_EQ(stages.mTrMatchTimeList[0]->active(), players == 4096);
        EXPECT_EQ(stages.mLabRewardList[1]->text(), players == 4096 ? "200" : "220");
    }
}

TEST_F(PeakTournament, TheHeroesTakeTurns) {
    openHome();
    for (const auto& [season, hero] : {std::pair(1, 1004), {3, 1011}, {5, 1015}, {0, 1011}}) {
        receive(seasonIn(2, season));
        EXPECT_EQ(peak.PeakPartner()->ConfigID(), hero) << "season " << season;
    }
}

TEST_F(PeakTournament, BetweenSeasonsNothingOpensAndTheShopCloses) {
    receive(seasonIn(6));
    UNTIL(seesNotice(3045));
    EXPECT_FALSE(opened<PeakWindow>());

    openHome();
    tap("PeakWindow/PeakShop");
    seconds(0.5);
    receive(seasonIn(6));
    EXPECT_TRUE(opened<PeakWindow>());
    receive(NFMsg::PeakShopBuyAck{1, 0});
    UNTIL(!opened<PeakWindow>());
}

TEST_F(PeakTournament, TheFirstOfManySeasonsCanBeChosen) {
    openHome();
    tap("PeakWindow/PeakHistory");
    UNTIL(!sent<NFMsg::QueryPeakHistoryMatchReq>().empty());
    seconds(1);
    peak.actionQueryPeakHistoryIndex(30);
    seconds(1);
    tap("PeakHistoryPage/seasons");
    seconds(1);
    auto& page = dynamic_cast<PeakHistoryPage&>(*window<PeakWindow>().GetCurPage());
    engine::Object* const first = page.mIndexGrid->cells().back();
    EXPECT_FALSE(canTap(first));
    for (int i = 0; i < 4; ++i) {
        swipe("PeakHistoryIndexUI#8", {0, 300});
        seconds(1);
    }
    tap(first);
    UNTIL(sent<NFMsg::QueryPeakHistoryMatchReq>().back().id == 1);
}

TEST_F(PeakTournament, ABracketKeepsNothingOfTheOneBefore) {
    openHome();
    peak.QueryPeakMatch();
    BracketView& bracket = *window<PeakMatchWindow>().mBracket;
    UNTIL(sees("Pip"));

    const int today = int(GameTime::CurrentTime());
    const NFMsg::MsgPeakMatch running{.playerName1 = "Ada", .playerName2 = "Bo", .score = 11200, .index = 109},
        later{.playerName1 = "Cy", .index = 209};
    receive(NFMsg::LoadPeakMatchAck{.matchs = {later, running}, .combat_time1 = 0, .combat_time2 = today});
    EXPECT_FALSE(sees("Pip") || sees("Cy") || bracket.mTrFinalBtn->active());
    EXPECT_EQ(bracket.mLabFinalPlayerName1->text() + bracket.mSprFinalPlayer2->spriteName(), "");
    EXPECT_EQ(bracket.mMatchScoreUIList[8]->mLabWinnerName->text(), "");

    tap("match9/details");
    const PeakMatchTip& games = *window<PeakMatchWindow>().mPeakMatchTip;
    EXPECT_EQ(games.mLabWinnerList[2]->text(), "Bo");
    EXPECT_EQ(games.mLabTime->object().parent(), &games.mLabWinnerList[3]->object());
    seconds(2);
    EXPECT_TRUE(games.mLabTime->text().starts_with("2:29:")) << games.mLabTime->text();  // from 16:00 to 18:30
    tap("mPeakMatchTip/replay#0");                                                       // it has none
    seconds(1);
    EXPECT_TRUE(opened<PeakMatchWindow>());
}

}  // namespace

}  // namespace game
