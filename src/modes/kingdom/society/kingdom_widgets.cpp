#include "modes/kingdom/society/kingdom_widgets.h"

#include "player/team_manager.h"
#include "ui/motion/slide.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

void WireSubTabs(SubTabs tabs, const std::function<void(int)>& tapped) {
    for (std::size_t i = 0; i < tabs.size(); ++i)
        engine::ui::TouchListener::of(tabs[i]->object()).click = [tapped, i](engine::ui::Node&) {
            GameUtils::PlaySound("page");
            tapped(int(i));
        };
}

void MarkSubTab(SubTabs tabs, int chosen) {
    for (std::size_t i = 0; i < tabs.size(); ++i) tabs[i]->RefreshSelect(int(i) == chosen);
}

void PlaceHelpAfter(engine::ui::Node* help, const engine::ui::Label& title) {
    PlaceX(help, float(title.width() + 135));
}

void CloseAndGoBack(MyWindow& window) {
    GameUtils::PlaySound("click");
    UIManager::Instance()->CloseWindow(&window, true);
}

const char* MemberRowSprite(const std::string& name) {
    return name == TeamManager::Instance->name ? "dfs-dz-ckxqd3" : "dfs-dz-ckxqd1";
}

void ShowSortArrow(engine::ui::Node* arrow, bool flipped, bool upright) {
    arrow->setActive(flipped || upright);
    arrow->setLocalScale({1, flipped ? -1 : 1, 1});
}

// ---- SplitPage

static constexpr float halfHidden = 900;

void SplitPage::OnInitPage() {
    PlaceX(mTrLeft, -halfHidden);
    PlaceX(mTrRight, halfHidden);
}

void SplitPage::OnOpenPage() { SlideX(mTrLeft, 0); }

void SplitPage::OnClosePage() {
    SlideX(mTrLeft, -halfHidden);
    ShowRightHalf(false);
}

void SplitPage::ShowRightHalf(bool show) { SlideX(mTrRight, show ? 0 : halfHidden); }

}  // namespace game
