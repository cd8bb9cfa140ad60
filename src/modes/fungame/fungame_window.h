// The FunGame arena's main window. Its first tab leads to the sign-up or to the fights, and goes when they are over.
#pragma once
#include "kit/arena/arena_music.h"
#include "ui/mode_widgets.h"

namespace game {

enum class FunGamePageType {
    FunGameCombat = 0,
    FunGamePoint = 1,
    FunGameHistory = 2,
    FunGameRank = 3,
    FunGameSign = 4
};
template <> inline constexpr std::array pageNames<FunGamePageType>{"FunGameCombat", "FunGamePoint", "FunGameHistory",
                                                                   "FunGameRank", "FunGameSign"};

class FunGameWindow : public MyPageWindow<FunGamePageType> {
public:
    DECLARE_VIEW(FunGameWindow)
    UI(Label, mLabName)
    UI(Node, mTrTip)
    UI(Grid, mGridTabs)
    UI_ON(OnClickTip)
    UI_ON(OnClickClose)

    static FunGamePageType FirstPage();  // that fits the day and the sign-up

    void OnOperateRelatedWindow() override;
    void OnRegisterEvent() override;
    void OnUnRegisterEvent() override;
    void OnOpenWindow() override;
    void OnUpdate() override;
    void OnRefreshPage() override;
    void OnClickChangePage(Node& button) override;

private:
    bool isOnFirstTab() const;
    void switchTo(FunGamePageType page);

    ArenaMusic music_;
};

}  // namespace game
