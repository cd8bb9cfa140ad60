// What was invested in heroes comes back, or moves to another one.
#include <algorithm>

#include "sample/server/hero/heroes.h"
#include "sample/server/items/runes.h"
#include "schema/gear.wire.h"
#include "schema/tables/gear_rows.wire.h"
#include "schema/tables/hero_rows.wire.h"
#include "schema/tables/item_rows.wire.h"
#include "schema/tables/skill_rows.wire.h"

namespace sample {
namespace {

using game::AttributeName;
constexpr int dismissalItem = 6, transferItem = 8, goldItem = 70;

void experience(const NFMsg::MsgPartner& hero, Amounts& back) {
    int exp = hero.exp;
    for (int level = 1; level < hero.level % 1000; ++level)
        if (const auto* data = row<game::PartnerLevelData>(level)) exp += data->exp;
    back[17] += exp / 5000;
    back[15] += exp % 5000 / 1000;
}

// Equipment goes back to what it was combined of.
void materials(int item, int count, Amounts& back) {
    const auto* data = row<game::BagItemData>(item);
    const auto* recipe = data ? row<game::BagCombinData>(data->bagCombin) : nullptr;
    if (!recipe) {
        back[item] += count;
        return;
    }
    for (const auto& [material, each] : amounts(recipe->mats)) materials(material, each * count, back);
    if (recipe->previousCombin > 0) materials(recipe->previousCombin, 1, back);
}

// What its levels have cost.
void forging(const NFMsg::MsgEquip& equip, Amounts& back) {
    const auto* item = row<game::BagItemData>(equip.configID);
    const auto level = [item](int number) {
        return item && number > 0 ? row<game::EquipData>(item->equipType * 100 + number) : nullptr;
    };
    const auto add = [&back](const Amounts& items) {
        for (const auto& [one, count] : items) back[one] += count;
    };
    for (int forge = equip.level / 100 % 100; const auto* data = level(forge); --forge) {
        add(amounts(data->needItem));
        back[goldItem] += data->needGold;
    }
    for (int up = equip.level % 100; const auto* data = level(up); --up) add(amounts(data->upNeedItem));
}

// All abilities start anew.
void abilities(Heroes& heroes, NFMsg::MsgPartner& hero, Amounts& back) {
    for (const NFMsg::MsgAbility& ability : std::vector(hero.ability)) {
        if (ability.level < 2) continue;
        for (int level = 1; level < ability.level; ++level)
            if (const auto* rank = row<game::AbilityRankData>(ability.configID * 100 + level))
                back[goldItem] += rank->needGold;
        heroes.setAbility(hero, ability.configID, 1);
    }
}

// The messages know no hero that goes: it starts anew, but keeps its advancement, which isn't among what comes back.
const Answer<NFMsg::PartnerFireReq> dismiss([](Session& session, const NFMsg::PartnerFireReq& request) {
    Heroes heroes(session);
    NFMsg::MsgPartner* hero = heroes.find(request.partnerid);
    if (!hero || hero->level % 1000 < 10 || !heroes.stock.pay({{dismissalItem, 1}})) return;
    Amounts back;
    experience(*hero, back);
    abilities(heroes, *hero, back);
    for (int slot = 0; slot < 12; ++slot)
        if (const auto* awake =
                hero->awake_flag >> slot & 1 ? row<game::PartnerAwakeData>(hero->configID * 100 + slot) : nullptr) {
            back[goldItem] += awake->needGold;
            for (const auto& [item, count] : amounts(awake->cost)) back[item] += count;
        }
    for (const NFMsg::MsgEquip* equip : heroes.worn(hero->id)) {
        materials(equip->configID, 1, back);
        forging(*equip, back);
    }
    std::erase_if(heroes.stock.state.equips, [hero](const NFMsg::MsgEquip& one) { return one.partnerid == hero->id; });
    heroes.stock.give(back);
    for (NFMsg::MsgRune& rune : session.player->of<Runes>().all)
        if (rune.partner == hero->id) {
            rune.partner = 0;
            session.send(NFMsg::RuneAck{.rune = rune, .add = true});
        }

    session.send(NFMsg::PartnerFireAck{});
    hero->exp = hero->awake_flag = 0;
    hero->level = hero->level / 1000 * 1000 + 1;
    for (const auto name : {AttributeName::exp, AttributeName::awake_flag}) heroes.tell(*hero, name, 0);
    heroes.tell(*hero, AttributeName::level, hero->level);
});

// ---- transfer

int qualityOf(int item) {
    const auto* data = row<game::BagItemData>(item);
    return data ? data->quality : 0;
}
int inQuality(int item, int quality) {  // the same equipment, as near to the quality as there is
    for (;;) {
        const auto* data = row<game::BagItemData>(item);
        const auto* recipe = data ? row<game::BagCombinData>(data->bagCombin) : nullptr;
        const int next = !data || data->quality == quality ? 0
                         : data->quality < quality         ? data->nextCombin
                                                           : (recipe ? recipe->previousCombin : 0);
        if (!next) return item;
        item = next;
    }
}

void transferEquip(Session& session, NFMsg::MsgEquip& from, NFMsg::MsgEquip& to) {
    const int high = qualityOf(from.configID), low = qualityOf(to.configID);
    if (high > low) {
        from.configID = inQuality(from.configID, low);
        to.configID = inQuality(to.configID, high);
    }
    const int forge[] = {from.level / 100 % 100, to.level / 100 % 100}, up[] = {from.level % 100, to.level % 100};
    from.level = 100 * std::min(forge[0], forge[1]) + std::min(up[0], up[1]);
    to.level = 100 * std::max(forge[0], forge[1]) + std::max(up[0], up[1]);
    session.send(NFMsg::EquipAck{.equip = from});
    session.send(NFMsg::EquipAck{.equip = to});
}

const Answer<NFMsg::PartnerDivertRep> transfer([](Session& session, const NFMsg::PartnerDivertRep& request) {
    Heroes heroes(session);
    NFMsg::MsgPartner *from = heroes.find(request.partner1), *to = heroes.find(request.partner2);
    if (!from || !to || from == to) return;
    const auto gear1 = heroes.worn(from->id), gear2 = heroes.worn(to->id);
    if (gear1.size() < 6 || gear2.size() < 6 || !heroes.stock.pay({{transferItem, 1}})) return;

    Amounts back;
    const int level1 = from->level % 1000, level2 = to->level % 1000, cap = heroes.levelCap(*to);
    if (level1 > cap) experience(*from, back);
    for (NFMsg::MsgPartner* hero : {from, to}) abilities(heroes, *hero, back);
    for (NFMsg::MsgEquip* one : gear1)
        for (NFMsg::MsgEquip* other : gear2)
            if (one->pos == other->pos) transferEquip(session, *one, *other);
    const int given = std::min(level1, cap);
    from->level = from->level / 1000 * 1000 + std::min(level2, given);
    to->level = to->level / 1000 * 1000 + std::max(level2, given);
    for (const NFMsg::MsgPartner* hero : {from, to}) heroes.tell(*hero, AttributeName::level, hero->level);
    heroes.stock.give(back);

    NFMsg::PartnerDivertAck ack;
    for (const auto& [item, count] : back)
        if (count > 0) ack.rewarditem.push_back({.config = item, .num = count});
    session.send(ack);
});

}  // namespace
}  // namespace sample
