// The lines that describe another player, wherever he is shown.
#pragma once
#include <optional>
#include <string>

namespace game {
struct VortalWarRankData;
}

namespace game::PlayerFacts {

std::string None();                            // the word for a place or kingdom that he hasn't
std::string Kingdom(const std::string& name);  // empty: none
// Places below 1 are none.
std::string Place(int place);  // without a caption
std::string ArenaRank(int place);
std::string PeakRank(int place);
std::string LegendRank(int place);
std::string PartnerCount(int count);
const VortalWarRankData* VortalBandRow(int points);  // none: no band holds them
std::optional<std::string> VortalBand(int points);   // its name
std::string VortalRank(const std::string& band);
std::string ServerTag(int area);  // stands before a name

}  // namespace game::PlayerFacts
