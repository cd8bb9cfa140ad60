// The way into the expedition: a tab to start a run from, and the ranking.
#pragma once
#include "ui/my_page.h"

namespace game {

enum class EternalPageType { EternalCombat = 0, EternalRank = 1 };
template <> inline constexpr std::array pageNames<EternalPageType>{"EternalCombat", "EternalRank"};

struct EternalPageParam {
    int level = 1;  // the difficulty shown
    std::function<void(int level)> callback{};
};

class EternalWindow : public MyPageWindow<EternalPageType> {
public:
    DECLARE_VIEW(EternalWindow)
    UI(Label, mLabName)
    UI(Node, mShowTips)
    UI_ON(ClickShowTips)
    UI_ON(OnClickClose)

    Shape shape() const override { return Shape::FullScreen; }
    void OnInitWindow() override;
    WndParam GetPageParams() override;
    void OnRefreshPage() override;
    void OnCloseWindow() override;

private:
    void SetLevel(int difficulty);
    int level = 1;
};

}  // namespace game
