#include "sample/server/hero/heroes.h"

#include <algorithm>

#include "schema/tables/battle_rows.wire.h"
#include "schema/tables/hero_rows.wire.h"

namespace sample {

int careerOf(int config) {
    const auto* hero = row<game::PartnerData>(config);
    const auto* model = hero ? row<game::ModelData>(hero->modelID) : nullptr;
    return model ? model->career : 0;
}

NFMsg::MsgPartner makeHero(std::int64_t id, int config, int level, int star) {
    NFMsg::MsgPartner hero{.id = id, .configID = config, .level = level, .star = star, .formation = -1};
    if (const auto* data = row<game::PartnerData>(config))
        for (const int ability : numbers(data->abilitys))
            hero.ability.push_back(
                {.id = id * 10 + std::int64_t(hero.ability.size()), .configID = ability, .level = 1});
    return hero;
}

NFMsg::MsgPartner* Heroes::ofKind(int config) {
    const auto found = std::ranges::find(stock.state.partners, config, &NFMsg::MsgPartner::configID);
    return found == stock.state.partners.end() ? nullptr : &*found;
}

void Heroes::give(int config, int star) {
    const auto* data = row<game::PartnerData>(config);
    if (!data) return;
    if (ofKind(config)) return stock.give(data->partnerContract, 10);
    stock.state.partners.push_back(makeHero(heroId(config), config, 1, star));
    session.send(NFMsg::PartnerAck{.partner = stock.state.partners.back()});
}

NFMsg::MsgPartner* Heroes::find(std::int64_t id) {
    const auto found = std::ranges::find(stock.state.partners, id, &NFMsg::MsgPartner::id);
    return found == stock.state.partners.end() ? nullptr : &*found;
}

int Heroes::levelCap(const NFMsg::MsgPartner& hero) const {
    const auto* step = row<game::PartnerUpData>(hero.level / 1000 + 1);
    return step ? step->maxLevel : 60;
}

void Heroes::tell(const NFMsg::MsgPartner& hero, game::AttributeName name, int value) {
    session.send(NFMsg::PartnerAttrAck{.id = hero.id, .attr = int(name), .value = value});
}

void Heroes::gainExp(NFMsg::MsgPartner& hero, int exp) {
    const int step = hero.level / 1000, cap = std::min(levelCap(hero), stock.state.user.level);
    int level = hero.level % 1000;
    hero.exp += exp;
    for (; level < cap; ++level) {
        const auto* data = row<game::PartnerLevelData>(level);
        if (!data || hero.exp < data->exp) break;
        hero.exp -= data->exp;
    }
    tell(hero, game::AttributeName::exp, hero.exp);
    hero.level = 1000 * step + level;
    tell(hero, game::AttributeName::level, hero.level);
}

void Heroes::setAbility(NFMsg::MsgPartner& hero, int config, int level) {
    if (!config) return;
    auto ability = std::ranges::find(hero.ability, config, &NFMsg::MsgAbility::configID);
    if (ability == hero.ability.end()) {
        std::int64_t last = 0;
        for (const NFMsg::MsgPartner& one : stock.state.partners)
            for (const NFMsg::MsgAbility& known : one.ability) last = std::max(last, known.id);
        ability = hero.ability.insert(ability, {.id = last + 1, .configID = config});
    }
    ability->level = level;
    session.send(NFMsg::AbilityAck{.partnerid = hero.id, .ability = *ability});
}

std::vector<NFMsg::MsgEquip*> Heroes::worn(std::int64_t hero) {
    std::vector<NFMsg::MsgEquip*> all;
    for (NFMsg::MsgEquip& one : stock.state.equips)
        if (one.partnerid == hero) all.push_back(&one);
    return all;
}

}  // namespace sample
