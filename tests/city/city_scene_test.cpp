// The city's scene: its buildings, its camera and its figures.
#include "city/hud/main_window.h"
#include "city/scene/camera_rotate.h"
#include "city/scene/city_actor_ctrl.h"
#include "city/scene/city_ui_ctr.h"
#include "content/language_manager.h"
#include "engine/render/renderer.h"
#include "engine/ui/input.h"
#include "model/hero/partner_info.h"
#include "player/team_manager.h"
#include "player/window_memory.h"
#include "sample/server/rivals.h"
#include "schema/chat.wire.h"
#include "schema/player.wire.h"
#include "shops/market/market_window.h"
#include "start/stage/loading_window.h"
#include "support/game.h"
#include "ui/notice/toasts.h"

namespace game {
namespace {

using testing::ElementsAre;

struct CityScene : Game {
    TeamManager& team = *TeamManager::Instance;
    std::vector<std::string> said;
    engine::Subscription heard = team.memory->actionClickActor.add([this](CityActorInfo& who, const std::string& text) {
        if (&who != &figures().herald.Figure()) said.push_back(text);
    });

    static CityActorCtrl& figures() { return *CityActorCtrl::Instance; }
    void comeAgain() {
        team.ChangeStage(StageType::TownStage);
        UNTIL(!opened<MainWindow>());
        UNTIL(opened<MainWindow>() && !opened<LoadingWindow>());
    }
    void turnBy(float pixels) {
        const Vec2 from = *sample::Target(Vec3(-3, 0, 0)).pixel();
        drag(from, from + Vec2(pixels, 0));
        UNTIL(CameraRotate::Instance->CityUIShow());
    }
};

TEST_F(CityScene, EveryWayBackLeadsToTheCitysButtons) {
    tap("scene:market");
    press("MarketWindow/close");  // the tap would empty the stack of windows that the city comes back with
    team.ChangeStage(StageType::TownStage);
    release();
    UNTIL(opened<MarketWindow>() && !opened<LoadingWindow>());
    tap("MarketWindow/close");
    UNTIL(canTap("MainWindow/friend"));

    team.ChangeStage(StageType::TownStage);
    UIManager::Instance()->ClearOpStack();
    UNTIL(!opened<MainWindow>());
    UNTIL(canTap("MainWindow/friend"));
}

TEST_F(CityScene, AFingerReachesEveryBuilding) {
    EXPECT_EQ(CityUICtr::Instance->UiList().size(), 14u);
    for (const auto& building : CityUICtr::Instance->UiList())
        EXPECT_TRUE(canTap("scene:" + building->object().name())) << building->object().name();
}

TEST_F(CityScene, OnlyAShortStillTouchTapsABuilding) {
    const Vec2 market = *sample::Target("scene:market").pixel();
    const struct {
        int frames;
        float moved;
        bool opens;
    } cases[] = {{9, 0, false}, {1, 16, false}, {7, 15, true}};
    for (const auto& one : cases) {
        ui::touchDown(0, market.x, market.y);
        frames(one.frames);
        ui::touchUp(0, market.x, market.y + one.moved);
        frames(2);
        EXPECT_EQ(bool(opened<MarketWindow>()), one.opens) << one.frames << " " << one.moved;
    }
    EXPECT_FALSE(engine::Camera::mainCamera());  // it rests under the market
}

TEST_F(CityScene, DragsAddUpAndOutliveTheScene) {
    turnBy(200);
    turnBy(200);
    EXPECT_FLOAT_EQ(CameraRotate::NowPosition, 400);
    comeAgain();
    tap(Vec3(-3, 0, 0));
    turnBy(-100);
    EXPECT_FLOAT_EQ(CameraRotate::NowPosition, 300);
    turnBy(400);
    EXPECT_FLOAT_EQ(CameraRotate::NowPosition, 500);
    EXPECT_NEAR(CameraRotate::Instance->object().localEuler().z, 7.5f, 0.01f);
}

TEST_F(CityScene, NarrowScreensGetBars) {
    const struct {
        int width;
        engine::Rect viewport;
    } cases[] = {{1224, {0, 0, 1, 1}}, {960, {0, 0.125f, 1, 0.75f}}, {1440, {0, 0, 1, 1}}};
    for (const auto& one : cases) {
        engine::renderer().resize(one.width, 720);
        seconds(1.2);
        EXPECT_EQ(engine::Camera::mainCamera()->viewport, one.viewport) << one.width;
    }
}

TEST_F(CityScene, NewHeroesStepOutOfTheTavernOneByOne) {
    const std::vector<PartnerPtr> all = team.GetPartnerList();
    team.memory->CityShowPartners.assign(all.begin(), all.begin() + 5);
    team.memory->LastBuyPartners.assign(all.begin() + 5, all.begin() + 9);
    const auto models = [] {
        std::vector<const ModelData*> shown;
        for (const auto& walker : figures().heroes.All()) shown.push_back(walker.mModelData);
        return shown;
    };
    comeAgain();
    UNTIL(models().size() == 2);
    EXPECT_NEAR(figures().mTrDoor->right().x, std::cos(glm::radians(75.f)), 0.01f);
    seconds(2.1);
    EXPECT_EQ(models().size(), 3u);
    seconds(8);
    EXPECT_THAT(models(),
                ElementsAre(&all[4]->Model(), &all[5]->Model(), &all[6]->Model(), &all[7]->Model(), &all[8]->Model()));
    EXPECT_EQ(team.memory->CityShowPartners, std::vector(all.begin() + 4, all.begin() + 9));
    EXPECT_NEAR(figures().mTrDoor->right().x, std::cos(glm::radians(25.f)), 0.01f);

    const engine::Object& first = figures().heroes.All().front().mActor->object();
    const Vec3 stood = first.position();
    UNTIL(glm::distance(first.position(), stood) > 1);
    check();
}

TEST_F(CityScene, AnNpcGivesOnceAndChangesItsLineAfterThreeTaps) {
    for (int taps = 0; taps < 4; ++taps) tap(figures().npcs.All().at(1).mActor);
    const std::string first = LanguageManager::GetLanguage(5052011), second = LanguageManager::GetLanguage(5052012);
    EXPECT_THAT(said, ElementsAre(first, first, first, second));
    EXPECT_TRUE(sees(second) && !sees(first));  // in the same bubble
    EXPECT_EQ(sent<NFMsg::NpcRewardReq>().size(), 1u);
    seconds(6.2);
    EXPECT_FALSE(sees(second));

    // The second of two quick taps isn't sent, and must hold nothing.
    tap(figures().npcs.All().at(5).mActor);
    tap(figures().npcs.All().at(3).mActor);
    EXPECT_EQ(sent<NFMsg::NpcRewardReq>().size(), 2u);
    EXPECT_FALSE(GameNotice::StopItemNotice());

    const engine::Handle<Actor> leaves = figures().npcs.All().back().mActor;
    team.SetTeamAttribute(AttributeName::npc_flag, 0b1010);
    EXPECT_EQ(figures().npcs.All().size(), 2u);
    EXPECT_FALSE(leaves && leaves->object().activeInHierarchy());
}

TEST_F(CityScene, TheWalkerSaysHisNineLinesInTurn) {
    until([this] { return said.size() == 10; }, 150);
    for (int line = 0; line < 10; ++line)
        EXPECT_EQ(said[std::size_t(line)], LanguageManager::GetLanguage(60100 + line % 9));
    check();
}

TEST_F(CityScene, TheChampionNeedsPressAndRelease) {
    const Vec2 figure = *sample::Target(figures().arena.Figure().mActor).pixel();
    const auto touch = [this](Vec2 down, Vec2 up) {
        ui::touchDown(0, down.x, down.y);
        ui::touchUp(0, up.x, up.y);
        frames(2);
    };
    touch(*sample::Target(Vec3(-3, 0, 0)).pixel(), figure);
    EXPECT_TRUE(said.empty());
    touch(*sample::Target("UIName/tap").pixel(), figure);
    EXPECT_THAT(said, ElementsAre(LanguageManager::GetLanguage(60000)));
    ASSERT_EQ(sent<NFMsg::WorldChatPartnerReq>().size(), 1u);  // for his card
    EXPECT_EQ(sent<NFMsg::WorldChatPartnerReq>()[0].id, sample::rival(1).id);
}

}  // namespace
}  // namespace game
