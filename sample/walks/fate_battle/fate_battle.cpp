#include "sample/server/fate_battle/fate_battle.h"

#include "battle/play/screen/details/soldier_settlement_window.h"
#include "hero/bonds/fate_level_up_window.h"
#include "modes/fate_battle/fate_battle_array_window.h"
#include "modes/fate_battle/fate_battle_end_window.h"
#include "modes/fate_battle/fate_battle_manager.h"
#include "modes/fate_battle/fate_battle_prepare_page.h"
#include "modes/fate_battle/fate_battle_ranking_page.h"
#include "modes/fate_battle/fate_battle_shop_page.h"
#include "modes/fate_battle/fate_battle_window.h"
#include "player/team_manager.h"
#include "sample/server/player_state.h"
#include "sample/server/rivals.h"
#include "sample/walks/formation/grid.h"
#include "sample/walks/support/fighting.h"
#include "sample/walks/support/walk.h"

namespace game {
namespace {

template <class Page> Page& fatePage(sample::Play& play) {
    return dynamic_cast<Page&>(*play.window<FateBattleWindow>().GetCurPage());
}

void addFateBuff(sample::Play& play, int id) {
    play.tap(engine::join("offered/", id));
    play.tap("tip/choose");
}

}  // namespace

WALK(FateBattleForStars) {
    tap("MainWindow/events/FateBattle");
    station<FateBattleWindow>("preparation");
    tap("offered/6");
    UNTIL(seesNotice(137));
    addFateBuff(*this, 1);
    tap("offered/3");
    station("tip");
    tap("tip/choose");
    addFateBuff(*this, 2);
    UNTIL(seesNotice(3035));
    addFateBuff(*this, 13);
    addFateBuff(*this, 11);
    MUST_EQ(fatePage<FateBattlePreparePage>(*this).labFate->text(), "3/3");
    seconds(3);
    station("chosen");

    tap("FateBattlePreparePage/challenge");
    auto& array = window<FateBattleArrayWindow>();
    tap("FateBattleArrayWindow/ok");
    UNTIL(seesNotice(3028));
    tap("FateBattleArrayWindow/adopt");
    tap("drawer/ArrayFormationSelectUI#0");
    drag("heroes/1015", sample::gridCell(*array.mFormationUI, 10));
    drag("heroes/1011", sample::gridCell(*array.mFormationUI, 14));
    station("formation");
    tap("FateBattleArrayWindow/ok");
    sample::fightToEnd(*this);
    MUST(sent<NFMsg::FateBattleStartReq>().at(0).buffIDs == std::vector{1, 3, 13, 11});
    MUST_EQ(sent<NFMsg::FateBattleStartReq>().at(0).formation.size(), 5);
    auto& end = station<FateBattleEndWindow>("won");
    MUST_EQ(end.labOriginalStars->text(), "0");
    MUST_EQ(end.labFinishedStars->text(), "3");
    tap("FateBattleEndWindow/statistics");
    MUST_EQ(station<SoldierSettlementWindow>("statistics").enemyTeam->mLabName->text(), "Monsters");
    tap("SoldierSettlementWindow/close");
    tap("FateBattleEndWindow/close");

    station<FateBattleWindow>("three stars");
    const auto& rewards = fatePage<FateBattlePreparePage>(*this).rcells;
    MUST(rewards[0]->trAdopted->active() && !rewards[1]->trAdopted->active());

    const int points = TeamManager::Instance->FatePoint();
    tap("tabs/FateBattleShop");
    tap("FateBattleShopPage/GoodsRow#1");
    auto& shop = fatePage<FateBattleShopPage>(*this);
    tap(shop.mChooser->mGoAdd);
    tap("mTrBuy/buy");
    UNTIL(shop.Chosen()->LeftCount() == 3);
    MUST_EQ(TeamManager::Instance->FatePoint(), points - 2 * 49);
    MUST_EQ(shop.mChooser->Count(), 2);
    station("shop");

    tap("tabs/FateBattleRanking");
    auto& ranking = fatePage<FateBattleRankingPage>(*this);
    UNTIL(ranking.board.Chosen() == sample::rival(1).id);
    tap("RankCell#1");
    UNTIL(ranking.board.Chosen() == sample::rival(2).id);
    const int likes = ranking.board.Rows()[0].upvote;
    tap("RankCell#0/like");
    UNTIL(ranking.board.Rows()[0].upvote == likes + 1);
    MUST(!ranking.mLabMyRank->text().empty());
    station("ranking");
    tap("FateBattleWindow/close");
    window("MainWindow");
}

WALK(FateBattleLostAndOver) {
    auto& record = player().of<sample::FateBattle>();
    record.best = 9;
    record.buffs = {13, 15};
    record.formation = {{.pos = 2, .partnerid = 1001001}, {.pos = 3, .partnerid = 999}};  // the second was dismissed
    for (NFMsg::MsgPartner& hero : player().of<sample::PlayerState>().partners) hero.level = 1;
    tap("MainWindow/events/FateBattle");
    tap("FateBattlePreparePage/challenge");
    tap("FateBattleArrayWindow/ok");
    sample::fightToEnd(*this);
    MUST_EQ(sent<NFMsg::FateBattleStartReq>().at(0).formation.size(), 1);
    auto& end = station<FateBattleEndWindow>("lost");
    MUST_EQ(end.labOriginalStars->text(), "5");
    MUST(!end.trChanged->active());
    MUST_EQ(FateBattleManager::Instance->finishedStars, 9);
    tap("FateBattleEndWindow/close");
    tap("FateBattleWindow/close");

    record.lastFight = server().clock.now() - 2;
    tap("MainWindow/events/FateBattle");
    MUST_EQ(station<FateBattleWindow>("only the shop").GetCurrPage(), FateBattlePageType::FateBattleShop);
    MUST(!canTap("tabs/FateBattlePrepare"));
}

WALK_FROM_START(FateBondRaised) {
    auto& state = player().of<sample::PlayerState>();
    state.user.mercenary_level = 4;
    state.own(3016, 4);
    signIn();
    tap("MainWindow/hero");
    tap("scroll/1001/UnlockedBookUI/root");
    tap("tabs/fates");
    tap("TownPartnerFateUI/raise");
    window<FateLevelUpWindow>();
    tap("FateLevelUpWindow/close");  // too early
    auto& raised = station<FateLevelUpWindow>("raised");
    MUST_EQ(raised.mLabNowLevel->text(), "Lv. 1");
    MUST_EQ(raised.mLabNowProperty->text(), "0");
    seconds(1);
    tap("FateLevelUpWindow/close");
    UNTIL(!opened<FateLevelUpWindow>());
}

}  // namespace game
