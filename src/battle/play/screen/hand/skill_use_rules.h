// Why a card can't be played. The engine has the last word; these checks spare the player plays that it would refuse,
// and say why.
#pragma once
#include <cstdint>

#include "battle/play/screen/fwd.h"

namespace game {

enum class SkillUseError {
    None = 0,
    SelectError = 1,  // no target
    InXuLi = 2,       // charging
    InChenMo = 3,     // silenced
    InXuanYun = 4,    // stunned
    InHunLuan = 5,    // confused
    InBingDong = 6,   // frozen
    InLongXi = 7,     // resting
    InMaBi = 8,       // paralysed
    InQianFu = 9,     // in ambush
    InFouDing = 10,   // the enemy can't be struck by cards
    InSuoding = 11,   // the card is locked
    InShiHua = 12,    // petrified
    InMinMie = 13,    // sealed
    InShiFa = 14,     // casting
    InChanRao = 15,   // entangled
    InWangQu = 16,    // a shell
    InSiGe = 17,      // bound by the song of death
    InvalidTarget = 18,
    GridError = 19,
    CanNotMove = 20,
};

namespace SkillUseRules {

bool IsSheShouSkill(const SkillData& skill);  // within the archers' domain it needs no target
bool IsOwner(const SkillData& skill, const BattleActor& actor);  // of a card that a career of the own side plays
bool CanSelect(const SkillData& skill, const BattleActor& actor, bool IsSkillTransform);
// `selectOtherTarget`: the fighter only suffers the card, and another plays it.
SkillUseError CanUseSkill(const SkillData& skill, const BattleActor* actor, bool selectOtherTarget = false);
void ShowErrorNotice(SkillUseError error);

// ---- A card is let go: it is played, or the player is told why not. `hand`: all his cards, this one too.
void UseSelect(const BattleSkillInst& card, const BattleActor& target);
void UseSelect(const BattleSkillInst& card, int pos, const BattleSkills& hand);
void UseSelect(const BattleSkillInst& card, const BattleSkills& hand);  // over nothing

}  // namespace SkillUseRules

}  // namespace game
