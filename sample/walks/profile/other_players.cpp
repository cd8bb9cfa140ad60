#include "formation/views/formation_window.h"
#include "sample/walks/support/walk.h"
#include "social/profile/others/player_card_window.h"
#include "social/profile/others/player_partner_window.h"
#include "social/profile/others/player_tip_window.h"

namespace game {

WALK(ProfileOfOthers) {
    tap("UIName/tap");
    station<PlayerTipWindow>("tip");
    MUST(!canTap("PlayerTipWindow/report"));
    tap("PlayerTipWindow/card");
    PlayerCardWindow& card = station<PlayerCardWindow>("card");

    tap(card.mCard->mPIconList[0]);
    PlayerPartnerWindow& hero = station<PlayerPartnerWindow>("hero");
    MUST_EQ(hero.labLv->text(), "26");
    tap("PlayerPartnerWindow/equipment/1/tap");
    station("weapon");
    MUST(hero.tip->mRuneUI->object().active());
    tap("PlayerPartnerWindow/abilities/1");
    station("ability");
    tap("PlayerPartnerWindow/skills/1");
    station("skill");
    tap("PlayerPartnerWindow/tip/back");
    tap("PlayerPartnerWindow/close");

    tap("PlayerCardWindow/defence");
    station<FormationWindow>("defence");
    tap("FormationWindow/close");
    tap("PlayerCardWindow/close");
    tap("PlayerTipWindow/close");
    UNTIL(!opened<PlayerTipWindow>());

    tap("MainWindow/chat");
    tap("WorldChatWindow/head");
    station<PlayerTipWindow>("in-chat");
    MUST(canTap("PlayerTipWindow/report") && canTap("PlayerTipWindow/chat"));
}

}  // namespace game
