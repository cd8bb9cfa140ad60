// The origin tree's window, and its ranking.
#pragma once
#include "social/ranks/views/rank_page.h"
#include "ui/mode_widgets.h"

namespace game {

// The values are also positions in pageNames below, so the two must be changed together.
enum class OriginPageType { OriginCombat = 0, OriginRank = 1 };
template <> inline constexpr std::array pageNames<OriginPageType>{"OriginCombat", "OriginRank"};

// The page base works with OriginPageType; this class adds the title, the currency bar and the
// music.
class OriginWindow : public MyPageWindow<OriginPageType> {
public:
    DECLARE_VIEW(OriginWindow)
    UI(Label, labLeftTop)
    UI_ON(OnClickClose)

    void OnInitWindow() override;
    void OnOperateRelatedWindow() override;
    void OnRegisterEvent() override;
    void OnUnRegisterEvent() override;
    void OnRefreshPage() override;
};

// Fills in the hooks of CardRankPage: which ranking it is, how to ask for it and how to turn the
// answer into rows. They are private, so outside callers go through the base class.
class OriginRankPage : public CardRankPage {
public:
    DECLARE_VIEW(OriginRankPage)

private:
    ServerRankType Type() const override;
    std::vector<RankRow> Rows() const override;
    void Query() override;
    void AskDetails(const RankRow& row) override;
};

}  // namespace game
