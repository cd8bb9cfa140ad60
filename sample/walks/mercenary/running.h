// A player's hands in a mercenary run, for its walks and tests.
#pragma once
#include "engine/base/log.h"
#include "model/hero/partner_info.h"
#include "modes/mercenary/run/mercenary_manager.h"
#include "modes/mercenary/run/shop/mercenary_shop_window.h"
#include "modes/mercenary/run/team/mercenary_window.h"
#include "sample/walks/formation/grid.h"
#include "sample/walks/support/play.h"

namespace sample {

inline std::string runHeroCell(int config) { return engine::join("MercenaryTeamUI", config, "/root"); }

// Gives the kind of hero that was on offer.
inline int hireOffer(Play& play, int slot) {
    const game::MercenaryManager& run = *game::MercenaryManager::Instance;
    play.window<game::MercenaryShopWindow>();
    const int config = run.ShopOffers().at(std::size_t(slot));
    play.tap(engine::join("offers/", slot, "/hire"));
    play.UNTIL(run.ShopOffers()[std::size_t(slot)] == 0);
    return config;
}

inline game::MercenaryWindow& leaveRunShop(Play& play) {
    play.tap("MercenaryShopWindow/close");
    return play.window<game::MercenaryWindow>();
}

inline void placeRunHero(Play& play, int config, int cell) {
    play.drag(runHeroCell(config), gridCell(*play.window<game::MercenaryWindow>().mFormationUI, cell));
    play.UNTIL(game::MercenaryManager::Instance->GetPartnerByConfigID(config)->Formation() == cell);
}

}  // namespace sample
