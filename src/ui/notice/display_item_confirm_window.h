// Shows one item with a question.
#pragma once
#include "ui/items/icon_grid.h"
#include "ui/notice/item_question.h"

namespace game {

class DisplayItemConfirmWindow : public ItemQuestion {
public:
    DECLARE_VIEW(DisplayItemConfirmWindow)
    // Up to four values fill the text; with more of them it stands as it is.
    void ShowConfirm(const GameNoticeData& row, const IconPtr& shown, const std::vector<std::string>& formatParams,
                     GameNotice::Answer ok, GameNotice::Answer cancel);

private:
    GameUtils::FinalItemUIs ui;  // one
};

}  // namespace game
