#include "app/frame_loop.h"

#include <chrono>
#include <thread>

#include "app/wiring.h"
#include "city/scene/camera_view_manager.h"
#include "engine/assets/settings.h"
#include "engine/audio/audio.h"
#include "engine/http/http.h"
#include "engine/render/renderer.h"
#include "engine/ui/input.h"
#include "start/main_game.h"

namespace game {

Display::Display(int width, int height) : window("Client", width, height) {
    const auto draw = [this] {
        engine::setRenderer(nullptr);  // first: a lost one's objects have the numbers that the new one's will get
        engine::setRenderer(engine::makeRenderer());
        engine::renderer().resize(window.width(), window.height());
    };
    draw();
    window.input.contextLost = draw;
    engine::setAudio(engine::openAudio());
}

Display::~Display() {
    engine::setAudio(nullptr);
    engine::setRenderer(nullptr);
}

FrameLoop::FrameLoop(Display* display) : display_(display) {
    if (display) connect(display->window);
    MainGame::Create();
    engine::create("CameraViewManager").add<CameraViewManager>();
    CheckWiring();
}

void FrameLoop::connect(engine::Window& window) {
    ui::listenTo(window.input);
    window.input.resized = [](int width, int height) { engine::renderer().resize(width, height); };
    window.input.paused = [this](bool paused) {
        world_.pause(paused);
        if (paused) engine::settings().flush();  // this frame may never come to its end
    };
    window.input.key = [widgets = window.input.key](const std::string& key) {
        widgets(key);
        MainGame::Instance->OnKey(key);
    };
    world_.onStep(engine::World::Step::Draw, [&window] {
        engine::renderer().frame();
        engine::renderer().present(window.width(), window.height());
        engine::audio().frame();
    });
}

void FrameLoop::Frame() {
    if (display_ && !display_->window.poll()) world_.quit();
    engine::pollHttp();
    world_.frame();
    engine::settings().flush();
    if (display_) display_->window.swap();
}

void FrameLoop::Run() {
    while (Running()) {
        const auto next = std::chrono::steady_clock::now() + std::chrono::microseconds(33333);
        Frame();
        std::this_thread::sleep_until(next);
    }
}

}  // namespace game
