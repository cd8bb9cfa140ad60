#include "hero/growth/partner_add_exp_window.h"

#include "core/generator_type.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/ui/input.h"
#include "figures/preview_utils.h"
#include "kit/heroes/hero_widgets.h"
#include "model/hero/partner_info.h"
#include "model/rows.h"
#include "player/player_requests.h"
#include "player/team_manager.h"
#include "schema/tables/item_rows.wire.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(AddExpItemUI)
DEFINE_VIEW(PartnerAddExpWindow)

bool TellIfAtCap(const PartnerInfo& hero, int level) {
    constexpr int atHighestLevel = 3021, asHighAsThePlayer = 3054;
    const bool highest = level >= hero.MaxLevel();
    if (!highest && level < TeamManager::Instance->Level()) return false;
    GameNotice::ShowNotcie(highest ? atHighestLevel : asHighAsThePlayer);
    return true;
}

// ---- an item

void AddExpItemUI::OnClickAdd() { change(itemID, 1); }
void AddExpItemUI::OnClickCut() { change(itemID, -1); }
void AddExpItemUI::OnPressAdd(bool pressed) { press(pressed ? 1 : 0); }
void AddExpItemUI::OnPressCut(bool pressed) { press(pressed ? -1 : 0); }

void AddExpItemUI::press(int step) {
    engine::ui::holdIsNoClick();
    hold(itemID, step);
}

// ---- the window

void PartnerAddExpWindow::OnInitWindow() {
    for (std::size_t i = 0; i < std::min(mItemUIList.size(), std::size(PartnerInfo::expItems)); ++i) {
        AddExpItemUI& ui = *mItemUIList[i];
        ui.itemID = PartnerInfo::expItems[i];
        ui.change = [this](int item, int step) {
            GameUtils::PlaySound("click");
            Change(item, step);
        };
        ui.hold = [this](int item, int step) { Hold(item, step); };
    }
}

void PartnerAddExpWindow::OnSetWndParamList(const WndParam& param) {
    mPartner = param.as<Param>();
    if (mPartner)
        choice.emplace(mPartner);
    else
        choice.reset();
}

void PartnerAddExpWindow::OnRegisterEvent() {
    PreviewUtils::Instance().WindowActiveLight(*this, true);
    TeamManager& team = *TeamManager::Instance;
    whileOpen += team.actionItemUpdate.add([this](const ItemInfoPtr&, int) { RefreshItems(); });
    const auto beginAnew = [this] {
        Clear();
        Refresh();
    };
    whileOpen += team.actionPartnerAttributeChange.add([this, beginAnew](PartnerInfo& hero, AttributeName, int, int) {
        if (mPartner && hero.id == mPartner->id) beginAnew();
    });
    RegisterEvent(GeneratorType::ReConnectEnd, beginAnew);  // he may have drunk them already
}

void PartnerAddExpWindow::OnUnRegisterEvent() { PreviewUtils::Instance().WindowActiveLight(*this, false); }

void PartnerAddExpWindow::OnOpenWindow() {
    if (!mPartner) return;
    mLabName->setText(mPartner->Name());
    mPreviewCtrl->PreviewActor(*mPartner);
    Refresh();
}

void PartnerAddExpWindow::Refresh() {
    if (!mPartner) return;
    mLabNowLevel->setText(mPartner->Level());
    GameUtils::ShowBasicStats(mLastProperty, *mPartner);
    for (const auto& ui : mItemUIList) {
        const auto* item = row<BagItemData>(ui->itemID);
        ui->mSprIcon->setSprite(item ? item->icon : "");
        ui->mSprRare->setSprite(engine::join("zbk-", item ? item->quality : 1));
    }
    RefreshItems();
    RefreshPreview();
}

void PartnerAddExpWindow::RefreshItems() {
    if (!choice) return;
    for (const auto& ui : mItemUIList) {
        const int chosen = choice->Items().GetAttributeValue(ui->itemID);
        ui->totalCount->setText(TeamManager::Instance->GetItemCountByConfigID(ui->itemID));
        ui->useCount->setText(chosen);
        ui->useCount->object().setActive(chosen >= 1);
        ui->trCutBtn->setActive(chosen >= 1);
    }
    const bool any = choice->Items().Count() > 0;
    mTrOK->setActive(any);
    mTrCannel->setActive(any);
}

void PartnerAddExpWindow::RefreshPreview() {
    const int addExp = choice->AddExp();
    mLabAddExp->setText(addExp > 0 ? engine::join("+", addExp) : "");
    const LevelUpChoice::Reached reached = choice->GetPartnerLevelCount();
    mSliExp->setValue(reached.isMaxLevel ? 1 : float(reached.exp) / float(std::max(1, reached.need)));
    mLabNeedExp->setText(engine::join(reached.exp, "/", reached.need));
    mTrHint->setActive(reached.tooMuch == 0);
    mTrTooMuch->setActive(reached.tooMuch > 0);

    const bool rises = reached.level > mPartner->Level();
    mLabNextLevel->object().setActive(rises);
    for (const auto& label : mNowProperty) label->object().setActive(rises);
    if (!rises) return;
    mLabNextLevel->setText(reached.level);
    GameUtils::ShowBasicStats(mNowProperty, *mPartner->GrownTo(reached.level, mPartner->PartnerProgress()));
}

void PartnerAddExpWindow::Clear() {
    if (choice) choice->Clear();
    Hold(0, 0);
}

// ---- choosing

void PartnerAddExpWindow::Change(int item, int step) {
    if (!choice) return;
    if (!(step > 0 ? choice->AddItem(item) : choice->SubItem(item))) {
        if (step > 0) TellIfAtCap(*mPartner, choice->GetPartnerLevelCount().level);
        return Hold(0, 0);
    }
    RefreshItems();
    RefreshPreview();
}

void PartnerAddExpWindow::Hold(int item, int step) {
    itemId = item;
    additem = step;
    speed = 0.5f;
    useTime = 0;
}

void PartnerAddExpWindow::OnUpdate() {
    if (!additem) return;
    if (useTime < speed) {
        useTime += engine::clock().deltaTime();
        return;
    }
    if (speed > 0.01f) speed /= 2;  // faster and faster
    useTime = 0;
    Change(itemId, additem);
}

// ---- buttons

void PartnerAddExpWindow::OnClickOK() {
    GameUtils::PlaySound("click");
    const std::vector<IntPair> items = choice ? choice->Take() : std::vector<IntPair>();
    if (items.empty()) return;
    GameUtils::PlaySound("growsuccess");
    TeamManager::Instance->requests->SendPartnerLevelUp(mPartner->id, items);
    Refresh();
}
void PartnerAddExpWindow::OnClickCannel() {
    GameUtils::PlaySound("click");
    Clear();
    Refresh();
}
void PartnerAddExpWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}
void PartnerAddExpWindow::OnCloseWindow() {
    Clear();
    mPreviewCtrl->Recycle();
}

}  // namespace game
