// The engine's tables and fighters, from the rows as the server reads them. A hero's stats are those of its own row,
// its level and its stars.
#pragma once
#include "battle/play/records/table_host.h"
#include "sample/server/battle/sides.h"

namespace sample {

class BattleTables final : public game::TableHost {
public:
    void addSide(Korvane::KorCombat& combat, const Side& side) const;
    void addLineups(const Side& side, Korvane::KorTeam& own, Korvane::KorTeam& other) const;  // their bonuses
    bool GetSoldier(int32_t mobID, int32_t level, Korvane::KorSoldier& out) const override;

private:
    const game::BuffData* buffRow(int id) const override;
    const game::PropertyData* propertyRow(int id) const override;
    std::optional<Korvane::KorSkillData> makeSkill(int id, int level) const override;

    bool makeHero(const NFMsg::MsgPartner& hero, const Side& side, Korvane::KorSoldier& out) const;
    void addStats(int property, Korvane::KorSoldier& out, int percent = 100) const;
    void addAbility(int id, int level, Korvane::KorSoldier& out) const;
};

}  // namespace sample
