// What each difficulty of the expedition can bring, on two tabs.
#pragma once
#include "model/fwd.h"
#include "ui/items/icon_grid.h"
#include "ui/my_page.h"

namespace game {

class EternalDropWindow : public MyWindow {
public:
    DECLARE_VIEW(EternalDropWindow)
    static constexpr int lastTab = 1;
    struct Param {
        int level = 1;
        std::function<void(int level)> changed{};  // not told during a run
    };
    UI_LIST(SimpleBtn, mSimpleBtns, {2})
    UI_LIST(SimpleBtn, mListGamBtn, {3})  // the difficulties
    UI(ScrollView, mScroll)
    UI(Grid, mGrid)
    UI_ON(OnClickClose)

    static std::vector<ItemInfoPtr> RewardsOf(int difficulty, int tab);

    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { param_ = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return param_; }
    void OnOpenWindow() override;

private:
    void refresh(), OnClickTab(int tab), OnClickLevel(int difficulty);
    Param param_;
    int tab_ = lastTab;
    GameUtils::FinalItemUIs cells_;
};

}  // namespace game
