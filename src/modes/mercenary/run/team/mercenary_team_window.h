// The run's heroes, along the lower edge of its main, hero, shop and bag windows. They are dragged from here.
#pragma once
#include "formation/grid/formation_ui_ctrl.h"
#include "kit/runs/run_hero_cell.h"
#include "modes/mercenary/run/team/team_slots.h"
#include "ui/my_window.h"
#include "ui/tutorial_copy.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

class MercenaryPartnerUI : public RunHeroCell, public IPartnerProvider, public ITutorialCleanacble {
public:
    DECLARE_VIEW(MercenaryPartnerUI)
    PartnerPtr GetPartner() const override { return info(); }
    void OnShow(const PartnerPtr& hero) override;
    void CopyFrom(const engine::Component& raw) override;
};

class MercenaryTeamWindow : public MyWindow {
public:
    DECLARE_VIEW(MercenaryTeamWindow)
    UI(BetterScrollView, mScrollPartner, engine::ui::cell<MercenaryPartnerUI>())

    Shape shape() const override { return Shape::Overlay; }
    void OnInitWindow() override;
    void OnRegisterEvent() override;
    void OnOpenWindow() override;

private:
    void RefreshList();
    void OpenPartnerWindow(const PartnerPtr& hero);
    void OnDismissed(const PartnerInfo& hero);

    TeamSlots slots_;
};

}  // namespace game
