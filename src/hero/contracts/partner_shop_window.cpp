#include "hero/contracts/partner_shop_window.h"

#include "content/language_manager.h"
#include "core/game_setting.h"
#include "doors/hero.h"
#include "kit/currency/currency_tip_window.h"
#include "kit/heroes/hero_badges.h"
#include "kit/items/item_confirm_window.h"
#include "model/hero/partner_info.h"
#include "model/item/item_info.h"
#include "player/team_manager.h"
#include "schema/tables/client_rows.wire.h"
#include "schema/tables/tavern_rows.wire.h"
#include "shops/shop_manager.h"
#include "ui/notice/tips_window.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(PartnerContractUI)
DEFINE_VIEW(PartnerShopWindow)
DEFINE_VIEW(PartnerContractTipWindow)

static void explainContractItem(const ItemInfoPtr& item) {
    if (auto* tips = item ? UIManager::Instance()->OpenWindow<TipsWindow>() : nullptr)
        tips->ShowTips(item->Name(), item->Des());
}

void Door::OpenPartnerShop(int page) { UIManager::Instance()->OpenWindowByParam<PartnerShopWindow>(page); }

void PartnerContractUI::OnClickTip() {
    GameUtils::PlaySound("click");
    actionClickShowTip(Data()->Value());
}

void PartnerShopWindow::OnInitWindow() {
    for (std::size_t i = 0; i < mSimpleBtns.size(); ++i) {
        mSimpleBtns[i]->SetInfo("yeqian1", "yeqian2", engine::rgb(0xfae3aa), engine::rgb(0xd6d6d6));
        TouchListener::of(mSimpleBtns[i]->object()).click = [this, i](Node&) { OnClickChangePage(int(i)); };
    }
    mScroll->WireCells<PartnerContractUI>([this](PartnerContractUI& cell) {
        cell.actionClickItem = [this](const GoodsPtr& offer) { OnClickItem(offer); };
        cell.actionClickShowTip = [this](int hero) { ShowTip(hero); };
    });
}

void PartnerShopWindow::OnRegisterEvent() {
    whileOpen += ShopManager::Instance->actionLoadPartnerContract.add([this] { OnListArrived(soulPage); });
    whileOpen += ShopManager::Instance->actionLoadPubContract.add([this](int) { OnListArrived(tavernPage); });
    whileOpen +=
        TeamManager::Instance->actionTeamPropertyChange.add([this](AttributeName, int, int) { RefreshMoney(); });
    whileOpen += TeamManager::Instance->actionItemUpdate.add([this](const ItemInfoPtr&, int) {
        RefreshMoney();
        ShowTip(partner);
    });
}

void PartnerShopWindow::OnOpenWindow() {
    ShowTip(partner);
    arrived_ = {};
    OnChangePage();
}

void PartnerShopWindow::OnUpdate() {
    const ShopManager& shops = *ShopManager::Instance;
    if (arrived_[std::size_t(type)])
        ShowRefreshTime(renewal_, *mLabRefreshTime,
                        type == tavernPage ? shops.PubContractRefreshTime() : shops.PartnerContractRefreshTime(),
                        [this] { query(); });
}

// ---- pages

void PartnerShopWindow::OnClickChangePage(int page) {
    GameUtils::PlaySound("page");
    if (std::exchange(type, page) != page) OnChangePage();
}

void PartnerShopWindow::OnChangePage() {
    mTrTip->setActive(type == tavernPage);
    mLabRefreshTime->setText("");
    for (std::size_t i = 0; i < mSimpleBtns.size(); ++i) mSimpleBtns[i]->RefreshSelect(int(i) == type);
    RefreshMoney();
    RefreshShop(true);
    if (!arrived_[std::size_t(type)]) query();
}

void PartnerShopWindow::query() {
    type == tavernPage ? ShopManager::Instance->QueryPubContract() : ShopManager::Instance->QueryPartnerContract();
}

void PartnerShopWindow::OnListArrived(int page) {
    const bool first = !std::exchange(arrived_[std::size_t(page)], true);
    if (page == type) RefreshShop(first);
}

void PartnerShopWindow::RefreshShop(bool fromStart) {
    const ShopManager& shops = *ShopManager::Instance;
    std::vector<GoodsPtr> offers;
    if (arrived_[std::size_t(type)])
        offers = type == tavernPage ? shops.PubContractList().All() : shops.PartnerContractList().All();
    std::ranges::sort(offers, {}, [](const GoodsPtr& one) { return std::pair(-int(one->Quality()), one->ConfigID()); });
    mScroll->ShowList(offers, fromStart);
    if (partner == 0 && !offers.empty()) ShowTip(offers.front()->Value());
}

void PartnerShopWindow::RefreshMoney() {
    const TeamManager& team = *TeamManager::Instance;
    const bool coins = type == tavernPage;
    mLabMoney->setText(coins ? team.GetItemCountByConfigID(GameParamData::Instance.partnerCoin) : team.SoulPoint());
    mSprMoney->setSprite(PriceIcon(coins ? AttributeName::None : AttributeName::soul_point));
}

void PartnerShopWindow::ShowTip(int config) {
    const PartnerPtr own = TeamManager::Instance->GetPartnerByConfigID(config);
    const PartnerPtr hero = own || config < 1 ? own : PartnerInfo::NewPartnerInfo(0, config);
    partner = hero ? config : 0;
    mTrPartnerTip->setActive(hero != nullptr);
    if (!hero) return;
    HeroHead{mSprIcon, mSprRare, mSprIconBK, mLabName}.Show(*hero);
    mSprStar->setSprite(engine::join("ybtx-x", own ? own->Star() : InitialStars(hero->Quality())));
    mSprStar->setNaturalSize();
    mLabLevel->object().setActive(own != nullptr);
    mLabLevel->setText(hero->Level());
    const ContractProgress contracts(*hero);
    mLabNum->setText(contracts.Text());
    mSlider->setValue(contracts.Share());
}

// ---- buttons

void PartnerShopWindow::OnClickItem(const GoodsPtr& offer) {
    ShowTip(offer->Value());
    if (type == tavernPage) return BuyInTavern(*offer);
    AskAndBuy(*offer, [id = offer->ConfigID()] { ShopManager::Instance->BuyPartnerContract(id); });
}

void PartnerShopWindow::BuyInTavern(const ShopGoods& offer) {
    if (!CanBuyContract(offer)) return;
    const auto buy = [id = offer.ConfigID()] {
        GameUtils::PlaySound("ui_buy");
        ShopManager::Instance->BuyPubContract(id);
    };
    if (GameSetting::ForbidShowContractConfirm) return buy();
    GameNotice::ShowItemConfrimWindow({.type = ConfirmType::PartnerContract,
                                       .item = ItemInfo::NewItemInfo(offer.ItemID(), 1),
                                       .price = offer.Price(),
                                       .actionOk = buy});
}

void PartnerShopWindow::OnClickCoin() {
    GameUtils::PlaySound("click");
    if (type == tavernPage) return explainContractItem(HeroCoin());
    UIManager::Instance()->OpenWindowByParam<CurrencyTipWindow>(AttributeName::soul_point);
}

void PartnerShopWindow::OnClickTip() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->OpenWindow<PartnerContractTipWindow>();
}

void PartnerShopWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

// ---- the tavern's groups: rows 101 and on, and 201 and on

void PartnerContractTipWindow::OnInitWindow() {
    constexpr int mostInAGroup = 20;
    mGroup->setActive(false);
    for (std::size_t pool = 0; pool < mGrids.size(); ++pool) {
        for (int i = 1; i <= mostInAGroup; ++i)
            if (const auto* offer = row<PubContractData>(100 * int(pool + 1) + i))
                AddHead(*mGrids[pool], ItemInfo::NewItemInfo(offer->itemId, 1));
        mGrids[pool]->layout();
    }
}

void PartnerContractTipWindow::AddHead(Grid& pool, const ItemInfoPtr& contract) {
    if (!contract) return;
    Node& head = engine::copy(*mGroup, &pool.object());
    head.setActive(true);
    head.getOrAdd<Sprite>().setSprite(contract->Icon());
    if (Node* frame = head.find("rare"))
        frame->getOrAdd<Sprite>().setSprite(engine::join("qiyue-k", int(contract->Quality())));
    TouchListener::of(head).click = [contract](Node&) {
        GameUtils::PlaySound("click");
        explainContractItem(contract);
    };
}

void PartnerContractTipWindow::OnOpenWindow() {
    constexpr int textGroup = 410594;
    const std::vector<GoodsPtr>& offers = ShopManager::Instance->PubContractList().All();
    const int current = offers.empty() ? -1 : (offers.front()->ConfigID() / 100 - 1) % 2;
    for (std::size_t i = 0; i < std::min(mLabTitle.size(), mListBk.size()); ++i) {
        mLabTitle[i]->setText(LanguageManager::GetLanguage(textGroup, i + 1));
        mListBk[i]->setSprite(int(i) == current ? "fb-xqd1" : "fb-xqd1-1");
    }
}

void PartnerContractTipWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
