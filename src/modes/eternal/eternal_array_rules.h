// The formation window for the expedition's three teams: five heroes each, who keep their wounds.
#pragma once
#include "formation/window/array_rules.h"

namespace game {

class EternalArrayRules : public ArrayRules {
public:
    static void Open(int team, std::function<void()> confirmed = {});

    std::string NameOf(const FormationInfo& formation) const override;
    ArrayButtons Buttons() const override;

    std::vector<FormationInfo> Formations() const override;
    std::optional<FormationInfo> First() const override;
    bool HasSeveralTeams() const override { return true; }
    bool HasLocks() const override { return false; }
    bool ShowsFightMark(const FormationInfo&) const override { return false; }

    bool Before(const PartnerInfo& a, const PartnerInfo& b) const override;
    HeroLook Look(const PartnerInfo& hero) const override;

    int Maximum() const override;
    bool ShowsSizeTip() const override { return false; }
    ArrayVerdict MayPlace(const PartnerInfo& hero, int cell) const override;

    bool ChoosesHeroes() const override { return true; }
    bool ShowsHpOnGrid() const override { return true; }
    std::optional<int> HpRate(const PartnerInfo& hero) const override;
    std::array<IntPair, 2> Items() const override;
    void UseItem(const PartnerInfo& hero, int item) override;

    void Confirm() override;
    bool CheckNormalChange() const override;
    void Follow(engine::Subscriptions& whileOpen) override;

protected:
    void SaveAtClose() override;
};

}  // namespace game
