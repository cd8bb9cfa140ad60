#include "hero/detail/partner_window.h"

#include "content/language_manager.h"
#include "core/stage_type.h"
#include "doors/hero.h"
#include "doors/items.h"
#include "engine/base/log.h"
#include "figures/preview_utils.h"
#include "hero/growth/partner_add_exp_window.h"
#include "hero/growth/partner_awake_page.h"
#include "hero/growth/partner_grow_reward_window.h"
#include "hero/growth/partner_up_window.h"
#include "hero/returns/partner_divert_window.h"
#include "hero/returns/partner_fire_window.h"
#include "kit/heroes/hero_widgets.h"
#include "model/hero/partner_info.h"
#include "model/hero/stat_texts.h"
#include "model/item/item_info.h"
#include "model/rows.h"
#include "player/player_requests.h"
#include "player/team_manager.h"
#include "schema/tables/hero_rows.wire.h"
#include "ui/notice/pop_queue.h"
#include "ui/notice/toasts.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(PartnerWindow)

void OpenHero(const PartnerPtr& hero) {
    if (hero) UIManager::Instance()->OpenWindowByParam<PartnerWindow>(hero, true);
}

void Door::OpenPartner(const PartnerPtr& hero) { OpenHero(hero); }

void PartnerWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::FullScreen);
    mFateMeasure->object().setLocalPosition({10000, 10000, 10000});
    mScrollFate->SetLength<FatePtr>([this](const FatePtr& fate) { return mFateMeasure->GetFateDesHeight(*fate); });
    mScrollFate->WireCells<TownPartnerFateUI>(
        [this](TownPartnerFateUI& cell) { cell.funcPartner = [this] { return mPartner; }; });
}

void PartnerWindow::OnRegisterEvent() {
    PreviewUtils::Instance().WindowActiveLight(*this, true);
    TeamManager& team = *TeamManager::Instance;
    whileOpen += team.actionPartnerAttributeChange.add([this](PartnerInfo& hero, AttributeName name, int old, int now) {
        if (&hero == mPartner.get()) OnAttributeChange(name, old, now);
    });
    whileOpen += team.actionPartnerPropertyChange.add([this](PartnerInfo& hero, PropertyType kind, int old, int now) {
        changed_ = true;
        if (&hero == mPartner.get()) GameNotice::OnPartnerPropertyChange(ToString(kind), old, now);
    });
    whileOpen += team.actionItemUpdate.add([this](const ItemInfoPtr&, int) { changed_ = true; });
    whileOpen += team.actionPartnerFateUpdate.add([this](const FatePtr&, int) { changed_ = true; });
    whileOpen += team.onGrowRewardUpdated.add([this] { changed_ = true; });
}

void PartnerWindow::OnUnRegisterEvent() { PreviewUtils::Instance().WindowActiveLight(*this, false); }

void PartnerWindow::OnOpenWindow() {
    if (!mPartner) return;
    mPreviewCtrl->PreviewActor(*mPartner);
    RefreshPartnerInfo();
    RefreshFates(true);
    ShowPage(PartnerPageType::fates);
}

void PartnerWindow::OnUpdate() {
    if (!std::exchange(changed_, false) || !mPartner) return;
    RefreshPartnerInfo();
    RefreshFates(false);
}

void PartnerWindow::OnCloseWindow() {
    mPreviewCtrl->Recycle();
    if (AwakePage && AwakePage->IsOpen) AwakePage->CloseAwakePage(false);
    GameNotice::ClearAttrbuteNotice();
    GameNotice::SetStopItemNotice(false);
}

// ---- what is shown

static int contractsForStar(int star) {
    const auto* data = row<PartnerStarData>(star);
    return data ? data->exp : 0;
}

void PartnerWindow::RefreshPartnerInfo() {
    const PartnerInfo& hero = *mPartner;
    mLabName->setText(hero.Name());
    mLabName->setColor(GameUtils::GetQualityColor(QualityType(hero.Quality())));
    GameUtils::ShowCareerRaces(mSprRaces, mLabRaces, hero);
    for (std::size_t i = 0; i < std::min(mLabProperties.size(), std::size(GameUtils::basicStats)); ++i)
        mLabProperties[i]->setText(
            GameUtils::GetPropertyFormat(GameUtils::basicStats[i], hero.GetProperty(GameUtils::basicStats[i])));
    mLabScore->setText(hero.GetScore());
    for (std::size_t i = 0; i < mTrStars.size(); ++i) mTrStars[i]->setActive(int(i) < hero.Star());

    mLabLevelUp->setText(hero.Level());
    mSliExp->setValue(hero.IsMaxLevel() ? 1 : float(hero.Exp()) / float(std::max(1, hero.GetNormalLevelUpNeedExp())));
    const bool owned = hero.id >= 1;
    mTrLevelUp->setActive(owned && !hero.CanProgress());
    mTrLevelUpDot->setActive(hero.GetLevelCanUp());
    mTrProgress->setActive(owned && hero.CanProgress());
    mTrPartnerFire->setActive(hero.Level() >= PartnerFireWindow::needLevel);
    trGrowRewardDot->setActive(hero.CanGetGrowReward());
    mListSimpleBtnUI.at(1)->object().setActive(TeamManager::Instance->Level() >= awakeLevel);

    const int contracts = TeamManager::Instance->GetItemCountByConfigID(hero.Contract());
    const int needed = hero.Star() < 5 ? contractsForStar(hero.Star() + 1) : 0;
    mLabStarUp->setText(engine::join(contracts, "/", needed));
    mLabStarUp->setColor(contracts < needed ? Color{1, 0, 0, 1} : Color());
}

void PartnerWindow::RefreshFates(bool fromStart) {
    mScrollFate->ShowList(mPartner->GetFates(), fromStart);
    mScrollFate->RefreshCurrent(true);
}

void PartnerWindow::OnAttributeChange(AttributeName name, int old, int now) {
    changed_ = true;
    if (name == AttributeName::awake_flag && now > old && AwakePage && AwakePage->IsOpen) {
        AwakePage->Refresh(mPartner);
        AwakePage->ShowEffect();
    }
    if (name == AttributeName::star && now > old) ShowStarEffect();
}

void PartnerWindow::ShowStarEffect() {
    const int last = mPartner->Star() - 1;
    if (last >= 0 && last < int(mTrStars.size()))
        starEffect_ = GameUtils::ShowUIEffect(starEffect_, GameUtils::GetUIEffect(mTrStars[std::size_t(last)], 100),
                                              "Prefabs/Effect/Ui/eff_ui_starup");
    GameUtils::PlaySound("growsuccess");
    timers_.StartTimer(1, TimeMode::Once,
                       [hero = mPartner] { GameNotice::ShowPopShowWnd(PopShowType::PartnerStarUP, hero); });
}

// ---- pages

void PartnerWindow::ShowPage(PartnerPageType page) {
    const bool awake = page == PartnerPageType::partnerawake;
    mTrFates->setActive(!awake);
    mListSimpleBtnUI.at(0)->RefreshSelect(!awake);
    mListSimpleBtnUI.at(1)->RefreshSelect(awake);
    if (std::exchange(mPageType, page) == page) return;
    if (!awake) {
        if (AwakePage) AwakePage->CloseAwakePage(true);
        return;
    }
    if (!AwakePage) {
        AwakePage = GetNewUI<PartnerAwakePage>(*this, &object(), PartnerAwakePage::kind);
        if (!AwakePage) return;
        AwakePage->InitPage();
        ReSortPanel();
    }
    AwakePage->OpenPage(mPartner);
}

void PartnerWindow::OnClickFates() {
    GameUtils::PlaySound("page");
    ShowPage(PartnerPageType::fates);
}
void PartnerWindow::OnClickAwake() {
    GameUtils::PlaySound("page");
    if (TeamManager::Instance->Level() < awakeLevel)
        return GameNotice::ShowNotcie(3377, awakeLevel, LanguageManager::GetLanguage(65280));
    ShowPage(PartnerPageType::partnerawake);
}

// ---- ways to raise it

void PartnerWindow::OnClickLevelUp() {
    GameUtils::PlaySound("click");
    if (mPartner->IsMaxLevel()) return GameNotice::ShowNotcie(3021);
    if (mPartner->Level() >= TeamManager::Instance->Level()) return GameNotice::ShowNotcie(3054);
    UIManager::Instance()->OpenWindowByParam<PartnerAddExpWindow>(mPartner);
}
void PartnerWindow::OnClickProgress() {
    GameUtils::PlaySound("click");
    if (mPartner->CanProgress()) UIManager::Instance()->OpenWindowByParam<PartnerUpWindow>(mPartner);
}

static bool isRoaming() {
    if (GetCurStageType() != StageType::RoamStage) return false;
    GameNotice::ShowNotcie(3232);
    return true;
}

void PartnerWindow::OnClickStarUp() {
    GameUtils::PlaySound("click");
    if (isRoaming()) return;
    if (mPartner->Star() >= 5) return GameNotice::ShowNotcie(3018);
    TeamManager& team = *TeamManager::Instance;
    if (team.GetItemCountByConfigID(mPartner->Contract()) < contractsForStar(mPartner->Star() + 1)) {
        GameNotice::ShowNotcie(3004);
        Door::OpenItem(ItemInfo::NewItemInfo(mPartner->Contract(), 1));
        return;
    }
    const auto send = [id = mPartner->id] { TeamManager::Instance->requests->PartnerStarUp(id); };
    const auto quality = QualityType(mPartner->Quality());
    if (quality == QualityType::Purple || quality == QualityType::Orange)
        GameNotice::ShowConfrimWindow(3359, send);
    else
        send();
}

void PartnerWindow::OnClickDivert() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->OpenWindow<PartnerDivertWindow>(true);
}
void PartnerWindow::OnClickFire() {
    GameUtils::PlaySound("click");
    if (isRoaming()) return;
    if (PartnerFireWindow::Allowed(*mPartner))
        UIManager::Instance()->OpenWindowByParam<PartnerFireWindow>(mPartner);
    else if (mPartner->Level() >= PartnerFireWindow::needLevel)
        Door::OpenItem(ItemInfo::NewItemInfo(PartnerFireWindow::dismissal, 1));
}
void PartnerWindow::OnClickGrowRewardBtn() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->OpenWindowByParam<PartnerGrowRewardWindow>({PartnerGrowRewardPageType::level, mPartner->id});
}

void PartnerWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->CloseWindow(this, true);
}

}  // namespace game
