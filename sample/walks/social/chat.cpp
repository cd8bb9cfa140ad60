#include "doors/social.h"
#include "sample/server/rivals.h"
#include "sample/walks/support/walk.h"
#include "schema/player.wire.h"
#include "social/chat/chat_service.h"
#include "social/chat/views/chat_expression_window.h"
#include "social/chat/views/world_chat_window.h"

namespace game {

WALK(SocialChat) {
    tap("MainWindow/chat");
    auto& chat = window<WorldChatWindow>();
    type("WorldChatWindow/input", "Hello, is anybody going to the fair tonight? ");
    tap("WorldChatWindow/faces");
    tap("@005");
    station<ChatExpressionWindow>("faces");
    tap("WorldChatWindow/faces");
    MUST(!opened<ChatExpressionWindow>());
    tap("WorldChatWindow/send");
    UNTIL(sees("tonight?"));
    MUST(sent<NFMsg::WorldChatSendMsgReq>().at(0).msg.ends_with("{\"Face\":\"@5\"}]"));

    tap("WorldChatWindow/faces");
    tap("ChatExpressionWindow/heroes");
    tap("ChatPartnerUI#0");
    UNTIL(sent<NFMsg::WorldChatSendMsgReq>().size() == 2);
    station("heroes");
    tap("WorldChatWindow/faces");
    station("said");

    tap("text:Private");
    tap("ChatFriendUI#0");
    UNTIL(canTap("FriendListUI#0"));
    station("friends");
    tap("FriendListUI#0");
    type("WorldChatWindow/input", "Psst!");
    tap("WorldChatWindow/send");
    UNTIL(sees("Good to hear from you!"));
    MUST(!Chats().HaveNewMsg() && !Door::HasFriendChatDot());
    station("private");
    tap("ChatFriendUI#0/close");
    MUST_EQ(chat.FriendID(), 0);

    tap("text:World");
    tap("WorldChatUI#2/head");
    tap("PlayerTipWindow/report");
    confirm();
    UNTIL(!sees("Cheap diamonds"));
    MUST_EQ(sent<NFMsg::ReportPlayerReq>().at(0).id, sample::rival(12).id);
    station("reported");
    confirm();  // the thanks for it

    tap("WorldChatUI#3/mGroup/Label");
    UNTIL(opened("PlayerPartnerWindow"));
    MUST_EQ(sent<NFMsg::QueryPlayerPartnerReq>()[0].partner, sent<NFMsg::WorldChatSendMsgReq>()[1].msgType - 10000);
}

}  // namespace game
