// The base of the two windows in which one hero is picked from a grid.
#pragma once
#include "model/fwd.h"
#include "ui/my_window.h"
#include "ui/notice/holds.h"

namespace game {

// A hero with its hit points; a fallen one is grey.
class EternalItemPartnerUI : public engine::ui::View {
public:
    DECLARE_VIEW(EternalItemPartnerUI)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprIconBK)
    UI(Sprite, mSprRare)
    UI(Label, mLabDes)
    UI(Bar, mSliHP)
    UI(Node, mTrFlag)  // for a moment, when it is healed
    UI_ON(OnClickPartner)

    std::function<void(const PartnerPtr&)> actionClickPartner;
    const PartnerPtr& Info() const { return mPartnerInfo; }
    void SetInfo(const PartnerPtr& hero);
    bool ShowChange();  // the bar climbs to the hero's new hit points; false: they are the same
    void onUpdate() override;

private:
    PartnerPtr mPartnerInfo;
    float lastHp = 0, nowHp = 0;  // shares of the bar: shown, and where it goes
    TimerCtrl flagTimer_;
};

class HeroPickerWindow : public MyWindow, public NoToasts {
public:
    using Self = HeroPickerWindow;
    UI(ScrollView, mScroll)
    UI(Grid, mGrid)
    UI(EternalItemPartnerUI, mTraPartnerUI)
    UI(Node, trSelect)
    UI_ON(OnClickClose)

protected:
    void ShowHeroes(const std::vector<PartnerPtr>& heroes);  // none is chosen
    void Choose(const PartnerPtr& hero);
    std::vector<EternalItemPartnerUI*> CellsOf(const PartnerInfo& hero) const;  // by its config id

    PartnerPtr nowChangePartner;

private:
    std::vector<Handle<EternalItemPartnerUI>> mEternalPartnerUIList;
};

}  // namespace game
