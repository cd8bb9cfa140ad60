#include "sample/server/fungame/fungame.h"

#include "modes/fungame/draft/fungame_partner_windows.h"
#include "modes/fungame/draft/fungame_pub_window.h"
#include "modes/fungame/draft/fungame_train_window.h"
#include "modes/fungame/fights/fungame_array_window.h"
#include "modes/fungame/fights/fungame_challeng_window.h"
#include "modes/fungame/fights/fungame_end_window.h"
#include "modes/fungame/fungame_window.h"
#include "modes/fungame/pages/fungame_rank_page.h"
#include "sample/server/rivals.h"
#include "sample/walks/formation/grid.h"
#include "sample/walks/support/fighting.h"
#include "sample/walks/support/walk.h"

namespace game {

WALK(FunGameDraftAndFight) {
    const FunGameManager& arena = *FunGameManager::Instance;
    tap("MainWindow/events/FunGame");
    station<FunGameWindow>("sign-up");
    tap("FunGameSignPage/sign");

    tap("FunGameCombatPage/tavern");
    station<FunGamePubWindow>("tavern");
    tap("FunGamePubWindow/help");
    station<FunGamePubTipWindow>("chances");
    tap("FunGamePubTipWindow/close");
    tap("offers/mShopPartnerList#0/look");
    station<FunGamePartnerTip>("hero");
    tap("FunGamePartnerTip/close");
    tap("offers/mShopPartnerList#0/buy");
    tap("FunGamePartnerTip/close");
    tap("offers/mShopPartnerList#1/buy");
    UNTIL(seesNotice(3321));
    tap("FunGamePubWindow/close");
    const std::size_t asked = sent<NFMsg::FunGameShopQueryReq>().size();
    tap("FunGameCombatPage/tavern");  // the offer is still held
    tap("FunGamePubWindow/refresh");
    MUST_EQ(sent<NFMsg::FunGameShopQueryReq>().size(), asked);
    UNTIL(!arena.HasRecruitedFromOffer());
    tap("offers/mShopPartnerList#1/buy");
    tap("FunGamePartnerTip/close");
    tap("FunGamePubWindow/close");

    tap("FunGameCombatPage/train");
    station<FunGameTrainWIndow>("training");
    tap("mListSkill#0");
    tap("FunGameCombatPage/FunGameSkillUI#0");
    tap("FunGameSkillWindow/use");
    UNTIL(arena.GetSkillList().at(0)->use);
    station("skill");
    tap("FunGameSkillWindow/back");

    tap("FunGameCombatPage/defence");
    const FormationUICtrl& grid = *window<FunGameArrayWindow>().mFormationUI;
    drag("heroes/1001", sample::gridCell(grid, 2));
    drag("heroes/1011", sample::gridCell(grid, 8));
    station("defence");
    tap("FunGameArrayWindow/ok");
    UNTIL(arena.Formation(false).size() == 2);
    station("drafted");
    tap("FunGameCombatPage/FunGamePartnerUI#0");
    tap("FunGamePartnerWindow/FunGamePartnerUI#1");
    tap("FunGamePartnerWindow/page");
    station<FunGamePartnerWindow>("stats");
    tap("FunGamePartnerWindow/close");

    tap("FunGameCombatPage/challenge");
    tap("mListPlayerUI#4");
    station<FunGameChallengWindow>("opponents");
    tap("mListPlayerUI#4/challenge");
    tap("FunGameArrayWindow/second");
    tap("FunGameArrayWindow/ok");
    sample::fightToEnd(*this);
    MUST_EQ(station<FunGameEndWindow>("won").mLabAddPoint->text(), "+30");
    tap("FunGameEndWindow/close");
    MUST(station<FunGameChallengWindow>("beaten").mListPlayerUI[4]->mTrFlag->active());

    tap("FunGameChallengWindow/skip");
    tap("mListPlayerUI#3/challenge");
    tap("FunGameArrayWindow/ok");
    MUST_EQ(station<FunGameEndWindow>("next tier").mLabRankName2->text(), "Silver");
    tap("FunGameEndWindow/close");
    tap("FunGameChallengWindow/close");

    tap("tabs/FunGamePoint");
    station("tiers");
    tap("tabs/FunGameHistory");
    tap("FunGameHistoryUI#1");
    station("history");
    tap("FunGameHistoryPage/statistics");
    station("SoldierSettlementWindow", "statistics");
    tap("SoldierSettlementWindow/close");
    tap("FunGameHistoryPage/replay");
    window("BattleWindow");
    sample::fightToEnd(*this);

    tap("tabs/FunGameRank");
    auto& ranking = dynamic_cast<FunGameRankPage&>(*window<FunGameWindow>().GetCurPage());
    tap("FunGameRankUI#2");
    UNTIL(ranking.board.Chosen() == sample::rival(3).id);
    const int likes = ranking.board.Rows()[2].upvote;
    tap("FunGameRankUI#2/like");
    UNTIL(ranking.board.Rows()[2].upvote == likes + 1);
    station("ranking");
    tap("FunGameWindow/close");
    window("MainWindow");
}

WALK(FunGameOver) {
    player().of<sample::FunGame>().all.start_time = server().clock.today() - 5 * sample::Clock::day;
    tap("MainWindow/events/FunGame");
    MUST_EQ(station<FunGameWindow>("tiers").GetCurrPage(), FunGamePageType::FunGamePoint);
    MUST(!canTap("tabs/FunGameCombat"));
}

}  // namespace game
