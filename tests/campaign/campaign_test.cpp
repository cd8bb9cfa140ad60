#include "doors/campaign.h"
#include "battle/play/screen/battle_window.h"
#include "campaign/levels/adventure_end_window.h"
#include "campaign/levels/adventure_manager.h"
#include "campaign/levels/adventure_page_ui.h"
#include "campaign/map/adventure_camera.h"
#include "campaign/map/adventure_map_window.h"
#include "campaign/map/adventure_window.h"
#include "campaign/roam/new_roam_map_window.h"
#include "campaign/roam/roam_manager.h"
#include "campaign/roam/roam_pop_ups.h"
#include "doors/items.h"
#include "formation/window/array_window.h"
#include "model/item/item_info.h"
#include "player/team_manager.h"
#include "sample/server/hero/heroes.h"
#include "sample/server/player.h"
#include "sample/server/player_state.h"
#include "sample/walks/support/fighting.h"
#include "schema/player.wire.h"
#include "start/stage/loading_window.h"
#include "support/game.h"

namespace game {
namespace {

struct Campaign : Game {
    void showLevel(int level) {
        Door::OpenCampaignAt(level / 10000, level);
        UNTIL(opened<AdventureMapWindow>() && !opened<LoadingWindow>());
    }
    AdventureManager& campaign() { return *AdventureManager::Instance; }
};

TEST_F(Campaign, ANewHeroWhoWaitsForTheMapIsShownAboveIt) {
    Door::OpenCampaign();
    sample::Heroes(*server().sessions().back()).give(1004);
    window("PartnerTextureWindow");
    seconds(1);
    tap("PartnerTextureWindow/behind");
    window("PartnerGetWindow");
}

TEST_F(Campaign, ALevelOpensAfterTheOneBeforeItAndAModeAfterItsOpeningLevel) {
    struct Case {
        int passed, passedDiff, level;
        bool open;
    };
    for (const Case& one : {Case{0, 0, 10101, true},
                            {0, 0, 10102, false},
                            {10105, 0, 10106, true},
                            {10105, 0, 10107, false},
                            {10119, 0, 10201, false},
                            {10120, 0, 10201, true},
                            {10120, 0, 10301, false},
                            {10119, 0, 20101, false},
                            {10120, 0, 20101, true},
                            {10120, 20120, 20201, false},
                            {10220, 20120, 20201, true},
                            {10320, 20120, 30101, true},
                            {10320, 20120, 21101, false}}) {
        TeamManager::Instance->SetTeamAttribute(AttributeName::adventure_level, one.passed);
        TeamManager::Instance->SetTeamAttribute(AttributeName::adventure_diff_level, one.passedDiff);
        EXPECT_EQ(campaign().HasOpenAdventure(LevelId::Mode(one.level), one.level), one.open)
            << one.passed << " " << one.level;
    }
}

TEST_F(Campaign, OnlyTheFirstStarOfAPointsLastLevelAnnouncesMoreGold) {
    const auto announces = [this](int level, int star) {
        campaign().goldGroup.reset();
        receive(NFMsg::AdventureAck{NFMsg::MsgAdventure{level, star, 1}});
        return campaign().goldGroup.has_value();
    };
    EXPECT_FALSE(announces(10104, 1));
    EXPECT_TRUE(announces(10105, 1));
    EXPECT_FALSE(announces(10105, 2));
}

TEST_F(Campaign, ThePanelRefusesWithoutAStarOrWithoutFightsLeft) {
    showLevel(10105);
    tap("AdventurePageUI/sweep");
    EXPECT_TRUE(seesNotice(3013));
    receive(NFMsg::AdventureAck{NFMsg::MsgAdventure{10105, 0, 10}});
    tap("AdventurePageUI/fight");
    UNTIL(seesNotice(3034));
    EXPECT_FALSE(opened<ArrayWindow>());
    tap("AdventurePageUI/array");
    tap("ArrayWindow/ok");
    frames(3);
    EXPECT_TRUE(sent<NFMsg::AdventureCombatReq>().empty());
    EXPECT_TRUE(sent<NFMsg::AdventureSweepReq>().empty());
}

TEST_F(Campaign, TheStarsOfAnotherChapterBeginWithoutTheLevelChosenBefore) {
    TeamManager::Instance->SetTeamAttribute(AttributeName::adventure_level, 10205);
    Door::OpenCampaign();
    window("AdventureNewWindow");
    UIManager::Instance()->OpenWindowByParam<AdventureWindow>({campaign().FindChapterInfo(1)});
    tap("AdventureWindow/AdventureUI10120");
    UNTIL(canTap("AdventureWindow/sweep"));
    UIManager::Instance()->OpenWindowByParam<AdventureWindow>({campaign().FindChapterInfo(2)});
    UNTIL(!canTap("AdventureWindow/sweep"));
}

TEST_F(Campaign, ALevelFoughtTwiceFromTheCityLeadsBackThere) {
    Door::OpenItem(ItemInfo::NewItemInfo(2002, 1));
    tap("ItemEventUI#0");
    tap("AdventurePageUI/fight");
    tap("ArrayWindow/ok");
    sample::fightToEnd(*this);
    tap("AdventureEndWindow/again");
    tap("ArrayWindow/ok");
    UNTIL(!opened<AdventureEndWindow>());
    sample::fightToEnd(*this);
    tap("AdventureEndWindow/close");
    window("ItemWindow");
    EXPECT_EQ(GetCurStageType(), StageType::TownStage);
}

TEST_F(Campaign, AResultArrivesAndPaysOnceThoughTheConnectionIsCut) {
    showLevel(10101);
    const int gold = TeamManager::Instance->Gold();
    tap("AdventurePageUI/fight");
    tap("ArrayWindow/ok");
    UNTIL(opened<BattleWindow>() && !opened<LoadingWindow>());
    sample::cutConnection(*this);
    sample::fightToEnd(*this);
    until([this] { return opened<AdventureEndWindow>(); }, 60);
    seconds(25);
    EXPECT_EQ(player().of<sample::PlayerState>().user.gold, gold + 240);
    EXPECT_EQ(TeamManager::Instance->Gold(), gold + 240);
}

TEST_F(Campaign, TheMapFollowsADragUpToItsEdge) {
    Door::OpenCampaign();
    UNTIL(opened<AdventureMapWindow>() && !opened<LoadingWindow>());
    const engine::Object& eye = AdventureCamera::Inst->object();
    const Vec3 start = eye.position();
    swipe(Vec2(900, 160), {-60, 40});
    EXPECT_GT(eye.position().x, start.x);
    EXPECT_EQ(eye.position().z, start.z);
    AdventureCamera::Inst->CameraDrag({-1e4f, 0});
    EXPECT_GT(eye.position().x, -256 + 50);
}

TEST_F(Campaign, PointRequestsKeepASecondApartAndTellTheFurthestGroup) {
    RoamManager& roam = *RoamManager::Instance;
    roam.SendRoamMap(105, 7);
    seconds(0.5);
    roam.SendRoamMap(102, 9);
    seconds(0.7);
    roam.SendRoamMap(102, 5);
    frames(2);
    const auto requests = sent<NFMsg::RoamMapReq>();
    ASSERT_EQ(requests.size(), 2u);
    EXPECT_EQ(requests[1].pos_x, 7);
    EXPECT_NE(requests[1].id, 0);
}

TEST_F(Campaign, TheRoamingHeadShowsTheNameLetterForLetter) {
    TeamManager::Instance->name = "[ff0000]Red";
    TeamManager::Instance->ChangeStage(StageType::RoamStage);
    UNTIL(opened<NewRoamMapWindow>() && !opened<LoadingWindow>());
    EXPECT_GE(opened<NewRoamMapWindow>()->labName->letterCount(), 11);
}

TEST_F(Campaign, RoamingGoesOnUnderATipAndTellsItsStoryInOrder) {
    TeamManager::Instance->ChangeStage(StageType::RoamStage);
    UNTIL(opened<NewRoamMapWindow>() && !opened<LoadingWindow>());
    receive(NFMsg::AddHeadIconFrameAck{3});
    window("IconFrameTipWindow");
    tap("NewRoamMapWindow/101");
    tap("NewRoamMapWindow/action");
    window<RoamDialogWindow>();
    tap("RoamDialogWindow/skip");
    window<RoamNoticeWindow>();
}

}  // namespace
}  // namespace game
