// What lies over the city: who the player is, what is new, and the way to every feature.
//     main_window.cpp            head, events, gifts, buttons, chat
//     main_window_dots.cpp       red dots
//     main_window_entrances.cpp  where buildings and buttons lead
#pragma once
#include "city/hud/city_labels.h"
#include "city/hud/speech_bubbles.h"
#include "core/attribute_name.h"
#include "kit/chat/main_chat_ui.h"
#include "ui/my_window.h"

namespace game {

class EventUI;
class TownGiftUI;

class MainWindow : public MyWindow {
public:
    DECLARE_VIEW(MainWindow)
    static inline bool AUTO_SHOW_BOTTOMRIGHT = true;  // the player hasn't folded the buttons away

    UI(Node, mWdLeftTop)
    UI(Node, mWdRightTop)
    UI(Node, mWdLeft)
    UI(Node, mWdLeftBottom)
    UI(Node, mWdRightBottom)
    UI(Label, labName)
    UI(Label, labLevel)
    UI(Sprite, sprIcon)
    UI(Sprite, sprIconFrame)
    UI(Bar, sliExp)
    UI(Grid, mGrid)          // events
    UI(Grid, mGridTopRight)  // gifts
    UI(Node, mTrLabels)
    UI(Node, mTrNPC)  // speech bubbles
    UI(Node, mTrBottomRightBtns)
    UI(Node, mTrBtn)  // the arrow that folds them away
    UI(Sprite, mSprFriend)
    UI(Sprite, mSprSkill)
    UI(Sprite, mSprLineup)
    UI(Sprite, mSprKingdom)
    UI_LIST(Node, mTrBtns, {4})  // the column at the right edge, from below
    UI(Node, mTrAds)
    UI(Label, mLabAdCD)
    UI(Node, mTrTaskDot)
    UI(Node, mTrFriendDot)
    UI(Node, mTrHeadDot)
    UI(Node, mTrKingdomDot)
    UI(Node, mTrAchievementDot)
    UI(Node, mTrTaolunDot)                     // of the community
    UI(Node, mTrFlag)                          // a private message waits
    UI_LIST(MainChatUI, mListMainChatUI, {2})  // the newest message last

    UI_ON(OnClickShowBtns)
    UI_ON(OnClickPartner)
    UI_ON(OnClickSkill)
    UI_ON(OnClickBag)
    UI_ON(OnClickLineup)
    UI_ON(OnClickKingdom)
    UI_ON(OnClickAchievement)
    UI_ON(OnClickTask)
    UI_ON(OnClickFriend)
    UI_ON(OnClickAds)
    UI_ON(OnClickHeadIcon)
    UI_ON(OnClickSign)
    UI_ON(OnClickRank)
    UI_ON(OnClickKTPlay)
    UI_ON(ClickChat)

    // In the world. True: that of the last event; false: there is none, and this is the column's own.
    bool GetNextEventPos(Vec3& position) const;

    Shape shape() const override { return Shape::Overlay; }
    Node* LeftTopWidget() const override { return mWdLeftTop; }
    Node* RightTopWidget() const override { return mWdRightTop; }
    Node* LeftWidget() const override { return mWdLeft; }
    Node* LeftBottomWidget() const override { return mWdLeftBottom; }
    Node* RightBottomWidget() const override { return mWdRightBottom; }
    void OnInitWindow() override { labels_.Init(*this, mTrLabels, &mGrid->object()); }
    void OnRegisterEvent() override;
    void OnOpenWindow() override;
    void OnUpdate() override;
    void OnUnRegisterEvent() override;
    void OnCloseWindow() override;

private:
    void FollowPlayer();
    void FollowCity();
    void OnTeamPropertyChange(AttributeName attribute);
    void RefreshAll();
    void RefreshHead();
    void RefreshEvent(bool sort);
    void OnEventFinish(EventUI& cell);
    void OnCityUIShowChange(bool show);
    void RefreshTopRight();
    void RefreshBottomRight();
    void RefreshBottomRightIcon();
    void RefreshAd();
    void ShowBottomRight(bool show);
    void OnOpenWorldChat();
    void OnGetServerChat(const ChatPreview& message);

    void RefresshDot();

    void OnCityClickEvent(CityUIType building);

    CityLabels labels_;
    SpeechBubbles bubbles_;
    std::vector<Handle<EventUI>> mEventUIList;
    std::vector<Handle<TownGiftUI>> mTownGiftUIList;
    bool mRefreshCD = false;  // the ad's cooldown counts
};

}  // namespace game
