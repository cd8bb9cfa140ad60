// Whoever signs out, from wherever, leaves nothing behind for the next player.
#include "campaign/levels/adventure_helper.h"
#include "items/equipment/forge_run.h"
#include "modes/tower/jialan_window.h"
#include "player/team_manager.h"
#include "schema/login.wire.h"
#include "start/stage/loading_window.h"
#include "support/game.h"
#include "tests/app/mishaps.h"
#include "ui/notice/toasts.h"
#include "ui/wait_for_loading_window.h"

namespace game {
namespace {

struct Visit {
    StageType stage;
    const char* walk;  // that comes there
};
void PrintTo(const Visit& visit, std::ostream* out) { *out << ToString(visit.stage); }

constexpr Visit visits[] = {
    {StageType::CombatStage, "BattleOnServer"},
    {StageType::TownStage, "CityStroll"},
    {StageType::MercenaryStage, "MercenaryRunWon"},
    {StageType::PubStage, "TavernRecruits"},
    {StageType::EternalStage, "EternalFirstSteps"},
    {StageType::PmStage, "PairVanguard"},
    {StageType::KingdomStage, "KingdomMapExpedition"},
    {StageType::KingdomShikongStage, "KingdomMapExpedition"},
    {StageType::JiaLanStage, "TowerClimb"},
    {StageType::ChristmasStage, "WinterMatch"},
    {StageType::YuanDanStage, "NewYearBoss"},
    {StageType::RoamStage, "RoamingOnFoot"},
    {StageType::CompetitionStage, "CompetitionMatch"},
    {StageType::StrongholdStage, "KingdomStronghold"},
    {StageType::SilentStage, "SilentTowerRun"},
    {StageType::AdventureStage, "CampaignLevel"},
    {StageType::FunGameStage, "FunGameDraftAndFight"},
    {StageType::FunGamePubStage, "FunGameDraftAndFight"},
    {StageType::GoddessStage, "GoddessFloorWon"},
};

struct SignOut : testing::TestWithParam<Visit> {};

TEST_P(SignOut, WhileItLoadsAndWhileItRuns) {
    const Welcome fresh = Welcome::OnFreshClient();
    for (const bool loading : {true, false}) {
        SCOPED_TRACE(loading ? "loading" : "running");
        const auto walk = sample::Walk::all().at(GetParam().walk)();
        int frames = 0;
        const auto due = [&] {
            if (GetCurStageType() != GetParam().stage) return false;
            return loading || (!walk->opened<LoadingWindow>() && ++frames == 10);
        };
        EXPECT_TRUE(Interrupt(*walk, due, [&] { EXPECT_EQ(Welcome::AfterSignOut(*walk).differenceTo(fresh), ""); }));
    }
}

INSTANTIATE_TEST_SUITE_P(From, SignOut, testing::ValuesIn(visits));

using SignOutByTheServer = Game;
TEST_F(SignOutByTheServer, IsToldThoughTheSceneChanges) {
    TeamManager::Instance->ChangeStage(StageType::PubStage);
    receive(NFMsg::KickLogoutAck{});
    for (sample::Session* session : server().sessions()) session->ending = true;
    seconds(5);
    confirm();
    UNTIL(GetCurStageType() == StageType::LaunchStage);
}

TEST(SignOutOfTheCity, ForgetsWhatThePlayerChoseAndWhatWaitedForHim) {
    const Welcome fresh = Welcome::OnFreshClient();
    sample::Play play;
    Line line(play);
    play.signIn();
    play.swipe(engine::Vec2(640, 400), {200, 0});
    play.tap("MainWindow/fold");
    ForgeRun::fastSpeed = true;
    JiaLanStage::itemId = 15;
    AdventureHelper::Instance().mNowMode = AdventureMode(2);
    const auto held = GameNotice::HoldToasts();
    GameNotice::ShowAttributeNotice("Attack +1", "");
    line.cut(Line::Loss::Requests);
    play.window<WaitForLoadingWindow>();  // and the client is about to sign him in again
    EXPECT_EQ(Welcome::AfterSignOut(play).differenceTo(fresh), "");
}

}  // namespace
}  // namespace game
