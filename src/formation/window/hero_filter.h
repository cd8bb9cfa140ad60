// The career buttons and the race filter beside a hero list. The hero window steps through the same choice.
#pragma once
#include "model/fwd.h"
#include "ui/widgets/career_race_ui.h"

namespace game {

class HeroFilter {
public:
    void Init(const std::vector<engine::Handle<CareerRaceUI>>& buttons, std::function<void()> changed);
    int Career() const { return mCareer; }
    void SetCareer(int career);  // without telling of a change
    void ChooseRaces();          // for the race button
    void Apply(std::vector<PartnerPtr>& heroes) const;
    bool secondTapClears = true;

private:
    void OnChooseCareer(int career);
    void RefreshCareer() const;

    std::vector<engine::Handle<CareerRaceUI>> buttons_;
    std::function<void()> changed_;
    int mCareer = CareerRaceUI::all;
};

}  // namespace game
