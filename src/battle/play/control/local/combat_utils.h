// Makes the engine's fighters of the client's heroes and monsters, and is the engine's way to the design tables.
#pragma once
#include <functional>

#include "battle/play/records/table_host.h"
#include "model/fwd.h"

namespace game {

enum class BattleType;
struct BattleKind;

class CombatUtils final : public TableHost {
public:
    explicit CombatUtils(BattleType type) : type_(type) {}
    const BattleKind& Kind() const;

    void GetKorSoldier(const PartnerInfo& hero, Korvane::KorSoldier& out) const;
    // In none of the player's lists yet. None: there is no such monster.
    Korvane::KorSoldier* GetKorSoldierByMob(Korvane::KorPlayer& player, int mobID, std::int64_t soldierID) const;
    bool GetSoldier(int32_t mobID, int32_t level, Korvane::KorSoldier& out) const override;
    void AddProperties(Korvane::KorSoldier& soldier, const std::function<std::vector<int>()>& propertyRows) const;

    // The player's heroes whom the abilities of these fighters may call in.
    static std::vector<PartnerPtr> GetSubstitutesPartner(const Korvane::Soldiers& fighters);

private:
    const BuffData* buffRow(int id) const override;
    const PropertyData* propertyRow(int id) const override;
    std::optional<Korvane::KorSkillData> makeSkill(int id, int level) const override;

    void addAbilities(const PartnerInfo& hero, Korvane::KorSoldier& out) const;
    void UpdateAssistAbility(Korvane::KorAbilityData& ability, const std::vector<AbilityPtr>& abilities) const;
    void UpdateAssistSkill(Korvane::KorSkillData& card, const std::vector<SkillPtr>& skills) const;

    BattleType type_;
};

}  // namespace game
