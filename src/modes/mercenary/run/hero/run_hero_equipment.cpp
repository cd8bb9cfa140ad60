// The equipment side of a run's hero window.
#include <algorithm>

#include "content/language_manager.h"
#include "core/quality.h"
#include "core/text_format.h"
#include "model/hero/partner_info.h"
#include "model/item/equip_item_info.h"
#include "modes/mercenary/run/hero/run_hero_window.h"
#include "player/team_info.h"
#include "schema/tables/item_rows.wire.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(RunSlotUI)

namespace {

// The last two slots both take accessories.
int typeOfSlot(int slot) { return std::min(slot, int(ItemSubType::Decorate)); }
bool fitsSlot(const EquipItemInfo& piece, int slot) { return int(piece.ItemType()) == typeOfSlot(slot); }

void tellOfLackingMaterial(const BagItemData& material) {
    constexpr int noticeNotEnough = 3035;
    GameNotice::ShowNotcie(noticeNotEnough,
                           Utils::RichTextByColor(LanguageManager::GetLanguage(material.nameLid),
                                                  GameUtils::GetQualityColor(QualityType(material.quality))));
}

}  // namespace

void RunSlotUI::Show(const EquipPtr& piece, bool canAdd, bool canCombine) {
    mSprIcon->setSprite(piece ? piece->Icon() : "");
    mSprRare->setNormalSprite(piece ? piece->RawQualityIcon() : "zbk-1");
    mTrEmpty->object().setActive(!piece);
    mTrAdd->setActive(!piece && canAdd);
    mTrLevelUp->setActive(piece && canCombine);
}

void RunHeroWindow::InitEquipment() {
    list_.Init(trEquip);
    tip_.Init(itemTip);
    for (std::size_t i = 0; i < mGoEquipBtns.size(); ++i) {
        const int slot = int(i) + 1;
        mGoEquipBtns[i]->mTrEmpty->setText(LanguageManager::GetItemSubTypeName(typeOfSlot(slot)));
        TouchListener::of(mGoEquipBtns[i]->object()).click = [this, slot](Node&) { OnClickEquipPage(slot); };
    }
    mScrollEquip->SetLength<EquipPtr>(
        [this](const EquipPtr& piece) { return float(mMercenaryEquipUI->GetHeight(*piece)); });
    mScrollEquip->WireCells<MercenaryEquipUI>([this](MercenaryEquipUI& cell) {
        cell.actionClickEquip = [this](const EquipPtr& piece) { OnClickEquip(piece); };
        cell.isInChosenSlot = [this](const EquipItemInfo& piece) { return isInChosenSlot(piece); };
    });
    combinePanel->Init({.team = [this]() -> const TeamInfo& { return Team(); },
                        .picker = picker,
                        .recipeTapped = [this](const EquipRecipe& recipe) { ShowLevelUp(recipe); },
                        .lacking = tellOfLackingMaterial});
}

void RunHeroWindow::ForgetEquipPanels() {
    SelectSlot(0);
    list_.Show(false);
    HoldItem();
    combinePanel->Forget();
}

void RunHeroWindow::ParkEquipPanels() {
    ForgetEquipPanels();
    for (SlidePanel* panel : {&list_, &tip_, &picker->panel}) panel->Park();
}

// As the player has left them.
void RunHeroWindow::ShowEquipPanels() {
    const int slot = itemtype;
    const CombineDraft draft = combinePanel->Draft();
    const EquipPtr piece = slot ? mPartner->GetEquip(slot) : nullptr;
    const bool isTipOpen = piece && piece->id == piece_.id();
    ParkEquipPanels();
    if (!slot) return;
    SelectSlot(slot);
    list_.Show(true);
    RefreshEquip(true);
    if (!isTipOpen) return;
    OpenTip(piece);
    for (const EquipRecipe& recipe : recipesOf(*piece)) {
        if (recipe.id != draft.recipe) continue;
        ShowLevelUp(recipe);
        combinePanel->Resume(draft);
    }
}

void RunHeroWindow::OnEquipmentChanged() {
    if (!mPartner) return;
    RefreshPartnerInfo();
    if (itemtype) RefreshEquip();
    combinePanel->RefreshEquipMat();
}

// ---- the slots

void RunHeroWindow::RefreshSlots() {
    for (std::size_t i = 0; i < mGoEquipBtns.size(); ++i) ShowSlot(*mGoEquipBtns[i], int(i) + 1);
    const EquipPtr first = mPartner->GetEquip(gearSlots - 1), second = mPartner->GetEquip(gearSlots);
    mTrEquipTip->setActive(first && second && first->ConfigId() == second->ConfigId());
}

void RunHeroWindow::ShowSlot(RunSlotUI& cell, int slot) {
    const EquipPtr worn = mPartner->GetEquip(slot);
    const auto fits = [slot](const EquipPtr& piece) { return fitsSlot(*piece, slot); };
    const auto isAtHand = [this](const EquipRecipe& recipe) { return HasAllMaterials(recipe, Team().GetAllEquips()); };
    cell.Show(worn, std::ranges::any_of(Team().GetBagEquips(), fits),
              worn && std::ranges::any_of(recipesOf(*worn), isAtHand));
}

void RunHeroWindow::SelectSlot(int slot) {
    itemtype = slot;
    trSelect->setActive(slot != 0);
    if (slot) trSelect->setPosition(mGoEquipBtns.at(std::size_t(slot - 1))->object().position());
}

void RunHeroWindow::OnClickEquipPage(int slot) {
    GameUtils::PlaySound("page");
    OnSlotTapped();
    SelectSlot(slot == itemtype ? 0 : slot);
    list_.Show(itemtype != 0);
    if (itemtype) RefreshEquip(true);
}

void RunHeroWindow::OnClickBackEquip() {
    GameUtils::PlaySound("click");
    SelectSlot(0);
    list_.Show(false);
}

void RunHeroWindow::OnClickOneKeyPutEquip() {
    GameUtils::PlaySound("click");
    for (int slot = 1; slot <= gearSlots; ++slot)
        if (!mPartner->GetEquip(slot)) return SendOneKey(true);
}

void RunHeroWindow::OnClickOneKeyUnPutEquip() {
    GameUtils::PlaySound("click");
    if (!MayTakeAllOff()) return;
    for (int slot = 1; slot <= gearSlots; ++slot)
        if (mPartner->GetEquip(slot)) return SendOneKey(false);
}

// ---- what fits the chosen slot

bool RunHeroWindow::isInChosenSlot(const EquipItemInfo& piece) const {
    return mPartner && piece.partnerInfo && piece.partnerInfo->id == mPartner->id && piece.Pos() == itemtype;
}

void RunHeroWindow::RefreshEquip(bool fromStart) {
    std::vector<EquipPtr> pieces =
        Team().GetEquips([this](const EquipItemInfo& piece) { return fitsSlot(piece, itemtype); });
    std::ranges::stable_sort(pieces, std::greater(), [this](const EquipPtr& piece) {
        const bool here = piece->partnerInfo && piece->partnerInfo->id == mPartner->id;
        return std::tuple(here, isInChosenSlot(*piece), piece->Quality(), !piece->partnerInfo);
    });
    mScrollEquip->ShowList(pieces, fromStart);
}

void RunHeroWindow::OnClickEquip(const EquipPtr& piece) {
    if (!itemtype || !MayTouchEquipment()) return;
    if (!isInChosenSlot(*piece)) {
        SendPut(*piece, itemtype);
        return ForgetEquipPanels();
    }
    piece == info ? HoldItem() : OpenTip(piece);
}

// ---- the tip

void RunHeroWindow::OpenTip(const EquipPtr& piece) {
    info = piece;
    piece_ = piece->id;
    SetTips();
    tip_.Show(true);
}

std::vector<EquipRecipe> RunHeroWindow::recipesOf(const EquipItemInfo& piece) const {
    std::vector<EquipRecipe> recipes;
    for (const int id : piece.Combins())
        if (auto recipe = FindRecipe(id)) recipes.push_back(std::move(*recipe));
    return recipes;
}

EquipTextStyle RunHeroWindow::TipStyle(bool ofResult) const {
    return {.abilityLines = ofResult, .tags = ofResult ? EquipTags::Labelled : EquipTags::Abilities};
}

void RunHeroWindow::SetTips() {
    mLabOK->setText(LanguageManager::GetLanguage(26));
    mLabCancel->setText(LanguageManager::GetLanguage(27));
    const std::vector<EquipRecipe> recipes = recipesOf(*info);
    combinePanel->ShowRecipes(recipes);
    recipes.empty() ? showTipOf(*info, false) : ShowLevelUp(recipes.front());
}

void RunHeroWindow::ShowLevelUp(const EquipRecipe& recipe) {
    if (!info) return;
    combinePanel->Choose(recipe, info, mPartner->GetEquip(itemtype));
    if (const EquipPtr result = EquipItemInfo::NewEquipItemInfo(recipe.combinItem)) showTipOf(*result, true);
}

void RunHeroWindow::showTipOf(const EquipItemInfo& piece, bool ofResult) {
    mSprTIcon->setSprite(piece.Icon());
    mSprTRare->setSprite(piece.QualityIcon());
    ShowQualityName(*mLabTName, piece.Name(), int(piece.Quality()));
    mLabType->setText(LanguageManager::GetItemSubTypeName(int(piece.ItemType())));
    EquipTextStyle style = TipStyle(ofResult);
    style.description = info->Des();
    equipText->Show(piece, style);
}

void RunHeroWindow::HoldItem() {
    info = nullptr;
    piece_.Drop();
    tip_.Show(false);
    picker->panel.Show(false);
}

void RunHeroWindow::OnClickOk() {
    GameUtils::PlaySound("click");
    if (!info || !combinePanel->MayCombine()) return;
    SendCombine(combinePanel->Choice().Recipe()->id, combinePanel->Choice().Ids());
    HoldItem();
}

void RunHeroWindow::OnClickCancel() {
    GameUtils::PlaySound("page");
    HoldItem();
}

}  // namespace game
