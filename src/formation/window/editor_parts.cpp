#include "formation/window/editor_parts.h"

#include "formation/window/array_cells.h"
#include "formation/window/hero_filter.h"
#include "model/hero/partner_info.h"
#include "player/team_manager.h"
#include "ui/motion/slide.h"

namespace game {

// ---- placing

bool IsFullFor(FormationSet teams, int team, std::int64_t hero, int limit, int cell) {
    return !teams.Place(team, hero, cell, limit);  // tried on a copy
}

std::vector<PartnerPtr> HeroesOn(const Positions& positions, const HeroById& find) {
    std::vector<PartnerPtr> heroes;
    for (const NFMsg::MsgFormationPos& one : positions)
        if (PartnerPtr hero = find(one.partnerid)) heroes.push_back(std::move(hero));
    return heroes;
}

Positions Admitted(Positions positions, const HeroById& find, const std::function<bool(const PartnerInfo&)>& mayCome) {
    std::erase_if(positions, [&](const NFMsg::MsgFormationPos& one) {
        const PartnerPtr hero = find(one.partnerid);
        return !hero || !mayCome(*hero);
    });
    return positions;
}

// ---- the hero list

bool StrongerFirst(const PartnerInfo& a, const PartnerInfo& b) {
    const auto rank = [](const PartnerInfo& hero) {
        return std::tuple(hero.Level(), hero.Star(), hero.Quality(), -hero.ConfigID());
    };
    return rank(a) > rank(b);
}

void InitHeroList(BetterScrollView& list, const std::function<HeroLook(const PartnerInfo&)>& look,
                  const std::function<void(const PartnerPtr&)>& tapped) {
    list.WireCells<ArrayPartnerUI>([&list, look, tapped](ArrayPartnerUI& cell) {
        cell.look = look;
        cell.actionClickPartner = tapped;
        list.RefreshCurrent(true);
    });
}

void ShowHeroes(BetterScrollView& list, engine::Object& nobody, const HeroFilter& filter,
                std::vector<PartnerPtr> heroes) {
    filter.Apply(heroes);
    list.ShowList(heroes);
    nobody.setActive(heroes.empty());
}

// ---- the drawer of saved formations

static constexpr float drawerShown = -65, drawerHidden = -400;

void InitDrawer(BetterScrollView& list, const std::function<void(const FormationInfo&)>& chosen) {
    list.WireCells<ArrayFormationSelectUI>(
        [chosen](ArrayFormationSelectUI& cell) { cell.actionClickFormation = chosen; });
}

void ShowDrawer(engine::Object* drawer, BetterScrollView& list, bool show, bool atOnce) {
    if (show) list.ShowList(TeamManager::Instance->GetAllFormationInfo());
    const float y = show ? drawerShown : drawerHidden;
    atOnce ? PlaceY(drawer, y) : SlideY(drawer, y);
}

bool IsDrawerShut(const engine::Object& drawer) { return std::abs(drawer.localPosition().y - drawerHidden) < 1; }

}  // namespace game
