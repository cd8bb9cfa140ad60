// Zip archives in memory.
#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

struct zip;

namespace engine {

class Archive {
public:
    explicit Archive(std::string bytes);
    ~Archive();
    Archive(const Archive&) = delete;

    bool good() const { return zip_ != nullptr; }
    const std::vector<std::string>& names() const { return names_; }
    bool has(std::string_view entry) const;
    std::optional<std::string> read(std::string_view entry) const;  // none: no such entry, or a damaged one

private:
    std::string bytes_;
    zip* zip_;
    std::vector<std::string> names_;
};

// A zip archive of these entries, the same bytes every time.
std::string makeArchive(const std::vector<std::pair<std::string, std::string>>& entries);

}  // namespace engine
