// What windows leave for each other and for their next opening, until the player leaves the game.
#pragma once
#include <vector>

#include "engine/base/signal.h"
#include "model/formation/formation_info.h"

namespace game {

class CityActorInfo;
struct HeadIconData;
struct HeadIconFrameData;

struct WindowMemory {
    std::vector<PartnerPtr> CityShowPartners, LastBuyPartners;  // in the city
    int partnerBookCareer = 0;                                  // filters of the hero book
    std::vector<int> partnerBookRace;
    int braveFormationIndex = 1;
    int ChallengeTestAtkIndex = 0, ChallengeTestDefIndex = 0;  // formations of the test battle
    std::optional<FormationInfo> defenseTestFormation;

    engine::Action<CityActorInfo&, const std::string&> actionClickActor;  // a figure of the city says it
    engine::Action<bool> actRenderPlayerFormation, actDoubleRenderingFormation;
    engine::Action<const HeadIconData&> actionPartnerHeadIcon;  // picked in the profile, and not sent yet
    engine::Action<const HeadIconFrameData&> actionPartnerHeadFrame;
};

}  // namespace game
