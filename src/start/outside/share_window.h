// Offers to share a picture of the screen: a button for each network that is open to the game. The buttons are called
// after their networks: "weixin", "qq", "twitter"...
#pragma once
#include "core/outside_links.h"
#include "ui/my_page.h"

namespace game {

enum class SharePlatform;
void ShareScreen(SharePlatform platform);  // at once, without a window

namespace GameNotice {
void ShowShare(bool isQZone);  // offers to share a picture of the screen
}

class ShareWindow : public MyWindow {
public:
    DECLARE_VIEW(ShareWindow)
    using Param = bool;  // the feeds of the chat networks instead of a chat
    UI(Node, mTrPanel)
    UI(Grid, mGrid)
    UI(Sprite, mSprBK)
    UI(Node, mTrNone)  // says that no network is open
    UI_ON(OnClickShare, Node&)
    UI_ON(OnClickClose)
    void OnSetWndParamList(const WndParam& param) override { isQZone = param.as<bool>(); }
    WndParam OnGetWndParamList() const override { return isQZone; }
    void OnOpenWindow() override;
    void OnRegisterEvent() override;

private:
    bool isQZone = false;
};

// The same among the gifts: once a week there is a reward for it.
class ShareGiftPage : public MyPage {
public:
    DECLARE_VIEW(ShareGiftPage)
    UI(Node, mTrReward)  // still to be had
    UI(Grid, mGrid)
    UI(Sprite, mSprBK)
    UI_ON(OnClickShare, Node&)
    UI_ON(OnClickWeixin)
    UI_ON(OnClickQQ)
    UI_ON(OnClickSina)
    void OnOpenPage() override;
    void OnRegisterEvent() override;

private:
    void refreshReward();
};

}  // namespace game
