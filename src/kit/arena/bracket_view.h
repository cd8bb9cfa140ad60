// Sixteen players, knocked out in fifteen matches. Slots 1 to 8 are the first round, 9 to 12 the quarter-finals, 13 and
// 14 the semi-finals, 15 the final. Each contest reads its own scores.
//     UI(BracketView, mBracket)      // in a window like ModeWindow: {"bind": "mBracket", "copy": "BracketView"}
//     mBracket->actionClickScore = [this](int slot) { ... };
//     mBracket->Show(matches);
#pragma once
#include "engine/ui/view.h"

namespace game {

struct BracketMatch {
    static constexpr int finalSlot = 15, winsNeeded = 3;
    struct Player {
        std::string name;
        int head = 0, wins = 0;
    };
    int slot = 0;
    Player first, second;
    bool showsScore = true, hasButton = true;

    const Player* Winner() const;  // none: it goes on
};

// Any match but the final.
class MatchScoreUI : public engine::ui::View {
public:
    DECLARE_VIEW(MatchScoreUI)
    UI(Sprite, mSprPlayerIcon1)
    UI(Sprite, mSprPlayerIconFrame1)
    UI(Label, mLabPlayerName1)
    UI(Sprite, mSprNameBk1)
    UI(Sprite, mSprPlayerIcon2)
    UI(Sprite, mSprPlayerIconFrame2)
    UI(Label, mLabPlayerName2)
    UI(Sprite, mSprNameBk2)
    UI(Sprite, mSprWinner)
    UI(Sprite, mSprPlayerIconFrameWin)
    UI(Label, mLabWinnerName)
    UI(Node, mTrEmepty)  // while there is no winner
    UI(Label, mLabScore)
    UI(Node, mTrBtn)
    UI_ON(OnClickBtn)

    std::function<void()> actionClickScore;
    void SetMatch(const BracketMatch* match);  // none: its players aren't known yet
};

class BracketView : public engine::ui::View {
public:
    DECLARE_VIEW(BracketView)
    UI_LIST(MatchScoreUI, mMatchScoreUIList, {14})
    UI(Sprite, mSprFinalPlayer1)
    UI(Sprite, mSprFinalPlayerFrame1)
    UI(Label, mLabFinalPlayerName1)
    UI(Sprite, mSprFinalPlayer2)
    UI(Sprite, mSprFinalPlayerFrame2)
    UI(Label, mLabFinalPlayerName2)
    UI(Label, mLabFinalScore)
    UI(Node, mTrFinalBtn)
    UI_ON(OnClickFinalMatch)

    std::function<void(int slot)> actionClickScore;
    void Show(const std::vector<BracketMatch>& matches);  // of two in one slot the first counts

private:
    void showFinal(const BracketMatch* match);
};

}  // namespace game
