// The product. Where its servers and its content are is settled when it is built: see cmake/settings.cmake.
#include "app/frame_loop.h"
#include "app/settings_of_the_build.h"
#include "engine/assets/package.h"
#include "engine/base/log.h"
#include "engine/ui/view.h"

int main() {
    try {
        game::UseSettingsOfTheBuild();
        ui::setLayoutSource(
            [](std::string_view view) { return engine::resources().bytes("Layout/" + std::string(view)); });
        game::Display display;
        game::FrameLoop(&display).Run();
        return 0;
    } catch (const std::exception& error) {
        engine::error("The client can't start: ", error.what());
        return 1;
    }
}
