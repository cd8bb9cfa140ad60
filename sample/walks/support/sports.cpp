#include "sample/walks/support/sports.h"

#include "modes/arena/hub/sports_combat_page.h"
#include "sample/walks/support/play.h"

namespace sample {

void enterSport(Play& play, game::SportsType mode) {
    if (!play.opened<game::SportsWindow>()) play.tap("scene:arena");
    play.window<game::SportsWindow>();
    play.frames(2);
    const auto& carousel =
        *dynamic_cast<game::SportsCombatPage&>(*play.window<game::SportsWindow>().GetCurPage()).mScroll;
    int wanted = 0;
    while (*carousel.item(wanted)->Data().as<game::SportsType>() != mode) ++wanted;
    for (int at = carousel.centered()->CurIndex(); at != wanted;) play.tap(carousel.item(at += wanted < at ? -1 : 1));
    play.tap(carousel.centered());
}

}  // namespace sample
