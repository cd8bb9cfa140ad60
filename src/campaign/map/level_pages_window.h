// The base of the two windows that list levels: the list slides in from the left, the chosen level's panel from the
// right.
#pragma once
#include "campaign/levels/adventure_page_ui.h"
#include "campaign/map/adventure_ui.h"
#include "ui/my_window.h"

namespace game {

class LevelPagesWindow : public MyWindow {
public:
    using Self = LevelPagesWindow;
    UI(Node, mWdLeft)
    UI(Node, mWdRight)
    UI(Node, mTrLeftPage)
    UI(Node, mTrRightPage)  // holds the panel
    UI(Label, mLabChapterName)
    UI(Node, mTrLeftBlack)  // behind the list alone
    UI(Node, mTrBlack)      // behind both
    UI(TouchArea, mBoxBk)
    UI_ON(OnClickBk)
    UI_ON(OnClickClose)

    AdventurePageUI& Page();

    Shape shape() const override { return Shape::Overlay; }
    Node* LeftWidget() const override { return mWdLeft; }
    Node* RightWidget() const override { return mWdRight; }

protected:
    virtual AdventurePtr& Selected() = 0;
    virtual void DropChoice() = 0;  // and slides the list out
    virtual void Leave() = 0;       // the close button, while the list is out

    void Wire(AdventureUI& cell);
    void PlacePagesOut(float leftX);
    void ShowLeftPage(bool show, float x, std::function<void()> done = {});
    void RefreshAdventure();
    void HidePages();
    static bool CheckStarRewardsLeft();  // false: the player has been told

private:
    void ShowRightPage(bool show);
    void showBackdrop(bool behindBoth);
    void OnClickAdventure(const AdventurePtr& level);

    bool canClose = true;
    std::vector<Handle<AdventureUI>> cells_;
};

}  // namespace game
