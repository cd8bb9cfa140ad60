// The run for two, in both roles.
#include "hero/growth/partner_level_up_window.h"
#include "model/hero/partner_info.h"
#include "model/item/equip_item_info.h"
#include "modes/mercenary/pair/goods/pm_bag_window.h"
#include "modes/mercenary/pair/goods/pm_shop_window.h"
#include "modes/mercenary/pair/hall/mercenary_online_window.h"
#include "modes/mercenary/pair/heroes/pm_add_skill_window.h"
#include "modes/mercenary/pair/heroes/pm_partner_window.h"
#include "modes/mercenary/pair/heroes/pm_upgrade_window.h"
#include "modes/mercenary/pair/pair_mercenary_manager.h"
#include "modes/mercenary/pair/results/pm_end_window.h"
#include "modes/mercenary/pair/results/pm_result_window.h"
#include "modes/mercenary/pair/results/pm_reward_window.h"
#include "player/team_manager.h"
#include "sample/walks/formation/grid.h"
#include "sample/walks/mercenary_lobby/hall.h"
#include "sample/walks/support/fighting.h"
#include "sample/walks/support/walk.h"
#include "schema/tables/pair_run_rows.wire.h"

namespace game {

WALK(PairVanguard) {
    const PairMercenaryManager& pair = *PairMercenaryManager::Instance;
    tap("scene:mercenary");
    tap("MercenaryPrePage/pair");
    station<MercenaryOnlineWindow>("entry");
    tap("MercenaryOnlineCombatPage/challenge");
    tap("MercenaryMatchWindow/seek");
    station<MercenaryMatchWindow>("hall");
    tap("PmHallPlayerUI#0/invite");
    UNTIL(pair.IsXianfeng());
    tap("MercenaryMatchWindow/ready");
    station("countdown");

    tap("PmWindow/hire");
    tap("ItemConfirmWindow/ok");
    tap("PmTeamWindow/heroes/0");
    station<PmPartnerWindow>("recruit");
    tap("PmPartnerWindow/career");
    station<PmUpgradeWindow>("careers");
    tap("PmUpgradeWindow/first/choose");
    station<PartnerLevelUpWindow>("career");
    tap("PartnerLevelUpWindow/close");
    station<PmAddSkillWindow>("skill");
    tap("PmAddSkillWindow/ok");
    const auto hero = [&pair] { return pair.GetPartnerList().at(0); };
    MUST_EQ(hero()->ConfigID(), 1001);
    tap("PmPartnerWindow/close");

    drag("PmTeamWindow/heroes/0", sample::gridCell(*window<PmWindow>().mFormationUI, 2));
    UNTIL(hero()->Formation() == 2);
    tap("PmWindow/chat");
    station("phrases");
    tap("PmChatWindow/phrase#1");
    UNTIL(sees("Right with you!"));
    seconds(5);
    station<PmWindow>("prepared");

    tap("PmWindow/start");
    sample::fightToEnd(*this);
    window<PmResultWindow>();
    seconds(1.2);
    station("result");
    tap("PmResultWindow/close");
    UNTIL(canTap("PmWindow/bag") && pair.Level() == 2);
    tap("PmWindow/bag");
    tap("PmItemUI#0");
    station<PmBagWindow>("bag");
    tap("PmBagWindow/close");
    tap("PmTeamWindow/heroes/0");
    tap("PmPartnerWindow/abilities/1");
    tap("PmAbilitySkillUI#0/icon");
    station("abilities");
    tap("PmAbilitySkillUI#0");
    UNTIL(hero()->AbilityCount() == 1);
    station("hero");
    tap("PmPartnerWindow/close");

    tap("PmWindow/start");
    sample::fightToEnd(*this);
    window<PmResultWindow>();
    seconds(1.2);
    MUST(sees("2-win streak"));
    station("streak");
    tap("PmResultWindow/close");
    UNTIL(canTap("PmWindow/start") && pair.Level() == 3);

    const int gold = TeamManager::Instance->Gold();
    tap("PmWindow/start");
    sample::fightToEnd(*this);
    station<PmEndWindow>("end");
    tap("PmEndWindow/close");
    station<PmRewardWindow>("reward");
    MUST_EQ(TeamManager::Instance->Gold(), gold + 3000);
    tap("PmRewardWindow/close");
    UNTIL(canTap("MercenaryMatchWindow/swap") && GetCurStageType() == StageType::PmStage);
    tap("MercenaryMatchWindow/swap");
    UNTIL(!pair.IsXianfeng());
    station("swapped");
    MUST(sample::beginPairRun(*this).mTrEquipShop->active());
}

WALK(PairLogistics) {
    const PairMercenaryManager& pair = *PairMercenaryManager::Instance;
    sample::enterPairHall(*this);
    UNTIL(seesNotice(3090));
    station("invited");
    confirm();
    UNTIL(pair.ID() > 0 && !pair.IsXianfeng());
    sample::beginPairRun(*this);

    tap("PmWindow/shop");
    UNTIL(canTap("PmShopWindow/offers/0/buy"));
    station<PmShopWindow>("shop");
    tap("PmShopWindow/offers/0/buy");
    tap("PmShopWindow/offers/1/buy");
    UNTIL(pair.GetAllEquips().size() == 2);
    const int money = pair.Money();
    tap("PmShopWindow/refresh");
    UNTIL(canTap("PmShopWindow/offers/0/buy"));
    MUST_EQ(pair.Money(), money - PairMercenaryParamData::Instance.refreshShopCost);
    tap("PmShopWindow/offers/0/buy");
    UNTIL(pair.GetAllEquips().size() == 3);
    tap("PmShopWindow/close");

    tap("PmWindow/bag");
    tap("PmItemUI#2");
    station<PmBagWindow>("bag");
    const int beforeSale = pair.Money();
    tap("PmBagWindow/sell");
    UNTIL(pair.GetAllEquips().size() == 2 && pair.Money() > beforeSale);
    UNTIL(!canTap("PmBagWindow/sell"));
    tap("PmBagWindow/close");

    const auto hero = [&pair] { return pair.GetPartnerList().at(0); };
    const int material = pair.GetAllEquips().front()->ConfigId();
    tap("PmTeamWindow/heroes/0");
    tap("PmPartnerWindow/slots/1");
    tap("MercenaryEquipUI#0/choose");
    UNTIL(hero()->GetEquip(1));
    tap("PmPartnerWindow/slots/1");
    tap("MercenaryEquipUI#0/choose");
    station<PmPartnerWindow>("recipe");
    tap("PmPartnerWindow/ok");
    UNTIL(pair.GetAllEquips().size() == 1 && hero()->GetEquip(1)->ConfigId() != material);
    tap("PmPartnerWindow/slots/1");
    tap("PmPartnerWindow/skills/0/raise");
    UNTIL(hero()->GetPmSkillLevel(0) == 2);
    station("slots");
    tap("PmPartnerWindow/close");

    tap("PmWindow/start");
    UNTIL(GetCurStageType() == StageType::CombatStage);
    seconds(6);
    snapshot("watching");
    until([this] { return opened<PmResultWindow>(); }, 300);
    seconds(1.2);
    station("result");
    tap("PmResultWindow/close");
    tap("PmWindow/giveUp");
    confirm();
    UNTIL(canTap("MercenaryMatchWindow/seek") && pair.ID() == 0);
    station("alone");
    tap("MercenaryMatchWindow/leave");
    tap("MercenaryOnlineWindow/close");
    UNTIL(canTap("MainWindow/bag"));
}

}  // namespace game
