// The formation window before an attack: eight teams at once, of heroes who haven't fought in this war.
#pragma once
#include "formation/window/array_rules.h"

namespace game {

class StrongholdAttackRules : public ArrayRules {
public:
    std::string NameOf(const FormationInfo& formation) const override;
    std::string EditedName() const override;
    ArrayButtons Buttons() const override;

    std::vector<FormationInfo> Formations() const override;
    std::optional<FormationInfo> First() const override { return std::nullopt; }
    bool HasSeveralTeams() const override { return true; }
    bool ShowsFightMark(const FormationInfo&) const override { return false; }

    bool Before(const PartnerInfo& a, const PartnerInfo& b) const override;
    HeroLook Look(const PartnerInfo& hero) const override;
    int ShownMaximum() const override;
    ArrayVerdict MayPlace(const PartnerInfo& hero, int cell) const override;
    bool IsUnfit(const PartnerInfo& hero) const override;
    bool MayAdopt(const PartnerInfo& hero) const override { return !IsUnfit(hero); }

    void Confirm() override;
    void Save() override;
    bool CheckNormalChange() const override { return false; }
    void Follow(engine::Subscriptions&) override {}  // the player's saved formations are none of these
};

}  // namespace game
