// Moves the growth of one hero to another. The player chooses both from the list, and sees what comes of it.
#pragma once
#include "formation/window/hero_filter.h"
#include "hero/returns/growth_transfer.h"
#include "kit/heroes/partner_equip_ui.h"
#include "ui/my_window.h"
#include "ui/widgets/better_scroll_view.h"

namespace NFMsg {
struct PartnerDivertAck;
}

namespace game {

class PartnerDivertUI : public ScrollCell<PartnerPtr> {
public:
    DECLARE_VIEW(PartnerDivertUI)
    UI(Label, labLevel)
    UI(Sprite, sprQuality)
    UI(Sprite, sprIcon)
    UI(Sprite, sprUpQuality)
    UI(Sprite, sprStar)
    UI(Node, trSelect)
    UI_ON(OnClickUI)
    std::function<void(const PartnerPtr&)> actionClick;
    std::function<bool(const PartnerPtr&)> isSelected;
    void OnShow(const PartnerPtr& hero) override;
};

class PartnerDivertGroup : public engine::ui::View {
public:
    DECLARE_VIEW(PartnerDivertGroup)
    UI(Sprite, Icon)
    UI(Sprite, Quality)
    UI(Sprite, UpQuality)
    UI(Sprite, Star)
    UI(Label, Level)
    UI(Node, Add)  // while nobody is chosen
    UI(Label, Name)
    void SetPartner(const PartnerInfo* hero);
};

class PartnerDivertWindow : public MyWindow {
public:
    DECLARE_VIEW(PartnerDivertWindow)
    static constexpr int transfer = 8;  // the item that it takes
    UI(Node, mWdLeft)
    UI(Node, mWdRight)
    UI(PartnerDivertGroup, Partner1)  // now
    UI(PartnerDivertGroup, Partner2)
    UI(PartnerDivertGroup, Partner3)  // the same two afterwards
    UI(PartnerDivertGroup, Partner4)
    UI_LIST(PartnerEquipUI, mListOldEquip1, {6})
    UI_LIST(PartnerEquipUI, mListNewEquip1, {6})
    UI_LIST(PartnerEquipUI, mListOldEquip, {6})  // afterwards
    UI_LIST(PartnerEquipUI, mListNewEquip, {6})
    UI(Node, trAfter)
    UI(Node, trChoice)  // beside the side that is chosen for
    UI(Node, trPartners)
    UI(BetterScrollView, mScrollPartner, engine::ui::cell<PartnerDivertUI>())
    UI_LIST(CareerRaceUI, mListCareer, {10})
    UI(Grid, mGridButtons)
    UI(Node, trCancelBtn)
    UI(Label, labOK)
    UI_ON(OnClickPartner1)
    UI_ON(OnClickPartner2)
    UI_ON(OnClickRace)
    UI_ON(OnClickOK)
    UI_ON(OnClickCancel)
    UI_ON(OnClickClose)

    Node* LeftWidget() const override { return mWdLeft; }
    Node* RightWidget() const override { return mWdRight; }
    void OnInitWindow() override;
    void OnOperateRelatedWindow() override;
    void OnRegisterEvent() override;
    void OnOpenWindow() override;

private:
    void RefreshPartners(), RefreshUI();
    void OnClickPartner(const PartnerPtr& hero);
    void Select(int side);
    void OnPartnerDivert(const NFMsg::PartnerDivertAck& ack);
    HeroFilter filter_;
    void forgetChoice();
    Kept<std::int64_t> from_{this}, to_{this};
    Kept<int> select_partner{this, 1};  // the side that the list fills; 0: both are chosen
    PartnerPtr partner1, partner2;      // from, to: as they are now
};

}  // namespace game
