// The player's achievements, and how he stands among others by their points.
#pragma once
#include "social/ranks/views/rank_page.h"

namespace game {

enum class AchievementPageType { AchieveData = 0, AchieveRank = 1 };
template <> inline constexpr std::array pageNames<AchievementPageType>{"AchieveData", "AchieveRank"};

class AchievementWindow : public MyPageWindow<AchievementPageType> {
public:
    DECLARE_VIEW(AchievementWindow)
    UI(Label, labLeftTop)
    UI_ON(OnClickClose)
    void OnInitWindow() override;
    void OnRefreshPage() override;
};

class AchieveRankPage : public CardRankPage {
public:
    DECLARE_VIEW(AchieveRankPage)
    UI_LIST(SimpleBtn, mListCross, {2})  // this server, all servers
    void OnInitPage() override;
    void OnOpenPage() override;

private:
    ServerRankType Type() const override;
    std::vector<RankRow> Rows() const override;
    void Query() override;
    bool IsAsked() const override;
    void OnBoardShown() override;
    void AskDetails(const RankRow& row) override;
    void OnClickCross(int wanted);

    int cross = 0;  // 1: of all servers
};

}  // namespace game
