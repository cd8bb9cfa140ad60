// A small battle in which fighters have real effects.
#pragma once
#include <deque>

#include "battle/effects/effects.h"
#include "tests/battle/engine/board.h"

namespace Korvane {

class EffectBoard : public Board {
public:
    explicit EffectBoard(const std::vector<std::string>& picture) : Board(picture, allEffects()) {}

    // Before start().
    void ability(char name, AbilityType type, const ParamSet& params = {}) {
        abilities.push_back({.configID = 1, .abilityType = type, .paramSet = params});
        (*this)[name]->abilitys.add(&abilities.back());
    }
    // Defines the buff of a type; answers its id.
    int32_t buff(BuffType type, const ParamSet& params = {{overlyingParam, 1}}) {
        int32_t id = Tables::buffId(type);
        tables.buffs[id] = {.configID = id, .buffType = type, .paramSet = params};
        return id;
    }
    // A card of the fighter, played on itself.
    KorSkillImpact& card(char name, SkillType type, const ParamSet& params = {}) {
        cards.push_back({.configID = 1, .skillType = type, .paramSet = params});
        return *allEffects().GetSkillImp((*this)[name], nullptr, cards.back());
    }
    KorRoundInfo& play(char name, KorSkillImpact& card) {
        KorRoundInfo& info = combat.newRound((*this)[name], KorRoundInfoType::useSkill);
        KorSkillUseParam param{(*this)[name], {}};
        Rounds rounds(combat.memory());
        CardUse use{param, info, rounds};
        card.UseOnceSkill(use);
        return info;
    }

private:
    std::deque<KorAbilityData> abilities;
    std::deque<KorSkillData> cards;
};

}  // namespace Korvane
