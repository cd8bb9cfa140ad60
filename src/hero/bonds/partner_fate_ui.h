// A bond of a hero in a list: who belongs to it, what it gives, and how far it is.
//     list->WireCells<PartnerFateUI>([this](PartnerFateUI& cell) { cell.funcPartner = [this] { return mPartner; }; });
//     list->SetLength<FatePtr>([cell](const FatePtr& fate) { return cell->GetFateDesHeight(*fate); });
#pragma once
#include "kit/heroes/partner_head_ui.h"
#include "model/fwd.h"
#include "model/hero/attribute_sets.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

class PartnerFateUI : public ScrollCell<FatePtr> {
public:
    DECLARE_VIEW(PartnerFateUI)
    UI(Label, mLabName)
    UI(Label, mLabTip)
    UI(Label, mLabProperty)
    UI(Label, mLabNowProperty)
    UI(Label, mLabNextProperty)
    UI(Label, mLabLevel)
    UI_LIST(PartnerHeadUI, mListHeadUI, {3})
    UI(Node, mTrLock)
    UI(Node, mTrMax)
    UI(Node, mTrLevelUp)
    UI(Sprite, mSprDes)
    UI(Sprite, mSprDark)  // over a bond that isn't active
    UI(TouchArea, mBox)
    UI_ON(OnClickFate)

    std::function<PartnerPtr()> funcPartner;  // whose bonds are listed
    void OnShow(const FatePtr& fate) override;
    float GetFateDesHeight(const PartnerFateInfo& fate);

protected:
    virtual void ShowState(const PartnerFateInfo& fate);
    virtual void Open(const FatePtr& fate);

private:
    void ShowHeads(const PartnerFateInfo&fate), ShowStat(const PartnerFateInfo&fate);
    int DesHeight(const PartnerFateInfo& fate);
};

// The first stat of a bond at its level: its name, and its value then and now. Before it is raised the value is 0.
struct FateStat {
    explicit FateStat(const PartnerFateInfo& fate);
    FateStat(const PartnerFateInfo& fate, int level);  // as it was at that one
    std::string name, now, next;                       // empty: there is none
};

void ShowBondHeads(const std::vector<Handle<PartnerHeadUI>>& heads, const PartnerFateInfo& fate);

// Leads to the mercenary run of this difficulty, or says what it needs.
void ToMercenary(int difficulty);

}  // namespace game
