// The pages that slide in at the right of the friend window: their base, the private chat and the player's card.
#pragma once
#include "social/chat/views/chat_bubbles.h"
#include "social/chat/views/chat_input_ui.h"
#include "social/ranks/views/rank_tips_ui.h"
#include "ui/my_page.h"

namespace game {

enum class FriendPageType { chatPage = 0, msgPage = 1, helpPage = 2, listPage = 3, cardPage = 4, none = 5 };

class FriendSidePage : public MyPage {
public:
    using Self = FriendSidePage;
    UI(Node, mTrRight)
    void OnInitPage() override;
    void OnOpenPage() override;
    void OnClosePage() override;
};

class FriendChatPage : public FriendSidePage {
public:
    DECLARE_VIEW(FriendChatPage)
    UI(BetterScrollView, mScrollChat, ui::cell<FriendChatUI>())
    UI(FriendChatUI, mRuler)
    UI(ChatInputUI, mInput)

    void OnSelectChatMsg(std::int64_t partner);
    std::int64_t NowChatID() const { return mInput->partner; }
    void OnInitPage() override;
    void OnClosePage() override;
    void OnRegisterEvent() override;

private:
    void OnGetServerChat(std::int64_t partner);
    ChatList lines_;
};

class FriendCardPage : public FriendSidePage {
public:
    DECLARE_VIEW(FriendCardPage)
    UI(RankTipsUI, mCard)
};

}  // namespace game
