// What the season sells: levels for the premium currency, and the advanced pass for legend coins.
#pragma once
#include "kit/currency/currency_type.h"
#include "tasks/season/season_track.h"
#include "ui/items/icon_grid.h"
#include "ui/my_window.h"

namespace game {

class BattlePassOfferWindow : public MyWindow {
public:
    using Self = BattlePassOfferWindow;
    UI(Grid, mGrid)
    UI(ScrollView, mScroll)
    UI(Label, mLabPrice)
    UI_ON(OnClickClose)
    void OnInitWindow() override { SetUIFlag(UIFlagType::Independent); }
    void OnCloseWindow() override;

protected:
    void ShowRewards(const std::vector<IconPtr>& rewards);

private:
    GameUtils::FinalItemUIs cells_;
};

class BattlePassBuyLvWindow : public BattlePassOfferWindow {
public:
    DECLARE_VIEW(BattlePassBuyLvWindow)
    using Param = SeasonTrack::Standing;
    UI(Label, mLabNow)
    UI(Label, mLabTarget)
    UI(Input, mInputNum)
    UI(Node, mTrSpinner)
    UI_ON(OnClickPlus)
    UI_ON(OnClickMinus)
    UI_ON(OnClickMin)
    UI_ON(OnClickMax)
    UI_ON(OnClickBuy)
    UI_EVENT(change, OnInputChange)

    void OnSetWndParamList(const WndParam& param) override { now_ = param.as<Param>(); }
    void OnOperateRelatedWindow() override;
    void OnOpenWindow() override;
    void OnUpdate() override;

private:
    int MostLevels() const;
    void Step(int count);
    void SetCount(int count);
    void RefreshLabels();
    void RefreshPreview();

    Param now_;
    int count_ = 1;
    std::optional<double> previewAt_;  // it follows the last change by a second
};

class BattlePassLegendWindow : public BattlePassOfferWindow {
public:
    DECLARE_VIEW(BattlePassLegendWindow)
    UI(Label, mLabTotal)
    UI(Node, mTrCurrency)  // behind it
    UI_ON(OnClickBuy)
    void OnOperateRelatedWindow() override;
    void OnOpenWindow() override;
};

}  // namespace game
