/*
 * Asks for a confirmation and shows below the question what the given runes yield. ShowConfirm
 * sums the yields into stacks, makes room for a second row of cells if there are many, and fills
 * the grid. The extra height starts with what ask returns and goes to finish last, when the row
 * has been added.
 */
#include "ui/notice/sell_confirm_window.h"

#include "model/player_store.h"

namespace game {

DEFINE_VIEW(SellConfirmWindow)

namespace {
constexpr std::size_t twoRows = 6;  // from so many cells on
constexpr int rowHeight = 85;
constexpr float shownWidth = 420, shownHeight = 95, scale = 0.85f;

struct Stack {
    ItemPtr item;
    int count = 0;
};
// Equal items are one stack, in the order they are first seen. A rune that is gone already gives nothing.
std::vector<Stack> yieldOf(const std::vector<std::int64_t>& runes) {
    std::vector<Stack> stacks;
    for (const std::int64_t rune : runes) {
        const ItemPtr item = playerStore().GetRuneDecomposedItemInfo(rune);
        if (!item) continue;
        auto same =
            std::ranges::find_if(stacks, [&](const Stack& one) { return one.item->ConfigId() == item->ConfigId(); });
        // insert returns a valid iterator to the new stack, even if the vector had to move its
        // elements. The stack starts with count 0, so the line below serves new and known stacks
        // alike.
        if (same == stacks.end()) same = stacks.insert(same, {item});
        same->count += item->Count();
    }
    return stacks;
}
}  // namespace

void SellConfirmWindow::ShowConfirm(const GameNoticeData& row, const std::vector<std::int64_t>& runes,
                                    GameNotice::Answer ok, GameNotice::Answer cancel) {
    int higher = ask(row, row.info, std::move(ok), std::move(cancel));
    const std::vector<Stack> stacks = yieldOf(runes);
    const bool more = stacks.size() >= twoRows;
    if (more) higher += rowHeight;
    // The clip region grows by the whole extra height and its panel moves down by half of it. With
    // six stacks and 20 from ask, higher is 20 + 85 = 105: the panel sinks by 52.5 and the region
    // is 200 high. Below six stacks both keep their usual values, whatever ask returned.
    const float down = more ? float(higher) : 0;
    setY(&panItems->object(), posPanY - down / 2);
    panItems->setBaseClipRegion({0, 0, shownWidth, down + shownHeight});

    GameUtils::RefreshCells<FinalItemUI>(
        *this, trGrid, stacks.size(), uis, scale,
        [&](FinalItemUI& cell, std::size_t i) { cell.SetFinalItemUI(stacks[i].item, stacks[i].count); },
        [](FinalItemUI& cell) { cell.object().getOrAdd<engine::ui::DragForwarder>(); });
    finish(higher);
}

}  // namespace game
