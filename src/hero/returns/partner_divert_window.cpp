#include "hero/returns/partner_divert_window.h"

#include "content/language_manager.h"
#include "core/generator_type.h"
#include "doors/hero.h"
#include "doors/items.h"
#include "engine/base/log.h"
#include "hero/returns/partner_ddd_window.h"
#include "kit/currency/currency_window.h"
#include "model/hero/partner_info.h"
#include "model/item/equip_item_info.h"
#include "model/item/item_info.h"
#include "model/item/rune_item_info.h"
#include "net/network_manager.h"
#include "player/partner_returns.h"
#include "player/prizes.h"
#include "player/rune_store.h"
#include "player/team_manager.h"
#include "schema/hero.wire.h"
#include "ui/notice/game_notice.h"
#include "ui/notice/toasts.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(PartnerDivertUI)
DEFINE_VIEW(PartnerDivertGroup)
DEFINE_VIEW(PartnerDivertWindow)

void Door::OpenPartnerDivert() { UIManager::Instance()->OpenWindow<PartnerDivertWindow>(true); }

static std::string starIcon(const PartnerInfo& hero) { return engine::join("ybtx-x", hero.Star()); }

// ---- a hero of the list

void PartnerDivertUI::OnShow(const PartnerPtr& hero) {
    labLevel->setText(hero->Level());
    sprQuality->setSprite(hero->QualityIcon());
    sprIcon->setSprite(hero->Icon());
    sprUpQuality->setSprite(hero->UpQualityIcon());
    sprStar->setSprite(starIcon(*hero));
    sprStar->setNaturalSize();
    trSelect->setActive(isSelected && isSelected(hero));
}
void PartnerDivertUI::OnClickUI() {
    GameUtils::PlaySound("ui_toggle");
    if (actionClick) actionClick(Data());
}

// ---- a chosen one

void PartnerDivertGroup::SetPartner(const PartnerInfo* hero) {
    Icon->setSprite(hero ? hero->Icon() : "");
    Quality->setSprite(hero ? hero->QualityIcon() : "");
    UpQuality->setSprite(hero ? hero->UpQualityIcon() : "");
    Star->setSprite(hero ? starIcon(*hero) : "");
    Star->setNaturalSize();
    Add->setActive(!hero);
    Level->object().setActive(hero);
    Name->object().setActive(hero);
    if (!hero) return;
    Level->setText(hero->Level());
    Name->setText(hero->Name());
}

// ---- the window

void PartnerDivertWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::FullScreen);
    mScrollPartner->WireCells<PartnerDivertUI>([this](PartnerDivertUI& cell) {
        cell.actionClick = [this](const PartnerPtr& hero) { OnClickPartner(hero); };
        cell.isSelected = [this](const PartnerPtr& hero) { return hero->id == from_ || hero->id == to_; };
    });
    filter_.Init(mListCareer, [this] { RefreshPartners(); });
}

void PartnerDivertWindow::OnRegisterEvent() {
    whileOpen += TeamManager::Instance->actionPartnerDivert.add(
        [this](const NFMsg::PartnerDivertAck& ack) { OnPartnerDivert(ack); });
    // An answer may be lost, whatever became of the two heroes.
    RegisterEvent(GeneratorType::ReConnectEnd, [this] { forgetChoice(); });
}

void PartnerDivertWindow::OnOperateRelatedWindow() { CurrencyWindow::OpenFor(*this, CurrencyType::GoldAndMoney); }

void PartnerDivertWindow::OnOpenWindow() {
    RefreshPartners();
    RefreshUI();
}

void PartnerDivertWindow::forgetChoice() {
    from_ = 0;
    to_ = 0;
    Select(1);
}

void PartnerDivertWindow::RefreshPartners() {
    const TeamManager& team = *TeamManager::Instance;
    std::vector<PartnerPtr> heroes = team.GetPartnerList();
    filter_.Apply(heroes);
    team.returns->PartnerListSort(heroes);
    mScrollPartner->ShowList(heroes);
}

void PartnerDivertWindow::OnClickRace() { filter_.ChooseRaces(); }

// ---- choosing

void PartnerDivertWindow::Select(int side) {
    select_partner = side;
    RefreshUI();
}
void PartnerDivertWindow::OnClickPartner1() {
    GameUtils::PlaySound("click");
    Select(1);
}
void PartnerDivertWindow::OnClickPartner2() {
    GameUtils::PlaySound("click");
    Select(2);
}
void PartnerDivertWindow::OnClickCancel() { OnClickPartner2(); }

void PartnerDivertWindow::OnClickPartner(const PartnerPtr& hero) {
    if (select_partner == 0) return;
    Kept<std::int64_t>&chosen = select_partner == 1 ? from_ : to_, &other = select_partner == 1 ? to_ : from_;
    chosen = hero->id;
    if (other == hero->id) other = 0;
    Select(other != 0 ? 0 : 3 - select_partner);
}

// ---- drawing

static void showGear(const std::vector<Handle<PartnerEquipUI>>& cells, const PartnerInfo* hero) {
    for (int slot = 1; slot <= int(cells.size()); ++slot) {
        const EquipPtr equip = hero ? hero->GetEquip(slot) : nullptr;
        const RunePtr rune = hero ? TeamManager::Instance->runes->GetRuneByPartner(hero->id, slot) : nullptr;
        cells[std::size_t(slot - 1)]->SetDivertEquip(equip.get(), rune.get());
    }
}
static void showGear(const std::vector<Handle<PartnerEquipUI>>& cells, const GrowthTransfer::After& after) {
    for (std::size_t i = 0; i < std::min(cells.size(), after.gear.size()); ++i)
        cells[i]->SetDivertEquip(after.gear[i].equip.get(), after.gear[i].rune.get(), true);
}

void PartnerDivertWindow::RefreshUI() {
    partner1 = TeamManager::Instance->GetPartner(from_);
    partner2 = TeamManager::Instance->GetPartner(to_);
    Partner1->SetPartner(partner1.get());
    Partner2->SetPartner(partner2.get());
    showGear(mListOldEquip1, partner1.get());
    showGear(mListNewEquip1, partner2.get());

    const bool preview = partner1 && partner2 && select_partner == 0;
    trAfter->setActive(preview);
    trCancelBtn->setActive(preview);
    mGridButtons->layout();
    trPartners->setActive(!preview);
    trChoice->setActive(!preview);
    labOK->setText(LanguageManager::GetLanguage(preview ? 410570 : 10));
    if (preview) {
        const GrowthTransfer growth(*partner1, *partner2);
        Partner3->SetPartner(growth.from.hero.get());
        Partner4->SetPartner(growth.to.hero.get());
        showGear(mListOldEquip, growth.from);
        showGear(mListNewEquip, growth.to);
        return;
    }
    const auto& side = select_partner == 1 ? Partner1 : Partner2;
    trChoice->setPosition(side->Icon->object().toWorld({-2, 1, 0}));
    mScrollPartner->RefreshCurrent(true);
}

// ---- confirming

void PartnerDivertWindow::OnClickOK() {
    GameUtils::PlaySound("click");
    if (IsUnderWay<NFMsg::PartnerDivertRep>()) return;
    if (!partner1 || !partner2) return Select(partner1 ? 2 : 1);
    if (const PartnerInfo* bare = GrowthTransfer::WithoutGear(*partner1, *partner2))
        return GameNotice::ShowNotcie(3361, bare->Name());
    if (select_partner != 0) return Select(0);
    if (TeamManager::Instance->GetItemCountByConfigID(transfer) < 1) {
        const ItemPtr item = ItemInfo::NewItemInfo(transfer, 1);
        GameNotice::ShowNotcie(3035, item ? item->Name() : "");
        Door::OpenItem(item);
        return;
    }
    UIManager::Instance()->OpenWindowByParam<PartnerDDDWindow>({partner1, partner2});
}

void PartnerDivertWindow::OnPartnerDivert(const NFMsg::PartnerDivertAck& ack) {
    ShowPrize(ack.rewarditem, 410589);
    RefreshPartners();
    forgetChoice();
}

void PartnerDivertWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->CloseWindow(this, true);  // back to where it was opened
}

}  // namespace game
