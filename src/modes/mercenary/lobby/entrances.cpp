// Where the mercenaries' house and the tasks' links to a run lead.
#include "kit/entrances.h"
#include "doors/mercenary.h"
#include "doors/mercenary_lobby.h"
#include "doors/tutorial.h"
#include "player/endless_state.h"
#include "player/team_manager.h"
#include "ui/await_answer.h"

namespace game {

namespace {

void openMercenaries() {
    EndlessState& runs = *TeamManager::Instance->endless;
    AwaitAnswer(runs.actionQueryMercenary, [] {
        if (!Door::HasMercenaryRun()) return Door::OpenMercenarySelect();
        Door::IsMercenaryRunEndless() ? Door::OpenMercenaryEndless()
                                      : Door::OpenMercenaryStart(Door::MercenaryRunDifficulty());
    });
    runs.QueryMercenary();
}

const Entrance mercenaryEntrances[] = {
    {CityUIType::mercenary,
     [] {
         constexpr int tutorialOfTheRun = 2;
         Door::IsTutorialEnd(tutorialOfTheRun) ? openMercenaries() : Door::StartFirstMercenaryRun();
     }},
    {LinkType::MercenaryCombat,
     [](int run) {
         constexpr int endless = 1;
         run == endless ? Door::OpenMercenaryEndless() : Door::OpenMercenaryReady(true);
     },
     FunType::mercenary}};

}  // namespace

}  // namespace game
