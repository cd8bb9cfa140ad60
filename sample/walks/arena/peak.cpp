#include "sample/server/arena/peak.h"
#include "formation/window/array_window.h"
#include "modes/arena/peak/home/peak_match_page.h"
#include "modes/arena/peak/peak_match_window.h"
#include "modes/arena/peak/peak_window.h"
#include "player/team_manager.h"
#include "sample/walks/formation/grid.h"
#include "sample/walks/support/fighting.h"
#include "sample/walks/support/sports.h"
#include "sample/walks/support/walk.h"
#include "schema/shops.wire.h"

namespace game {

WALK(PeakFinals) {
    sample::enterSport(*this, SportsType::Peak);
    auto& home = dynamic_cast<PeakMatchPage&>(*station<PeakWindow>("finals").GetCurPage());
    MUST(home.mTrSupportFlag->active());
    tap("text:Support");
    tap("PeakSupportUI#1");
    tap("PeakMatchPage/support");
    UNTIL(sees("You support"));
    station("supported");
    tap("PeakMatchPage/support");
    UNTIL(seesNotice(3046));
    MUST_EQ(sent<NFMsg::SetSupportReq>().size(), 1);
    tap("PeakMatchPage/back");
    MUST(!home.mTrSupportFlag->active());

    tap("text:Set formation");
    auto& array = station<ArrayWindow>("formation");
    drag("ArrayWindow/heroes/1015", sample::gridCell(*array.mFormationUI, 12));
    tap("ArrayWindow/ok");
    UNTIL(PeakManager::Instance->GetFormation()->mListPos.size() == 4);
    MUST_EQ(TeamManager::Instance->GetFormationByIndex(1)->mListPos.size(), 3);

    tap("PeakWindow/PeakShop");
    tap("PeakShopUI#0/buy");
    UNTIL(seesNotice(3044));
    tap("PeakWindow/PeakMatch");
    tap("text:My matches");
    station<PeakMatchWindow>("bracket");
    tap("mBracket/final/details");
    station("tonight");
    MUST(sees("59:"));
    tap("mPeakMatchTip/close");
    tap("match1/details");
    station("games");
    tap("mPeakMatchTip/replay#1");
    window("BattleWindow");
    sample::fightToEnd(*this);
    station<PeakWindow>("after-the-replay");
}

WALK_FROM_START(PeakEnd) {
    player().of<sample::PeakSeason>().phase = sample::PeakSeason::end;
    signIn();
    tap("MainWindow/events/Peak");
    station<PeakWindow>("the-best");
    tap("PeakMatchPage/champion#1");
    station("card");
    tap("PeakMatchPage/ranking");
    station("ranking");

    tap("PeakWindow/PeakShop");
    const int money = TeamManager::Instance->Money();
    tap("PeakShopUI#0/buy");
    UNTIL(TeamManager::Instance->Money() == money - 175);
    station("shop");

    tap("PeakWindow/PeakChampion");
    tap("PeakChampionUI#1");
    station("champions");
    MUST_EQ(sent<NFMsg::PeakChampionListReq>().back().id, 2);

    tap("PeakWindow/PeakHistory");
    tap("PeakHistoryPage/seasons");
    station("history");
    tap("PeakHistoryIndexUI#2");
    UNTIL(sees("Season 1"));
    MUST_EQ(sent<NFMsg::QueryPeakHistoryMatchReq>().back().id, 1);
    tap("PeakHistoryUI#1");
    station("first-season");
    MUST(!sees("Loss"));
    tap("PeakHistoryPage/replay");
    sample::fightToEnd(*this);
    UNTIL(canTap("PeakHistoryPage/replay"));
    MUST(!sees("Loss"));  // as in the match of before
    tap("PeakWindow/close");
    UNTIL(canTap("MainWindow/events/Peak"));
}

WALK_FROM_START(PeakSignUp) {
    player().of<sample::PeakSeason>().phase = sample::PeakSeason::signUp;
    signIn();
    sample::enterSport(*this, SportsType::Peak);
    station<PeakWindow>("signed-up");
    MUST(sees("starts on 2024/06/13") && canTap("text:Rules") && !canTap("text:My matches"));
}

}  // namespace game
