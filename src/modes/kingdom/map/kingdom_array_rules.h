// The formation window on the kingdom map: for the six formations from which teams are sent, or for one team that is
// on the map already, whose heroes may change places and be healed.
#pragma once
#include "formation/window/array_rules.h"

namespace game {

class KingdomArrayRules final : public ArrayRules {
public:
    using Chosen = std::function<bool(const FormationInfo&)>;  // true: the window closes
    // Without a formation: the first one whose team is at home.
    static void Open(std::optional<FormationInfo> first, std::int64_t team, Chosen chosen);
    KingdomArrayRules(std::optional<FormationInfo> first, std::int64_t team)
        : first_(std::move(first)), team_id(team) {}

    std::string NameOf(const FormationInfo& formation) const override;
    ArrayButtons Buttons() const override;
    std::vector<FormationInfo> Formations() const override;
    std::optional<FormationInfo> First() const override;
    bool HasLocks() const override { return false; }
    bool ShowsFightMark(const FormationInfo& formation) const override;

    bool Lists(const PartnerInfo& hero) const override;
    bool Before(const PartnerInfo& a, const PartnerInfo& b) const override;
    HeroLook Look(const PartnerInfo& hero) const override;
    ArrayVerdict MayPlace(const PartnerInfo& hero, int cell) const override;
    ArrayVerdict MayRemove(const PartnerInfo& hero) const override;
    bool IsUnfit(const PartnerInfo& hero) const override;
    bool CanDrag() const override { return !isAway(); }

    bool ChoosesHeroes() const override { return true; }
    std::optional<int> HpRate(const PartnerInfo& hero) const override;
    std::array<IntPair, 2> Items() const override;
    void UseItem(const PartnerInfo& hero, int item) override;

    void Save() override;
    void Store(const FormationInfo& formation) override;
    bool CheckNormalChange() const override { return false; }
    void Follow(engine::Subscriptions& whileOpen) override;

private:
    bool onMap() const { return team_id > 0; }
    bool isAway() const;  // the edited formation's team has been sent

    std::optional<FormationInfo> first_;
    std::int64_t team_id;
};

}  // namespace game
