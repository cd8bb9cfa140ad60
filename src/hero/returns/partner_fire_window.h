// Dismisses a hero, and shows what that gives back.
#pragma once
#include "model/fwd.h"
#include "ui/items/icon_grid.h"
#include "ui/my_window.h"

namespace game {

class PartnerFireWindow : public MyWindow {
public:
    DECLARE_VIEW(PartnerFireWindow)
    using Param = PartnerPtr;
    static constexpr int dismissal = 6, needLevel = 10;  // an item; a level of the hero
    UI(Label, mLabCost)
    UI(Label, mLabDes)
    UI(Grid, mGrid)
    UI(ScrollView, mScroll)
    UI_ON(OnClickOK)
    UI_ON(OnClickClose)

    void OnSetWndParamList(const WndParam& param) override { mPartnerInfo = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return mPartnerInfo; }
    void OnOpenWindow() override;

    // Says what is missing to dismiss this hero, if anything is.
    static bool Allowed(const PartnerInfo& hero);

private:
    std::vector<IconPtr> Returns() const;
    void Dismiss();
    PartnerPtr mPartnerInfo;
    std::vector<IconPtr> mItemList;
    GameUtils::FinalItemUIs mListFinalItemUI;
};

}  // namespace game
