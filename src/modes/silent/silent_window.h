// The way into the silent tower and the heaven maps, with their shop and ranking.
#pragma once
#include "ui/my_page.h"

namespace game {

enum class SilentPageType { SilentStart = 0, SilentHeaven = 1, SilentShop = 2, SilentRank = 3 };
template <>
inline constexpr std::array pageNames<SilentPageType>{"SilentStart", "SilentHeaven", "SilentShop", "SilentRank"};

class SilentWindow : public MyPageWindow<SilentPageType> {
public:
    DECLARE_VIEW(SilentWindow)
    UI(Label, mLabName)
    UI(Node, mTrTip)
    UI(Node, trHeavenDot)
    UI_ON(OnClickTip)
    UI_ON(OnClickClose)

    void OnInitWindow() override;
    void OnOperateRelatedWindow() override;
    void OnRegisterEvent() override;
    void OnRefreshPage() override;

private:
    void RefreshHeavenDot();
    void RefreshTitle();
};

}  // namespace game
