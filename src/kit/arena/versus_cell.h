// A past fight in a list: its two sides with their numbers before and after, the winner, the date.
//     class MyHistoryUI : public ScrollCell<MyRecord, VersusCell> {
//         void OnShow(const MyRecord& record) override { ShowVersus({...}); ShowOwnResult(won, !won); }
//     };
//     {"view": "MyHistoryUI", "like": "VersusCell"}        // 620 x 130, in a list with "cellSize": [628, 136]
#pragma once
#include "ui/widgets/scroll_cell.h"

namespace game {

struct VersusSide {
    std::string name;
    int head = 0;
    int before = 0, after = 0;  // its rank, or its points
    bool good = true;           // green with an arrow up; else red
};
struct Versus {
    VersusSide first, second;
    bool firstWon = false;
    std::int64_t time = 0;
};

class VersusCell : public BetterScrollObject {
public:
    DECLARE_VIEW(VersusCell)
    UI(Sprite, mSprP1)  // the banner
    UI(Sprite, mSprIconP1)
    UI(Sprite, mSprIconFrameP1)
    UI(Label, mLabNameP1)
    UI(Label, mLabRankP1)
    UI(Label, mLabChangeRankP1)
    UI(Sprite, mSprRankP1)
    UI(Sprite, mSprP2)
    UI(Sprite, mSprIconP2)
    UI(Sprite, mSprIconFrameP2)
    UI(Label, mLabNameP2)
    UI(Label, mLabRankP2)
    UI(Label, mLabChangeRankP2)
    UI(Sprite, mSprRankP2)
    UI(Node, mTrWinWord)  // these two go onto the banners
    UI(Node, mTrFailWord)
    UI(Node, mTrWin)  // the player's own result
    UI(Node, mTrFail)
    UI(Node, mTrBk)  // marks the player's side
    UI(Sprite, mSprBk)
    UI(Label, mLabDate)
    UI_ON(OnClickItem)

    // Both get the cell's entry. After another choice: list.RefreshCurrent(true).
    std::function<void(const ScrollItem&)> actionClickItem;
    std::function<bool(const ScrollItem&)> funcSelect;

protected:
    void ShowVersus(const Versus& fight);
    void ShowOwnResult(bool won, bool lost);
    void ShowOwnSide(bool first);
};

}  // namespace game
