// A web reply: plain text, cut into pieces. Pieces that aren't there read as empty; what follows thousands is dropped.
#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace game {

std::string_view trimmed(std::string_view text);
std::optional<std::int64_t> toNumber(std::string_view text);  // blanks around it are fine

class Pieces {
public:
    Pieces(std::string_view text, char separator);
    std::size_t size() const { return pieces_.size(); }
    const std::string& operator[](std::size_t index) const;
    std::int64_t number(std::size_t index, std::int64_t unreadable = 0) const {
        return toNumber((*this)[index]).value_or(unreadable);
    }
    bool flag(std::size_t index) const { return !(*this)[index].empty() && (*this)[index] != "0"; }
    auto begin() const { return pieces_.begin(); }
    auto end() const { return pieces_.end(); }

private:
    std::vector<std::string> pieces_;
};

}  // namespace game
