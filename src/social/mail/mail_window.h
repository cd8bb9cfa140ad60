// The mail box: its list, and beside it the mail that is being read.
#pragma once
#include "social/mail/mail_info.h"
#include "ui/my_window.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

class MailWindow;

class MailItemUI : public ScrollCell<MailPtr> {
public:
    DECLARE_VIEW(MailItemUI)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprBJ)
    UI(Label, mLabName)
    UI(Label, mLabTime)
    UI(Node, mTrReward)
    UI(Label, mLabBtn)
    UI(Sprite, mSprBtn)
    UI_ON(OnClickUI)
    UI_ON(OnClickReward)
    MailWindow* window = nullptr;
    void OnShow(const MailPtr& mail) override;
};

class MailRewardUI : public ScrollCell<ItemInfoPtr> {
public:
    DECLARE_VIEW(MailRewardUI)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprFrame)
    UI(Label, mLabCount)
    UI_ON(OnClickItemUI)
    void OnShow(const ItemInfoPtr& item) override;
};

class MailWindow : public MyWindow {
public:
    DECLARE_VIEW(MailWindow)
    UI(BetterScrollView, mScrollMail, ui::cell<MailItemUI>())
    UI(Label, mLabMailCount)
    UI(Node, mTraBtn)
    UI(Node, mTraRewardAll)
    UI(Node, mTrNoMail)
    UI(Node, mTrHint)  // where the pane slides in
    UI(Node, mTrRight)
    UI(Label, mLabRightName)
    UI(Label, mLabRightInfo)
    UI(Label, mLabRightFrom)
    UI(Node, mTraRightMark)  // below the body, with the sender
    UI(Node, mTraRightBox)
    UI(BetterScrollView, mScrollRightReward, ui::cell<MailRewardUI>())
    UI(Label, mLabRightBtn)
    UI(Sprite, mSprRightBtn)
    UI(Node, mTraRewarded)
    UI(Label, mLabDesTime)
    UI(ScrollView, mScrollDrag)
    UI_ON(OnClickRightReward)
    UI_ON(OnClickRewardAllMail)
    UI_ON(OnClickDelAllMail)
    UI_ON(OnClickCloseWindow)

    const MailPtr& Shown() const { return mNowRightInfo; }
    void OnClickMailUI(const MailPtr& mail);
    void OnClickUIReward(const MailPtr& mail);  // receives its rewards, or else deletes it

    void OnInitWindow() override;
    void OnOpenWindow() override;
    void OnCloseWindow() override;
    void OnRegisterEvent() override;

private:
    void OnMailQuery();
    void RefeshScrollList(bool fromTop, bool sorted = false);
    void RefreshRightMsg();
    void show(MailPtr mail);  // none: the pane slides out

    KeptEntry<std::int64_t> chosen_{this};
    MailPtr mNowRightInfo;  // that one, as it is listed
};

}  // namespace game
