// A number to choose for a dungeon team's call in the chat: a stage, or a level.
#pragma once
#include "ui/widgets/scroll_cell.h"

namespace game {

class ChatSetUI : public ScrollCell<int> {
public:
    DECLARE_VIEW(ChatSetUI)
    static constexpr int stages = 2;  // as a type; all others are levels
    UI(Label, mLabDes)
    UI_ON(OnClickSetUI)
    std::function<int()> FuncGetNowType;
    std::function<void(int)> actionCallBackSelect;
    void OnShow(const int& value) override;
};

}  // namespace game
