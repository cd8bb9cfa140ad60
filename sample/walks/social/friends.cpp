#include "doors/social.h"
#include "model/hero/partner_info.h"
#include "player/team_manager.h"
#include "sample/walks/support/fighting.h"
#include "sample/walks/support/walk.h"
#include "schema/chat.wire.h"
#include "social/friends/friend_combat_end_window.h"
#include "social/friends/friend_exchange_window.h"
#include "social/friends/friend_manager.h"
#include "social/friends/help_heroes.h"
#include "social/friends/window/friend_window.h"

namespace game {

WALK(SocialFriends) {
    FriendManager& friends = *FriendManager::Instance;
    tap("MainWindow/friend");
    UNTIL(sees("Corvin"));
    station<FriendWindow>("list");
    tap("FriendWindow/requests");
    station("requests");
    tap("FriendApplyItemUI#0/accept");
    UNTIL(friends.FriendCount() == 4);

    tap("FriendWindow/friends");
    tap("FriendWindow/suggestions");
    tap("FriendUI#1/invite");
    UNTIL(sees("5/50") && !sees("Invited"));
    station("suggestions");
    tap("mListPage/refresh");
    UNTIL(sees("New ones in"));
    station("others");

    const int stamina = TeamManager::Instance->Vp();
    tap("FriendItemUI#0/gift");
    tap("FriendWindow/collectAll");
    UNTIL(sees("2/20"));
    MUST(TeamManager::Instance->Vp() > stamina && friends.getSortFriendList()[0]->msg.isSend);

    tap("FriendItemUI#0");
    type("mChatPage/input", "Thanks for the stamina!");
    tap("mChatPage/faces");
    tap("@000");
    tap("ChatExpressionWindow/formations");
    tap("FormationNameUI#0");
    station("picker");
    tap("mChatPage/send");
    UNTIL(sent<NFMsg::SendChatReq>().size() == 2 && sees("Good to hear from you!"));
    station("chat");
    tap("mTrPageBtns/card");
    UNTIL(canTap("mCard/formation"));
    station("card");

    tap("FriendWindow/lend");
    tap("FriendWindow/choose");
    tap("mHelpPage/1002");
    station("lend");
    tap("FriendWindow/save");
    UNTIL(friends.help->SecondsLocked() > 0);
    MUST(Door::IsFriendHelpPartner(TeamManager::Instance->GetPartnerByConfigID(1002)->id));
    tap("FriendWindow/choose");
    UNTIL(seesNotice(15));

    tap("FriendWindow/friends");
    tap("FriendWindow/search");
    type("searchBox/name", " Pip ");
    station("search");
    tap("searchBox/find");
    UNTIL(sees("Pip") && !canTap("mListPage/refresh"));

    tap("FriendItemUI#1/head");
    tap("mMsgPage/remove");
    confirm();
    UNTIL(sees("4/50"));
}

WALK(SocialExchange) {
    constexpr int given = 6031, received = 6043;
    const TeamManager& team = *TeamManager::Instance;
    const int hadGiven = team.GetItemCountByConfigID(given), hadReceived = team.GetItemCountByConfigID(received);
    tap("MainWindow/friend");
    tap("FriendItemUI#0/head");
    tap("mMsgPage/more");
    station("menu");
    tap("text:Exchange cards");
    tap("FriendExchangeWindow/own");
    tap("FriendExchangeUI#0");
    station("choose");
    tap("picker/ok");
    station<FriendExchangeWindow>("offered");
    tap("FriendExchangeWindow/exchange");
    station("PrizeWindow", "received");
    MUST_EQ(team.GetItemCountByConfigID(given), hadGiven - 1);
    MUST_EQ(team.GetItemCountByConfigID(received), hadReceived + 1);
    MUST(sent<NFMsg::CannelExchangeCardReq>().empty());
}

WALK(SocialDuel) {
    tap("MainWindow/friend");
    tap("FriendItemUI#0/head");
    tap("mMsgPage/more");
    tap("text:Duel");
    window("ArrayWindow");
    tap("ArrayWindow/ok");
    UNTIL(seesNotice(44));
    sample::fightToEnd(*this);
    station<FriendCombatEndWindow>("result");
    MUST(sees("Corvin"));
    tap("FriendCombatEndWindow/again");
    UNTIL(seesNotice(44));
    confirm();
    UNTIL(sent<NFMsg::FriendBattleCancleReq>().size() == 1);
    tap("FriendCombatEndWindow/close");
    UNTIL(GetCurStageType() == StageType::TownStage);
    station("back");
}

}  // namespace game
