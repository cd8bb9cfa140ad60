#include "sample/fresh_start.h"

#include <unistd.h>

#include "core/build_settings.h"
#include "engine/assets/files.h"
#include "engine/assets/settings.h"
#include "engine/base/clock.h"
#include "engine/base/random.h"
#include "sample/content.h"

namespace sample {

FreshStart::FreshStart() : folder_(std::filesystem::temp_directory_path() / ("client_" + std::to_string(getpid()))) {
    std::filesystem::remove_all(folder_);
    engine::setPersistentFolder(folder_);
    engine::settings().open(folder_ / "settings.json");  // the folder has the name of the one before

    // What else outlives a world is the game's own affair: a phone, too, may start it again in the same process.
    engine::clock().useTestClock();
    engine::random().seed(1);
    game::buildSettings() = {};
    useContent();
}

FreshStart::~FreshStart() {
    engine::settings().flush();
    std::error_code ignored;
    std::filesystem::remove_all(folder_, ignored);
}

}  // namespace sample
