#include "hero/detail/partner_window.h"

#include "core/outside_links.h"
#include "doors/campaign.h"
#include "doors/hero.h"
#include "doors/items.h"
#include "doors/mercenary_lobby.h"
#include "doors/skills.h"
#include "doors/social.h"
#include "engine/base/log.h"
#include "figures/preview_utils.h"
#include "hero/detail/hero_rules.h"
#include "hero/detail/partner_clothes_tip.h"
#include "hero/growth/partner_awake_page.h"
#include "hero/growth/partner_grow_reward_window.h"
#include "hero/returns/partner_fire_window.h"
#include "hero/story/partner_texture_window.h"
#include "items/cards/partner_card_page.h"
#include "kit/currency/currency_tip_window.h"
#include "kit/currency/currency_window.h"
#include "kit/entrances.h"
#include "kit/unlocks.h"
#include "model/hero/partner_info.h"
#include "model/item/item_info.h"
#include "model/skill/ability_info.h"
#include "player/team_manager.h"
#include "start/outside/share_window.h"
#include "ui/notice/pop_queue.h"
#include "ui/notice/toasts.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(PartnerWindow)

void OpenHero(const PartnerPtr& hero) {
    if (hero) UIManager::Instance()->OpenWindowByParam<PartnerWindow>({hero}, true);
}

void Door::OpenPartner(const PartnerPtr& hero) { OpenHero(hero); }

// ---- its life

void PartnerWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::FullScreen);
    overview->Init();
    overview->actionFormChanged = [this] { RefreshForm(); };
    trShareBtn->setActive(GameUtils::ShowShareBtn());
    InitPages();
}

void PartnerWindow::OnSetWndParamList(const WndParam& param) {
    opening_ = param.as<Param>();
    if (opening_.hero) mPartner = opening_.hero;
}

WndParam PartnerWindow::OnGetWndParamList() const {
    Param state{mPartner, mPageType, itemtype, sidePanels->Level()};
    if (CardPage) {
        state.grid = CardPage->nowGrid;
        state.card = CardPage->nowItem;
    }
    return state;
}

void PartnerWindow::OnOperateRelatedWindow() {
    if (!Door::CheckRoamMap(false)) CurrencyWindow::OpenFor(*this, CurrencyType::VPGoldMoney);
}

void PartnerWindow::OnRegisterEvent() {
    if (!mPartner) return;
    PreviewUtils::Instance().WindowActiveLight(*this, true);
    TeamManager& team = *TeamManager::Instance;
    const auto stale = [this](auto&&...) { stale_ = true; };
    whileOpen += team.actionTeamPropertyChange.add(stale);
    whileOpen += team.actionItemUpdate.add(stale);
    whileOpen += team.actionPartnerFateUpdate.add(stale);
    whileOpen += team.onGrowRewardUpdated.add(stale);
    whileOpen += Door::OnLevelsChanged(stale);
    whileOpen += team.actionPartnerAttributeChange.add([this](PartnerInfo& hero, AttributeName name, int old, int now) {
        if (hero.id != mPartner->id) return;
        mPartner = hero.shared_from_this();
        OnAttributeChange(name, old, now);
    });
    whileOpen += team.actionPartnerPropertyChange.add([this](PartnerInfo& hero, PropertyType kind, int old, int now) {
        stale_ = true;
        if (hero.id == mPartner->id) GameNotice::OnPartnerPropertyChange(ToString(kind), old, now);
    });
    whileOpen += team.actionPartnerEquipChange.add([this](PartnerInfo& hero, int slot) {
        stale_ = true;
        if (hero.id == mPartner->id) ShowSlotEffect(slot);
    });
    whileOpen += team.actionPartnerAbilityChange.add([this](AbilityInfo& ability, bool) {
        stale_ = true;
        abilityPage->ShowRaised(ability);
    });
    sidePanels->Listen(whileOpen);
}

void PartnerWindow::OnUnRegisterEvent() { PreviewUtils::Instance().WindowActiveLight(*this, false); }

void PartnerWindow::OnOpenWindow() {
    if (!mPartner) return Close();
    const Param opening = std::exchange(opening_, {});
    mPageType = opening.page;
    // The flip side of the stats is another page.
    lastPageType = mPageType == PartnerPageType::attribute ? PartnerPageType::ability : mPageType;
    itemtype = opening.slot;
    ShowPage();
    if (CardPage && mPageType == PartnerPageType::partnercard) {
        CardPage->nowGrid = opening.grid;
        CardPage->nowItem = opening.card;
    }
    const GearSidePanels::Side side = sidePanels->OpenSide();
    OnOpenWnd();
    if (itemtype && opening.level) sidePanels->ShowLevel(opening.level);
    if (itemtype) sidePanels->BringBack(side);
}

void PartnerWindow::ResetWindow(const PartnerPtr& hero) {
    mPartner = hero;
    UIManager::Instance()->CloseWindow<PartnerClothesTip>();
    OnOpenWnd();
}

void PartnerWindow::OnOpenWnd() {
    constexpr int lastAdvancement = 3;
    skill_.Park();
    nowInfo2 = nullptr;
    equip_.Park(655);
    sidePanels->Park();
    overview->SetPartner(mPartner);
    SelectSlot(itemtype);
    Redraw();
    RefreshFates(true);
    abilityPage->mScrollAbility->reset();
    if (mPageType == PartnerPageType::partnercard && CardPage) CardPage->OnOpenPartnerCard(mPartner);
    if (mPageType != PartnerPageType::partnerawake || !AwakePage) return;
    mPartner->PartnerProgress() >= lastAdvancement ? AwakePage->ShowHero(mPartner) : SetPage(PartnerPageType::ability);
}

void PartnerWindow::OnUpdate() {
    if (!mPartner) return;
    if (stale_) Redraw();
    overview->UpdateScore();
}

void PartnerWindow::OnCloseWindow() {
    UIManager::Instance()->CloseWindow<PartnerClothesTip>();
    sidePanels->Park();
    stars_.Park();
    SelectSlot(0);
    overview->Close();
    if (CardPage && CardPage->IsOpen) CardPage->CloseCardPage(false);
    if (AwakePage && AwakePage->IsOpen) AwakePage->CloseAwakePage(false);
    GameNotice::ClearAttrbuteNotice();
}

// ---- what is shown

void PartnerWindow::Redraw() {
    stale_ = false;
    overview->RefreshPartnerInfo();
    RefreshForm();
    RefreshSlots();
    RefreshFates(false);
    RefreshPageBtn();
    RefreshButtons();
    starPanel->RefreshStarProperty(*mPartner);
    equipPanel->RefreshEquipPage();
}

void PartnerWindow::RefreshForm() {
    abilityPage->RefreshAbility(mPartner, overview->IsChanged());
    attributePage->RefreshAttr(*mPartner, overview->IsChanged());
}

void PartnerWindow::RefreshSlots() {
    const std::vector<int>& first = mPartner->InitEquips();
    for (std::size_t i = 0; i < mEquipUIList.size(); ++i)
        mEquipUIList[i]->SetEquip(mPartner, mPartner->GetEquip(int(i) + 1), i < first.size() ? first[i] : 0,
                                  int(i) + 1);
}

void PartnerWindow::RefreshButtons() {
    const PartnerInfo& hero = *mPartner;
    const bool owned = hero.id > 0 && !hero.IsFriend(),
               seasoned = owned && hero.Level() >= PartnerFireWindow::needLevel;
    mTrPinglun->setActive(!Door::CheckRoamMap(false));
    mTrToSkill->setActive(FunManager::IsOpen(FunType::skill));
    mTrPartnerFire->setActive(seasoned);
    mTrRuneExchangeBtn->setActive(seasoned && FunManager::IsOpen(FunType::rune));
    mTrClothBtn->setActive(owned && hero.HasClothes() && FunManager::IsOpen(FunType::clothes));
    mTrBook->setActive(hero.StoryID() > 0);
    mTrTextureBtn->setActive(hero.id != 0 && !hero.TextureName().empty());
    trGrowReward->setActive(owned);
    trGrowRewardDot->setActive(owned && hero.CanGetGrowReward());
    mGridButtons->layout();
}

void PartnerWindow::OnAttributeChange(AttributeName name, int old, int now) {
    stale_ = true;
    if (now <= old) return;
    if (name == AttributeName::awake_flag && AwakePage && AwakePage->IsOpen) {
        AwakePage->Refresh(mPartner);
        AwakePage->ShowEffect();
    } else if (name == AttributeName::star) {
        if (CardPage && CardPage->IsOpen) CardPage->OnOpenPartnerCard(mPartner);
        overview->ShowStarEffect();
        timers_.StartTimer(1, TimeMode::Once,
                           [hero = mPartner] { GameNotice::ShowPopShowWnd(PopShowType::PartnerStarUP, hero); });
    }
}

// ---- buttons that lead elsewhere

void PartnerWindow::OnClickLeftPartner() {
    GameUtils::PlaySound("page");
    ResetWindow(NeighbourOf(mPartner, true));
}

void PartnerWindow::OnClickRightPartner() {
    GameUtils::PlaySound("page");
    ResetWindow(NeighbourOf(mPartner, false));
}

void PartnerWindow::OnClickRecommend() {
    GameUtils::PlaySound("click");
    Door::OpenPartnerRecommend(mPartner);
}

void PartnerWindow::OnClickRank() {
    GameUtils::PlaySound("click");
    if (CheckUnlocked(FunType::rank)) Door::OpenHeroRanks(mPartner->ConfigID());
}

void PartnerWindow::OnClickBook() {
    GameUtils::PlaySound("click");
    Door::OpenPartnerStory(mPartner);
}

void PartnerWindow::OnClickPartnerTexture() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->OpenWindowByParam<PartnerTextureWindow>({mPartner});
}

void PartnerWindow::OnClickPingJia() {
    GameUtils::PlaySound("click");
    Door::OpenPartnerComments(mPartner);
}

void PartnerWindow::OnClickFenXiang() {
    GameUtils::PlaySound("click");
    GameNotice::ShowShare(false);
}

void PartnerWindow::OnClickGrowRewardBtn() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->OpenWindowByParam<PartnerGrowRewardWindow>({PartnerGrowRewardPageType::level, mPartner->id});
}

void PartnerWindow::OnClickFire() {
    GameUtils::PlaySound("click");
    if (Door::CheckRoamMap(true)) return;
    if (PartnerFireWindow::Allowed(*mPartner))
        UIManager::Instance()->OpenWindowByParam<PartnerFireWindow>(mPartner);
    else if (mPartner->Level() >= PartnerFireWindow::needLevel)
        Door::OpenItem(ItemInfo::NewItemInfo(PartnerFireWindow::dismissal, 1));
}

void PartnerWindow::OnClickToAdventure() {
    GameUtils::PlaySound("click");
    if (CheckUnlocked(FunType::mercenary) && !Door::CheckRoamMap(true)) Door::OpenMercenaryStart(0);
}

void PartnerWindow::OnClickSkillPage() {
    GameUtils::PlaySound("click");
    if (!Door::CheckRoamMap(true) && CheckUnlocked(FunType::skill)) Door::OpenSkill(nowInfo2);
}

void PartnerWindow::OnClickFateTip() {
    GameUtils::PlaySound("click");
    if (auto* tips = UIManager::Instance()->OpenWindow<CurrencyTipWindow>())
        tips->ShowTips(410020, 410024, {410021, 410022, 410023});
}

void PartnerWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->CloseWindow(this, true);
}

// ---- of tasks

static void linkToCards(int heroConfig) {
    const PartnerPtr hero = TeamManager::Instance->GetPartnerByConfigID(heroConfig);
    if (!hero) return engine::error("PartnerInfo is NULL,ID:", heroConfig);
    UIManager::Instance()->OpenWindowByParam<PartnerWindow>({hero, PartnerPageType::partnercard}, true);
}
static const Entrance cardsEntrance{LinkType::PartnerCard, linkToCards};

}  // namespace game
