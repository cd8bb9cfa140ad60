// The product. Where its servers and its content are is settled when it is built: see cmake/settings.cmake.
#include "app/frame_loop.h"
#include "app/settings_of_the_build.h"
#include "content/plain_packages.h"
#include "engine/base/log.h"

int main() {
    try {
        game::UseSettingsOfTheBuild();
        game::UseContentPackages();
        game::Display display;
        game::FrameLoop(&display).Run();
        return 0;
    } catch (const std::exception& error) {
        engine::error("The client can't start: ", error.what());
        return 1;
    }
}
