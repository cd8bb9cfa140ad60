// For the walks and tests of the run for two.
#pragma once
#include "modes/mercenary/pair/hall/mercenary_match_window.h"
#include "modes/mercenary/pair/pm_window.h"
#include "sample/walks/support/play.h"
namespace sample {

inline void enterPairHall(Play& play) {
    play.tap("scene:mercenary");
    play.tap("MercenaryPrePage/pair");
    play.tap("MercenaryOnlineCombatPage/challenge");
    play.window<game::MercenaryMatchWindow>();
}

inline void invitePartner(Play& play) {
    play.tap("MercenaryMatchWindow/seek");
    play.tap("PmHallPlayerUI#0/invite");
}

inline game::PmWindow& beginPairRun(Play& play) {
    play.tap("MercenaryMatchWindow/ready");
    return play.window<game::PmWindow>();
}

}  // namespace sample
