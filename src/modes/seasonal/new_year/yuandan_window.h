// The new-year event's window, with all its pages but that of the boss.
#pragma once
#include "modes/seasonal/event_fights.h"
#include "modes/seasonal/event_shop_pages.h"
#include "modes/seasonal/summon_page.h"
#include "ui/mode_widgets.h"

namespace game {

enum class YuanDanPage { YuanDanMatch = 0, YuanDanShop = 1, YuanDanEvent = 2, YuanDanRank = 3 };
template <>
inline constexpr std::array pageNames<YuanDanPage>{"YuanDanMatch", "YuanDanShop", "YuanDanEvent", "YuanDanRank"};

class YuanDanWindow : public MyPageWindow<YuanDanPage> {
public:
    DECLARE_VIEW(YuanDanWindow)
    UI(Label, mLabName)
    UI_ON(OnClickClose)

    void OnInitWindow() override;
    void OnOperateRelatedWindow() override;
    void OnRefreshPage() override;
};

class YuanDanShopPage : public PointShopPage {
public:
    DECLARE_VIEW(YuanDanShopPage)
    void OnRegisterEvent() override;

private:
    const GoodsList& Goods() const override;
    void Query() override;
    void Buy(const ShopGoods& goods, int) override;
    bool PriceTypeBefore(int a, int b) const override { return a > b; }
};

class YuanDanEventPage : public SummonPage {
public:
    DECLARE_VIEW(YuanDanEventPage)

private:
    int Hero() const override;
    std::string Dates() const override;
    void Summon() override;
};

// Its score is the damage.
class YuanDanRankUI : public RankCell {
public:
    DECLARE_VIEW(YuanDanRankUI)
};

class YuanDanRankPage : public EventRankPage {
public:
    DECLARE_VIEW(YuanDanRankPage)

private:
    ServerRankType Type() const override;
    std::vector<RankRow> Rows() const override;
};

}  // namespace game
