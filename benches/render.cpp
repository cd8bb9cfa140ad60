// Drawing with whatever driver is there: 40 figures on bones with shadows, below 500 widgets.
#include <GLES3/gl3.h>

#include "benches/measure.h"
#include "engine/base/clock.h"
#include "engine/device/window.h"
#include "engine/render/renderer.h"
#include "engine/scene/world.h"
#include "engine/ui/label.h"
#include "engine/ui/screen.h"
#include "engine/ui/sprite.h"
#include "sample/standins/figures.h"
#include "sample/standins/scenes.h"

int main() {
    // Declared first so that it is destroyed last: the renderer and all that draws need it.
    const engine::OffscreenContext context;
    engine::setRenderer(engine::makeRenderer());
    engine::renderer().resize(1280, 720);
    engine::clock().useTestClock();
    {
        engine::World world;
        ui::makeRoot();
        // Ties drawing to the world, so that each world.frame below also draws.
        world.onStep(engine::World::Step::Draw, [] { engine::renderer().frame(); });
        sample::sceneBuilder("scene01")();

        const char* heroes[] = {"bram", "liss", "pim", "orla", "garrick", "wren", "ewan", "mossa"};
        for (int i = 0; i < 40; ++i) {
            engine::Object& figure = engine::copy(sample::makeFigure(heroes[i % 8]));
            // Eight columns and five rows: x runs from -3.5 to 3.5 and z from -2 to 2. Each column
            // repeats one name.
            figure.setPosition({float(i % 8) - 3.5f, 0, float(i / 8) - 2});
        }
        for (int i = 0; i < 500; ++i) {
            engine::Object& node = engine::create("widget", ui::root());
            // 25 columns and 20 rows, x from -600 to 600 and y from -330 to 316. Odd numbers
            // become labels and even ones sprites, 250 of each.
            node.setLocalPosition({float(i % 25) * 50 - 600, float(i / 25) * 34 - 330, 0});
            if (i % 2) {
                node.add<ui::Label>().setText("Hero " + std::to_string(i));
            } else {
                auto& sprite = node.add<ui::Sprite>();
                sprite.setSprite("icon" + std::to_string(i % 20));
                sprite.setSize(30, 30);
            }
        }
        // The driver still draws one frame while the next is prepared, so one alone takes longer than its share of
        // many.
        const auto frames = [&](int count) {
            for (int i = 0; i < count; ++i) {
                engine::clock().advance(0.033);
                world.frame();
            }
            // Waits until the driver has drawn everything, so the time covers the drawing and not
            // just the handing over. It comes once after all the frames, which may therefore
            // overlap.
            glFinish();
        };
        frames(10);  // compiles shaders, fills the atlas
        // A run is ten frames, so its median is divided by ten: 50 ms mean 5 ms a frame.
        report("render.frame", medianMs(15, [&] { frames(10); }) / 10, "ms");
        report("render.frame_alone", medianMs(100, [&] { frames(1); }), "ms");
        report("render.interface_draw_calls", engine::renderer().counts().uiDrawCalls, "calls");
        report("render.draw_calls", engine::renderer().counts().drawCalls, "calls");
    }
    // The block above has ended the world, and the context still exists, so the renderer goes
    // between the two.
    engine::setRenderer(nullptr);
}
