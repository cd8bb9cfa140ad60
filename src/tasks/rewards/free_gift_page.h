// A gift for each of some team levels.
#pragma once
#include "kit/offers/reward_row.h"
#include "ui/my_page.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

struct LevelFreeGiftData;

// The cell's data is a pointer to a config row, not a copy, so the row has to outlive the list.
class FreeGiftUI : public ScrollCell<const LevelFreeGiftData*> {
public:
    DECLARE_VIEW(FreeGiftUI)
    UI(Label, mLabLevel)
    UI(RewardRow, mReward)
    UI(Node, mTrBtn)
    UI(Node, mTrRecive)  // taken
    UI_ON(OnClickGift)
    void OnShow(const LevelFreeGiftData* const& gift) override;
};

class FreeGiftPage : public MyPage {
public:
    DECLARE_VIEW(FreeGiftPage)
    UI(BetterScrollView, scroll, ui::cell<FreeGiftUI>())
    void OnSetPageParams(const WndParam& params) override { callbackRefresh = params.as<std::function<void()>>(); }
    void OnRegisterEvent() override;
    void OnOpenPage() override;

private:
    // Runs on each change of the gift flag while the page is open.
    void OnTaken();

    // Comes with the page's params and is called once no gift is left; it may be empty.
    std::function<void()> callbackRefresh;
};

}  // namespace game
