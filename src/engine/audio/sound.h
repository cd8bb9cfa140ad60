// A piece of music, a voice or an effect, as it was delivered: OGG, WAV or MP3.
#pragma once
#include <string>

#include "engine/base/handle.h"

namespace engine {

struct Sound : Tracked {
    std::string name;
    std::string file;  // its bytes
};

}  // namespace engine
