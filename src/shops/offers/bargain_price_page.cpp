#include "shops/offers/bargain_price_page.h"

#include "content/hero_lookups.h"
#include "content/language_manager.h"
#include "core/session.h"
#include "doors/shops.h"
#include "player/team_manager.h"
#include "schema/tables/hero_rows.wire.h"
#include "schema/tables/item_rows.wire.h"
#include "shops/gifts/gift_select_window.h"
#include "shops/shop_manager.h"
#include "ui/motion/slide.h"
#include "ui/notice/currency_shortage.h"
#include "ui/notice/game_notice.h"
#include "ui/notice/toasts.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(BargainPackUI)
DEFINE_VIEW(BargainSwitchUI)
DEFINE_VIEW(BargainPricePage)

// ---- one pack

void BargainPackUI::SetPack(BPGiftPtr pack) {
    pack_ = std::move(pack);
    const int id = pack_ ? pack_->ConfigID() : 0;
    if (std::exchange(*packId_, id) != id) partnerId = 0;
    object().setActive(pack_ != nullptr);
}

void BargainPackUI::RefreshUI() {
    if (!pack_) return;
    mLabName->setText(pack_->Name());
    mReward->Show(pack_->RewardID());
    const int paid = pack_->Discount();
    mTrDiscount->setActive(paid != 0 && paid != 100);
    if (paid != 0) mLabDiscount->setText(engine::join(10000 / paid, "%"));  // its worth, by its price
    mLabPrice->setText(pack_->CostsMoney() ? std::to_string(pack_->CostMoney()) : "");
    const bool showsBought = pack_->GiftType() == BPGiftType::week && pack_->Count() > 0;
    mTrBuy->setActive(!showsBought);
    mTrBought->setActive(showsBought);
    ShowPartner();
}

void BargainPackUI::ShowPartner() {
    constexpr int chosen = 410259;
    const auto* hero = row<PartnerData>(partnerId);
    mTrPartner->setActive(!pack_->PartnerList().empty());
    mTrAdd->setActive(!hero);
    mSprPartner->setSprite(hero ? GameUtils::GetPartnerIcon(partnerId) : "");
    mSprRare->setSprite(hero ? engine::join("txk-", hero->quality) : emptyFrame());
    mLabPartner->setText(hero ? LanguageManager::GetLanguage(chosen) + " " + GameUtils::GetPartnerName(partnerId)
                              : LanguageManager::GetLanguage(emptyLid));
}

void BargainPackUI::OnClickPartner() {
    GameUtils::PlaySound("click");
    if (!pack_) return;
    Door::SelectGiftPartner(pack_->PartnerList(), [self = Handle(this), pack = pack_](int hero) {
        if (!self || self->packId_ != pack->ConfigID()) return;
        self->partnerId = hero;
        self->ShowPartner();
    });
}

void BargainPackUI::OnClickBuy() {
    if (pack_ && actionBuy) actionBuy(*pack_, partnerId);
}

// ---- the page

void BargainPricePage::OnInitPage() {
    mPack1->actionBuy =
        mPack2->actionBuy = [this](const BargainPriceGiftInfo& pack, int partner) { Buy(pack, partner); };
}

void BargainPricePage::OnRegisterEvent() {
    whileOpen += ShopManager::Instance->actionBargainPriceGiftChange.add([this](int, bool, int) { RefreshUI(); });
}

void BargainPricePage::OnOpenPage() {
    mListGift = ShopManager::Instance->GetBPGiftList(Kind(), true);
    const bool two = Kind() == BPGiftType::week;
    const bool enough = mListGift.size() >= (two ? 2u : 1u);
    const auto same = std::ranges::find(mListGift, mPack1->PackId(), &BargainPriceGiftInfo::ConfigID);
    if (same == mListGift.end()) card_config = 0;
    mPack1->SetPack(same != mListGift.end() ? *same : enough ? mListGift[0] : nullptr);
    mPack2->SetPack(enough && two ? mListGift[1] : nullptr);
    PlaceX(&mPack1->object(), two ? -twoPacksApart / 2 : 0);
    PlaceX(&mPack2->object(), twoPacksApart / 2);
    RefreshUI();
}

void BargainPricePage::OnUpdate() {
    if (asked_ || !Session::isUpdateFrame || std::ranges::none_of(mListGift, &BargainPriceGiftInfo::IsFinish)) return;
    asked_ = true;
    ShopManager::Instance->QueryBPGift();
}

void BargainPricePage::RefreshUI() {
    mPack1->RefreshUI();
    mPack2->RefreshUI();
    ShowSwitches();
    ShowCard();
}

void BargainPricePage::ShowSwitches() {
    std::vector<BPGiftPtr> packs = Kind() == BPGiftType::activity ? mListGift : std::vector<BPGiftPtr>();
    std::erase_if(packs, [](const BPGiftPtr& pack) { return pack->IsFinish(); });
    if (packs.size() < 2) packs.clear();
    GameUtils::RefreshCells<BargainSwitchUI>(
        *this, mGridSwitch, packs.size(), switches_, 1, [&](BargainSwitchUI& button, std::size_t i) {
            button.mLabName->setText(packs[i]->Name());
            button.RefreshSelect(packs[i] == mPack1->Pack());
            TouchListener::of(button.object()).click = [this, pack = packs[i]](Node&) {
                GameUtils::PlaySound("click");
                if (pack == mPack1->Pack()) return;
                mPack1->SetPack(pack);
                card_config = 0;  // this one offers others
                RefreshUI();
            };
        });
}

void BargainPricePage::ShowCard() {
    const BPGiftPtr& pack = mPack1->Pack();
    mTrCard->setActive(pack && OffersCard(*pack));
    const bool besideHero = pack && !pack->PartnerList().empty();
    PlaceX(mTrCard, mPack1->object().localPosition().x + (besideHero ? cardBesideHero() : 0));
    const auto* card = row<BagItemData>(card_config);
    mTrCardStar->setActive(card != nullptr);
    mSprCard->setAtlas(card ? "NewIconAtlas" : "NewCommonAtlas");
    mSprCard->setSprite(card ? card->icon : "js-zbj");
    mSprCard->setNaturalSize();
}

void BargainPricePage::OnClickCard() {
    GameUtils::PlaySound("click");
    if (!mPack1->Pack()) return;
    const auto chosen = [self = Handle(this)](int card) {
        if (!self) return;
        self->card_config = card;
        self->ShowCard();
    };
    UIManager::Instance()->OpenWindowByParam<GiftSelectWindow>(
        {.type = GiftSelectType::PartnerCard, .reward = mPack1->Pack()->RndReward(), .callback = chosen});
}

bool BargainPricePage::OffersCard(const BargainPriceGiftInfo& pack) const {
    const bool heroInstead = Kind() == BPGiftType::activity && !pack.PartnerList().empty();
    return pack.RndReward() >= 1 && !heroInstead;
}

// The notice for a choice that is missing; 0: none is.
int BargainPricePage::MissingChoice(const BargainPriceGiftInfo& pack, int partner) const {
    constexpr int chooseHero = 3286, eventNeedsHero = 3368, chooseCard = 3174;
    if (pack.CostsMoney() && !pack.PartnerList().empty() && partner == 0) return chooseHero;
    if (OffersCard(pack)) return card_config == 0 ? chooseCard : 0;
    return Kind() == BPGiftType::activity && partner == 0 ? eventNeedsHero : 0;
}

void BargainPricePage::Buy(const BargainPriceGiftInfo& pack, int partner) {
    constexpr int over = 3045, boughtAlready = 3016;
    if (pack.IsFinish()) return GameNotice::ShowNotcie(over);
    if (pack.Count() >= 1) return GameNotice::ShowNotcie(boughtAlready);
    if (pack.CostsMoney() && TeamManager::Instance->Money() < pack.CostMoney()) {
        GameUtils::PlaySound("click");
        return GameUtils::OnCurrencyNotEnough(AttributeName::money);
    }
    if (const int notice = MissingChoice(pack, partner)) {
        GameUtils::PlaySound("click");
        return GameNotice::ShowNotcie(notice);
    }

    ShopManager& shops = *ShopManager::Instance;
    if (OffersCard(pack))
        shops.SendBPGiftCard(pack.ConfigID(), card_config);
    else if (Kind() == BPGiftType::activity)
        shops.SendGhostGiftBuy(pack.ConfigID(), partner);
    else if (pack.CostsMoney())
        shops.SendBPGift(pack.ConfigID(), partner);
    else
        return;
    GameUtils::PlaySound("ui_buy");
    GameNotice::HoldToastsForAnswer();
}

}  // namespace game
