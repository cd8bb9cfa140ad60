// The peak tournament: the running season, the player's history, the shop and the champions.
#pragma once
#include "ui/my_page.h"

namespace game {

enum class PeakPageType { PeakMatch, PeakHistory, PeakShop, PeakChampion };
template <> inline constexpr std::array pageNames<PeakPageType>{"PeakMatch", "PeakHistory", "PeakShop", "PeakChampion"};

class PeakWindow : public MyPageWindow<PeakPageType> {
public:
    DECLARE_VIEW(PeakWindow)
    UI(Label, mLabName)
    UI(Grid, mGridTabs)
    UI(Node, mTrShop)
    UI(Node, mTrChampion)
    UI_ON(OnClickClose)

    static void Await(PeakPageType page);  // opens it once the season or the ranking has come
    void OnInitWindow() override;
    void OnOperateRelatedWindow() override;
    void OnRegisterEvent() override;
    void OnRefreshPage() override;

private:
    std::string title() const;
};

}  // namespace game
