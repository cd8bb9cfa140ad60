// What the player does between the rounds of a run: hiring, raising, placing and equipping.
#include <algorithm>
#include <random>

#include "sample/server/design_rows.h"
#include "sample/server/mercenary/run.h"
#include "schema/tables/hero_rows.wire.h"
#include "schema/tables/item_rows.wire.h"

namespace sample {

namespace {

int qualityOfHire(int config) { return row<game::PartnerData>(config)->quality; }
int contractOfHire(int config) { return row<game::PartnerData>(config)->partnerContract; }
int contractsForLevel(int level) { return row<game::PartnerLevelData>(level)->mercenaryExp; }
int byQualityOf(int config, const std::string& cell) {
    return numbers(cell).at(std::size_t(qualityOfHire(config) - 1));
}

}  // namespace

std::vector<int> Run::pool() const {
    const auto* shop = row<game::MercenaryShopData>(told.config);
    std::vector<int> heroes;
    for (const std::string& ofQuality : (shop ? *shop : rows<game::MercenaryShopData>().back()).partner)
        std::ranges::copy(numbers(ofQuality), std::back_inserter(heroes));
    std::vector<int> wanted = heroes;
    std::erase_if(wanted, [this](int hero) { return std::ranges::count(all.keptOut[told.config], hero); });
    return wanted.empty() ? heroes : wanted;
}

// Four draws by the odds of the run's level, none twice; and in the middle a copy, so that there is always one to
// raise.
void Run::restock() {
    std::minstd_rand dice(unsigned(told.id * 7919 + ++record.offersMade * 104729));
    const std::vector<int> odds = numbers(row<game::MercenaryLevelData>(told.level)->shopPartnerRate), heroes = pool();
    std::vector<int> tickets;
    for (const int hero : heroes)
        tickets.insert(tickets.end(), std::size_t(odds.at(std::size_t(qualityOfHire(hero) - 1))), hero);
    record.shop.clear();
    while (record.shop.size() < 4) {
        if (tickets.empty()) tickets = heroes;
        std::erase(tickets, record.shop.emplace_back(tickets[dice() % tickets.size()]));
    }
    const int copy = told.partners.empty() ? record.shop[0] : told.partners[dice() % told.partners.size()].configID;
    record.shop.insert(record.shop.begin() + 2, copy);
}

void Run::sendShop() { session.send(NFMsg::MercenaryShopAck{told.id, record.shopLocked, record.shop}); }

namespace {

// ---- the shop

const RunAnswer<NFMsg::MercenaryShopQueryReq> queryHires([](Run& run, const NFMsg::MercenaryShopQueryReq&) {
    run.sendShop();
});

const RunAnswer<NFMsg::MercenaryShopRefreshReq> refreshHires([](Run& run, const NFMsg::MercenaryShopRefreshReq&) {
    if (run.record.shopLocked || !run.pay(run.rules().shopRefreshCost)) return;
    run.restock();
    run.sendShop();
});

const RunAnswer<NFMsg::MercenaryShopLockReq> lockHires([](Run& run, const NFMsg::MercenaryShopLockReq&) {
    run.record.shopLocked = !run.record.shopLocked;
    run.session.send(NFMsg::MercenaryShopLockAck{run.told.id, run.record.shopLocked});
});

// With `fresh` copies that aren't in the bag.
bool raiseByContracts(Run& run, NFMsg::MsgPartner& hero, int fresh) {
    const int contract = contractOfHire(hero.configID), fromBag = contractsForLevel(hero.level) - fresh;
    if (hero.level >= run.topHeroLevel() || run.itemCount(contract) < fromBag) return false;
    if (fromBag > 0) run.giveItem(contract, -fromBag);
    run.setLevel(hero, hero.level + 1);
    return true;
}

bool buyHire(Run& run, int slot) {
    constexpr std::size_t maxHeroes = 10;
    if (std::size_t(slot) >= run.record.shop.size()) return false;
    const int config = run.record.shop[std::size_t(slot)];
    NFMsg::MsgPartner* owned = run.heroOfKind(config);
    if (config == 0 || (!owned && run.told.partners.size() >= maxHeroes) ||
        !run.pay(byQualityOf(config, run.rules().shopPartnerCost)))
        return false;
    run.record.shop[std::size_t(slot)] = 0;
    if (!owned)
        run.hire(config);
    else if (!raiseByContracts(run, *owned, 1))
        run.giveItem(contractOfHire(config), 1);
    return true;
}

const RunAnswer<NFMsg::MercenaryShopBuyReq> hireOffer([](Run& run, const NFMsg::MercenaryShopBuyReq& request) {
    run.session.send(NFMsg::MercenaryShopBuyAck{run.told.id, request.pos, buyHire(run, request.pos)});
});

// ---- heroes

const RunAnswer<NFMsg::MercenaryPartnerLevelUpReq> raiseHire([](Run& run,
                                                                const NFMsg::MercenaryPartnerLevelUpReq& request) {
    if (NFMsg::MsgPartner* hero = run.hero(request.partnerid)) raiseByContracts(run, *hero, 0);
});

// A swap is two requests, so a cell may be taken for a moment.
const RunAnswer<NFMsg::MercenaryPartnerFormationReq> placeHire([](Run& run,
                                                                  const NFMsg::MercenaryPartnerFormationReq& request) {
    constexpr int cells = 20;
    NFMsg::MsgPartner* hero = run.hero(request.partnerid);
    if (!hero) return;
    const auto others = std::ranges::count_if(run.told.partners,
                                              [hero](const auto& one) { return &one != hero && one.formation >= 0; });
    const bool fits =
        request.pos >= 0 && request.pos < cells && others < row<game::MercenaryLevelData>(run.told.level)->formationnum;
    hero->formation = fits ? request.pos : -1;
    run.session.send(
        NFMsg::MercenaryPartnerAttrAck{run.told.id, hero->id, int(game::AttributeName::formation), hero->formation});
});

const RunAnswer<NFMsg::MercenaryPartnerDropReq> dismissHire([](Run& run,
                                                               const NFMsg::MercenaryPartnerDropReq& request) {
    const NFMsg::MsgPartner* hero = run.hero(request.id);
    if (!hero) return;
    const int contract = contractOfHire(hero->configID);
    int copies = 1;
    for (int level = 1; level < hero->level; ++level) copies += contractsForLevel(level);
    run.giveCoin(copies * byQualityOf(hero->configID, run.rules().returnTravelCurrency));
    if (request.deleteItem) run.giveItem(contract, -run.itemCount(contract));
    run.dismiss(request.id);
});

const RunAnswer<NFMsg::MercenaryItemRemoveReq> discardRunItem([](Run& run,
                                                                 const NFMsg::MercenaryItemRemoveReq& request) {
    const auto stack = std::ranges::find(run.told.items, request.id, &NFMsg::MsgItem::id);
    if (stack != run.told.items.end()) run.giveItem(stack->configID, -stack->num);
});

// ---- equipment

constexpr int runSlots = 6, accessoryType = 5;

bool fitsRunSlot(int config, int slot) {
    return slot <= runSlots && row<game::BagItemData>(config)->itemType == std::min(slot, accessoryType);
}

const RunAnswer<NFMsg::MercenaryEquipRemoveReq> discardRunEquip([](Run& run,
                                                                   const NFMsg::MercenaryEquipRemoveReq& request) {
    run.removeEquip(request.id);
});

const RunAnswer<NFMsg::MercenaryEquipPutReq> wearRunEquip([](Run& run, const NFMsg::MercenaryEquipPutReq& request) {
    NFMsg::MsgEquip* piece = run.equip(request.itemid);
    if (piece && run.hero(request.partnerid) && fitsRunSlot(piece->configID, request.pos))
        run.putEquip(*piece, request.partnerid, request.pos);
});

const RunAnswer<NFMsg::MercenaryOneKeyPutReq> wearAllRunEquip([](Run& run,
                                                                 const NFMsg::MercenaryOneKeyPutReq& request) {
    if (!run.hero(request.partnerid)) return;
    for (int slot = 1; slot <= runSlots; ++slot) {
        NFMsg::MsgEquip *worn = nullptr, *best = nullptr;
        for (NFMsg::MsgEquip& piece : run.told.equips) {
            if (piece.partnerid == request.partnerid && piece.pos == slot) worn = &piece;
            if (!piece.partnerid && fitsRunSlot(piece.configID, slot) && (!best || piece.configID > best->configID))
                best = &piece;
        }
        if (!request.putEquip && worn) run.putEquip(*worn, 0, 0);
        if (request.putEquip && !worn && best) run.putEquip(*best, request.partnerid, slot);
    }
});

// The result takes the place of the first piece, if it fits there.
const RunAnswer<NFMsg::MercenaryEquipLevelUpReq> combineRunEquip([](Run& run,
                                                                    const NFMsg::MercenaryEquipLevelUpReq& request) {
    const auto* recipe = row<game::MercenaryCombinData>(request.configid);
    Amounts given;
    for (const std::int64_t id : request.id) {
        if (!run.equip(id) || std::ranges::count(request.id, id) > 1) return;
        ++given[run.equip(id)->configID];
    }
    if (!recipe || given != amounts(recipe->mats)) return;
    const NFMsg::MsgEquip first = *run.equip(request.id.front());
    for (const std::int64_t id : request.id) run.removeEquip(id);
    const bool stays = first.partnerid && fitsRunSlot(recipe->combinItem, first.pos);
    run.giveEquip(recipe->combinItem, stays ? first.partnerid : 0, stays ? first.pos : 0);
});

}  // namespace
}  // namespace sample
