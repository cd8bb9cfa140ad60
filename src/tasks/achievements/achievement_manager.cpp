#include "tasks/achievements/achievement_manager.h"

#include "model/rows.h"
#include "net/network_manager.h"
#include "player/city_event.h"
#include "player/team_manager.h"
#include "schema/tables/task_rows.wire.h"
#include "schema/tasks.wire.h"
#include "tasks/achievements/achievement_pop_ups.h"
#include "ui/notice/pop_queue.h"
#include "ui/ui_manager.h"

namespace game {

static const GameDataEntry<AchievementManager> achievementEntry{"AchievementManager"};

AchievementManager::~AchievementManager() {
    if (Instance == this) Instance = nullptr;
}

void AchievementManager::Init() {
    Instance = this;
    messages_.Register(this, &AchievementManager::OnAllAchieveAck, &AchievementManager::OnAchieveAck);
}

void AchievementManager::Clear() {
    messages_.UnRegisterAll();
    mDicAchieveInfo.clear();
}

void AchievementManager::QueryAllAchieve() { Send(NFMsg::AllAchieveUnlockStateReq{}); }
void AchievementManager::FinishAchieve(int id) { Send(NFMsg::AchieveUnlockStateReq{id}); }

AchieveInfo* AchievementManager::GetAchieveInfo(int id) {
    const auto* data = row<AchievementData>(id);
    return data ? &mDicAchieveInfo.try_emplace(id, AchieveInfo{data}).first->second : nullptr;
}

std::vector<AchieveInfo> AchievementManager::GetAchieveInfoList(AchieveSortType type) const {
    std::vector<AchieveInfo> list;
    for (const auto& [id, info] : mDicAchieveInfo)
        if (type == AchieveSortType::all || (type == AchieveSortType::open) == (info.state == AchieveState::open))
            list.push_back(info);
    std::ranges::sort(list, {}, [](const AchieveInfo& info) {
        const AchievementData& data = *info.mAchieveData;
        return std::tuple(info.state != AchieveState::finish, data.achType, data.difficulty, data.id);
    });
    return list;
}

int AchievementManager::GetFinishCount(int& points) const {
    const auto claimed = GetAchieveInfoList(AchieveSortType::open);
    points = 0;
    for (const AchieveInfo& info : claimed) points += info.AchPoint();
    return int(claimed.size());
}

bool AchievementManager::HasFinishAhieve() const {
    return std::ranges::any_of(mDicAchieveInfo,
                               [](const auto& one) { return one.second.state == AchieveState::finish; });
}

void AchievementManager::refreshDot() const {
    TeamManager::Instance->OperaNewMsg(CityEventType::Achieve, HasFinishAhieve());
}

void AchievementManager::OnAllAchieveAck(const NFMsg::AllAchieveUnlockStateAck& ack) {
    mDicAchieveInfo.clear();
    for (const AchievementData& data : LoaderManager::Instance->GetAllConfigData<AchievementData>())
        GetAchieveInfo(data.id);
    for (const NFMsg::AchieveData& msg : ack.datas)
        if (AchieveInfo* info = GetAchieveInfo(msg.configID)) info->UpdateMsg(msg);
    actionLoadAchievement();
    refreshDot();
}

void AchievementManager::OnAchieveAck(const NFMsg::AchieveUnlockStateAck& ack) {
    AchieveInfo* info = ack.data ? GetAchieveInfo(ack.data->configID) : nullptr;
    if (!info || !info->UpdateMsg(*ack.data) || info->state == AchieveState::locked) return;
    const bool claimed = info->state != AchieveState::finish;
    GameNotice::ShowPopShowWnd(claimed ? PopShowType::AchieveReward : PopShowType::Achieve, *info);
    if (claimed) {
        UIManager::Instance()->CloseWindow<AchieveFinishTipWindow>();  // else the reward would wait for it
        actionAchieveRewardAck();
    }
    refreshDot();
}

}  // namespace game
