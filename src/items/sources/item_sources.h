// The places that give an item, and what keeps the player from each.
#pragma once
#include <variant>

#include "core/shop_type.h"
#include "doors/campaign.h"
#include "doors/trials.h"

namespace game {

class ItemInfo;

struct ShopEntry {
    ShopType type = ShopType::None;
    bool available = false;
};
struct MercenarySource {
    int difficulty = 0;
};
enum class ItemEventType { Brave = 0, Shop = 1, Adventure = 2, Mercenary = 3 };
using ItemSource = std::variant<TrialSource, ShopEntry, LevelSource, MercenarySource>;  // by ItemEventType

std::vector<ItemSource> SourcesOf(const ItemInfo& item);  // as its row lists them
// What the player can use now comes first; in both halves levels, trials, shops, gifts, the mercenary run.
void SortSources(std::vector<ItemSource>& sources);

int RefusalOf(const LevelSource& level);  // the notice that says why it can't be fought; 0: it can
// These tell the player why not.
bool MayEnter(const LevelSource& level);
void GoToTrial(const TrialSource& trial);
void GoToMercenary(int difficulty);

}  // namespace game
