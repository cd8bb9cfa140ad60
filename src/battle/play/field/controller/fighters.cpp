// Who is in the battle, and who stands where.
#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_field_controller.h"
#include "battle/play/field/battle_searches.h"
#include "battle/play/perform/battle_hurt_record.h"
#include "engine/base/log.h"
#include "schema/battle.wire.h"

namespace game {

namespace {

template <class Test> BattleActors actorsWhere(BattleActors all, Test test) {
    std::erase_if(all, [&test](const BattleActor* actor) { return !test(*actor); });
    return all;
}

template <class Test> BattleActor* firstActor(const BattleActors& all, Test test) {
    const auto found = std::ranges::find_if(all, test);
    return found == all.end() ? nullptr : *found;
}

}  // namespace

BattleActor* BattleFieldController::registerActor(const NFMsg::MsgKorSoldier& soldier, int mapPos) {
    if (GetBattleActor(soldier.soldierID)) {
        std::string known;
        for (const auto& actor : actors_) known += engine::join(actor->ID, "|");
        engine::error("soldierID id error", soldier.soldierID, " \n", known);
        return nullptr;
    }
    auto made = BattleActor::Create(soldier.soldierID, soldier.configID, soldier.clothesID, soldier.soldierType,
                                    soldier.cModle != 0, soldier.modelID);
    if (!made) return nullptr;
    BattleActor& actor = *actors_.emplace_back(std::move(made));
    actor.InitData(mapPos, soldier.hp, soldier.maxhp, soldier.hpcap, soldier.sp, soldier.xueqi);
    actor.masterID = soldier.master;
    actor.BattleBegin(GetFieldPos(mapPos));
    actor.InitDir(BattleFormationHelper::HomeCourtDir(soldier.dir));
    actor.ResetTallybook();
    return &actor;
}

BattleActor* BattleFieldController::CreateBattleActor(const NFMsg::MsgKorSoldier& soldier, int mapPos) {
    BattleActor* actor = registerActor(soldier, mapPos);
    if (!actor) return nullptr;
    ReAddActorOnPos(*actor);
    actor->ShowActor(mapPos != -1);
    return actor;
}

BattleActor* BattleFieldController::BattlePreCreateActor(const NFMsg::MsgKorSoldier& soldier) {
    BattleActor* actor = registerActor(soldier, BattleFormationHelper::HomeCourtPos(soldier.combatPos));
    if (actor) actor->ShowActor(false);
    return actor;
}

BattleActor* BattleFieldController::GetBattleActor(std::int64_t soldierId) const {
    const auto found = std::ranges::find(actors_, soldierId, &BattleActor::ID);
    return found == actors_.end() ? nullptr : found->get();
}

// ---- on their cells

BattleActor* BattleFieldController::GetActorByPos(int pos) const {
    const auto found = posTab.find(pos);
    return found == posTab.end() || found->second.empty() ? nullptr : found->second.front();
}

void BattleFieldController::RemoveActorOnPos(BattleActor& actor) { std::erase(posTab[actor.RawPos], &actor); }

void BattleFieldController::ReAddActorOnPos(BattleActor& actor) {
    BattleActors& there = posTab[actor.RawPos];
    if (actor.RawPos >= 0 && !std::ranges::count(there, &actor)) there.push_back(&actor);
}

void BattleFieldController::MoveActorPos(BattleActor& actor, int newPos) {
    if (newPos == actor.RawPos) return;
    RemoveActorOnPos(actor);
    actor.RawPos = newPos;
    if (actor.bActive) ReAddActorOnPos(actor);  // the dead block no cell
}

// ---- by kind

BattleActors BattleFieldController::GetAllActor() const {
    BattleActors all;
    for (const auto& actor : actors_)
        if (actor->CanBeChoosen()) all.push_back(actor.get());
    return all;
}

BattleActors BattleFieldController::GetSideActor(bool isMine) const {
    return actorsWhere(GetAllActor(), [isMine](const BattleActor& actor) { return actor.IsMyTeam == isMine; });
}

BattleActors BattleFieldController::GetAliveActorSide(bool isMine) const {
    return actorsWhere(GetSideActor(isMine),
                       [](const BattleActor& actor) { return !actor.IsDead() && !actor.IsClone && !actor.IsSummon; });
}

BattleActors BattleFieldController::GetCareer(int career, bool isMine) const {
    return actorsWhere(isMine ? GetSideActor(true) : GetAllActor(),
                       [career](const BattleActor& actor) { return actor.bActive && actor.IsCareerRace(career); });
}

BattleActors BattleFieldController::GetMinimumHpActorNotNull(bool isMine) const {
    return actorsWhere(GetSideActor(isMine), [](const BattleActor& actor) {
        return actor.bActive && BattleFormationHelper::FindMinimumHpSoldier(actor);
    });
}

float BattleFieldController::GetTeamHpRate(bool isMyTeam) const {
    std::int64_t hp = 0, most = 0;
    for (const auto& actor : actors_) {
        if (actor->IsMyTeam != isMyTeam || actor->IsClone || actor->IsSummon || actor->IsObstacle()) continue;
        hp += std::clamp(actor->Hp, 0, actor->MaxHp);
        most += actor->MaxHp;
    }
    constexpr float sliver = 0.01f;  // a side that lives never shows an empty bar
    return hp > 0 ? std::max(float(hp) / float(most), sliver) : 0;
}

// ---- targets

BattleActor* BattleFieldController::GetDefaultTarget(const BattleActor& actor, bool ignoreRange) const {
    const auto fit = [&actor](const BattleActor* other) { return actor.CanAttackOther(other); };
    if (actor.RawPos != -1)
        if (BattleActor* preferred = firstActor(BattleFormationHelper::GetPrioritySoldierCamp(actor), fit))
            return preferred;
    if (BattleActor* last = GetBattleActor(mTargetRecord->GetTargetSoldier(actor.ID)); fit(last)) return last;
    return firstActor(BattleFormationHelper::GetAttackSoldierCamp(actor, ignoreRange),
                      [&](const BattleActor* other) { return ignoreRange || fit(other); });
}

BattleActor* BattleFieldController::GetDefaultTargetByPos(const BattleActor& actor, int pos, bool ignoreRange) const {
    const int dir = BattleFormationHelper::GetDir(actor.RawPos, pos);
    return firstActor(BattleFormationHelper::GetAttackSoldierCamp(pos, dir, actor, ignoreRange),
                      [&](const BattleActor* other) { return ignoreRange || actor.CanAttackOtherByPos(other, pos); });
}

BattleActors BattleFieldController::GetAimEnemy(const BattleActor& actor) const {
    return actorsWhere(GetSideActor(!actor.IsMyTeam),
                       [&](const BattleActor& enemy) { return enemy.bActive && GetDefaultTarget(enemy) == &actor; });
}

}  // namespace game
