// A device on which the client has never run: a folder of its own, stand-in content, and a clock that stands still.
// For walks and tests; make it before the world.
#pragma once
#include <filesystem>

namespace sample {

class FreshStart {
public:
    FreshStart();
    ~FreshStart();
    FreshStart(const FreshStart&) = delete;

private:
    std::filesystem::path folder_;
};

}  // namespace sample
