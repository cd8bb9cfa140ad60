// The player's achievements. All are loaded when he asks for them; the server tells of each change by itself.
#pragma once
#include <map>

#include "core/game_data.h"
#include "engine/base/signal.h"
#include "net/msg_listener.h"
#include "tasks/achievements/achieve_info.h"

namespace NFMsg {
struct AchieveUnlockStateAck;
struct AllAchieveUnlockStateAck;
}  // namespace NFMsg

namespace game {

enum class AchieveSortType { all = 0, open = 1, locked = 2 };  // claimed; not claimed

class AchievementManager final : public IGameData {
public:
    static inline AchievementManager* Instance = nullptr;
    ~AchievementManager() override;
    void Init() override;
    void Clear() override;

    void QueryAllAchieve();
    void FinishAchieve(int id);  // claims it
    engine::Action<> actionLoadAchievement;
    engine::Action<> actionAchieveRewardAck;

    AchieveInfo* GetAchieveInfo(int id);                                      // none: it has no row
    std::vector<AchieveInfo> GetAchieveInfoList(AchieveSortType type) const;  // the claimable ones first
    int GetFinishCount(int& points) const;                                    // of the claimed ones
    int GetAchieveCount() const { return int(mDicAchieveInfo.size()); }
    bool HasFinishAhieve() const;

private:
    void OnAllAchieveAck(const NFMsg::AllAchieveUnlockStateAck& ack);
    void OnAchieveAck(const NFMsg::AchieveUnlockStateAck& ack);
    void refreshDot() const;

    std::map<int, AchieveInfo> mDicAchieveInfo;
    MsgListener messages_;
};

}  // namespace game
