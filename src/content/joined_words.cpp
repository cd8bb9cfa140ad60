#include "content/joined_words.h"

#include "core/game_setting.h"

namespace game {

std::string GameUtils::JoinWords(std::string first, const std::string& second) {
    const bool apart = GameSetting::LanguagePackage == LanguageType::English;
    if (apart && !first.empty() && !first.ends_with(' ') && !second.starts_with(' ')) first += ' ';
    return first + second;
}

}  // namespace game
