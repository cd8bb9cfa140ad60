// The hero window's panel for putting runes on and taking them off.
#pragma once
#include "items/runes/rune_switch_tip.h"
#include "items/runes/rune_views.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

class PartnerRuneTip : public engine::ui::View {
public:
    DECLARE_VIEW(PartnerRuneTip)
    struct Host {
        std::function<void()> closed;
        std::function<void(const RunePtr&)> runeChosen;  // none: the panel closes
        std::function<void(bool)> showEquipPage;         // false while the kinds are chosen, which stand there
        std::function<void(int)> slotChosen;
        std::function<void(std::int64_t hero, int slot)> wearerChosen;  // none: the one given before
    };
    UI(SlotTabs, mTabs)
    UI(BetterScrollView, mScroll, engine::ui::cell<PartnerRuneUI>())
    UI(Node, mTrSelect)
    UI(Label, mLabCost)
    UI(Node, mTrBtn1)  // takes off
    UI(Node, mTrBtn2)  // puts on
    UI(Label, mLabBtn2)
    UI(RuneSwitchTip, mTrRuneTip)
    UI_ON(OnClickBtn1)
    UI_ON(OnClickBtn2)
    UI_ON(OnClickSelect)
    UI_ON(OnClickClick)

    void SetParnter(const PartnerPtr& hero, int slot, Host host);
    void RefreshScroll() { stale_ = true; }  // after every change of a rune; once a frame it is done
    void RefreshTip(bool show);

    Shape shape() const override { return Shape::Page; }
    void onCreated() override;
    void onUpdate() override;

private:
    RunePtr worn() const;
    int putOnCost() const;
    void RefreshPage();
    void OnClickRune(const RunePtr&rune), OnClickDoubleRune(const RunePtr&rune);

    PartnerPtr mPartner;
    int nowItemType = 1;
    Host host_;
    RunePtr mRuneInfo;  // the chosen one
    RuneKinds typeList;
    bool stale_ = false;
};

}  // namespace game
