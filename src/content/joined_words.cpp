#include "content/joined_words.h"

#include "core/game_setting.h"

namespace game {

bool GameUtils::HasWideSigns() {
    const LanguageType language = GameSetting::LanguagePackage;
    return language == LanguageType::Chinese || language == LanguageType::ChineseTraditional ||
           language == LanguageType::Japanese;
}

std::string GameUtils::JoinWords(std::string first, const std::string& second) {
    const bool apart = !first.empty() && !second.empty() && !first.ends_with(' ') && !second.starts_with(' ');
    if (apart && !HasWideSigns()) first += ' ';
    return first + second;
}

}  // namespace game
