// What happened, in order: the battle's only output. Records live until the control call that made them returns;
// the host copies what it needs.
#pragma once
#include "battle/engine/core/arena.h"
#include "battle/engine/core/ids.h"
#include "battle/engine/fwd.h"
#include "battle/engine/path.h"

namespace Korvane {

struct KorBuffChange {
    KorBuffImpact* buffimp;
    int32_t addCount;  // negative: stacks taken off
};

// MP of a player. A cut at the side's most is not in the value.
struct KorAttrChange {
    AttributeName attr;
    KorPlayer* player;
    int32_t value;
};

struct KorPropertyChange {
    KorPropertyType pty;
    int32_t value;
};

struct KorMapChange {
    int32_t pos;
    KorMapGirdType value;
    KorMapBombGirdType bombValue;
    int32_t mapGridFlag;
    KorSoldier* creater;
    int32_t round;
};

// Rounds left of a delayed bomb.
struct KorMapGridRoundInfo {
    int32_t pos;
    int32_t round;
};

// What one step or hit did to one target.
struct KorDamage {
    struct Lists {
        List<KorBuffChange> buffs;
        List<KorAttrChange> attrs;
        List<KorMapChange> maps;
        List<KorMapGridRoundInfo> mapRound;
        List<KorPropertyChange> changes;
        List<KorSkillImpact*> addCard;      // new in a hand
        List<KorSkillImpact*> cardchanges;  // locked, unlocked, destroyed
    };

    KorDamage(Arena& a, KorSoldier* target, KorSoldier* from) : targeter(target), attacker(from), arena(&a) {}

    KorSoldier* targeter;  // null for a cell or a side
    KorSoldier* attacker;
    int32_t hp = 0;  // above 0 damage, below 0 healing; with some flags another value
    int32_t damageFlag = 0, damageFlag2 = 0;
    int32_t helpParam = 0, helpParam2 = 0;
    SkillNature nature = SkillNature::normal;

    bool HasFlag(KorDamageFlag f) const { return damageFlag & static_cast<int32_t>(f); }
    bool HasFlag(KorDamageFlag2 f) const { return damageFlag2 & static_cast<int32_t>(f); }
    void SetFlag(KorDamageFlag f) { damageFlag |= static_cast<int32_t>(f); }
    void SetFlag(KorDamageFlag2 f) { damageFlag2 |= static_cast<int32_t>(f); }
    void RemoveFlag(KorDamageFlag f) { damageFlag &= ~static_cast<int32_t>(f); }
    void RemoveFlag(KorDamageFlag2 f) { damageFlag2 &= ~static_cast<int32_t>(f); }

    // Nothing to tell: whom it names does not matter.
    bool IsEmpty() const;
    // Devours or detonates its target: no effect answers such a death.
    bool isQuietDeath() const { return HasFlag(KorDamageFlag2::tunshi) || HasFlag(KorDamageFlag2::yinbao); }

    List<KorBuffChange>& buffs() { return made().buffs; }
    List<KorAttrChange>& attrs() { return made().attrs; }
    List<KorMapChange>& maps() { return made().maps; }
    List<KorMapGridRoundInfo>& mapRound() { return made().mapRound; }
    List<KorPropertyChange>& changes() { return made().changes; }
    List<KorSkillImpact*>& addCard() { return made().addCard; }
    List<KorSkillImpact*>& cardchanges() { return made().cardchanges; }
    const Lists* lists() const { return more == &none ? nullptr : more; }  // null: no changes at all

private:
    static Lists none;  // stands in until there are any: nobody writes to it
    Lists& made();

    Arena* arena;
    Lists* more = &none;
};

// A record: of one step, or nested in an action.
struct KorBaseInfo {
    explicit KorBaseInfo(Arena& a) : damages(a), actions(a), attrs(a), arena(&a) {}

    List<KorDamage*> damages;
    List<KorAction*> actions;
    List<KorAttrChange> attrs;
    Arena* arena;
    bool absent = false;  // stands in where there is no step to tell of: see KorCombat::noRecord

    // A new result, in the list at once or to be appended later: the order is what the player sees.
    KorDamage& add(KorSoldier* target, KorSoldier* attacker = nullptr) { return *damages.add(&make(target, attacker)); }
    KorDamage& make(KorSoldier* target, KorSoldier* attacker = nullptr) const {
        return *arena->make<KorDamage>(*arena, target, attacker);
    }
    void append(KorDamage& wd) { damages.add(&wd); }
    void appendFilled(KorDamage& wd) {
        if (!wd.IsEmpty()) append(wd);
    }
    // A new action at the end of the list.
    template <class Action, class... Args> Action& act(Args&&... args) {
        Action& action = prepare<Action>(std::forward<Args>(args)...);
        actions.add(&action);
        return action;
    }
    // The same, to be added to the list later.
    template <class Action, class... Args> Action& prepare(Args&&... args) const {
        return *arena->make<Action>(*arena, std::forward<Args>(args)...);
    }

    bool IsEmpty() const { return damages.empty() && actions.empty() && attrs.empty(); }
    void RemoveEmptyDamage();
};
using KorAttackInfo = KorBaseInfo;  // the record of one action

struct KorRoundInfo : KorBaseInfo {
    KorRoundInfo(Arena& a, KorSoldier* whose, KorRoundInfoType type) : KorBaseInfo(a), rounder(whose), infoType(type) {}

    KorSoldier* rounder;  // null for the step of a side, a cell or a phase
    KorRoundInfoType infoType;
};

struct KorAction {
    KorAction(Arena& a, KorActionType type, KorSoldier* actor) : ActionType(type), soldier(actor), info(a) {}

    KorActionType ActionType;
    KorSoldier* soldier;
    KorBaseInfo info;  // what the action caused
};

// Where what follows an action is recorded: in it or, if it was not made, in the record it was meant for.
inline KorBaseInfo& recordOf(KorAction* action, KorBaseInfo& outer) { return action ? action->info : outer; }

struct KorActionMove : KorAction {
    KorActionMove(Arena& a, KorSoldier* mover, int32_t pos, KorMoveFlag flag, const List<XyNode>& way = {})
        : KorAction(a, KorActionType::move, mover), targerPos(pos), moveFlag(flag), path(way.copy(a)) {}

    int32_t targerPos;
    KorMoveFlag moveFlag;
    List<XyNode> path;  // may be empty
};

struct KorActionAttack : KorAction {
    KorActionAttack(Arena& a, KorSoldier* attacker, KorSoldier* target, KorSkillImpact* skill, int32_t effect = 0)
        : KorAction(a, KorActionType::attack, attacker),
          targeter(target),
          skillImp(skill),
          effectShowPos(a),
          effectID(effect) {}

    KorSoldier* targeter;
    KorSoldier* protecter = nullptr;
    KorSkillImpact* skillImp;  // null: a plain attack
    int32_t count = 0;
    int32_t skillCfgID = 0;
    List<int32_t> effectShowPos;
    int32_t effectID;

    int32_t GetSkillCfgID() const;
};

struct KorActionAbility : KorAction {
    static constexpr int32_t noPos = -99;

    KorActionAbility(Arena& a, KorSoldier* holder, KorSoldier* target, KorAbilityImpact* ability, int32_t pos = noPos)
        : KorAction(a, KorActionType::ability, holder), targeter(target), abilityImp(ability), effectReleasePos(pos) {}

    KorSoldier* targeter;
    KorSoldier* protecter = nullptr;
    KorAbilityImpact* abilityImp;
    int32_t effectReleasePos;
};

// A fighter as it was at one moment, for those who show it.
struct BuffSnapshot {
    int64_t buffId;
    int32_t buffCfgId, buffCount;
    int64_t teamId;
};
struct SoldierSnapshot {
    SoldierSnapshot(Arena& a, KorSoldier& s);

    int64_t soldierID;
    int32_t configID;
    SoldierType soldierType;
    int32_t combatPos;  // its map position
    int32_t hp, maxhp;
    int64_t lTar;  // id of its target, 0 when none
    int32_t range, cModle, clothesID, dir, modelID, soldierFlag, hpcap, sp;
    int64_t master;
    List<BuffSnapshot> buffList;
};

struct KorActionCreate : KorAction {
    KorActionCreate(Arena& a, KorSoldier* creator, const Soldiers& made, CreatType type)
        : KorAction(a, KorActionType::create, creator), targters(a), creattype(type) {
        picture(made);
    }
    void picture(const Soldiers& made);  // the same fighters as they are now

    List<SoldierSnapshot*> targters;
    CreatType creattype;
};

}  // namespace Korvane
