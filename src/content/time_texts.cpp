#include "content/time_texts.h"

#include <algorithm>

#include "content/joined_words.h"
#include "content/language_manager.h"
#include "core/game_time.h"
#include "core/text_format.h"

namespace game::GameUtils {

namespace {
using GameTime::daySecond;
using GameTime::hourSecond;
using Utils::ToDoubleZeroString;

// "Second" has a text of its own: 15 is the list of item types.
enum Unit { Day = 12, Hour = 13, Minute = 14, Second = 5099999 };
std::string count(int number, Unit unit) { return std::to_string(number) + LanguageManager::GetLanguage(unit); }
std::string ifAny(int number, Unit unit) { return number > 0 ? count(number, unit) : std::string(); }
std::string minutes(int seconds) { return count(std::max(1, seconds % hourSecond / 60), Minute); }
std::string hours(int seconds) { return count(std::max(1, seconds % daySecond / hourSecond), Hour); }
}  // namespace

std::string GetShopTime(std::int64_t all) {
    const int seconds = int(std::max<std::int64_t>(all, 0)), days = seconds / daySecond,
              rest = seconds % daySecond / hourSecond;
    if (days > 0) return JoinWords(count(days, Day), ifAny(rest, Hour));
    if (rest > 0) return JoinWords(count(rest, Hour), minutes(seconds));
    return ToDoubleZeroString(seconds / 60) + ":" + ToDoubleZeroString(seconds % 60);
}

std::string GetFormatTime(int seconds) {
    if (seconds < 60) return count(seconds, Second);
    return JoinWords(ifAny(seconds / hourSecond, Hour), ifAny(seconds % hourSecond / 60, Minute));
}

std::string GetCompleteTime(int seconds) { return JoinWords(ifAny(seconds / hourSecond, Hour), minutes(seconds)); }
std::string GetCompleteTime2(int seconds) {
    return seconds >= hourSecond ? count(seconds / hourSecond, Hour) : minutes(seconds);
}
std::string GetLongTime(int seconds) { return JoinWords(ifAny(seconds / daySecond, Day), hours(seconds)); }
std::string GetDayLongTime(int seconds) {
    return seconds >= daySecond ? count(seconds / daySecond, Day) : hours(seconds);
}

std::string GetSimpleTime(int seconds) {
    seconds = std::max(seconds, 0);
    return ToDoubleZeroString(seconds / hourSecond) + ":" + ToDoubleZeroString(seconds % hourSecond / 60) + ":" +
           ToDoubleZeroString(seconds % 60);
}

std::string GetLevelString(int level) { return LanguageManager::GetLanguage(46, level); }

}  // namespace game::GameUtils
