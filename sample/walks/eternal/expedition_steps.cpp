#include "sample/walks/eternal/expedition_steps.h"

#include "modes/eternal/map/eternal_combat_window.h"
#include "sample/server/eternal/expedition.h"
#include "sample/server/hero/heroes.h"

namespace sample {

game::EternalCombatWindow& awaitExpeditionMap(Play& play) {
    play.frames(2);
    play.until([&] {
        const auto* map = play.opened<game::EternalCombatWindow>();
        return map && !map->IsMoving() && !play.opened("LoadingWindow");
    });
    return play.window<game::EternalCombatWindow>();
}

void resumeExpedition(Play& play, int reached, const std::function<void(NFMsg::MsgEternalCity&)>& change) {
    NFMsg::MsgEternalCity& run = beginEternalRun(play.player(), 1);
    for (int i = 1; i < reached; ++i) run.maps[std::size_t(i)].isfinish = 1;
    run.teams[0].girdCig = run.maps[std::size_t(reached - 1)].configid;
    for (const auto& [hero, cell] : {std::pair(1001, 2), {1002, 12}, {1003, 16}, {1005, 6}, {1015, 1}}) {
        run.formations[0].formation.push_back({.pos = cell, .partnerid = heroId(hero)});
        std::ranges::find(run.partners, heroId(hero), &NFMsg::MsgEternalCityPartner::partnerid)->teamid = 1;
    }
    if (change) change(run);
    play.tap("scene:yongheng");
    play.tap("EternalCombatPage/start");
    awaitExpeditionMap(play);
}

void sendTeam(Play& play, int checkpoint, int team) {
    play.tap(engine::join("MapGirdUI_", checkpoint));
    play.tap(engine::join("EcitySelectWindow/", team));
}

}  // namespace sample
