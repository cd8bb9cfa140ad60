// What both formation windows do alike: ArrayWindow with its ArrayRules, and ModeArrayWindow.
#pragma once
#include <functional>

#include "formation/window/hero_look.h"
#include "model/formation/formation_set.h"
#include "model/fwd.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

class HeroFilter;

using HeroById = std::function<PartnerPtr(std::int64_t id)>;  // none: he isn't there any more

// ---- placing
constexpr int teamIsFullNotice = 3015;
// He would be one too many. Where a newcomer may replace somebody, `cell` is where he comes to.
bool IsFullFor(FormationSet teams, int team, std::int64_t hero, int limit, int cell = FormationSet::offGrid);
std::vector<PartnerPtr> HeroesOn(const Positions& positions, const HeroById& find);
// Without the missing, and those who may not come.
Positions Admitted(Positions positions, const HeroById& find, const std::function<bool(const PartnerInfo&)>& mayCome);

// ---- the hero list
bool StrongerFirst(const PartnerInfo& a, const PartnerInfo& b);  // level, stars, quality, config id
void InitHeroList(BetterScrollView& list, const std::function<HeroLook(const PartnerInfo&)>& look,
                  const std::function<void(const PartnerPtr&)>& tapped);
void ShowHeroes(BetterScrollView& list, engine::Object& nobody, const HeroFilter& filter,
                std::vector<PartnerPtr> heroes);

// ---- the drawer of saved formations
void InitDrawer(BetterScrollView& list, const std::function<void(const FormationInfo&)>& chosen);
void ShowDrawer(engine::Object* drawer, BetterScrollView& list, bool show, bool atOnce = false);
bool IsDrawerShut(const engine::Object& drawer);

}  // namespace game
