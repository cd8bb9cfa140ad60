// What a phone's system does to the game.
#include <SDL2/SDL.h>

#include "app/frame_loop.h"
#include "engine/base/clock.h"
#include "engine/render/renderer.h"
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
