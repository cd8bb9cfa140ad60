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
    lastAdventrue = 0;  // it was the other's
    actionUpdateNowMode();
}

void AdventureHelper::Clear() {
    mChapterInfo.reset();
    mAdventure.reset();
    lastAdventrue = 0;
}

void AdventureHelper::RecordProgress() { lastAdventrue = TeamManager::Instance->GetAdventureProcess(int(mNowMode)); }

bool AdventureHelper::TakeAdvance() {
    const int before = lastAdventrue;
    RecordProgress();
    return before >= 1 ? before != lastAdventrue : lastAdventrue == 1;
}

}  // namespace game
