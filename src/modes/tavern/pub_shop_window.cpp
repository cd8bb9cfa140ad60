#include "modes/tavern/pub_shop_window.h"

#include "content/attribute_texts.h"
#include "content/joined_words.h"
#include "content/language_manager.h"
#include "content/time_texts.h"
#include "core/quality.h"
#include "doors/tutorial.h"
#include "engine/base/clock.h"
#include "kit/currency/currency_tip_window.h"
#include "kit/currency/currency_window.h"
#include "kit/heroes/hero_badges.h"
#include "kit/lineups/races_window.h"
#include "model/hero/partner_info.h"
#include "model/item/item_info.h"
#include "model/rows.h"
#include "modes/tavern/pub_items.h"
#include "modes/tavern/pub_select_window.h"
#include "modes/tavern/pub_shop_detail_window.h"
#include "player/player_services.h"
#include "player/prizes.h"
#include "player/team_manager.h"
#include "player/window_memory.h"
#include "schema/tables/client_rows.wire.h"
#include "schema/tables/hero_rows.wire.h"
#include "shops/shop_manager.h"
#include "ui/change_colors.h"
#include "ui/notice/currency_shortage.h"
#include "ui/notice/toasts.h"
#include "ui/notice/weekly_confirm_window.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(PubShopItemUI)
DEFINE_VIEW(PubShopWindow)

namespace {

constexpr int textRareNext = 68, textRareIn = 69, textRefresh = 86, textRecruit = 410195, noticeRareOnOffer = 3032;
constexpr int recruitTutorial = 111;
constexpr float refreshLock = 2;  // seconds

int refreshItem() { return GameParamData::Instance.pubShopRefreshCost; }

void recruit(int pos, const PartnerPubData& offer) {
    GameUtils::PlaySound("ui_buy");
    ShopManager::Instance->PubShopBuy(pos, offer);
    GameNotice::HoldToastsForAnswer();
}

void askToRecruit(int pos, const PartnerPubData& offer) {
    if (!ShopManager::Instance->SitsThere(pos, offer)) return;
    if (GameSetting::GetForbidWeeklyConfirm(WeeklyConfirmType::PubBuy) || !Door::IsTutorialEnd(recruitTutorial))
        return recruit(pos, offer);
    const PartnerPtr hero = PartnerInfo::NewPartnerInfo(0, offer.partnerid);
    const std::string price =
        "[0d7c6e]" + GameUtils::JoinWords(offer.gold, GameUtils::GetAttributeName(AttributeName::gold)) + "[-]";
    GameNotice::ShowWeeklyConfirmWindow(
        {.content = "[61382d]" + LanguageManager::GetLanguage(textRecruit, price, hero->Name()) + "[-]",
         .type = WeeklyConfirmType::PubBuy,
         .onOK = [pos, &offer] { recruit(pos, offer); },
         .partnerIcon = hero->Icon(),
         .partnerRare = hero->QualityIcon()});
}

// The city shows the latest ones.
void rememberForTheCity(const PartnerPtr& hero) {
    auto& latest = TeamManager::Instance->memory->LastBuyPartners;
    if (!hero || std::ranges::count(latest, hero)) return;
    constexpr std::size_t shown = 5;
    if (latest.size() >= shown) latest.erase(latest.begin());
    latest.push_back(hero);
}

}  // namespace

// ---- an offer

void PubShopItemUI::onCreated() {
    WireRaceBadges(
        mSprTypes, [this] { return partner; }, RacesWindow::countOfTheRun);
}

void PubShopItemUI::SetOffer(const PartnerPubData* offer) {
    data = offer;
    RefreshUI();
}

void PubShopItemUI::RefreshUI() {
    const PartnerPtr own = data ? TeamManager::Instance->GetPartnerByConfigID(data->partnerid) : nullptr;
    partner = data && row<PartnerData>(data->partnerid) ? PartnerInfo::NewPartnerInfo(0, data->partnerid) : nullptr;
    root->setActive(bool(partner));
    if (!partner) return;
    object().setName(std::to_string(data->partnerid));  // the tutorial points at it by this name
    HeroHead{.name = mLabName}.Show(*partner);
    GameUtils::ShowCareerRaces(mSprTypes, {}, *partner);
    mTrMaxStar->setActive(own && own->Star() >= maxHeroStars);
    RefresgGold();
}

void PubShopItemUI::RefresgGold() {
    if (!data) return;
    mLabCost->setText(data->gold);
    mLabCost->setColor(TeamManager::Instance->Gold() < data->gold ? lossColor : engine::Color());
}

void PubShopItemUI::OnClickItem() {
    GameUtils::PlaySound("click");
    if (!actionClickItem || !partner) return;
    if (TeamManager::Instance->Gold() < data->gold) return GameUtils::OnCurrencyNotEnough(AttributeName::gold);
    actionClickItem(*data);
}

// ---- the window's life

void PubShopWindow::OnInitWindow() {
    for (std::size_t pos = 0; pos < mShopPartnerList.size(); ++pos)
        mShopPartnerList[pos]->actionClickItem = [pos](const PartnerPubData& offer) { askToRecruit(int(pos), offer); };
}

void PubShopWindow::OnOperateRelatedWindow() { CurrencyWindow::OpenFor(*this, CurrencyType::GoldAndMoney); }

void PubShopWindow::OnRegisterEvent() {
    ShopManager& shops = *ShopManager::Instance;
    TeamManager& team = *TeamManager::Instance;
    whileOpen += shops.actionPubShopBuy.add([this](int pos, bool success) { OnPubShopBuy(pos, success); });
    whileOpen +=
        shops.actionPubShopQuery.add([this](const std::vector<int>& list, int last) { OnPubShopQuery(list, last); });
    whileOpen +=
        team.actionItemUpdate.add([this](const ItemInfoPtr& item, int change) { OnItemUpdate(*item, change); });
    whileOpen += team.actionPartnerChange.add([](const PartnerPtr& hero, bool) { rememberForTheCity(hero); });
    whileOpen +=
        team.actionTeamPropertyChange.add([this](AttributeName name, int, int) { OnTeamPropertyChange(name); });
}

void PubShopWindow::OnOpenWindow() {
    const TeamManager& team = *TeamManager::Instance;
    mTogNotice->setQuietly(team.HasTeamFlag(TeamFlag::pubChange));
    unlockRefresh();
    mTrDot->setActive(team.PartnerSelectCount() > 0);
    RefreshItem();
    ShopManager::Instance->PubShopQuery();
}

void PubShopWindow::OnUpdate() {
    if (canRefresh) return;
    wait_t += engine::clock().deltaTime();
    if (wait_t > refreshLock) return unlockRefresh();
    mLabRefresh->setText(GameUtils::WithNote(LanguageManager::GetLanguage(textRefresh),
                                             GameUtils::GetFormatTime(int(refreshLock - wait_t) + 1)));
}

// ---- what the server says

void PubShopWindow::OnPubShopQuery(const std::vector<int>& posList, int lastCount) {
    if (posList.empty()) return;
    mTrRoot->setActive(true);
    const auto offers = ShopManager::Instance->ShopPartnerList();
    for (std::size_t pos = 0; pos < mShopPartnerList.size(); ++pos)
        mShopPartnerList[pos]->SetOffer(pos < offers.size() ? offers[pos] : nullptr);
    labGoldCount->setText(lastCount == 1 ? LanguageManager::GetLanguage(textRareNext)
                                         : LanguageManager::GetLanguage(textRareIn, lastCount));
}

void PubShopWindow::OnPubShopBuy(int pos, bool success) {
    if (success && pos >= 0 && pos < int(mShopPartnerList.size()))
        mShopPartnerList[std::size_t(pos)]->SetOffer(nullptr);
}

void PubShopWindow::OnTeamPropertyChange(AttributeName name) {
    if (name == AttributeName::pub_refresh_free) RefreshItem();
    if (name == AttributeName::flag) mTogNotice->setQuietly(TeamManager::Instance->HasTeamFlag(TeamFlag::pubChange));
    if (name == AttributeName::gold)
        for (const auto& cell : mShopPartnerList) cell->RefresgGold();
}

void PubShopWindow::OnItemUpdate(const ItemInfo& item, int change) {
    constexpr int contractsForAHero = 10;  // what a hero becomes whom the player has already
    if (item.ItemType() == ItemSubType::Partner && change >= contractsForAHero)
        return rememberForTheCity(TeamManager::Instance->GetPartnerByConfigID(item.Value()));
    if (item.ConfigId() == refreshItem())
        RefreshItem();
    else if (item.ItemType() == ItemSubType::Gift && change > 0)
        ShowPrize(Prizes{.items = {ItemInfo::NewItemInfo(item.ConfigId(), change)}});
    for (const auto& cell : mShopPartnerList) cell->RefreshUI();
}

// ---- the refresh

void PubShopWindow::RefreshItem() {
    const bool paid = TeamManager::Instance->FirstPubFlag();
    mTrFree->setActive(!paid);
    mSprItemIcon->object().setActive(paid);
    if (!paid) return;
    const int owned = TeamManager::Instance->GetItemCountByConfigID(refreshItem());
    if (const ItemInfoPtr item = ItemInfo::NewItemInfo(refreshItem(), 1)) mSprItemIcon->setSprite(item->Icon());
    mLabItemCount->setText(engine::join(owned > 0 ? "[ffffff]" : "[ff8070]", "1/", owned, "[-]"));
}

void PubShopWindow::OnClickRefresh() {
    GameUtils::PlaySound("click");
    if (!canRefresh) return;
    const auto isRare = [](const Handle<PubShopItemUI>& cell) {
        return cell->Partner() && cell->Partner()->Quality() > 3;
    };
    if (std::ranges::any_of(mShopPartnerList, isRare)) {
        GameNotice::ShowConfrimWindow(noticeRareOnOffer, [self = Handle<PubShopWindow>(this)] {
            if (self) self->sendRefresh();
        });
        return;
    }
    sendRefresh();
}

void PubShopWindow::sendRefresh() {
    const TeamManager& team = *TeamManager::Instance;
    if (team.FirstPubFlag() && team.GetItemCountByConfigID(refreshItem()) < 1) return TellOfLackingItem(refreshItem());
    canRefresh = false;
    ShopManager::Instance->PubShopRefresh();
}

void PubShopWindow::unlockRefresh() {
    canRefresh = true;
    wait_t = 0;
    mLabRefresh->setText(LanguageManager::GetLanguage(textRefresh));
}

// ---- the other buttons

void PubShopWindow::OnShowBoardChange(bool on) {
    GameUtils::PlaySound("ui_toggle");
    TeamManager::Instance->services->PubChange(on);
}

void PubShopWindow::OnClickRefreshItem() {
    GameUtils::PlaySound("click");
    ShowOneItem(refreshItem());
}

void PubShopWindow::OnClickTip() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->OpenWindow<CurrencyTipWindow>()->ShowTips(410089, 410090, {410091, 410092, 410093});
}

void PubShopWindow::OnClickDetails() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->OpenWindow<PubShopDetailWindow>();
}

void PubShopWindow::OnClickShop() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->OpenWindow<PubSelectWindow>(true);
}

void PubShopWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    TeamManager::Instance->ChangeStage(StageType::TownStage);
}

}  // namespace game
