// Dialogues that are typed letter by letter.
#pragma once
#include "core/game_setting.h"

namespace game {

// Letters a second. A Chinese, Japanese or Korean one says as much as several of the others.
inline float TypingSpeed() {
    const LanguageType language = GameSetting::LanguagePackage;
    return language == LanguageType::English || language == LanguageType::German ? 80 : 20;
}

}  // namespace game
