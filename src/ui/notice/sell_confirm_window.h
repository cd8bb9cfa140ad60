// Asks before runes are taken apart, and shows what that gives.
#pragma once
#include "ui/items/icon_grid.h"
#include "ui/notice/item_question.h"

namespace game {

class SellConfirmWindow : public ItemQuestion {
public:
    DECLARE_VIEW(SellConfirmWindow)
    void ShowConfirm(const GameNoticeData& row, const std::vector<std::int64_t>& runes, GameNotice::Answer ok,
                     GameNotice::Answer cancel);

private:
    GameUtils::FinalItemUIs uis;
};

}  // namespace game
