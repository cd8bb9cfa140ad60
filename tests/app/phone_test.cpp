// What a phone's system does to the game.
#include <SDL2/SDL.h>

#include "account/outside/outside_services.h"
#include "app/frame_loop.h"
#include "core/game_setting.h"
#include "engine/base/clock.h"
#include "engine/render/renderer.h"
#include "engine/scene/world.h"
#include "model/hero/partner_info.h"
#include "net/network_manager.h"
#include "schema/tavern.wire.h"
#include "start/main_game.h"
#include "support/game.h"
#include "tests/app/mishaps.h"

namespace game {
namespace {

TEST(Phone, TheBackKeyOnlyAsksAndTheSameProcessMayStartTheGameAgain) {
    const Welcome fresh = Welcome::OnFreshClient();
    {
        sample::Play play;
        play.signIn();
        for (const bool quits : {false, true}) {
            MainGame::Instance->OnKey("AC Back");
            play.seconds(2);
            EXPECT_EQ(play.server().sessions().size(), 1u);
            quits ? play.confirm() : play.tap("ConfirmWindow/mTrCancel");
            EXPECT_EQ(engine::world().running(), !quits);
        }
    }
    EXPECT_EQ(Welcome::OnFreshClient().differenceTo(fresh), "");
}

TEST(Phone, TheBackKeysQuestionOutlastsTheChangeOfStages) {
    sample::Play play;
    play.signIn();
    play.tap("scene:adventure");
    play.until([&play] { return play.opened("LoadingWindow"); });
    MainGame::Instance->OnKey("AC Back");
    play.until([&play] { return !IsLoading(play); });
    play.tap("ConfirmWindow/mTrCancel");
    play.seconds(1);
    EXPECT_FALSE(play.opened("ConfirmWindow"));
}

TEST(Phone, TheDeviceIsLeftTheRemindersHoweverThePlayerGoes) {
    static std::set<std::string> left;
    struct Device : NotificationService {
        void cancelAll() override { left.clear(); }
        void schedule(const std::string&, const std::string& title, const std::string&,
                      std::chrono::local_seconds) override {
            left.insert(title);
        }
    };
    outside().notifications = std::make_unique<Device>();
    for (const bool quits : {false, true}) {
        sample::Play play;
        play.signIn();
        GameSetting::NotificationShow = false;
        Send(NFMsg::ExploreReq{.index = 1, .partners = {TeamManager::Instance->GetPartnerList().front()->id}});
        play.frames(3);
        GameSetting::NotificationShow = true;
        quits ? engine::world().quit() : engine::world().pause(true);
        EXPECT_THAT(left, testing::Contains("Expedition complete"));
        left.clear();
    }
    outside() = {};
}

struct Watched {
    Display display{1280, 720};
    Watched() { sample::Play::options.display = &display; }
    ~Watched() { sample::Play::options.display = nullptr; }
    static std::vector<std::uint8_t> picture() {
        engine::clock().nextFrame();  // nothing has moved
        engine::renderer().frame();
        return engine::renderer().capture().pixels;
    }
};

TEST(Phone, ThePictureComesBackWhenTheSystemHasTakenTheDrawingContext) {
    Watched watched;
    sample::Play play;
    play.signIn();
    const auto before = Watched::picture();
    SDL_Window* const window = SDL_GL_GetCurrentWindow();
    SDL_GL_DeleteContext(SDL_GL_GetCurrentContext());
    SDL_GL_MakeCurrent(window, SDL_GL_CreateContext(window));
    SDL_Event event{.type = SDL_RENDER_DEVICE_RESET};
    SDL_PushEvent(&event);
    watched.display.window.poll();
    EXPECT_TRUE(Watched::picture() == before);
}

}  // namespace
}  // namespace game
