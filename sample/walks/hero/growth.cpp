// Raising a hero, and getting back what he cost.
#include "doors/hero.h"
#include "hero/contracts/partner_shop_window.h"
#include "hero/detail/partner_window.h"
#include "hero/growth/partner_add_exp_window.h"
#include "hero/growth/partner_awake_page.h"
#include "hero/growth/partner_grow_reward_window.h"
#include "hero/growth/partner_progress_window.h"
#include "hero/growth/partner_star_up_window.h"
#include "hero/growth/partner_up_window.h"
#include "hero/returns/partner_ddd_window.h"
#include "hero/returns/partner_divert_window.h"
#include "hero/returns/partner_fire_window.h"
#include "model/hero/partner_info.h"
#include "player/team_manager.h"
#include "sample/server/hero/heroes.h"
#include "sample/server/player_state.h"
#include "sample/walks/support/walk.h"

namespace game {

// Bram is due for his first advancement and the second hero has made them all. Both wear six pieces.
static void signInWithGrownHeroes(sample::Play& play) {
    constexpr int levels[] = {60, 3085};
    auto& state = play.player().of<sample::PlayerState>();
    state.user.level = 90;
    state.equips.clear();
    for (int i = 0; i < 2; ++i) {
        NFMsg::MsgPartner& hero = *std::ranges::find(state.partners, sample::heroId(1001 + i), &NFMsg::MsgPartner::id);
        hero.level = levels[i];
        hero.star = 3 + i;
        for (int slot = 1; slot <= 6; ++slot)
            state.equips.push_back(
                {.id = 10 * (i + 1) + slot, .pos = slot, .configID = 4001 + 10 * slot, .partnerid = hero.id});
    }
    for (const int item : {2001, 3007, PartnerFireWindow::dismissal, PartnerDivertWindow::transfer})
        state.own(item, 200);
    play.signIn();
}

WALK(HeroLevelUp) {
    const PartnerPtr bram = TeamManager::Instance->GetPartnerByConfigID(1001);
    const int level = bram->Level();
    Door::OpenPartner(bram);
    tap("PartnerWindow/levelUp");
    PartnerAddExpWindow& feeding = station<PartnerAddExpWindow>("items");
    MUST(!canTap("PartnerAddExpWindow/ok"));
    tap(feeding.mItemUIList[0]->object().find("add"));
    station("preview");
    const std::string promised = feeding.mNowProperty[0]->text();
    tap("PartnerAddExpWindow/ok");
    UNTIL(bram->Level() == level + 1);
    MUST_EQ(feeding.mLastProperty[0]->text(), promised);
    station("raised");
    for (int level = bram->Level(); level < TeamManager::Instance->Level(); ++level)
        tap(feeding.mItemUIList[2]->object().find("add"));
    MUST(feeding.mTrTooMuch->active());
    station("more than goes in");
}

WALK_FROM_START(HeroGrowth) {
    signInWithGrownHeroes(*this);
    const PartnerPtr bram = TeamManager::Instance->GetPartnerByConfigID(1001);
    Door::OpenPartner(bram);
    tap("PartnerWindow/advance");
    station<PartnerUpWindow>("advancement");
    tap("PartnerUpWindow/ok");
    confirm();
    window<PartnerProgressWindow>();
    seconds(1.5);
    station("advanced");
    MUST_EQ(bram->MaxLevel(), 70);
    tap("PartnerProgressWindow/close");

    tap("PartnerWindow/starUp");
    window<PartnerStarUpWindow>();
    seconds(1.5);
    station("star");
    MUST_EQ(bram->Star(), 4);
    tap("PartnerStarUpWindow/close");

    tap("PartnerWindow/rewards");
    station<PartnerGrowRewardWindow>("level-rewards");
    tap("gridBtns/btn#1");
    station("star-rewards");
    tap("PartnerGrowRewardWindow/close");
    tap("mWdRight/close");

    Door::OpenPartner(TeamManager::Instance->GetPartnerByConfigID(1002));
    tap("tabs/partnerawake");
    tap(window<PartnerWindow>().object().getInChildren<PartnerAwakeUI>());
    station("awakening");
}

WALK_FROM_START(HeroReturns) {
    signInWithGrownHeroes(*this);
    Door::OpenPartner(TeamManager::Instance->GetPartnerByConfigID(1002));
    tap("PartnerWindow/dismiss");
    station<PartnerFireWindow>("dismissal");
    tap("PartnerFireWindow/close");
    tap("mWdRight/close");

    Door::OpenPartnerShop(1);
    tap("PartnerShopWindow/help");
    station<PartnerContractTipWindow>("about-contracts");
    tap("PartnerContractTipWindow/close");
    tap("PartnerShopWindow/close");

    Door::OpenPartnerDivert();
    tap("PartnerDivertUI#0/card");
    station<PartnerDivertWindow>("second-hero");
    tap("PartnerDivertUI#1/card");
    station<PartnerDivertWindow>("transfer");
    tap("PartnerDivertWindow/ok");
    station<PartnerDDDWindow>("question");
}

}  // namespace game
