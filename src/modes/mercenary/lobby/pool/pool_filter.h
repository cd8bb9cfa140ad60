// The career and quality buttons beside a pool of heroes.
#pragma once
#include "modes/mercenary/lobby/choice_tabs.h"
#include "ui/widgets/career_race_ui.h"

namespace game {

struct PartnerData;

// Quality 0 and career 0 are all. The best come first.
std::vector<const PartnerData*> FilterPool(const std::vector<int>& heroes, int quality, int career);

class PoolFilter {
public:
    void Init(const std::vector<Handle<CareerRaceUI>>& careers, const std::vector<Handle<SimpleBtn>>& qualities,
              int firstQuality, std::function<void()> changed);
    void Reset();  // without telling of a change
    int Quality() const { return qualities_.Chosen(); }
    std::vector<const PartnerData*> Apply(const std::vector<int>& heroes) const {
        return FilterPool(heroes, Quality(), nowCareer);
    }

private:
    void OnChooseCareer(int career), selectCareer(int career);

    std::vector<Handle<CareerRaceUI>> careers_;
    ChoiceTabs qualities_;
    std::function<void()> changed_;
    int firstQuality_ = 0, nowCareer = CareerRaceUI::all;
};

void WireCareerButtons(const std::vector<Handle<CareerRaceUI>>& buttons, const std::function<void(int)>& chosen);

}  // namespace game
