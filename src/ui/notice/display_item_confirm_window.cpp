#include "ui/notice/display_item_confirm_window.h"

#include "content/language_manager.h"

namespace game {

DEFINE_VIEW(DisplayItemConfirmWindow)

void DisplayItemConfirmWindow::ShowConfirm(const GameNoticeData& row, const IconPtr& shown,
                                           const std::vector<std::string>& formatParams, GameNotice::Answer ok,
                                           GameNotice::Answer cancel) {
    const bool fills = !formatParams.empty() && formatParams.size() <= 4;
    const int higher =
        ask(row, fills ? LanguageManager::Format(row.info, formatParams) : row.info, std::move(ok), std::move(cancel));
    GameUtils::RefreshCells<FinalItemUI>(*this, trGrid, 1, ui, 1,
                                         [&](FinalItemUI& cell, std::size_t) { cell.SetFinalItemUI(shown, 0); });
    finish(higher);
}

}  // namespace game
