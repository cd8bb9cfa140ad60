#include "kit/runs/silent_add_hp_window.h"

#include "ui/items/icon_grid.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(SilentAddHpWindow)

void SilentAddHpWindow::OnOpenWindow() {
    canClick = false;
    timers_.StopAll();
    timers_.StartTimer(1, TimeMode::Once, [this] { canClick = true; });
    GameUtils::RefreshCells<EternalAddHpItemUI>(
        *this, mGrid, mListPartner.size(), mListUI, 1, [this](EternalAddHpItemUI& bar, std::size_t i) {
            const Heal& heal = mListPartner[i];
            bar.SetInfo(heal.hero, heal.from, heal.to, true);
            timers_.StartTimer(0.5f, TimeMode::Once, [&bar] { bar.StartAddHpAni(); });
        });
}

void SilentAddHpWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    if (canClick) Close();
}

}  // namespace game
