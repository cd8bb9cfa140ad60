// What the player has chosen on the campaign's screens. It outlives windows and scenes, until the next sign-in.
#pragma once
#include "campaign/levels/adventure_info.h"

namespace game {

class AdventureHelper {
public:
    static AdventureHelper& Instance();
    static void Delete();

    AdventureMode mNowMode = AdventureMode::normal;
    void SetNowMode(AdventureMode mode);  // and tells
    engine::Action<> actionUpdateNowMode;

    // ---- on the map
    ChapterPtr mChapterInfo;
    int mIndex = 1;  // the point within that chapter
    AdventurePtr mAdventure;
    void Clear();

    // ---- in the list of a chapter's stars
    ChapterPtr mChapterInfoStar;  // to come back to after a fight
    AdventurePtr mAdventureStar;
    bool openedAdventureWindow = false;

    // ---- has the last fight or sweep opened a level?
    void RecordProgress();
    bool TakeAdvance();  // once: what the player chooses from then on stays

private:
    int lastAdventrue = 0;
};

}  // namespace game
