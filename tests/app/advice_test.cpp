// A lost fight's result names windows that help. Their way back leads to the result again.
#include "campaign/levels/adventure_end_window.h"
#include "doors/campaign.h"
#include "doors/hero.h"
#include "modes/eternal/results/eternal_result_window.h"
#include "modes/kingdom/map/dialogs/kingdom_combat_end_window.h"
#include "modes/origin/origin_end_window.h"
#include "modes/silent/tower/run_results.h"
#include "modes/tower/combat/jialan_end_window.h"
#include "modes/trials/brave_end_window.h"
#include "player/team_manager.h"
#include "sample/server/battle/battles.h"
#include "sample/server/rivals.h"
#include "sample/walks/support/fighting.h"
#include "social/mentor/graduate_end_window.h"
#include "support/game.h"

namespace game {
namespace {

struct Advice : Game {
    template <class W> void leadsBackTo(bool usenode = false) {
        UIManager& windows = *UIManager::Instance();
        windows.Open("MainWindow");
        windows.ClearOpStack();
        windows.RecordCurrentNode("townUI");  // as on the way into the battle
        windows.CloseAllWnd();
        windows.OpenWindowByParam<W>({}, usenode);
        seconds(1);
        Door::OpenPartnerBook();
        tap("PartnerBookWindow/close");
        seconds(1);
        EXPECT_TRUE(canTap(engine::join(W::kind, "/close")) && !opened("MainWindow")) << W::kind;
    }
};

TEST_F(Advice, LeadsBackToTheResult) {
    constexpr int versusPlayer = 2;
    sample::fight(
        *server().sessions().front(),
        {.combat = versusPlayer, .first = sample::playerSide(player()), .second = sample::rivalSide(sample::rival(20))},
        {});
    sample::fightToEnd(*this);
    leadsBackTo<AdventureEndWindow>(true);
    leadsBackTo<BraveEndWindow>(true);
    leadsBackTo<OriginEndWindow>(true);
    leadsBackTo<JiaLanEndWindow>(true);
    leadsBackTo<EternalResultWindow>();
    leadsBackTo<SilentCombatEndWindow>();
    leadsBackTo<KingdomCombatEndWindow>();
    leadsBackTo<GraduateEndWindow>();
}

TEST_F(Advice, ShowsAHeroWithHisArtwork) {
    Door::OpenCampaignAt(1, 10105);
    tap("AdventurePageUI/fight");
    tap("ArrayWindow/ok");
    sample::fightToEnd(*this);
    window<AdventureEndWindow>();
    Door::OpenPartner(TeamManager::Instance->GetPartnerByConfigID(1001));
    tap("PartnerWindow/artwork");
    window("PartnerTextureWindow");
}

}  // namespace
}  // namespace game
