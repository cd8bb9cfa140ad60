#pragma once
#include <cstdint>

#include "battle/engine/core/func.h"

namespace Korvane {

template <class T> class List;

class KorCombat;    // one battle
class KorTeam;      // a side
class KorPlayer;    // a member of a side
class KorSoldier;   // a fighter
class KorMapGird;   // a cell
class KorBuffUser;  // what holds buffs: a fighter or a side
class KorImpact;    // an effect: one of the next three
class KorAbilityImpact;
class KorBuffImpact;
class KorSkillImpact;  // a skill card

struct KorAbilityData;
struct KorBuffData;
struct KorSkillData;
struct KorSkillUseParam;
struct XyNode;

struct KorBaseInfo;
struct KorRoundInfo;
struct KorDamage;
struct KorAction;
struct KorActionMove;
struct KorActionAttack;
struct KorActionAbility;
struct KorActionCreate;

using Soldiers = List<KorSoldier*>;
using Cells = List<KorMapGird*>;
using Cards = List<KorSkillImpact*>;
using Rounds = List<KorRoundInfo*>;

// Replaces the hurt step of an attack: whom it hits, the card, the attack's record, the rate in percent.
using HurtHandle = Func<void(KorSoldier*, KorSkillImpact*, KorBaseInfo&, int32_t)>;
// Touches the damage of a hit before it is applied.
using DamageAction = Func<void(KorDamage&)>;

}  // namespace Korvane
