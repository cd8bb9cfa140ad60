// Whoever signs in again finds the red dots that were there.
#include "core/game_setting.h"
#include "player/city_event.h"
#include "player/team_manager.h"
#include "start/stage/exits.h"
#include "support/game.h"

namespace game {
namespace {

std::set<CityEventType> litDots() {
    std::set<CityEventType> lit;
    for (int type = 0; type <= int(CityEventType::UpTask); ++type)
        if (TeamManager::Instance->GetDotShow(CityEventType(type))) lit.insert(CityEventType(type));
    return lit;
}

struct RedDots : testing::TestWithParam<const char*> {};

TEST_P(RedDots, AreThereAfterTheNextSignIn) {
    const auto walk = sample::Walk::all().at(GetParam())();
    walk->play();
    const std::set<CityEventType> before = litDots();
    GameSetting::KorvanePrivacyPolicy = false;  // the short way in begins at the consent
    GameUtils::GotoLogin();
    walk->signIn();
    walk->frames();
    const std::set<CityEventType> after = litDots();
    for (const CityEventType dot : before) EXPECT_TRUE(after.contains(dot)) << "type " << int(dot);
}

// Together they light almost all.
INSTANTIATE_TEST_SUITE_P(Walks, RedDots,
                         testing::Values("ArenaClimb", "FunGameDraftAndFight", "KingdomStronghold", "LegendChallenge",
                                         "MercenaryEndless", "TeamDungeonLed"));

}  // namespace
}  // namespace game
