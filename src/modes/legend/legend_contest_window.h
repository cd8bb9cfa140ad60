#pragma once
#include "ui/my_page.h"

namespace game {

enum class LegendContestPageType { LegendContestCombat = 0, LegendContestHistory = 1, LegendContestRank = 2 };
template <> inline constexpr std::array pageNames<LegendContestPageType>{"LegendContestCombat", "LegendContestHistory",
                                                                         "LegendContestRank"};

class LegendContestWindow : public MyPageWindow<LegendContestPageType> {
public:
    DECLARE_VIEW(LegendContestWindow)
    UI(Label, labLeftTop)
    UI(Node, trTip)
    UI_ON(OnClickClose)
    UI_ON(OnClickDetails)

    Shape shape() const override { return Shape::FullScreen; }
    void OnInitWindow() override;
    void OnOperateRelatedWindow() override;
    void OnRegisterEvent() override;
    void OnOpenWindow() override;
    void OnRefreshPage() override;

private:
    int title() const;
    bool showsFinals_ = false;
    float rawTipPosX = 0;
};

}  // namespace game
