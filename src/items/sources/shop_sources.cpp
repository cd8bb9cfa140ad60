#include "items/sources/shop_sources.h"

#include "content/language_manager.h"
#include "doors/arena.h"
#include "doors/city.h"
#include "doors/eternal.h"
#include "doors/gear.h"
#include "doors/hero.h"
#include "doors/kingdom.h"
#include "doors/kingdom_map.h"
#include "doors/mercenary_lobby.h"
#include "doors/origin.h"
#include "doors/profile.h"
#include "doors/seasonal.h"
#include "doors/shops.h"
#include "doors/silent.h"
#include "doors/tavern.h"
#include "doors/tower.h"
#include "kit/unlocks.h"
#include "model/item/item_info.h"
#include "player/fun_manager.h"
#include "player/team_manager.h"
#include "ui/notice/game_notice.h"

namespace game {

namespace {

struct ShopSource {
    enum class Locked {  // what the player is told while the feature isn't open
        Level,           // a tap: the level that opens it
        NotYet,          // a tap: that it isn't open
        ByItself,        // the jump tells
    };
    enum class Stock { Always, Listed, Never };
    enum class Dim { Unavailable, Never, WithoutKingdom };

    ShopType type;
    FunType feature = FunType::none;
    CityUIType building = CityUIType::None;  // its name stands before the text
    int text = 0;
    bool namesLevel = false;  // the cell tells the level that opens it
    bool namesStock = false;  // and that the item is in stock
    Locked locked = Locked::Level;
    bool (*gate)() = nullptr;  // in place of the feature's being open
    Stock stock = Stock::Always;
    Dim dim = Dim::Unavailable;
    std::function<void(const ItemInfo& item)> jump;
};

auto plainJump(void (*door)()) {
    return [door](const ItemInfo&) { door(); };
}

auto shopJump(void (*door)()) {
    return [door](const ItemInfo& item) {
        Door::SeekGoods(item.ConfigId());
        door();
    };
}

bool hasKingdom() { return Door::KingdomID() > 0; }
bool hasThreeBonds() { return TeamManager::Instance->RaisedFateCount() >= 3; }
bool zijiSells() { return Door::IsCollectWordsTime() || !Door::HasZijiShopEnded(); }
bool alwaysOpen() { return true; }

auto kingdomJump(void (*door)()) {
    constexpr int joinFirst = 3161;
    return [door](const ItemInfo&) { hasKingdom() ? door() : GameNotice::ShowNotcie(joinFirst); };
}

void toCardShop(const ItemInfo& card) {
    constexpr int notOnSale = 3325;
    if (!Door::HasShopItem(ShopType::CardContract, card.PartnerCard())) return GameNotice::ShowNotcie(notOnSale);
    Door::OpenCardShop(card.PartnerCard());
}

void toZiji(const ItemInfo&) {
    constexpr int over = 3239;
    if (Door::IsCollectWordsTime()) return Door::OpenZiji();
    Door::HasZijiShopEnded() ? GameNotice::ShowNotcie(over) : Door::OpenZijiShop();
}

void toSpoils(const ItemInfo&) {
    if (hasKingdom()) Door::OpenKingdomWarSpoil();
}

void toGift(const ItemInfo& item) {
    const std::vector<int> gifts = item.LinkGift();
    Door::OpenGift(gifts.empty() ? 1 : gifts.front());
}

const ShopSource& sourceOf(ShopType type) {
    using enum ShopType;
    using Locked = ShopSource::Locked;
    using Stock = ShopSource::Stock;
    using Dim = ShopSource::Dim;
    // clang-format off
    static const ShopSource sources[] = {
        {.type = PubShop, .feature = FunType::pub, .text = 144, .locked = Locked::NotYet, .gate = alwaysOpen,
         .dim = Dim::Never, .jump = plainJump(Door::OpenPub)},
        {.type = ArenaShop, .feature = FunType::arena, .text = 142, .namesLevel = true, .namesStock = true,
         .locked = Locked::NotYet, .stock = Stock::Listed, .jump = shopJump(Door::OpenSportsShop)},
        {.type = Market, .feature = FunType::market, .text = 145, .namesLevel = true, .locked = Locked::NotYet,
         .jump = plainJump(Door::OpenMarket)},
        {.type = GShop, .feature = FunType::mercenary, .text = 143, .namesLevel = true, .namesStock = true,
         .locked = Locked::NotYet, .stock = Stock::Listed, .jump = shopJump(Door::OpenMercenaryShop)},
        {.type = Eternal, .feature = FunType::eternal, .text = 6010, .namesLevel = true, .locked = Locked::ByItself,
         .jump = plainJump(Door::OpenEternal)},
        {.type = Peak, .text = 178, .gate = Door::IsPeakEnded, .stock = Stock::Listed,
         .jump = shopJump(Door::OpenPeakShop)},
        {.type = Endless, .feature = FunType::mercenary, .building = CityUIType::mercenary, .text = 410072,
         .namesLevel = true, .gate = hasThreeBonds, .jump = plainJump(Door::OpenMercenaryEndless)},
        {.type = PubContract, .feature = FunType::pubshop, .text = 410120,
         .jump = plainJump([] { Door::OpenPartnerShop(1); })},
        {.type = CardContract, .feature = FunType::cardshop, .text = 100000048, .stock = Stock::Listed,
         .jump = toCardShop},
        {.type = Kingdom, .feature = FunType::kingdom, .text = 410292, .namesLevel = true, .gate = hasKingdom,
         .dim = Dim::WithoutKingdom, .jump = kingdomJump(Door::OpenKingdom)},
        {.type = PartnerContract, .feature = FunType::partnershop, .text = 410321,
         .jump = plainJump([] { Door::OpenPartnerShop(0); })},
        {.type = Jialan, .feature = FunType::jialan, .text = 410308, .locked = Locked::ByItself,
         .jump = [](const ItemInfo& item) { Door::OpenJiaLanShop(item.ConfigId()); }},
        {.type = TeamCopyShop, .feature = FunType::silent, .text = 410621, .namesLevel = true,
         .jump = shopJump(Door::OpenSilentShop)},
        {.type = TeamCopy, .feature = FunType::silent, .text = 410620, .jump = plainJump(Door::OpenSilentStart)},
        {.type = KingdomShop, .feature = FunType::kingdom, .text = 410450, .namesLevel = true, .gate = hasKingdom,
         .dim = Dim::WithoutKingdom, .jump = kingdomJump(Door::OpenKingdomMarket)},
        {.type = Explore, .feature = FunType::explore, .text = 47006,
         .jump = plainJump(Door::OpenExplore)},
        {.type = Ticket, .text = 410504, .dim = Dim::Never, .jump = plainJump(Door::OpenTicketShop)},
        {.type = Anniversary, .text = 410646, .gate = zijiSells, .jump = toZiji},
        {.type = RuneShop, .feature = FunType::rune, .text = 410703, .jump = plainJump(Door::OpenRuneShop)},
        {.type = Fate, .feature = FunType::mercenary, .text = 410741, .jump = plainJump(Door::OpenMercenaryFate)},
        {.type = Origin, .feature = FunType::qiyuan, .building = CityUIType::qiyuan,
         .jump = plainJump(Door::OpenOrigin)},
        {.type = TurnTable, .text = 410747, .jump = plainJump(Door::OpenTurntable)},
        {.type = KingdomSpoil, .feature = FunType::kingdom, .text = 410772, .stock = Stock::Never, .jump = toSpoils},
        {.type = Limited2022, .text = 65270, .dim = Dim::Never},
        {.type = Goddess, .building = CityUIType::goddess, .stock = Stock::Never},
        {.type = Limited2023, .text = 65298, .dim = Dim::Never},
        {.type = GameRecommend, .text = 65299, .dim = Dim::Never, .jump = plainJump(Door::OpenGames)},
        {.type = Gift, .text = 234, .stock = Stock::Never, .dim = Dim::Never, .jump = toGift},
    };
    // clang-format on
    static const ShopSource nowhere{.type = None, .stock = Stock::Never, .dim = Dim::Never};
    const auto found = std::ranges::find(sources, type, &ShopSource::type);
    return found == std::end(sources) ? nowhere : *found;
}

}  // namespace

bool IsShopAvailable(ShopType shop, const ItemInfo& item) {
    const ShopSource& source = sourceOf(shop);
    if (!(source.gate ? source.gate() : FunManager::IsOpen(source.feature))) return false;
    if (source.stock != ShopSource::Stock::Listed) return source.stock == ShopSource::Stock::Always;
    return Door::HasShopItem(shop, item.ConfigId()) ||
           (shop == ShopType::CardContract && Door::HasShopItem(shop, item.PartnerCard()));
}

ShopCaption CaptionOfShop(ShopType shop, bool available) {
    constexpr int opensAt = 410318, inStock = 235;
    const ShopSource& source = sourceOf(shop);
    std::string text = LanguageManager::GetLanguage(source.text);
    if (source.building != CityUIType::None) text.insert(0, LanguageManager::GetCityUITypeName(int(source.building)));
    if (source.namesLevel && !FunManager::IsOpen(source.feature))
        return {text + LanguageManager::GetLanguage(opensAt, FunManager::GetOpenLevel(source.feature)), true};
    if (source.namesStock && available) text += LanguageManager::GetLanguage(inStock);
    if (source.dim == ShopSource::Dim::WithoutKingdom) return {text, !hasKingdom()};
    return {text, source.dim == ShopSource::Dim::Unavailable && !available};
}

void GoToShop(ShopType shop, const ItemInfo& item) {
    constexpr int notYet = 42;
    const ShopSource& source = sourceOf(shop);
    if (!source.jump) return;
    if (source.locked == ShopSource::Locked::NotYet && !FunManager::IsOpen(source.feature))
        return GameNotice::ShowNotcie(notYet);
    if (source.locked == ShopSource::Locked::ByItself || CheckUnlocked(source.feature)) source.jump(item);
}

void QueryGoodsOf(const ItemInfo& item) {
    for (const ShopType shop : {ShopType::CardContract, ShopType::ArenaShop, ShopType::GShop, ShopType::Market})
        if (item.HasLinkShop(int(shop)) && (shop == ShopType::GShop || FunManager::IsOpen(sourceOf(shop).feature)))
            Door::QueryShopIfEmpty(shop);
}

}  // namespace game
