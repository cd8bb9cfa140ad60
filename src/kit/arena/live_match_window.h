// The base of the windows in which a player waits for a live opponent and gets ready: both sides, the seconds, one
// button that cancels the search or declares him ready, and the newest lines of the world chat.
//     {"view": "MyMatchWindow", "like": "LiveMatchWindow", "nodes": [{"into": "mWdRightBottom", ...}]}
#pragma once
#include "kit/chat/chat_box.h"
#include "ui/my_window.h"

namespace game {

struct MatchPlayer {
    std::string name;
    int head = 0;
    std::string points;
    bool ready = false;
};

class ChallengeMatchGroup : public ui::View {
public:
    DECLARE_VIEW(ChallengeMatchGroup)
    UI(Sprite, Icon)
    UI(Sprite, IconFrame)
    UI(Label, Name)
    UI(Label, Point)
    UI(Node, Ready)
    void Show(const MatchPlayer* player);  // none: an empty seat
};

// One frame of the mark that circles while an opponent is searched for.
void CircleSearchMark(ui::Node& mark, float& angle);

class LiveMatchWindow : public MyWindow {
public:
    DECLARE_VIEW(LiveMatchWindow)
    UI(ChallengeMatchGroup, player1)
    UI(ChallengeMatchGroup, player2)
    UI(Node, mTrMatch)  // while searching
    UI(Node, mTrWaitP)  // circles in it
    UI(Node, mTrVS)
    UI(Label, mLabTime)  // the caption
    UI(Label, mLabTime2)
    UI(Node, mTrCombat)
    UI(Label, mLabCombat)
    UI(Sprite, mSprCombat)
    UI(Node, mWdRightBottom)
    UI(ChatBox, mChat)
    UI_ON(ClickChat)
    virtual void OnClickReady() {}  // also the cancel button
    virtual void OnClickClose() { Close(); }
    UI_BIND(click, OnClickReady)
    UI_BIND(click, OnClickClose)

    // An heir calls these from its own.
    void OnInitWindow() override { SetUIFlag(UIFlagType::Independent); }
    void OnRegisterEvent() override;
    void OnUpdate() override;

protected:
    void ShowSearching(const MatchPlayer& own);
    void ShowMatched(const MatchPlayer& own, const MatchPlayer* opponent);
    void ShowSeconds(int caption, std::int64_t seconds);

private:
    void showSides(const MatchPlayer& own, const MatchPlayer* opponent, bool searching);

    float temp_angle = 0;
};

}  // namespace game
