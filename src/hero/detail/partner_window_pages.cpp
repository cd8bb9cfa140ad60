// The hero window's pages and sliding panels, and which of them gives way to which.
#include "content/language_manager.h"
#include "doors/campaign.h"
#include "hero/detail/hero_rules.h"
#include "hero/detail/partner_clothes_tip.h"
#include "hero/detail/partner_window.h"
#include "hero/growth/partner_awake_page.h"
#include "items/cards/partner_card_page.h"
#include "kit/unlocks.h"
#include "model/hero/partner_info.h"
#include "model/skill/skill_info.h"
#include "player/team_manager.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

void PartnerWindow::InitPages() {
    for (std::size_t i = 0; i < mListSimpleBtnUI.size(); ++i) {
        mListSimpleBtnUI[i]->SetInfo("yeqian1", "yeqian2", engine::rgb(0xfae3aa), engine::rgb(0xd6d6d6));
        TouchListener::of(mListSimpleBtnUI[i]->object()).click = [this, i](Node&) {
            OnClickChangePage(PartnerPageType(i));
        };
    }
    for (const auto& cell : mEquipUIList) cell->actionClickEquip = [this](int slot) { OnClickEquipPage(slot); };
    mScrollFates->SetLength<FatePtr>([this](const FatePtr& fate) { return mPartnerFateUI->GetFateDesHeight(*fate); });
    mScrollFates->WireCells<TownPartnerFateUI>(
        [this](TownPartnerFateUI& cell) { cell.funcPartner = [this] { return mPartner; }; });

    skill_.Init(trAbility);
    abilityPage->actionClickSkill = [this](const SkillPtr& skill) { OnClickSkill(skill); };
    skillPanel->actionBack = [this] { CloseSkill(); };
    stars_.Init(mTrStar);
    starPanel->actionClose = [this] { stars_.Show(false); };
    equip_.Init(trEquip);
    sidePanels->Init(*this);
    equipPanel->Init({.forge = [this] { sidePanels->ToggleForge(); },
                      .runes = [this] { sidePanels->ToggleRunes(); },
                      .runeReset = [this] { sidePanels->ToggleRuneReset(); },
                      .done = [this] { CloseEquipPage(true); },
                      .tabChanged = [this] { sidePanels->CloseAll(); },
                      .levelChosen = [this](int level) { sidePanels->ShowLevel(level); }});
}

// ---- pages

void PartnerWindow::OnClickChangePage(PartnerPageType page) {
    using enum PartnerPageType;
    constexpr int awakeningOpensAt = 3377, textAwakening = 65280;
    GameUtils::PlaySound("page");
    const int level = TeamManager::Instance->Level();
    if (page == partnercard && !CheckLevel(cardLevel)) return;
    if (page == partnerawake && level < awakeLevel)
        return GameNotice::ShowNotcie(awakeningOpensAt, awakeLevel, LanguageManager::GetLanguage(textAwakening));
    sidePanels->HideRuneSets();
    if (page == mPageType && page != attribute) return;
    SetPage(page == mPageType ? lastPageType : page);
    CloseSkill();
    CloseClothes();
}

void PartnerWindow::SetPage(PartnerPageType page) {
    if (page == mPageType) return;
    lastPageType = std::exchange(mPageType, page);
    ShowPage();
}

template <class Page> Page* PartnerWindow::Host(Handle<Page>& page) {
    if (page) return page.get();
    page = GetNewUI<Page>(*this, &object(), Page::kind);
    if (!page) return nullptr;
    page->InitPage();
    page->RegisterEvent();
    ReSortPanel();
    return page.get();
}

void PartnerWindow::ShowPage() {
    using enum PartnerPageType;
    for (std::size_t i = 0; i < mTrPages.size(); ++i) mTrPages[i]->setActive(PartnerPageType(i) == mPageType);
    RefreshPageBtn();
    if (mPageType == fates) RefreshFates(true);
    if (mPageType != partnercard && CardPage) CardPage->CloseCardPage(true);
    if (mPageType != partnerawake && AwakePage) AwakePage->CloseAwakePage(true);
    if (mPageType == partnerawake && Host(AwakePage)) AwakePage->OpenPage(mPartner);
    if (mPageType == partnercard && Host(CardPage))
        CardPage->OpenPage(
            PartnerCardPage::Param{mPartner, [this] { CloseClothes(); },
                                   [this](std::int64_t hero, int card) { OnCardHolderChosen(hero, card); }});
}

void PartnerWindow::RefreshPageBtn() {
    const auto tab = [this](PartnerPageType page) -> Node& { return mListSimpleBtnUI.at(std::size_t(page))->object(); };
    for (std::size_t i = 0; i < mListSimpleBtnUI.size(); ++i)
        mListSimpleBtnUI[i]->RefreshSelect(PartnerPageType(i) == mPageType);
    mTrFlip->setLocalEuler({0, 0, mPageType == PartnerPageType::attribute ? 180 : 0});
    tab(PartnerPageType::fates).setActive(FunManager::IsOpen(FunType::fate));
    tab(PartnerPageType::partnercard).setActive(FunManager::IsOpen(FunType::partnercard));
    tab(PartnerPageType::partnerawake).setActive(TeamManager::Instance->Level() >= awakeLevel);
    mTrFateDot->setActive(mPartner->CanFateUp());
    mTraPartnerCardDian->setActive(mPartner->id >= 1 && mPartner->GetCardCanUp());
}

void PartnerWindow::RefreshFates(bool fromStart) { mScrollFates->ShowList(mPartner->GetFates(), fromStart); }

void PartnerWindow::OnCardHolderChosen(std::int64_t hero, int card) {
    const PartnerPtr holder = TeamManager::Instance->GetPartner(hero);
    if (!holder) return;
    for (const auto& [grid, held] : holder->PartnerCard())
        if (held == card) {
            CardPage->nowGrid = grid;
            return ResetWindow(holder);
        }
}

// ---- equipment

void PartnerWindow::SelectSlot(int slot) {
    itemtype = slot >= 1 && slot <= int(mEquipUIList.size()) ? slot : 0;
    trSelect->setActive(itemtype != 0);
    if (itemtype) trSelect->setPosition(mEquipUIList[std::size_t(itemtype - 1)]->object().position());
    equipPanel->SetSlot(mPartner, itemtype);
    equip_.Show(itemtype != 0);
}

void PartnerWindow::ChangeEquipType(int slot) {
    if (slot != itemtype) SelectSlot(slot);
    stars_.Show(false);
    CloseClothes();
}

void PartnerWindow::OnClickEquipPage(int slot) {
    GameUtils::PlaySound("page");
    sidePanels->CloseAll();
    sidePanels->HideRuneSets();
    ChangeEquipType(slot == itemtype ? 0 : slot);
}

void PartnerWindow::CloseEquipPage(bool closecloth) {
    sidePanels->CloseAll();
    if (CardPage && CardPage->IsOpen) CardPage->ShowPartnerCardLeft(false);
    SelectSlot(0);
    if (closecloth) CloseClothes();
}

void PartnerWindow::ShowSlotEffect(int slot) {
    if (slot >= 1 && slot <= int(mEquipUIList.size()) && mPartner->GetEquip(slot))
        mEquipUIList[std::size_t(slot - 1)]->ShowEffect();
}

void PartnerWindow::OnClickRuneExchange() {
    GameUtils::PlaySound("click");
    if (sidePanels->ToggleRuneSets()) CloseEquipPage(true);
}

// ---- skill, stars, skins

void PartnerWindow::OnClickSkill(const SkillPtr& skill) {
    stars_.Show(false);
    if (nowInfo2 && nowInfo2->ConfigID() == skill->ConfigID()) return CloseSkill();
    nowInfo2 = skill;
    skillPanel->Show(skill);
    skill_.Show(true);
}

void PartnerWindow::CloseSkill() {
    nowInfo2 = nullptr;
    skill_.Show(false);
}

void PartnerWindow::OnClickStar() {
    GameUtils::PlaySound("page");
    CloseSkill();
    CloseEquipPage(true);
    stars_.Show(true);
}

void PartnerWindow::OnClickClothes() {
    GameUtils::PlaySound("page");
    if (!CheckUnlocked(FunType::clothes) || Door::CheckRoamMap(true)) return;
    CloseEquipPage(false);
    stars_.Show(false);
    auto* tip = UIManager::Instance()->OpenWindow<PartnerClothesTip>();
    if (!tip) return;
    tip->SetPartner(mPartner, [self = Handle(this)](const ModelPtr& look) {
        if (self) self->overview->OnChangeCloth(look);
    });
    tip->ShowLeftPage(true);
}

void PartnerWindow::CloseClothes() {
    const UIManager& windows = *UIManager::Instance();
    if (windows.IsOpen<PartnerClothesTip>()) windows.FindWindow<PartnerClothesTip>()->ShowLeftPage(false);
}

}  // namespace game
