// A pair's purses, heroes, slots and equipment.
#include "core/attribute_name.h"
#include "sample/server/design_rows.h"
#include "sample/server/mercenary_lobby/pair.h"
#include "schema/tables/hero_rows.wire.h"
#include "schema/tables/item_rows.wire.h"
#include "schema/tables/pair_run_rows.wire.h"

namespace sample {

namespace {

using Prices = game::PairMercenarySkillData;
constexpr int heroWithoutCareer = 1, priceOfLooseGoods = 2;

// The pointer leads into the list itself. It holds until the list grows or loses a record, so look
// it up again after either.
template <class Record> Record* withId(std::vector<Record>& list, std::int64_t id) {
    const auto found = std::ranges::find(list, id, &Record::id);
    return found == list.end() ? nullptr : &*found;
}

// Slots 1 to 4 take the item type of the same number; 5 and 6 both take type 5.
bool fitsPairSlot(const NFMsg::MsgEquip& piece, int slot) {
    return slot <= 6 && row<game::BagItemData>(piece.configID)->itemType == std::min(slot, 5);
}

// Abilities and skills alike. What the slot held comes loose.
template <class Ack, class Record>
void fillSlot(Pair& pair, std::vector<Record>& list, std::int64_t id, std::int64_t hero, int slot) {
    Record* chosen = withId(list, id);
    // Everything is checked before the first change, so a refused request leaves the old occupant
    // in its slot.
    if (!chosen || !pair.hero(hero) || slot < 0 || slot >= Pair::slots) return;
    // The occupant is freed before the chosen one goes in. If the chosen one already sits there,
    // it is freed and put back. A move from another slot needs no clearing, since a record holds
    // just one place.
    for (Record& other : list)
        if (other.partnerid == hero && other.index == slot)
            pair.session.send(Ack{other = {other.id, other.configid, 0, 0}});
    pair.session.send(Ack{* chosen = {id, chosen->configid, hero, slot}});
}

template <class Ack, class Slot>
void raiseSlot(Pair& pair, std::int64_t id, std::vector<Slot> NFMsg::PmPartner::*slots, int index, int Prices::*cost) {
    // Abilities and skills differ only in the slot list and the price column, which callers pass
    // as pointers to members.
    NFMsg::PmPartner* hero = pair.hero(id);
    if (!hero || index < 0 || index >= Pair::slots) return;
    Slot& slot = (hero->*slots).at(std::size_t(index));
    const auto* next = row<Prices>(slot.level + 1);
    // Paying comes last, so a refusal costs nothing. A slot at level 0 is closed and can't be
    // raised; raise() opens it. The price stands in the row of the level to be reached: from 1 to
    // 2, row 2.
    if (slot.level < 1 || !next || !pair.payStone(next->*cost)) return;
    ++slot.level;
    pair.session.send(Ack{pair.told.id, id, slot});
}

}  // namespace

// ---- purses

void Pair::addGold(int amount) {
    session.send(NFMsg::PmAttrAck{told.id, int(game::AttributeName::gold), told.gold += amount});
}
void Pair::addStone(int amount) {
    session.send(NFMsg::PmAttrAck{told.id, int(game::AttributeName::money), told.stone += amount});
}

// The whole purse may be spent, but no more. Callers put this check after all their others,
// because stone or gold once paid isn't given back.
bool Pair::payGold(int price) {
    if (price > told.gold) return false;
    addGold(-price);
    return true;
}

bool Pair::payStone(int price) {
    if (price > told.stone) return false;
    addStone(-price);
    return true;
}

// ---- heroes

NFMsg::PmPartner* Pair::hero(std::int64_t id) { return withId(told.partners, id); }

NFMsg::PmPartner* Pair::buyHero() {
    // The price depends on the size of the team: the third hero costs what row 3 says. Where the
    // rows end, the team is full.
    const auto* price = row<game::PairMercenaryPartnerData>(int(told.partners.size()) + 1);
    if (!price || !payGold(price->needGold)) return nullptr;
    // One counter numbers heroes, abilities, skills and equipment, starting at 1, which leaves 0
    // to mean that nobody holds a thing. Adding a hero may move the others, so earlier pointers to
    // heroes no longer hold.
    NFMsg::PmPartner& bought =
        told.partners.emplace_back(NFMsg::PmPartner{.id = record.nextId++, .configid = heroWithoutCareer, .pos = -1});
    // Ability slots are open from the start, at level 1. Skill slots stay closed at 0 until the
    // hero reaches their level.
    for (int slot = 0; slot < slots; ++slot) {
        bought.abilityGirds.push_back({slot, 1});
        bought.skillGirds.push_back({slot, 0});
    }
    session.send(NFMsg::PmPartnerAck{bought});
    return &bought;
}

// The choice isn't stored but follows from the hero's place in the team, so the question and the
// later raise agree. The hero must therefore be the element of told.partners, never a copy. With
// five careers, the fourth hero (index 3) starts at 6 and gets the careers at 1 and 2.
std::vector<int> Pair::careersOf(const NFMsg::PmPartner& hero) const {
    const auto& careers = rows<game::PairMercenaryCareerData>();
    const auto first = 2 * std::size_t(&hero - told.partners.data());
    return {careers[first % careers.size()].id, careers[(first + 1) % careers.size()].id};
}

// Each level brings one of the career's skills; it goes into the slot that the level opens, if there is one.
void Pair::raise(NFMsg::PmPartner& hero, int career) {
    const auto* next = row<Prices>(hero.level + 1);
    // The first level is free, but its career must be one of the two offered. Later levels ignore
    // the career and need both a next row and the gold.
    if (hero.level == 0 ? std::ranges::count(careersOf(hero), career) == 0 : !next || !payGold(next->upgradeCost))
        return;
    // The career turns the hero into another configuration. This must come before the skills are
    // read, as they belong to the new one.
    if (hero.level++ == 0) hero.configid = row<game::PairMercenaryCareerData>(career)->partner;
    const std::vector<int> cards = numbers(row<game::PartnerData>(hero.configid)->skills);
    // The cards go round: with three of them, level 4 brings the first again.
    NFMsg::PmSkill skill{.id = record.nextId++, .configid = cards[std::size_t(hero.level - 1) % cards.size()]};
    for (NFMsg::PmSkillGird& slot : hero.skillGirds) {
        // Row 1 tells at which level slot 0 opens, row 2 slot 1, and so on. If none opens now, the
        // skill stays loose until the player slots it.
        if (row<Prices>(slot.index + 1)->skillLevel != hero.level) continue;
        slot.level = 1;
        skill.partnerid = hero.id;
        skill.index = slot.index;
    }
    session.send(NFMsg::PmSkillAck{record.skills.emplace_back(skill)});
    session.send(NFMsg::PmPartnerUpAck{hero, skill.id});
}

void Pair::place(NFMsg::PmPartner& hero, int cell) {
    // Cells run from 0 to 19; any other number, 20 for instance, takes the hero off the field.
    hero.pos = cell >= 0 && cell < 20 ? cell : -1;
    session.send(NFMsg::PmPartnerAttrAck{hero.id, int(game::AttributeName::formation), hero.pos, told.id});
}

void Pair::giveAbility(int config) {
    session.send(NFMsg::PmAbilityAck{record.abilities.emplace_back(NFMsg::PmAbility{record.nextId++, config})});
}

// ---- equipment

NFMsg::MsgEquip* Pair::equip(std::int64_t id) { return withId(record.equips, id); }

void Pair::giveEquip(int config) {
    session.send(
        NFMsg::PmEquipAck{record.equips.emplace_back(NFMsg::MsgEquip{.id = record.nextId++, .configID = config})});
}

void Pair::removeEquip(std::int64_t id) {
    std::erase_if(record.equips, [=](const NFMsg::MsgEquip& piece) { return piece.id == id; });
    session.send(NFMsg::PmRemoveEquipAck{id});
}

void Pair::putEquip(NFMsg::MsgEquip& piece, std::int64_t wearer, int slot) {
    // The old piece comes off through the same method, so the client hears of it first. The inner
    // call has no wearer and goes no deeper. Without the test for 0, loose pieces would match each
    // other and the calls would never end.
    for (NFMsg::MsgEquip& worn : record.equips)
        if (wearer != 0 && worn.partnerid == wearer && worn.pos == slot) putEquip(worn, 0, 0);
    piece.partnerid = wearer;
    piece.pos = slot;
    session.send(NFMsg::PmPutEquipAck{told.id, piece.id, wearer, slot});
}

// Slots in use are left alone, even if a better piece lies loose; an empty one takes the first
// loose piece that fits. As a piece put on is no longer loose, two of type 5 end up in slots 5 and
// 6.
void Pair::fillSlots(std::int64_t wearer) {
    for (int slot = 1; slot <= 6; ++slot) {
        const auto isWorn = [=](const NFMsg::MsgEquip& piece) {
            return piece.partnerid == wearer && piece.pos == slot;
        };
        const auto loose = std::ranges::find_if(record.equips, [=](const NFMsg::MsgEquip& piece) {
            return piece.partnerid == 0 && fitsPairSlot(piece, slot);
        });
        if (loose != record.equips.end() && std::ranges::none_of(record.equips, isWorn)) putEquip(*loose, wearer, slot);
    }
}

// The shop offers the materials of the recipes, in turn.
void Pair::restock() {
    constexpr int offers = 4;
    // A material stands in this list as often as the recipes need it. The list must not be empty,
    // since the offers are taken by remainder.
    std::vector<int> materials;
    for (const auto& recipe : rows<game::PairMercenaryCombineData>())
        for (const auto& [item, count] : amounts(recipe.mats))
            materials.insert(materials.end(), std::size_t(count), item);
    record.shop.clear();
    // offersMade runs on from one restock to the next. With materials x, x, y, the first shop is
    // x, x, y, x and the second continues with x, y, x, x.
    for (int pos = 0; pos < offers; ++pos)
        record.shop.push_back({pos, materials[record.offersMade++ % materials.size()]});
}

void Pair::buyOffer(int pos) {
    const auto offer = std::ranges::find(record.shop, pos, &NFMsg::PmShopItem::pos);
    // A sold offer keeps its position with config 0, so the others don't shift and it can't be
    // bought twice.
    if (offer == record.shop.end() || offer->config == 0) return;
    // The price follows the item's quality, not the item itself.
    if (!payStone(row<Prices>(row<game::BagItemData>(offer->config)->quality)->equipCost)) return;
    giveEquip(std::exchange(offer->config, 0));
    session.send(NFMsg::PmBattleShopItemAck{*offer});
}

// ---- requests

namespace {

using namespace NFMsg;

const PairAnswer<PmBuyPartnerReq> buyPairHero([](Pair& pair, const PmBuyPartnerReq&) { pair.buyHero(); });
const PairAnswer<PmBattleQueryPartnerReq> askCareers([](Pair& pair, const PmBattleQueryPartnerReq& request) {
    if (const PmPartner* hero = pair.hero(request.partnerid))
        pair.session.send(PmPartnerQueryAck{pair.careersOf(*hero), hero->id});
});
const PairAnswer<PmBattlePartnerLevelReq> raisePairHero([](Pair& pair, const PmBattlePartnerLevelReq& request) {
    if (PmPartner* hero = pair.hero(request.partnerid)) pair.raise(*hero, request.career);
});
const PairAnswer<PmFormationReq> placePairHero([](Pair& pair, const PmFormationReq& request) {
    if (PmPartner* hero = pair.hero(request.partnerid)) pair.place(*hero, request.pos);
});

const PairAnswer<PmBattleEquipAbilityReq> slotAbility([](Pair& pair, const PmBattleEquipAbilityReq& request) {
    fillSlot<PmAbilityAck>(pair, pair.record.abilities, request.abilityid, request.partnerid, request.pos);
});
const PairAnswer<PmBattleEquipSkillReq> slotSkill([](Pair& pair, const PmBattleEquipSkillReq& request) {
    fillSlot<PmSkillAck>(pair, pair.record.skills, request.skillid, request.partnerid, request.pos);
});
const PairAnswer<PmBattleLevelAbilityReq> raiseAbilitySlot([](Pair& pair, const PmBattleLevelAbilityReq& request) {
    raiseSlot<PmAbilityUpAck>(pair, request.partnerid, &PmPartner::abilityGirds, request.pos, &Prices::abilityCost);
});
const PairAnswer<PmBattleLevelSkillReq> raiseSkillSlot([](Pair& pair, const PmBattleLevelSkillReq& request) {
    raiseSlot<PmSkillUpAck>(pair, request.partnerid, &PmPartner::skillGirds, request.pos, &Prices::skillCost);
});
const PairAnswer<PmAbilitySelllReq> sellAbility([](Pair& pair, const PmAbilitySelllReq& request) {
    // The number erased shows whether he had the ability, so an unknown id or a second request
    // earns nothing.
    if (!std::erase_if(pair.record.abilities, [&](const PmAbility& one) { return one.id == request.abilityid; }))
        return;
    pair.addGold(priceOfLooseGoods);
    pair.session.send(PmRemoveAbilityAck{pair.told.id, request.abilityid});
});

const PairAnswer<PmBattleShopQueryReq> showPairShop([](Pair& pair, const PmBattleShopQueryReq&) {
    pair.session.send(PmLoadBattleShopAck{pair.record.shop});
});
const PairAnswer<PmBattleShopRefreshReq> refreshPairShop([](Pair& pair, const PmBattleShopRefreshReq&) {
    if (pair.payStone(rows<game::PairMercenaryParamData>().front().refreshShopCost)) pair.restock();
    // Sent even when the refresh couldn't be paid; the client then gets the old offers.
    pair.session.send(PmLoadBattleShopAck{pair.record.shop});
});
const PairAnswer<PmBattleShopBuyReq> buyInPairShop([](Pair& pair, const PmBattleShopBuyReq& request) {
    pair.buyOffer(request.pos);
});
const PairAnswer<PmEquipSellReq> sellPairEquip([](Pair& pair, const PmEquipSellReq& request) {
    // This must be asked before paying, as removeEquip doesn't say whether it found anything.
    if (!pair.equip(request.equipid)) return;
    pair.addStone(priceOfLooseGoods);
    pair.removeEquip(request.equipid);
});
const PairAnswer<PmEquipPutReq> putPairEquip([](Pair& pair, const PmEquipPutReq& request) {
    MsgEquip* piece = pair.equip(request.itemid);
    // A wearer must be a hero of the team, so id 0 is refused here; taking off is left to the
    // request below.
    if (piece && pair.hero(request.partnerid) && fitsPairSlot(*piece, request.pos))
        pair.putEquip(*piece, request.partnerid, request.pos);
});
const PairAnswer<PmOneKeyPutEquipReq> dressPairHero([](Pair& pair, const PmOneKeyPutEquipReq& request) {
    if (!pair.hero(request.partnerid)) return;
    if (request.putEquip) return pair.fillSlots(request.partnerid);
    for (MsgEquip& piece : pair.record.equips)
        if (piece.partnerid == request.partnerid) pair.putEquip(piece, 0, 0);
});
const PairAnswer<PmEquipCombinReq> combinePairEquip([](Pair& pair, const PmEquipCombinReq& request) {
    const auto* recipe = row<game::PairMercenaryCombineData>(request.configid);
    Amounts given;
    // The set counts a piece once even if the request names it twice, and ids he doesn't own add
    // nothing. The counts must then equal the recipe exactly: one material too many is refused
    // like one too few.
    for (const std::int64_t id : std::set(request.equips.begin(), request.equips.end()))
        if (const MsgEquip* piece = pair.equip(id)) ++given[piece->configID];
    if (!recipe || given != amounts(recipe->mats) || !pair.equip(request.equips.front())) return;
    for (const std::int64_t id : request.equips)
        if (id != request.equips.front()) pair.removeEquip(id);
    // Looked up only now, because each removal may shift the pieces in the list.
    MsgEquip& made = *pair.equip(request.equips.front());
    // The first piece named becomes the product and keeps its id. It also stays on its wearer if
    // the product fits the same slot; otherwise it comes loose.
    made.configID = recipe->combinItem;
    if (!fitsPairSlot(made, made.pos)) made.partnerid = made.pos = 0;
    pair.session.send(PmEquipAck{made});
});

}  // namespace

}  // namespace sample
