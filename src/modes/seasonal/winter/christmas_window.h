// The winter event's window, with all its pages but that of the matches.
#pragma once
#include "modes/seasonal/event_fights.h"
#include "modes/seasonal/event_shop_pages.h"
#include "modes/seasonal/summon_page.h"
#include "ui/mode_widgets.h"

namespace game {

enum class ChristmasPage { ChristmasMatch = 0, ChristmasShop = 1, ChristmasEvent = 2, ChristmasRank = 3 };
template <> inline constexpr std::array pageNames<ChristmasPage>{"ChristmasMatch", "ChristmasShop", "ChristmasEvent",
                                                                 "ChristmasRank"};

class ChristmasWindow : public MyPageWindow<ChristmasPage> {
public:
    DECLARE_VIEW(ChristmasWindow)
    UI(Label, mLabName)
    UI_ON(OnClickClose)

    void OnInitWindow() override;
    void OnOperateRelatedWindow() override;
    void OnRefreshPage() override;
};

class ChristmasShopPage : public PointShopPage {
public:
    DECLARE_VIEW(ChristmasShopPage)
    void OnRegisterEvent() override;

private:
    const GoodsList& Goods() const override;
    void Query() override;
    void Buy(const ShopGoods& goods, int) override;
    bool PriceTypeBefore(int a, int b) const override { return a < b; }
};

class ChristmasEventPage : public SummonPage {
public:
    DECLARE_VIEW(ChristmasEventPage)

private:
    int Hero() const override;
    std::string Dates() const override;
    void Summon() override;
};

class ChristmasRankUI : public RankCell {
public:
    DECLARE_VIEW(ChristmasRankUI)
    UI(Label, mLabRate)
    UI(Label, mLabCount)
    void OnShow(const RankRow& row) override;
};

class ChristmasRankPage : public EventRankPage {
public:
    DECLARE_VIEW(ChristmasRankPage)

private:
    ServerRankType Type() const override;
    std::vector<RankRow> Rows() const override;
};

}  // namespace game
