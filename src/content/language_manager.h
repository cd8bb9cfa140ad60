// Every text the player reads, by its id.
#pragma once
#include <string>
#include <vector>

#include "engine/base/log.h"

namespace game {

enum class LanguageType;

namespace LanguageManager {

std::string GetLanguageFormatted(int id, const std::vector<std::string>& args);

// "{0}" and "{1}" stand for the values. Without any the text comes as it is, braces included. The empty text for 0.
template <class... Args> std::string GetLanguage(int id, const Args&... args) {
    return GetLanguageFormatted(id, {engine::join(args)...});
}
std::string Format(std::string_view text, const std::vector<std::string>& args);
std::vector<std::string> GetLanguageBuf(int id);  // a list text, split at "|"

// Names from list texts; empty when there is none for the value.
std::string GetMercenaryHard(int level);
std::string GetQualityDes(int quality);
std::string GetItemSubTypeName(int itemSubType);
std::string GetLanguageName(LanguageType language);
std::string GetCityUITypeName(int cityUIType);
std::string GetEternalRoomName(int eternalRoomType);  // of an EternalRoom: one less
std::string GetAdventureModeName(int adventureMode);
std::string GetWeekName(int day);
std::string GetKingdonPostName(int kingdomPost);

}  // namespace LanguageManager

}  // namespace game
