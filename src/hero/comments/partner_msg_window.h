// A hero's comment board. Opened with Door::OpenPartnerComments.
#pragma once
#include "hero/comments/partner_msg_manager.h"
#include "model/fwd.h"
#include "ui/my_window.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

class PartnerMsgItemUI : public ScrollCell<PartnerMsgStruc> {
public:
    DECLARE_VIEW(PartnerMsgItemUI)
    UI(Label, mLabMsg)
    UI(Label, mLabCount)
    UI(Sprite, mSprZan)
    UI(Sprite, mSprBK1)
    UI_ON(OnClickZan)
    engine::ui::Callback<const std::string&> actionZan;
    float GetUILength(const PartnerMsgStruc& comment);  // shows its text
    void OnShow(const PartnerMsgStruc& comment) override;
};

class PartnerMsgWindow : public MyWindow {
public:
    DECLARE_VIEW(PartnerMsgWindow)
    using Param = PartnerPtr;
    UI(Sprite, mSprPartnerIcon)
    UI(Sprite, mSprPartnerIconBK)
    UI(Sprite, mSprPartnerRare)
    UI(Label, mLabPartnerName)
    UI_LIST(Sprite, mSprRaces, {2})
    UI(Label, mLabUpCount)
    UI(Label, mLabDownCount)
    UI(Sprite, mSprUp)
    UI(Sprite, mSprDown)
    UI(Label, mLabNowPage)
    UI(Sprite, mSprUpPage)
    UI(Sprite, mSprDownPage)
    UI(Sprite, mSprJiaZhi)  // the tabs: hot, latest
    UI(Sprite, mSprZuiXin)
    UI(Input, mInputMsg)
    UI(BetterScrollView, mScrollMsg, engine::ui::cell<PartnerMsgItemUI>())
    UI(PartnerMsgItemUI, mPartnerMsgItemUI)  // out of sight: it measures texts
    UI_ON(OnClickUpPage)
    UI_ON(OnClickDownPage)
    UI_ON(OnClickJiaZhi)
    UI_ON(OnClickZuiXin)
    UI_ON(OnClickUpLoadMsg)
    UI_ON(OnClickUpPingJia)
    UI_ON(OnClickDownPingJia)
    UI_ON(OnClickClose)

    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { mPartner = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return mPartner; }
    void OnRegisterEvent() override;
    void OnOpenWindow() override;

private:
    using Board = PartnerDiscussMsgStruc;
    void OnRefreshMsg(const Board& board, int page);
    void refreshPartner(), refreshButtons(), refreshScroll(bool fromStart);
    void AskPage(int list, int page), Rate(int rating);
    PartnerPtr mPartner;
    std::optional<Board> mDiscuss;  // none: it hasn't come yet
    int mNowPage = 1, mListType = Board::hot, askedList_ = Board::hot;
};

}  // namespace game
