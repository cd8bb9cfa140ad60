#include "formation/window/array_window.h"
#include "modes/seasonal/new_year/yuandan_end_window.h"
#include "modes/seasonal/new_year/yuandan_manager.h"
#include "modes/seasonal/new_year/yuandan_match_page.h"
#include "modes/seasonal/new_year/yuandan_window.h"
#include "modes/seasonal/winter/christmas_end_window.h"
#include "modes/seasonal/winter/christmas_manager.h"
#include "modes/seasonal/winter/christmas_match_page.h"
#include "modes/seasonal/winter/christmas_window.h"
#include "player/team_manager.h"
#include "sample/server/seasonal/seasons.h"
#include "sample/walks/seasonal/pages.h"
#include "sample/walks/support/fighting.h"
#include "sample/walks/support/walk.h"

namespace game {

WALK(WinterMatch) {
    tap("MainWindow/events/Christmas");
    station<ChristmasWindow>("record");
    MUST(sees("66.66%"));
    tap("ChristmasMatchPage/match");
    confirm();
    tap("ArrayWindow/ok");
    UNTIL(HasEventFormation());
    MUST(sent<NFMsg::ChristmasMatchReq>().empty());

    tap("ChristmasMatchPage/match");
    tap("ChristmasMatchPage/state");
    tap("ChristmasMatchPage/match");
    tap("ChristmasWindow/close");
    UNTIL(seesNotice(3105));
    snapshot("searching");
    UNTIL(ChristmasManager::Instance->State() == ChristmasState::Ready);
    MUST_EQ(sent<NFMsg::ChristmasMatchReq>().size(), 3);
    seconds(2);
    station("paired");
    tap("ChristmasMatchPage/state");
    auto& match = sample::shownPage<ChristmasMatchPage>(window<ChristmasWindow>());
    UNTIL(match.mPlayer2->Ready->active() && !match.mSprTime->spriteName().empty());
    snapshot("ready");
    sample::fightToEnd(*this);
    auto& end = station<ChristmasEndWindow>("won");
    MUST_EQ(end.mLabPoint->text(), "+30");
    MUST_EQ(end.mLabLastWins->text(), "No streak");
    MUST_EQ(end.mLabNowWins->text(), "1");
    tap("ChristmasEndWindow/close");

    station<ChristmasWindow>("cooling down");
    MUST(sees("75.00%") && sees("30/200"));
    tap("ChristmasMatchPage/match");
    UNTIL(seesNotice(3107));
    MUST_EQ(sent<NFMsg::ChristmasMatchReq>().size(), 3);

    tap("tabs/ChristmasShop");
    tap("ChristmasShopPage/GoodsCell#0");
    tap("ChristmasShopPage/GoodsCell#0/buy");
    UNTIL(TeamManager::Instance->ChristmasPoint() == 330 - 120);
    station("shop");
    tap("tabs/ChristmasRank");
    station("ranking");
    tap("tabs/ChristmasEvent");
    station("hero");
    tap("ChristmasEventPage/summon");
    UNTIL(TeamManager::Instance->GetPartnerByConfigID(1013));
    station("summoned");
}

WALK(NewYearBoss) {
    tap("MainWindow/events/YuanDan");
    station<YuanDanWindow>("boss");
    MUST(sees("100%") && sees("(3/3)"));
    tap("YuanDanMatchPage/fight");
    confirm();
    tap("ArrayWindow/ok");
    sample::fightToEnd(*this);
    MUST_EQ(station<YuanDanEndWindow>("result").mLabPoint->text(), "+40");
    tap("YuanDanEndWindow/close");

    auto& boss = sample::shownPage<YuanDanMatchPage>(station<YuanDanWindow>("wounded"));
    MUST(boss.mSliderHP->value() > 0 && boss.mSliderHP->value() < 1 && sees("(2/3)"));
    tap("tabs/YuanDanShop");
    tap("YuanDanShopPage/GoodsCell#0");
    tap("YuanDanShopPage/GoodsCell#0/buy");
    UNTIL(TeamManager::Instance->YuanDanPoint() == 240 - 100);
    station("shop");
    tap("tabs/YuanDanEvent");
    station("hero");
    tap("tabs/YuanDanRank");
    station("ranking");
    tap("YuanDanWindow/close");
    window("MainWindow");
}

WALK_FROM_START(NewYearBossBeaten) {
    player().of<sample::BossHunt>().life = 100;
    signIn();
    tap("MainWindow/events/YuanDan");
    tap("YuanDanMatchPage/fight");
    confirm();
    tap("ArrayWindow/ok");
    sample::fightToEnd(*this);
    MUST_EQ(station<YuanDanEndWindow>("beaten").mLabPoint->text(), "+200");
    tap("YuanDanEndWindow/close");
    auto& boss = sample::shownPage<YuanDanMatchPage>(station<YuanDanWindow>("nobody left to fight"));
    MUST(boss.mTraAttackEnd->active() && !boss.mTraReward->active() && sees("(0/3)"));
}

}  // namespace game
