#include "tasks/newcomer/career_task_window.h"

#include "doors/hero.h"
#include "doors/tasks.h"
#include "figures/preview_utils.h"
#include "model/hero/partner_info.h"
#include "model/item/item_info.h"
#include "model/rows.h"
#include "player/team_manager.h"
#include "schema/tables/task_rows.wire.h"
#include "tasks/newcomer/newbie_task_manager.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(CareerTaskWindow)

static constexpr int contractsToSummon = 10;

void Door::OpenCareerTasks() { UIManager::Instance()->OpenWindow<CareerTaskWindow>(); }

TaskProgramme& CareerTaskWindow::Programme() const { return NewbieTaskManager::Instance->career; }

void CareerTaskWindow::OnInitWindow() {
    ProgrammeWindow::OnInitWindow();
    for (const auto& tab : mBtnList) tab->SetInfo("zyrw-an2", "zyrw-an1", {}, {});
}

void CareerTaskWindow::OnRegisterEvent() {
    ProgrammeWindow::OnRegisterEvent();
    whileOpen += TeamManager::Instance->actionPartnerChange.add([this](const PartnerPtr&, bool) { RefreshSummon(); });
    whileOpen += TeamManager::Instance->actionItemUpdate.add([this](const ItemInfoPtr&, int) { RefreshSummon(); });
    PreviewUtils::Instance().WindowActiveLight(*this, true);
}

void CareerTaskWindow::OnUnRegisterEvent() {
    mPreviewCtrl->Recycle();
    PreviewUtils::Instance().WindowActiveLight(*this, false);
}

void CareerTaskWindow::OnOpenWindow() {
    const auto* career = expectedRow<CareerTaskPartnerData>(NewbieTaskManager::Instance->career.Career);
    mPartner = career ? PartnerInfo::NewConfigPartner(career->goldPartner, 1) : nullptr;
    if (mPartner) mPreviewCtrl->PreviewActor(*mPartner, {.showWin = true});
    ProgrammeWindow::OnOpenWindow();
    RefreshSummon();
}

bool CareerTaskWindow::OwnsHero() const {
    return TeamManager::Instance->GetPartnerByConfigID(mPartner->ConfigID()) != nullptr;
}

void CareerTaskWindow::RefreshSummon() {
    if (!mPartner) return;
    mTrPartner->setActive(!OwnsHero());
    mSprPartner->setSprite(mPartner->Icon());
    mLabPartner->setText(
        engine::join(TeamManager::Instance->GetItemCountByConfigID(mPartner->Contract()), "/", contractsToSummon));
}

void CareerTaskWindow::OnClickPartner() {
    GameUtils::PlaySound("click");
    if (mPartner) Door::OpenPartner(mPartner);
}

void CareerTaskWindow::OnClickSummon() {
    constexpr int ownedAlready = 3103, notEnoughOf = 3035;
    GameUtils::PlaySound("click");
    if (!mPartner) return;
    if (OwnsHero()) return GameNotice::ShowNotcie(ownedAlready);
    if (TeamManager::Instance->GetItemCountByConfigID(mPartner->Contract()) >= contractsToSummon)
        return NewbieTaskManager::Instance->career.CareerSummon();
    if (const auto contract = ItemInfo::NewItemInfo(mPartner->Contract(), 1))
        GameNotice::ShowNotcie(notEnoughOf, contract->Name());
}

}  // namespace game
