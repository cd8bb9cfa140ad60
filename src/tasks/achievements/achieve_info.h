// One achievement, and every text that is shown of it.
#pragma once
#include <cstdint>
#include <string>

namespace NFMsg {
struct AchieveData;
}  // namespace NFMsg

namespace game {

struct AchievementData;

enum class AchieveState { locked = 0, finish = 1, open = 2 };  // on the way, reached, claimed

struct AchieveInfo {
    const AchievementData* mAchieveData = nullptr;
    int progress = 0;
    std::uint32_t finish_time = 0;  // server seconds
    AchieveState state = AchieveState::locked;

    bool UpdateMsg(const NFMsg::AchieveData& msg);  // true: its state has changed

    int ConfigID() const, AchPoint() const, RewardID() const;
    std::string Icon() const;    // the medal
    std::string IconBz() const;  // its own emblem
    std::string Name() const, Des() const, FinishTimeStr() const;
    std::string LimitDes() const;  // the modes that count
    std::string GetDataString(std::string_view key) const;
};

}  // namespace game
