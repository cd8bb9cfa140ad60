// What the kingdom's windows and pages do alike.
#pragma once
#include <span>

#include "ui/my_page.h"

namespace game {

using SubTabs = std::span<const Handle<SimpleBtn>>;
void WireSubTabs(SubTabs tabs, const std::function<void(int index)>& tapped);
void MarkSubTab(SubTabs tabs, int chosen);

void PlaceHelpAfter(engine::ui::Node* help, const engine::ui::Label& title);
void CloseAndGoBack(MyWindow& window);  // with the sound of its button; restores what was open before it

const char* MemberRowSprite(const std::string& name);  // the player's own row stands out

// A column's arrow: upside down, upright, or hidden.
void ShowSortArrow(engine::ui::Node* arrow, bool flipped, bool upright);

// A page of two halves that slide in from their sides: mostly a list, and the details of what is chosen in it.
class SplitPage : public MyPage {
public:
    using Self = SplitPage;
    UI(Node, mTrLeft)
    UI(Node, mTrRight)

    // An heir that overrides these calls them too.
    void OnInitPage() override;
    void OnOpenPage() override;  // only the left half
    void OnClosePage() override;

protected:
    void ShowRightHalf(bool show);
};

}  // namespace game
