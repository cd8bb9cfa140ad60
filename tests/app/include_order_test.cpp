// All modules share one include path and one program, so neither compiler nor linker sees an include that goes up.
#include <filesystem>
#include <fstream>
#include <sstream>

#include "sample/folders.h"

namespace {

class ModuleOrder {
public:
    // From the lines "module(NAME folder ..." of a CMake file.
    explicit ModuleOrder(std::istream&& cmake) {
        for (std::string line; std::getline(cmake, line);) {
            std::string call, folder;
            std::istringstream(line) >> call >> folder;
            if (call.starts_with("module(")) folders_.push_back(folder.substr(0, folder.find_first_of("$)")));
        }
        for (std::string& folder : folders_)
            if (!folder.ends_with('/')) folder += '/';
    }

    // Both are paths below src/.
    bool allows(const std::string& file, const std::string& included) const {
        const int from = rank(file), to = rank(included);
        if (from < 0 || to < 0 || to > from) return false;
        return from != to || folders_[from] != "modes/" || modeOf(file) == modeOf(included);
    }

private:
    // Of the innermost module that holds it; -1: none does.
    int rank(const std::string& path) const {
        int found = -1;
        for (int i = 0; i < std::ssize(folders_); ++i)
            if (path.starts_with(folders_[i]) && (found < 0 || folders_[i].size() > folders_[found].size())) found = i;
        return found;
    }
    static std::string modeOf(const std::string& path) { return path.substr(0, path.find('/', path.find('/') + 1)); }

    std::vector<std::string> folders_{"wire", "schema"};
};

const std::filesystem::path srcFolder = std::filesystem::path(sample::sourceFolder) / "src";

TEST(AppIncludeOrder, TellsUpFromDown) {
    const ModuleOrder order(std::ifstream(srcFolder / "CMakeLists.txt"));
    const struct {
        const char *file, *included;
        bool allowed;
    } cases[] = {{"player/a.cpp", "ui/notice/b.h", true},
                 {"ui/notice/a.cpp", "player/b.h", false},
                 {"ui/a.cpp", "doors/city.h", true},
                 {"doors/city.h", "ui/b.h", false},
                 {"battle/engine/a.cpp", "battle/play/field/b.h", false},
                 {"modes/arena/peak/a.cpp", "modes/arena/b.h", true},
                 {"modes/arena/a.cpp", "modes/tower/b.h", false},
                 {"city/a.cpp", "modes/tower/b.h", true},
                 {"city/a.cpp", "sample/content.h", false}};
    for (const auto& one : cases)
        EXPECT_EQ(order.allows(one.file, one.included), one.allowed) << one.file << " includes " << one.included;
}

TEST(AppIncludeOrder, NoIncludeGoesUp) {
    const ModuleOrder order(std::ifstream(srcFolder / "CMakeLists.txt"));
    constexpr std::string_view directive = "#include \"";
    int includes = 0;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(srcFolder)) {
        if (entry.path().extension() != ".h" && entry.path().extension() != ".cpp") continue;
        const std::string file = entry.path().lexically_relative(srcFolder);
        if (file == "wire/protoc-gen-wire.cpp" || file == "pch_windows.h") continue;  // only the build needs them
        std::ifstream source(entry.path());
        for (std::string line; std::getline(source, line);) {
            if (!line.starts_with(directive)) continue;
            const std::string included =
                line.substr(directive.size(), line.find('"', directive.size()) - directive.size());
            EXPECT_TRUE(order.allows(file, included)) << file << " includes " << included << ": use a door";
            ++includes;
        }
    }
    EXPECT_GT(includes, 1000);
}

// Two classes of one name in different sources are one to the linker: objects of either then run the other's functions.
TEST(AppClassNames, BelongToOneFile) {
    std::map<std::string, std::string> files;
    for (const char* folder : {"src", "sample"})
        for (const auto& entry :
             std::filesystem::recursive_directory_iterator(sample::sourceFolder + std::string(folder))) {
            if (entry.path().extension() != ".h" && entry.path().extension() != ".cpp") continue;
            std::ifstream source(entry.path());
            std::string space;
            bool local = false;
            for (std::string line; std::getline(source, line);) {
                if (line == "namespace {" || line == "}  // namespace") local = line.starts_with('n');
                if (line.starts_with("namespace ") && line != "namespace {") space = line;
                if (line.starts_with("template <") && line.find("> ") != line.npos) line.erase(0, line.find("> ") + 2);
                std::string kind, name;
                std::istringstream(line) >> kind >> name;
                if (local || (kind != "struct" && kind != "class") || !line.starts_with(kind)) continue;
                if (name.ends_with(';') || name.find('<') != name.npos) continue;  // only named; a special case
                const auto& first = files.emplace(space + name, entry.path()).first->second;
                EXPECT_EQ(first, entry.path()) << "both define " << name;
            }
        }
    EXPECT_GT(files.size(), 2000u);
}

}  // namespace
