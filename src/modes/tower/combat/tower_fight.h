// The ways into a fight of the tower.
#pragma once
#include "formation/window/array_rules.h"
#include "modes/tower/jialan_info.h"

namespace game {

// The formation window, on the tower's own formations. `started` runs once the fight is asked for.
void OpenTowerFormation(const JiaLanSubInfo& subStage, std::function<void()> started = {});

// What the automatic mode does after the win of a sub-stage.
int GetNextBattleConfig(int cur);           // one of those that it opens; 0: there is none
Positions GetNextBattleFormation(int cur);  // of the next row, without those who are tired

class JiaLanArrayRules final : public ArrayRules {
public:
    explicit JiaLanArrayRules(const JiaLanSubInfo& subStage) : mJiaLan(subStage) {}

    std::vector<FormationInfo> Formations() const override;
    std::optional<FormationInfo> First() const override;
    bool HasLocks() const override { return false; }
    bool ShowsFightMark(const FormationInfo&) const override { return false; }
    void Switch(const FormationInfo& tapped) override;

    bool Before(const PartnerInfo& a, const PartnerInfo& b) const override;
    HeroLook Look(const PartnerInfo& hero) const override;

    int Maximum() const override { return mJiaLan.MaxPartner(); }
    bool ShowsSizeTip() const override { return false; }
    ArrayVerdict MayPlace(const PartnerInfo& hero, int cell) const override;
    bool IsUnfit(const PartnerInfo& hero) const override;
    bool MayAdopt(const PartnerInfo& hero) const override { return !IsUnfit(hero); }

    void Save() override;
    void Store(const FormationInfo& formation) override;
    bool CheckNormalChange() const override { return false; }
    void Follow(engine::Subscriptions& whileOpen) override;

private:
    bool IsJiaLanBan(const PartnerInfo& hero) const;
    JiaLanSubInfo mJiaLan;
};

}  // namespace game
