// A persistent folder of its own for each test that needs one.
#pragma once
#include <filesystem>
#include <string>

#include "engine/assets/files.h"

namespace engine {

class TemporaryFolder {
public:
    TemporaryFolder() : before_(persistentFolder()) {
        std::string made = (std::filesystem::temp_directory_path() / "client-XXXXXX").string();
        path = mkdtemp(made.data());
        setPersistentFolder(path);
    }
    ~TemporaryFolder() {
        setPersistentFolder(before_);
        std::error_code ignored;
        std::filesystem::remove_all(path, ignored);
    }
    TemporaryFolder(const TemporaryFolder&) = delete;
    std::string path;

private:
    std::string before_;
};

}  // namespace engine
