// Where the campaign's building and the tasks' links to a level lead.
#include "kit/entrances.h"
#include "doors/campaign.h"
#include "kit/unlocks.h"
#include "model/rows.h"
#include "player/team_manager.h"
#include "schema/tables/campaign_rows.wire.h"

namespace game {

namespace {

// The wanted level if it is open, else the one that the player has come to; 0: none.
int levelToShow(int wanted) {
    constexpr int anyHardLevel = 20001;
    const auto level = wanted == 0 || wanted == anyHardLevel ? std::nullopt : Door::FindLevelSource(wanted);
    if (!level) return 0;
    if (level->open) return wanted;
    const int passed = TeamManager::Instance->GetPassAdventure(wanted / 10000);
    if (!row<AdventureData>(passed)) return 0;
    return row<AdventureData>(passed + 1) ? passed + 1 : passed;
}

void linkToCampaign(int level) {
    constexpr int normal = 1, hard = 2, hell = 3;
    const int mode = level <= 20000 ? normal : level <= 30000 ? hard : hell;
    if (mode == hell && !CheckUnlocked(FunType::adventure_boss)) return;
    Door::OpenCampaignAt(mode, levelToShow(level));
}

const Entrance campaignEntrances[] = {{CityUIType::adventure, [] { Door::OpenCampaign(); }},
                                      {LinkType::Adeven, linkToCampaign}};

}  // namespace

}  // namespace game
