#include "social/ranks/views/player_facts.h"

#include "account/server_info.h"
#include "content/joined_words.h"
#include "content/language_manager.h"
#include "content/loader_manager.h"
#include "engine/text/literal.h"
#include "schema/tables/contest_rows.wire.h"

namespace game::PlayerFacts {

using LanguageManager::GetLanguage;

std::string None() { return GetLanguage(54); }
std::string Kingdom(const std::string& name) {
    return GetLanguage(410203, name.empty() ? None() : engine::literal(name));
}

std::string Place(int place) { return place < 1 ? None() : std::to_string(place); }
std::string ArenaRank(int place) { return GameUtils::Fact(GetLanguage(124), Place(place)); }
std::string PeakRank(int place) { return GetLanguage(410204, Place(place)); }
std::string LegendRank(int place) { return GetLanguage(65260) + Place(place); }

std::string PartnerCount(int count) { return GetLanguage(123, count); }
std::string VortalRank(const std::string& band) { return GetLanguage(410326, band); }
std::string ServerTag(int area) {
    const std::string tag = GameUtils::InBrackets(GameUtils::GetServerID(area));
    return "[2bc1ef]" + tag + (GameUtils::HasWideSigns() ? "[-]" : "[-] ");
}

const VortalWarRankData* VortalBandRow(int points) {
    points = std::max(points, 0);
    for (const VortalWarRankData& band : LoaderManager::Instance->GetAllConfigData<VortalWarRankData>())
        if (band.min <= points && points < band.max) return &band;
    return nullptr;
}

std::optional<std::string> VortalBand(int points) {
    const VortalWarRankData* band = VortalBandRow(points);
    return band ? std::optional(GetLanguage(band->name)) : std::nullopt;
}

}  // namespace game::PlayerFacts
