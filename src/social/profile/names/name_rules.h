// Which names may be given. Lengths count in UTF-16 units, as the server does, and before the trimming.
#pragma once
#include <string>
#include <string_view>

namespace game {

// Each is the id of its notice.
enum class NameFault {
    none = 0,
    badLetter = 1001,
    tooLong = 3024,
    empty = 3025,
    forbiddenWord = 3026,
    badLength = 3027
};

struct CheckedName {
    NameFault fault = NameFault::none;
    std::string name{};  // without white space at its ends
};

// For other typed texts.
std::size_t Utf16Length(std::string_view text);
std::string Trimmed(std::string_view text);  // without white space at its ends
// A text request can't carry them, but for the ends of lines.
std::string WithoutControls(std::string_view text, bool keepLines = false);

// The server announces deeds as "code,name,...;code,name,...": such a name would tell something else to everybody.
bool SplitsAnnouncements(std::string_view name);

CheckedName CheckPlayerName(std::string_view typed);
CheckedName CheckShortName(std::string_view typed);  // of a formation or a set of runes
std::string RollName();                              // empty: the table has too few rows

}  // namespace game
