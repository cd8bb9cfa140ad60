// A battle that the client computes: the engine, and what it needs around it.
#pragma once
#include "battle/engine/api.h"
#include "battle/play/control/local/combat_utils.h"
#include "schema/battle.wire.h"
#include "schema/battle_setup.wire.h"

namespace game {

class CombatManager;

class LocalBattle {
public:
    LocalBattle(CombatManager& manager, NFMsg::MsgCombat message, bool skipped);
    ~LocalBattle();

    // Sets up both sides. `enemy`: the player's own heroes in place of the monsters. False: no battle can be made of
    // it.
    bool Build(const CombatData& row, const std::vector<PartnerPtr>& partners, const FormationInfo* enemy);
    void PlayUnseen();
    NFMsg::KorSettlementAck Settlement() const;

    const NFMsg::MsgCombat message;
    const bool skipped;

private:
    const CombatUtils tables_;

public:
    Korvane::KorCombat combat;

private:
    Korvane::KorPlayer& addSide(std::int64_t id, const std::string& name, int head);
    void addHeroes(Korvane::KorPlayer& player, const std::vector<PartnerPtr>& heroes, bool withSubstitutes);
    Korvane::KorPlayer& addOwnSide(const CombatData& row, const std::vector<PartnerPtr>& partners);
    Korvane::KorPlayer& addEnemySide(const CombatData& row, const FormationInfo* enemy);
    void addMonsters(Korvane::KorPlayer& player, const CombatData& row);

    CombatManager& manager_;
    std::unique_ptr<Korvane::KorListener> listener_;
};

}  // namespace game
