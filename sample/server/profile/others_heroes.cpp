// A hero of another player, in detail. The first of each team is dressed up, and so is every hero that can transform.
#include "sample/server/design_rows.h"
#include "sample/server/hero/heroes.h"
#include "sample/server/items/runes.h"
#include "sample/server/social/cards.h"
#include "schema/player.wire.h"
#include "schema/tables/hero_rows.wire.h"

namespace sample {
namespace {

// Advanced once, with forged equipment around an empty second slot, and three runes of a kind, one of them red.
void dressUp(NFMsg::QueryPlayerPartnerAck& hero, const game::PartnerData& kind) {
    constexpr int emptySlot = 2, runeItem = 5001, forgedAndRaised = 601;
    hero.level = hero.level % 1000 + 1000;
    hero.rank = 12;
    hero.ability.push_back({.configID = kind.upAbility, .level = 1});
    int slot = 0;
    for (const int item : numbers(kind.finalEquips))
        if (++slot != emptySlot)
            hero.equip.push_back({.id = slot, .pos = slot, .configID = item, .level = forgedAndRaised});
    Runes runes;
    for (const auto& [place, quality] : {std::pair(1, 6), {3, 4}, {4, 5}})
        hero.rune.push_back(runes.make(runeItem, place, quality));
}

const Answer<NFMsg::QueryPlayerPartnerReq> othersHero([](Session& session,
                                                         const NFMsg::QueryPlayerPartnerReq& request) {
    auto owner = anyPlayer(session, request.player);
    const auto* kind = row<game::PartnerData>(request.partner);
    if (!owner || !kind) return session.send(NFMsg::QueryPlayerPartnerAck{});
    // In the contests a rival fields more heroes than his card lists, all like his best.
    if (const Rival* rival = findRival(owner->id))
        owner->heroes.push_back(makeHero(kind->id, kind->id, rival->heroes[0].level, rival->heroes[0].star));
    const auto hero = std::ranges::find(owner->heroes, kind->id, &NFMsg::MsgPartner::configID);
    if (hero == owner->heroes.end()) return session.send(NFMsg::QueryPlayerPartnerAck{});
    const int might = hero->level % 1000 * hero->star;
    NFMsg::QueryPlayerPartnerAck shown{.id = hero->id,
                                       .player = owner->name,
                                       .config = kind->id,
                                       .star = hero->star,
                                       .level = hero->level,
                                       .point = 1000 + might * 60,
                                       .property = {900 + might * 40, 80 + might * 5, 30 + might * 2, 25 + might * 2},
                                       .ability = hero->ability,
                                       .cloth = hero->cloth};
    for (const int skill : numbers(kind->skills)) shown.skill.push_back({.configID = skill, .level = 2});
    if (hero == owner->heroes.begin() || kind->changeModelID > 0) dressUp(shown, *kind);
    session.send(shown);
});

}  // namespace
}  // namespace sample
