// The programs that test the floors up to `start` have no features above them. There the doors stay closed, and a test
// says what they answer:
//     ClosedDoors doors;  // in the test or its fixture
//     doors.isTutorialEnd = false;
//     EXPECT_THAT(doors.knocks, ElementsAre("OpenPurchase"));
#pragma once
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "core/stage_type.h"
#include "doors/fwd.h"

struct ClosedDoors {
    ClosedDoors();
    ClosedDoors(const ClosedDoors&) = delete;
    ~ClosedDoors();

    std::vector<std::string> knocks;  // the commands that were given, by name

    engine::Camera* cityCamera = nullptr;
    bool isTutorialEnd = true;
    bool showsNewbieTasks = false;
    int newbieCareer = 0;
    std::map<int, int> kingdomTechLevels;
    bool isMercenaryRunEndless = false;

    // Where the player was interrupted.
    bool hasMercenaryRun = false, hasSilentRun = false, hasCompetitionMatch = false, isOnKingdomMap = false;
    bool hasPairMercenaryRun = false, isInChristmasMatch = false;
    std::optional<game::StageType> kingdomMapStage;
};
