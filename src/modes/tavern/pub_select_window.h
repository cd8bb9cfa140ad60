// The hero choice: any hero of a list, for hero coins.
#pragma once
#include "figures/preview_ctrl.h"
#include "model/fwd.h"
#include "ui/my_window.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

std::vector<int> ChoosableHeroes();  // the recommended ones first; within each kind, those that the player lacks

class PubSelectUI : public ScrollCell<int> {
public:
    DECLARE_VIEW(PubSelectUI)
    UI(Sprite, mSprBk)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprRare)
    UI(Label, mLabName)
    UI_LIST(Sprite, mSprRaces, {3})
    UI(Node, mTrHas)
    UI(Node, mTrTuijian)  // tuijian: recommended
    UI_ON(OnClickPartner)
    std::function<void(int)> actionClickPartner;
    std::function<int()> GetSelectID;

    void OnShow(const int& partnerID) override;
};

class PubSelectWindow : public MyWindow {
public:
    DECLARE_VIEW(PubSelectWindow)
    UI(BetterScrollView, mScroll, engine::ui::cell<PubSelectUI>())
    UI(PreviewCtrl, mPreviewCtrl)
    UI(Label, mLabName)
    UI_LIST(Sprite, mSprRaces, {3})
    UI_LIST(Label, mLabRaces, {3})
    UI(Label, mLabMoveRange)
    UI(Label, mLabAttackRange)
    UI(Label, mLabDes)
    UI(Sprite, mSprCoin)
    UI(Label, mLabCost)
    UI(Label, mLabRefresh)
    UI(Label, mLabBtn)
    UI_ON(OnClickRecharge)
    UI_ON(OnClickMoveRange)
    UI_ON(OnClickAttackRange)
    UI_ON(OnClickView)
    UI_ON(OnClickItem)
    UI_ON(OnClickClose)

    Shape shape() const override { return Shape::FullScreen; }
    void OnInitWindow() override;
    void OnRegisterEvent() override;
    void OnOpenWindow() override { RefreshType(); }
    void OnUnRegisterEvent() override;

private:
    void RefreshType(), RefreshUI(), showChoicesLeft(), showCost();
    void OnClickPartner(int id);

    int select_id = 0;
    PartnerPtr mPartner;
};

}  // namespace game
