#include "modes/mercenary/run/team/mercenary_team_window.h"

#include "doors/tutorial.h"
#include "engine/base/log.h"
#include "model/hero/partner_info.h"
#include "modes/mercenary/run/hero/mercenary_partner_window.h"
#include "modes/mercenary/run/mercenary_manager.h"
#include "ui/ui_manager.h"

namespace game {

DEFINE_VIEW(MercenaryPartnerUI)
DEFINE_VIEW(MercenaryTeamWindow)

static PartnerPtr heroInItsWindow() {
    const auto* window = UIManager::Instance()->FindWindow<MercenaryPartnerWindow>();
    return window && window->HasOpen() ? window->Hero() : nullptr;
}

void MercenaryPartnerUI::OnShow(const PartnerPtr& hero) {
    RunHeroCell::OnShow(hero);
    object().setName(engine::join("MercenaryTeamUI", hero ? hero->ConfigID() : 0));
    RefreshSelect(heroInItsWindow());
}

void MercenaryPartnerUI::CopyFrom(const engine::Component& raw) {
    constexpr int tutorialOfHeroes = 8;
    const auto* other = dynamic_cast<const MercenaryPartnerUI*>(&raw);
    if (!other) return engine::error("clone object not MercenaryPartnerUI!");
    if (Door::IsTutorialEnd(tutorialOfHeroes)) actionClickItem = other->actionClickItem.get();
    SetData(other->CurIndex(), ScrollItem(other->info()), true);
}

void MercenaryTeamWindow::OnInitWindow() {
    mScrollPartner->WireCells<MercenaryPartnerUI>([this](MercenaryPartnerUI& cell) {
        cell.actionClickItem = [this](const PartnerPtr& hero) { OpenPartnerWindow(hero); };
    });
}

void MercenaryTeamWindow::OnRegisterEvent() {
    MercenaryManager& run = *MercenaryManager::Instance;
    whileOpen += run.actionPartnerChange.add([this](const PartnerPtr&, bool) { RefreshList(); });
    whileOpen += run.actionReconnected.add([this] { RefreshList(); });
    whileOpen += run.actionPartnerAttributeChange.add([this](PartnerInfo&, AttributeName name, int, int) {
        if (name == AttributeName::level || name == AttributeName::formation) mScrollPartner->RefreshCurrent(true);
    });
}

void MercenaryTeamWindow::OnOpenWindow() {
    MercenaryManager& run = *MercenaryManager::Instance;
    const bool sorts = std::exchange(run.TeamSort, false);
    slots_.Update(run.GetPartnerList());
    if (sorts) slots_.Sort();
    mScrollPartner->ShowList(slots_.Padded(), sorts);
}

void MercenaryTeamWindow::RefreshList() {
    slots_.Update(MercenaryManager::Instance->GetPartnerList());
    mScrollPartner->ShowList(slots_.Padded(), false);
}

void MercenaryTeamWindow::OpenPartnerWindow(const PartnerPtr& hero) {
    if (const PartnerPtr shown = heroInItsWindow(); shown && shown->id == hero->id) return;
    const Handle<MercenaryTeamWindow> self(this);
    UIManager::Instance()->OpenWindowByParam<MercenaryPartnerWindow>(
        {.hero = hero,
         .shown =
             [self] {
                 if (self) self->mScrollPartner->RefreshCurrent(true);
             },
         .dismissed =
             [self](const PartnerInfo& gone) {
                 if (self) self->OnDismissed(gone);
             }},
        !heroInItsWindow());
}

// The server's answer is still to come.
void MercenaryTeamWindow::OnDismissed(const PartnerInfo& hero) {
    if (const PartnerPtr next = slots_.NeighbourOf(hero))
        OpenPartnerWindow(next);
    else
        UIManager::Instance()->CloseWindow<MercenaryPartnerWindow>(true);
}

}  // namespace game
