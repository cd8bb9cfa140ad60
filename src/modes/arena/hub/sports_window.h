// The hub of the competitive modes, with the honor shop.
#pragma once
#include "modes/arena/arena_tab_window.h"

namespace game {

enum class SportsType { Arena = 1, VortalWar = 2, Competition = 3, Peak = 4, Legend = 5 };
enum class SportsPageType { SportsCombat, SportsShop };
template <> inline constexpr std::array pageNames<SportsPageType>{"SportsCombat", "SportsShop"};

std::string SportsName(SportsType type, bool legendBegun);  // on Sundays a Legend contest that has begun is its finals

class SportsWindow : public ArenaTabWindow<SportsPageType> {
public:
    DECLARE_VIEW(SportsWindow)
    UI(Label, mLabName)
    UI(Node, mTrTip)
    UI_ON(OnClickTips)
    UI_ON(OnClickClose)

    using ModeCentered = std::function<void(SportsType)>;  // what its pages are given
    WndParam GetPageParams() override;
    void OnRefreshPage() override { RefreshName(); }

private:
    void RefreshName();

    SportsType type = SportsType::Arena;  // the one in the middle
};

}  // namespace game
