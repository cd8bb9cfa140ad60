/*
 * Fills the reward and health rows of the result windows and reports item gains. Show fills the
 * hero cells at once, then two timers start their bars and later clear the flag that IsRunning
 * returns. The item functions keep no state of their own.
 */
#include "modes/eternal/results/result_rows.h"

#include "model/item/item_info.h"
#include "modes/eternal/eternal_terms.h"

namespace game {

void HpChangeRow::Show(IUIResHolder& holder, engine::ui::Grid* grid, const HpChanges& changes) {
    constexpr float pause = 0.5f, run = 1;
    GameUtils::RefreshCells<EternalAddHpItemUI>(
        holder, grid, changes.size(), cells_, 1, [&](EternalAddHpItemUI& cell, std::size_t i) {
            cell.SetInfo(changes[i].hero, changes[i].before, changes[i].after, true);
        });
    running_ = !changes.empty();
    // Stops the timers of an earlier Show, whose end timer could otherwise clear running_ while
    // the new bars still run.
    timers_.StopAll();
    timers_.StartTimer(pause, TimeMode::Once, [this] {
        for (const auto& cell : cells_)
            if (cell && cell->object().active()) cell->StartAddHpAni();
    });
    // Counted from Show, not from the first timer: the bars start at 0.5 s and the flag falls at
    // 1.5 s.
    timers_.StartTimer(pause + run, TimeMode::Once, [this] { running_ = false; });
}

void ShowItemRow(IUIResHolder& holder, engine::ui::Grid* grid, const std::vector<ItemInfoPtr>& items,
                 GameUtils::FinalItemUIs& cells) {
    GameUtils::RefreshFinalItemUI(holder, grid, std::vector<ItemPtr>(items.begin(), items.end()), cells, 1);
}

void ShowItemGains(const std::vector<ItemInfoPtr>& items) {
    for (const ItemInfoPtr& item : items) Eternal::ShowGain(item->ConfigId(), item->count);
}

}  // namespace game
