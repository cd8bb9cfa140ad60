// The grid of all achievements. A tap claims a finished one, and shows the details of any other.
#pragma once
#include "kit/offers/reward_row.h"
#include "tasks/achievements/achievement_manager.h"
#include "ui/my_page.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

class AchievementUI : public ScrollCell<AchieveInfo> {
public:
    DECLARE_VIEW(AchievementUI)
    UI(Sprite, mSprBk)
    UI(Label, mLabName)
    UI(Sprite, mSprIcon)    // the medal
    UI(Sprite, mSprIconBz)  // the emblem
    UI(Label, mLabUnlock)
    UI(Label, mLabTime)
    UI_ON(OnClickAchievement)
    void OnShow(const AchieveInfo& info) override;
};

// Medal, emblem and texts of one achievement. A layout may leave out what it doesn't show.
class AchieveIntroducePanel : public engine::ui::View {
public:
    DECLARE_VIEW(AchieveIntroducePanel)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprIconBz)
    UI(Label, mLabName)
    UI(Label, mLabPoint)
    UI(Label, mLabDes)
    UI(Label, mLabLimit)
    UI(Label, mLabTime)
    UI(RewardRow, mReward)
    void Show(const AchieveInfo& info);
};

class AchieveDataPage : public MyPage {
public:
    DECLARE_VIEW(AchieveDataPage)
    UI(BetterScrollView, mScroll, ui::cell<AchievementUI>())
    UI(Label, mLabRate)
    UI(Label, mLabPoint)
    UI(AchieveIntroducePanel, mPanel)
    UI(Node, mTrBack)  // of the panel
    UI_ON(OnClickBack)

    void OnClickAchievement(const AchievementUI& cell);

    void OnInitPage() override;
    void OnRegisterEvent() override;
    void OnOpenPage() override;

private:
    void OnClickSortType(AchieveSortType type);
    void RefreshUI();
    void RefreshGrid(bool fromStart);
    void ShowPanel(const AchieveInfo& info, bool left);
    void ClosePanel();

    AchieveSortType sortType_ = AchieveSortType::all;
    std::map<AchieveSortType, Handle<Sprite>> sortButtons_;
    int shown_ = 0;  // in the panel; 0: it is hidden
    bool onLeft_ = true;
};

}  // namespace game
