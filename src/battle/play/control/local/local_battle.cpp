#include "battle/play/control/local/local_battle.h"

#include "battle/effects/effects.h"
#include "battle/play/control/battle_kinds.h"
#include "battle/play/control/combat_manager.h"
#include "battle/play/records/battle_reporter.h"
#include "battle/play/records/state_records.h"
#include "content/battle_lookups.h"
#include "core/battle_type.h"
#include "model/formation/formation_info.h"
#include "model/formation/lineup_info.h"
#include "model/rows.h"
#include "player/team_manager.h"
#include "schema/lineup_rules.h"
#include "schema/tables/battle_rows.wire.h"

namespace game {

namespace {

constexpr std::int64_t computerId = -1;

// Hands the engine's callbacks to the handlers that the server's messages reach.
class ShownBattle final : public BattleReporter<ShownBattle> {
public:
    explicit ShownBattle(CombatManager& manager) : manager_(manager) {}

    void Report(const NFMsg::KorCombatStartAck& ack) { manager_.OnKorCombatStart(ack); }
    void Report(const NFMsg::KorTurnRoundAck& ack) { manager_.OnKorTurnRound(ack); }
    void Report(const NFMsg::KorGetSkillRoundAck& ack) { manager_.OnKorGetSkillnRound(ack); }
    void Report(const NFMsg::KorUseSkillAck& ack) { manager_.OnKorUseSkill(ack); }
    void Report(const NFMsg::KorSkillRoundAck& ack) { manager_.OnKorUseSkillEnd(ack); }
    void Report(const NFMsg::KorCombatRoundAck& ack) { manager_.OnKorCombatRound(ack); }
    void Report(const NFMsg::KorCombatResultAck& ack) { manager_.OnLocalResult(ack); }
    void Report(const NFMsg::KorAotoAck& ack) { manager_.OnKorAotoChange(ack); }
    void Report(const NFMsg::KorSoldierAck& ack) { manager_.OnKorSoldierInfo(ack); }
    void Report(const NFMsg::KorSoldierPropertyAck& ack) { manager_.OnKorSoldierPropertyInfo(ack); }
    void Report(const NFMsg::KorTeamAllSkillAck& ack) { manager_.OnKorAllSkillInfo(ack); }
    void Report(const NFMsg::KorUseSkillTipAck& ack) { manager_.OnKorUseSkillTips(ack); }
    void KillingResult(int64_t soldierID, int32_t kills) override {
        manager_.CombatSoldierKillingResult[soldierID] += kills;
    }

private:
    CombatManager& manager_;
};

// Ends the player's turn as soon as it begins, and builds no messages.
class SkippedBattle final : public Korvane::KorListener {
public:
    explicit SkippedBattle(CombatManager& manager) : manager_(manager) {}

    void actionTurnRound(Korvane::KorCombat& combat, Korvane::KorTeam&, const Korvane::Cards&,
                         const Korvane::List<Korvane::KorAttrChange>&) override {
        combat.SetUseSkillFinish(TeamManager::Instance->id);
    }
    void actionCombatRound(Korvane::KorCombat& combat, const Korvane::Rounds&) override {
        combat.SetRoundFinish(TeamManager::Instance->id);
    }
    void actionCombatResult(Korvane::KorCombat& combat) override {
        if (!std::exchange(hasSkipCombat, true)) manager_.OnLocalResult(NewKorCombatResultAck(combat));
    }
    void KillingResult(int64_t soldierID, int32_t kills) override {
        manager_.CombatSoldierKillingResult[soldierID] += kills;
    }

private:
    CombatManager& manager_;
    bool hasSkipCombat = false;
};

// One who hasn't chosen a name yet is called "0".
std::string ownBattleName() {
    const TeamManager& team = *TeamManager::Instance;
    return split(team.name, ' ') == std::vector<std::string_view>{"0"} ? std::to_string(team.id) : team.name;
}

LineupRows rowsOf(const LineupPtr& lineup) { return lineup ? lineup->Rows() : LineupRows(); }

}  // namespace

LocalBattle::LocalBattle(CombatManager& manager, NFMsg::MsgCombat msg, bool skipped)
    : message(std::move(msg)),
      skipped(skipped),
      tables_(BattleType(message.battleType)),
      combat(message.id, tables_, Korvane::allEffects()),
      manager_(manager) {
    if (skipped)
        listener_ = std::make_unique<SkippedBattle>(manager);
    else
        listener_ = std::make_unique<ShownBattle>(manager);
    combat.listen(*listener_);
}

LocalBattle::~LocalBattle() = default;

bool LocalBattle::Build(const CombatData& row, const std::vector<PartnerPtr>& partners, const FormationInfo* enemy) {
    SetCombatRules(combat, row, message.randomSeed);
    combat.mapRowCount = GameUtils::MapRowCount(row);
    combat.mapColCount = GameUtils::MapColCount(row);
    Korvane::KorTeam& own = *addOwnSide(row, partners).winTeam;
    Korvane::KorTeam& other = *addEnemySide(row, enemy).winTeam;

    const BattleKind& kind = tables_.Kind();
    TeamInfo* store = kind.team ? kind.team() : TeamManager::Instance;
    SetLineUp([store](int id) { return store ? rowsOf(store->GetLineupInfo(id)) : LineupRows(); }, own, other);
    const auto enemyLineup = [&](int id) {
        if (enemy) return rowsOf(TeamManager::Instance->GetLineupInfo(id));
        const bool counts = row.lineUpLevel > 0 && game::row<LineupData>(id);
        return counts ? rowsOf(LineupInfo::NewLineupInfo(id, row.lineUpLevel)) : LineupRows();
    };
    SetLineUp(enemyLineup, other, own);
    return combat.InitCombat();
}

Korvane::KorPlayer& LocalBattle::addSide(std::int64_t id, const std::string& name, int head) {
    Korvane::KorTeam& side = combat.AddTeam(id, combat.teamList.empty());
    SetCombatParamSet(side, CombatParamData::Instance);
    Korvane::KorPlayer& player = combat.AddPlayer(side, id, name);
    player.headID = head;
    return player;
}

// On the computer's side their ids are negated: the same hero may stand on both.
void LocalBattle::addHeroes(Korvane::KorPlayer& player, const std::vector<PartnerPtr>& heroes, bool withSubstitutes) {
    const auto fighterOf = [&](const PartnerInfo& hero) {
        Korvane::KorSoldier& soldier = combat.NewSoldier(player);
        tables_.GetKorSoldier(hero, soldier);
        if (player.playerID == computerId) soldier.soldierID = -soldier.soldierID;
        return &soldier;
    };
    for (const PartnerPtr& hero : heroes) {
        if (!hero) continue;
        Korvane::KorSoldier* soldier = player.soldiers.add(fighterOf(*hero));
        soldier->combatPos = FormationPosOn(combat, soldier->combatPos);
    }
    if (!withSubstitutes) return;
    for (const PartnerPtr& hero : CombatUtils::GetSubstitutesPartner(player.soldiers))
        player.substitutes.add(fighterOf(*hero));
}

Korvane::KorPlayer& LocalBattle::addOwnSide(const CombatData& row, const std::vector<PartnerPtr>& partners) {
    const BattleKind& kind = tables_.Kind();
    Korvane::KorPlayer& player = addSide(TeamManager::Instance->id, ownBattleName(), TeamManager::Instance->Head());
    player.offline = skipped;
    if (kind.teamCards)
        for (const int id : kind.teamCards())
            if (const Korvane::KorSkillData* card = tables_.GetSkill(id, 1)) player.winTeam->skills.add(card);
    addHeroes(player, partners, kind.substitutes);
    if (row.playerMob.empty()) return player;
    player.soldiers.clear();
    for (const IntPair& mob : pairs(row.playerMob))
        if (Korvane::KorSoldier* soldier = tables_.GetKorSoldierByMob(player, mob.second, -(mob.first + 1)))
            player.soldiers.add(soldier)->combatPos = mob.first;
    return player;
}

Korvane::KorPlayer& LocalBattle::addEnemySide(const CombatData& row, const FormationInfo* enemy) {
    Korvane::KorPlayer& player = addSide(computerId, manager_.GetCombatName(row), GameUtils::GetHeadIcon(row));
    for (const int mob : ints(row.subMob))
        if (Korvane::KorSoldier* soldier = tables_.GetKorSoldierByMob(player, mob, 0)) player.substitutes.add(soldier);
    if (enemy && !enemy->mListPos.empty())
        addHeroes(player, enemy->GetPartners(), true);
    else
        addMonsters(player, row);
    return player;
}

// The row says which monster stands on a cell; the message gives it its id.
void LocalBattle::addMonsters(Korvane::KorPlayer& player, const CombatData& row) {
    for (const NFMsg::MsgMob& mob : message.mobs) {
        Korvane::KorSoldier* soldier = tables_.GetKorSoldierByMob(player, valueOf(row.ProtectMobs, mob.pos), mob.id);
        if (!soldier) continue;
        player.soldiers.add(soldier)->combatPos = mob.pos;
        tables_.AddProperties(*soldier, tables_.Kind().mobProperties);
    }
}

void LocalBattle::PlayUnseen() { combat.SetCombatReady(TeamManager::Instance->id); }

NFMsg::KorSettlementAck LocalBattle::Settlement() const {
    NFMsg::KorSettlementAck ack{.combatID = combat.combatID};
    for (const Korvane::KorTeam* side : combat.teamList) {
        ack.teams.push_back(NewMsgTeamSettlementInfo(*side));
        ack.teams.back().name = side->player[0]->name;
    }
    return ack;
}

}  // namespace game
