// Shows beforehand what a row of the reward table gives.
//     UIManager::Instance()->OpenWindow<RewardWindow>()->ShowTips(title, rewardId, desLid, true);
#pragma once
#include "kit/items/drop_ui.h"
#include "ui/my_window.h"
#include "ui/notice/holds.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

class RewardWindow : public MyWindow, public NoticeWnd, public NoToasts {
public:
    DECLARE_VIEW(RewardWindow)
    UI(Label, mLabTitle)
    UI(Label, mLabDes)
    UI(BetterScrollView, mScroll, engine::ui::cell<DropUI>())
    UI_ON(OnClickClose)

    void ShowTips(const std::string& title, int rewardId, int desLid, bool showCount);
    void ShowTips(const std::string& title, int rewardId, const std::string& des, bool showCount);

    void OnInitWindow() override;

private:
    bool isShowCount = false;
};

}  // namespace game
