// Which picture, name and frame stands for a hero, a model, a player's head, a career or a race.
#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace game {

struct BagItemData;
struct ModelData;

namespace GameUtils {

// Once, when all tables are loaded: which items are cards of which hero, and no bonds with heroes that aren't in the
// game.
void InitHeroLookups();

// ---- sprite names; empty when there is no such row
std::string GetHeadIcon(int headIcon);  // of a player; without such a head icon, of the model of that id
std::string GetHeadIconFrame(int frame);
std::string GetModelIcon(int model);
std::string GetPartnerIcon(int hero);
std::string GetPartnerIconFrame(int hero);
std::string GetPartnerQualityIcon(int quality);
std::string GetCareerRaceIcon(int careerRace);

// ---- texts
std::string GetPartnerName(int hero);
std::string GetCareerRaceName(int careerRace);
std::string GetDataString(std::string_view name, const BagItemData& item);  // a "{name}" in the texts of an item

const ModelData* GetModelDataByIcon(int headIcon);
// The career and then the races. To be shown: without the career of those who have none.
std::vector<int> GetCareerRaces(const ModelData& model, bool show);
const std::vector<int>* FindCardIDs(int hero);  // items; none when it has no cards

// The buttons of career and race filters, in their order; 0 is "all".
inline constexpr int openCareer[] = {0, 1, 2, 3, 4, 5, 6, 7, 8, 20};
inline constexpr int openRace[] = {0,   101, 102, 103, 104, 105, 106, 107, 111, 113,
                                   114, 108, 112, 110, 109, 115, 116, 117, 118, 120};

}  // namespace GameUtils

}  // namespace game
