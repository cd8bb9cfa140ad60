// The running client: its window, and one frame after the other. The product and the sample's program share it.
//     Display display;
//     FrameLoop(&display).Run();
#pragma once
#include "engine/device/window.h"
#include "engine/scene/world.h"

namespace game {

// The window, with the renderer and the sound that go with it. Throws std::runtime_error where nothing can be drawn.
struct Display {
    explicit Display(int width = 1280, int height = 720);
    ~Display();
    engine::Window window;
};

class FrameLoop {
public:
    explicit FrameLoop(Display* display = nullptr);  // none: nothing is drawn, nobody is listened to
    FrameLoop(const FrameLoop&) = delete;

    void Frame();
    void Run();  // 30 frames a second, until the player quits
    bool Running() const { return world_.running(); }

private:
    void connect(engine::Window& window);
    Display* const display_;
    engine::World world_;
};

}  // namespace game
