// The gift for a new version of the game, or for having updated to it.
#pragma once
#include "ui/items/icon_grid.h"
#include "ui/my_page.h"

namespace game {

class VersionGiftPage : public MyPage {
public:
    DECLARE_VIEW(VersionGiftPage)
    UI(Node, mTrMoney)
    UI(Grid, mGrid)
    UI_ON(OnClickUpdate)
    void OnOpenPage() override;

private:
    GameUtils::FinalItemUIs items_;
};

}  // namespace game
