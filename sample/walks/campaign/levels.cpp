/*
 * Plays levels of the campaign from the map to their end windows and the rewards that follow. One
 * walk wins a level, collects gold and stars and sweeps an earlier level; one starts from the list
 * of a chapter's stars and goes straight on to the next level; one loses on purpose. What the
 * player sees is checked together with the managers' values and the requests that were sent. The
 * state of the sample player must be set before the step that depends on it, which for the lost
 * fight means before signing in.
 */
#include "sample/server/campaign/levels.h"
#include "campaign/levels/adventure_end_window.h"
#include "campaign/levels/adventure_manager.h"
#include "campaign/map/adventure_map_window.h"
#include "campaign/map/adventure_new_window.h"
#include "campaign/map/adventure_window.h"
#include "campaign/rewards/adventure_gold_windows.h"
#include "campaign/rewards/adventure_reward_window.h"
#include "doors/campaign.h"
#include "player/team_manager.h"
#include "sample/server/player.h"
#include "sample/server/player_state.h"
#include "sample/walks/support/fighting.h"
#include "sample/walks/support/walk.h"

namespace game {

// The map may already be open beneath the loading window, so both conditions are needed before
// anything on it can be tapped.
static void awaitCampaignMap(sample::Play& play) {
    play.until([&] { return play.opened<AdventureMapWindow>() && !play.opened("LoadingWindow"); });
}

WALK(CampaignLevel) {
    const TeamManager& team = *TeamManager::Instance;
    tap("scene:adventure");
    awaitCampaignMap(*this);
    station("map");
    // The gold can't be collected yet. The win below changes that.
    MUST(!canTap("AdventureNewWindow/gold"));
    // The second point refuses with a notice for now; the same tap opens it after the win.
    tap("AdventureMapWindow/1-2/point");
    MUST(seesNotice(3006));
    tap("AdventureMapWindow/1-1/point");
    tap("AdventureUI10105");
    station("level");
    tap("AdventurePageUI/fight");
    station("ArrayWindow", "formation");
    tap("ArrayWindow/ok");
    sample::fightToEnd(*this);
    const AdventureEndWindow& end = station<AdventureEndWindow>("victory");
    MUST_EQ(end.mTrCombatFlag->name(), "adventure10105-1");
    MUST(!canTap(end.mTrNext));  // the point ends here
    tap("AdventureEndWindow/close");

    const AdventureGoldUpWindow& rise = station<AdventureGoldUpWindow>("more-gold");
    MUST_EQ(rise.mLab1->text() + " " + rise.mLab2->text(), "500 700");
    seconds(1);
    tap(Vec2(40, 40));
    // Taken after the rise was shown and before collecting, so that the difference is the new
    // amount, 700, and not the old 500.
    const int gold = team.Gold();
    tap("AdventureNewWindow/gold");
    station<AdventureGoldWindow>("daily-gold");
    tap("AdventureGoldWindow/collect");
    UNTIL(team.Gold() == gold + 700);

    tap("AdventureNewWindow/stars");
    station<AdventureRewardWindow>("star-reward");
    tap("AdventureRewardWindow/claim");
    station("PrizeWindow", "claimed");
    tap(Vec2(40, 40));
    // The reward can be claimed once; the button must be dead while the window is still open.
    MUST(!canTap("AdventureRewardWindow/claim"));
    tap("AdventureRewardWindow/close");

    tap("AdventureMapWindow/1-2/point");
    station("second-point");
    MUST(canTap("AdventureUI10106"));
    tap("AdventureNewWindow/close");
    tap("AdventureMapWindow/1-1/point");
    tap("AdventureUI10101");
    // Each tap is one sweep. The fight above was on level 10105, so the day's count of 10101 comes
    // from these two alone.
    tap("AdventurePageUI/sweep");
    tap("AdventurePageUI/sweep");
    UNTIL(sees("Sweep 2"));
    station("swept");
    MUST_EQ(AdventureManager::Instance->FindAdventureInfo(10101)->dayCount, 2);
    // The first close leaves the point, the second the campaign.
    tap("AdventureNewWindow/close");
    tap("AdventureNewWindow/close");
    UNTIL(opened("MainWindow") && !opened("LoadingWindow"));
}

// A fight that was begun in the list of a chapter's stars ends there. The server computes these.
WALK(CampaignStars) {
    player().of<sample::Campaign>().fightsHere = true;
    tap("scene:adventure");
    tap("AdventureNewWindow/diff");
    // The harder mode can be looked at while it is locked; only its points refuse, with the name
    // of what must be cleared.
    station("locked-mode");
    tap("AdventureMapWindow/1-1/point");
    MUST(sees("Clear Green Hollow (Normal) first."));
    tap("AdventureNewWindow/normal");
    tap("AdventureNewWindow/stars");
    tap("AdventureRewardWindow/earn");
    station<AdventureStarWindow>("chapters");
    MUST(sees("(12/60)"));
    tap("AdventureStarWindow/AdventureSelectUI");
    tap("AdventureWindow/AdventureUI10102");
    station<AdventureWindow>("levels");
    tap("AdventureWindow/fight");
    tap("ArrayWindow/ok");
    sample::fightToEnd(*this);
    // Goes from the end of 10102 to the formation for 10103 without the map in between, which the
    // last request sent confirms.
    tap("AdventureEndWindow/next");
    tap("ArrayWindow/ok");
    // The first fight's end window has to be gone, or it could be taken for the end of the second.
    UNTIL(!opened<AdventureEndWindow>());
    sample::fightToEnd(*this);
    MUST_EQ(sent<NFMsg::AdventureCombatReq>().back().config, 10103);
    tap("AdventureEndWindow/close");
    awaitCampaignMap(*this);
    // The way back leads to the list where the first fight was begun, not to the bare map.
    station<AdventureWindow>("back");
    tap("AdventureWindow/close");
    UNTIL(!opened<AdventureWindow>());
}

WALK_FROM_START(CampaignDefeat) {
    auto& state = player().of<sample::PlayerState>();
    // With 10308 as the last level reached, 10309 is the next one open to the link. The heroes
    // drop to level and star 1 so that they lose there.
    state.user.ad_level = 10308;
    for (NFMsg::MsgPartner& hero : state.partners) hero.level = hero.star = 1;
    signIn();
    Door::OpenCampaignAt(1, 10309);
    awaitCampaignMap(*this);
    station("linked");
    MUST(canTap("AdventureUI10306"));  // of the level's own point
    tap("AdventurePageUI/fight");
    tap("ArrayWindow/ok");
    sample::fightToEnd(*this);
    station<AdventureEndWindow>("defeat");
    // The walk fights once, so the first report is the one for this defeat. It must name three
    // dead.
    const NFMsg::AdventureResultReq report = sent<NFMsg::AdventureResultReq>().at(0);
    MUST(!report.win && report.dier.size() == 3);
    tap("AdventureEndWindow/array");
    station("ArrayWindow", "formation");
}

}  // namespace game
