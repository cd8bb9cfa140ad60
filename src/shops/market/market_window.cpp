#include "shops/market/market_window.h"

#include "content/attribute_texts.h"
#include "content/joined_words.h"
#include "content/language_manager.h"
#include "core/text_format.h"
#include "doors/city.h"
#include "doors/gear.h"
#include "engine/ui/unseen.h"
#include "kit/currency/currency_tip_window.h"
#include "kit/currency/currency_window.h"
#include "kit/entrances.h"
#include "kit/items/item_looks.h"
#include "model/item/item_info.h"
#include "player/fun_manager.h"
#include "player/rune_store.h"
#include "player/team_manager.h"
#include "schema/tables/city_rows.wire.h"
#include "schema/tables/client_rows.wire.h"
#include "shops/shop_manager.h"
#include "ui/notice/currency_shortage.h"
#include "ui/notice/weekly_confirm_window.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(MarketWindow)

namespace {

constexpr int freeRefreshesText = 70, refreshesLeftText = 410002, noRefreshesText = 410048, buyForText = 410106;
constexpr int goldText = 100, moneyText = 101;
constexpr int noRefreshesNotice = 3019, openPosNotice = 3041;

// None: there is no more today.
const MarketRefreshData* nextPaidRefresh() {
    const int used = TeamManager::Instance->MarketRefreshCount();
    return used < GameParamData::Instance.marketDayRefreshCount ? row<MarketRefreshData>(used + 1) : nullptr;
}

bool affordsInMarket(AttributeName currency, int price) {
    if (TeamManager::Instance->GetTeamAttribute(currency) >= price) return true;
    GameUtils::OnCurrencyNotEnough(currency);
    return false;
}

}  // namespace

void Door::OpenMarket() { UIManager::Instance()->OpenWindow<MarketWindow>(true); }
static const Entrance marketEntrances[] = {{CityUIType::market, Door::OpenMarket},
                                           {LinkType::Market, Door::OpenMarket, FunType::market}};

// ---- life

void MarketWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::FullScreen);
    for (const auto& cell : mMarketItemUIList)
        cell->actionClickItem = [this](const MarketItemPtr& slot) { OnClickItem(slot); };
}

void MarketWindow::OnOperateRelatedWindow() { CurrencyWindow::OpenFor(*this, CurrencyType::SoulGoldMoney); }

void MarketWindow::OnRegisterEvent() {
    TeamManager& team = *TeamManager::Instance;
    whileOpen += team.actionTeamPropertyChange.add([this](AttributeName attribute, int, int) {
        if (attribute == AttributeName::market_refresh_count) RefreshCount();
        if (attribute == AttributeName::market_pos_count) RefreshUI();
    });
    whileOpen += team.runes->actionRuneCombin.add([](const RunePtr& rune) { Door::ShowRune(*ItemOfRune(*rune)); });
    whileOpen += ShopManager::Instance->actionLoadMarket.add([this] {
        RefreshUI();
        RefreshCount();
    });
}

void MarketWindow::OnOpenWindow() {
    turnUp = refreshtime = false;
    ShopManager::Instance->MarketQuery();
}

void MarketWindow::OnUpdate() {
    if (!refreshtime) return;
    const std::int64_t left =
        renewal_.SecondsTo(TeamManager::Instance->MarketRefreshTime(), [] { ShopManager::Instance->MarketQuery(); });
    mLabRefreshTime->setText(Utils::GetNormalCDString(int(left)));
}

// ---- drawing

void MarketWindow::RefreshUI() {
    constexpr float betweenFlips = 0.1f;
    mTrRoot->setActive(true);
    if (turnUp) engine::ui::standsForAnother(*mTrRefresh);  // who taps on hasn't seen them yet
    const std::vector<MarketItemPtr> slots = ShopManager::Instance->MarketItemList().Entries();
    float delay = 0;
    for (std::size_t i = 0; i < mMarketItemUIList.size(); ++i) {
        const Handle<MarketItemUI> cell = mMarketItemUIList[i];
        const MarketItemPtr slot = i < slots.size() ? slots[i] : nullptr;
        if (!turnUp) cell->object().setActive(true);
        if (turnUp && slot && slot != cell->info && !IsMarketPosLocked(slot->Pos()) && !slot->IsEmpty()) {
            timers_.StartTimer(delay += betweenFlips, TimeMode::Once, [cell, slot] {
                cell->info = slot;
                cell->TurnUp();
            });
        } else {
            cell->info = slot;
            cell->RefreshUI();
        }
    }
}

void MarketWindow::RefreshCount() {
    const GameParamData& rules = GameParamData::Instance;
    const int free = ShopManager::Instance->MarketFreeCount();
    refreshtime = free < rules.marketFreeCount && TeamManager::Instance->MarketRefreshTime() > 0;
    mLabRefreshTime->object().setActive(refreshtime);

    const MarketRefreshData* next = nextPaidRefresh();
    const bool paid = free < 1 && next;
    mTrMoney->setActive(paid);
    mLabFree->setText(paid ? "" : LanguageManager::GetLanguage(freeRefreshesText, free, rules.marketFreeCount));
    if (paid) mLabCost->setText(next->price);
    const int left = rules.marketDayRefreshCount - TeamManager::Instance->MarketRefreshCount();
    mLabRefreshCount->setText(next ? LanguageManager::GetLanguage(refreshesLeftText, left)
                                   : LanguageManager::GetLanguage(noRefreshesText));
}

// ---- taps

void MarketWindow::OnClickItem(const MarketItemPtr& slot) {
    if (IsMarketPosLocked(slot->Pos())) return OfferNextPos();
    if (!ShopManager::Instance->LiesThere(*slot) || !CanBuy(*slot)) return;  // the card hasn't turned yet
    const auto buy = [slot] {
        GameUtils::PlaySound("ui_buy");
        ShopManager::Instance->MarketBuy(*slot);
    };
    if (GameSetting::GetForbidWeeklyConfirm(WeeklyConfirmType::MarketBuy)) return buy();
    const std::string price =
        "[0d7c6e]" + GameUtils::JoinWords(slot->Price(), GameUtils::GetAttributeName(slot->PriceType())) + "[-]";
    GameNotice::ShowWeeklyConfirmWindow(
        {.content = "[61382d]" + LanguageManager::GetLanguage(buyForText, price) + "[-]",
         .type = WeeklyConfirmType::MarketBuy,
         .onOK = buy,
         .reward = {slot->Item()}});
}

void MarketWindow::OfferNextPos() {
    const int pos = TeamManager::Instance->MarketPosCount() + 1;
    const MarketPosData* terms = MarketPosPrice(pos);
    if (!terms) return;
    const bool forGold = terms->priceType == 1;
    const auto open = [forGold, price = terms->price] {
        if (affordsInMarket(forGold ? AttributeName::gold : AttributeName::money, price))
            ShopManager::Instance->MarketUnlock();
    };
    const std::string price =
        GameUtils::JoinWords(terms->price, LanguageManager::GetLanguage(forGold ? goldText : moneyText));
    GameNotice::ShowConfrimWindow(openPosNotice, open, {}, {price, std::to_string(pos)});
}

void MarketWindow::OnClickRefresh() {
    constexpr float betweenRefreshes = 2;
    GameUtils::PlaySound("click");
    if (mSendTime > 0 && GameTime::Time() - mSendTime <= betweenRefreshes) return;
    if (ShopManager::Instance->MarketFreeCount() < 1) {
        const MarketRefreshData* next = nextPaidRefresh();
        if (!next) return GameNotice::ShowNotcie(noRefreshesNotice);
        if (!affordsInMarket(AttributeName::money, next->price)) return;
    }
    mSendTime = GameTime::Time();
    turnUp = true;
    ShopManager::Instance->MarketRefresh();
}

void MarketWindow::OnClickTip() {
    GameUtils::PlaySound("click");
    if (auto* tips = UIManager::Instance()->OpenWindow<CurrencyTipWindow>())
        tips->ShowTips(LanguageManager::GetCityUITypeName(int(CityUIType::market)), {410127, 410128, 410129});
}

void MarketWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->CloseWindow(this, true);
}

}  // namespace game
