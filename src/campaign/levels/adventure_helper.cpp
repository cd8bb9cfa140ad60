#include "campaign/levels/adventure_helper.h"

#include "player/team_manager.h"

namespace game {

static std::unique_ptr<AdventureHelper> theAdventureHelper;

AdventureHelper& AdventureHelper::Instance() {
    if (!theAdventureHelper) theAdventureHelper = std::make_unique<AdventureHelper>();
    return *theAdventureHelper;
}

void AdventureHelper::Delete() { theAdventureHelper.reset(); }

void AdventureHelper::SetNowMode(AdventureMode mode) {
    mNowMode = mode;
    actionUpdateNowMode();
}

void AdventureHelper::Clear() {
    mChapterInfo.reset();
    mAdventure.reset();
    lastAdventrue = 0;
}

void AdventureHelper::RecordProgress() { lastAdventrue = TeamManager::Instance->GetAdventureProcess(int(mNowMode)); }

bool AdventureHelper::HasAdvanced() const {
    const int progress = TeamManager::Instance->GetAdventureProcess(int(mNowMode));
    return lastAdventrue >= 1 ? lastAdventrue != progress : progress == 1;
}

}  // namespace game
