// How often each hero has fought and won in the season's battles of one size.
#pragma once
#include "modes/vortal/vortal_cells.h"
#include "social/ranks/rank_manager.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

struct VortalDataRow {
    int rank = 0, hero = 0, winRate = 0, battles = 0;
};

class VortalDataItemUI : public ScrollCell<VortalDataRow> {
public:
    DECLARE_VIEW(VortalDataItemUI)
    UI(Sprite, mSprRank)  // a medal, for the first rows
    UI(Label, mLabRank)
    UI(VortalHeroUI, mHero)
    UI(Label, mLabName)
    UI(Label, mLabSL)  // the win rate
    UI(Label, mLabCZ)  // the battles
    void OnShow(const VortalDataRow& row) override;
};

class VortalWarDataPage : public MyPage {
public:
    DECLARE_VIEW(VortalWarDataPage)
    UI(Node, mTrLeft)
    UI(BetterScrollView, mScroll, ui::cell<VortalDataItemUI>())
    UI(TeamChoice, mChoice)
    UI(Node, mSprJianTou_SL)  // the arrows of the two orders
    UI(Node, mSprJianTou_CZ)
    UI_ON(ClickShengLv)
    UI_ON(ClickChuZhan)

    void OnInitPage() override;
    void OnOpenPage() override { RankManager::Instance->QueryVortalWarData(); }
    void OnClosePage() override;
    void OnRegisterEvent() override;

private:
    using Order = RankManager::VortalSort;
    void sortBy(Order order);
    void RefreshLeftInfo();

    Kept<Order> mType{this, Order::FightsFalling};
};

}  // namespace game
