// A lost fight's result names windows that help. All in them works there, and their way back leads to the result again.
#include "campaign/levels/adventure_end_window.h"
#include "doors/arena.h"
#include "doors/campaign.h"
#include "doors/hero.h"
#include "doors/mercenary_lobby.h"
#include "kit/results/challenge_fail_text_ui.h"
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
#include "tests/app/mishaps.h"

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

struct AfterALostFight : Game {
    AfterALostFight() {
        Door::OpenCampaignAt(1, 10105);
        tap("AdventurePageUI/fight");
        tap("ArrayWindow/ok");
        sample::awaitOwnTurn(*this);
        GiveUpBattle(*this);
        window<AdventureEndWindow>();
    }
};

TEST_F(AfterALostFight, AdviceKeepsTheStatistics) {
    constexpr int anyAdvice = 5053151, go = 410050;
    ChallengeFailTextUI* line = nullptr;
    UNTIL(line = window<AdventureEndWindow>().object().getInChildren<ChallengeFailTextUI>());
    line->SetText(anyAdvice, int(AdviceLink::mail), go);
    tap(line->mTrBtn);
    tap("MailWindow/close");
    tap("AdventureEndWindow/statistics");
    UNTIL(sees("%)"));
}

TEST_F(AfterALostFight, AHeroShowsHisArtwork) {
    Door::OpenPartner(TeamManager::Instance->GetPartnerByConfigID(1001));
    tap("PartnerWindow/artwork");
    window("PartnerTextureWindow");
}

TEST_F(AfterALostFight, ASkippedOneTellsItsResult) {
    Door::OpenArena();
    for (const char* button : {"ArenaCombatPage/skip", "ArenaCombatPage/challenge", "ArrayWindow/ok"}) tap(button);
    window("ArenaEndWindow");
    EXPECT_FALSE(opened("ArenaWaitWindow"));
}

TEST_F(AfterALostFight, AReplayBegins) {
    Door::OpenArena();
    for (const char* button : {"ArenaWindow/ArenaHistory", "ArenaHistoryPage/replay"}) tap(button);
    window("BattleWindow");
}

TEST_F(AfterALostFight, ARunBegins) {
    Door::OpenMercenaryReady(true);
    for (const char* button : {"MercenaryStartPage/start", "FateSelectWindow/ok"}) tap(button);
    UNTIL(GetCurStageType() == StageType::MercenaryStage);
}

}  // namespace
}  // namespace game
