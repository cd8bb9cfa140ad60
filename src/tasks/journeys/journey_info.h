// Journeys are chains of thresholds on the player's progress. A main group M has the chains M * 100 + 1 and on; a chain
// S has the steps S * 100 + 1 and on.
#pragma once
#include <string>
#include <vector>

namespace game {

struct JourneyData;
struct JourneyMainData;
struct JourneySubData;

enum class JourneyType { finish = 0, doing = 1, reward = 2 };  // reached, on the way, claimed

// What a main group counts.
enum class JourneyConditionType {
    maoxian = 1,           // the campaign
    yongbing = 2,          // mercenary runs
    yongzhe = 3,           // trials
    zuiqiangyongbing = 4,  // the strongest mercenary
    jineng = 5,            // skills
    tianfu = 6,            // talents
    caifu = 7,             // wealth
    eternal = 8,
    teamcopy = 9,
};

struct JourneyInfo {
    const JourneyData* mJourneyData = nullptr;
    const JourneySubData* chain = nullptr;
    int Value = 0;
    JourneyType journey = JourneyType::finish;
    bool SetType = false;  // the server has told of it

    int ConfigID() const, LinkType() const;
    bool CanClaim() const { return SetType && journey == JourneyType::finish; }
    std::string Des() const;
};

struct JourneySubInfo {
    const JourneySubData* mJourneySubData = nullptr;
    std::vector<JourneyInfo> steps;

    int RewardCount() const;  // claimed
    int FinishCount() const;  // claimable
    std::string Name() const, CountStr() const;
};

struct JourneyMainInfo {
    const JourneyMainData* mJourneyMainData = nullptr;
    std::vector<const JourneySubInfo*> ChildsConfigID;  // in the order they are shown

    int ConfigID() const;
    int RewardCount() const, FinishCount() const, JourneyCount() const;
    std::string Name() const;
};

}  // namespace game
