#include "modes/kingdom/society/kingdom_tasks.h"

#include <algorithm>

#include "engine/base/log.h"
#include "model/item/item_info.h"
#include "model/rows.h"
#include "modes/kingdom/kingdom_manager.h"
#include "net/network_manager.h"
#include "player/city_event.h"
#include "player/team_manager.h"
#include "schema/tables/kingdom_rows.wire.h"

namespace game {

static constexpr int contractTask = 2, heroCardTask = 4;

bool KingdomTaskInfo::IsCard() const { return mData->type == heroCardTask; }
bool KingdomTaskInfo::IsContract() const { return mData->type == contractTask; }

std::vector<ItemInfoPtr> KingdomTaskInfo::Candidates() const {
    return TeamManager::Instance->GetItemList([this](const ItemInfo& item) {
        return item.KingdomTaskType() == mData->type && int(item.Quality()) >= mData->quality;
    });
}

void KingdomTasks::Init() {
    messages_.Register(this, &KingdomTasks::OnLoadKingdomTaskAck, &KingdomTasks::OnKingdomTaskAck);
}

void KingdomTasks::Clear() {
    mDicKingdomTaskInfo.clear();
    taskCount = 0;
    messages_.UnRegisterAll();
}

std::vector<KingdomTaskInfo> KingdomTasks::GetTaskInfoList() const {
    std::vector<KingdomTaskInfo> all;
    for (const auto& [id, task] : mDicKingdomTaskInfo) all.push_back(task);
    std::ranges::stable_sort(all, std::greater(), [](const KingdomTaskInfo& task) { return task.mData->quality; });
    return all;
}

int KingdomTasks::LeftCount() const { return kingdom.Limits().taskCount - taskCount; }

void KingdomTasks::QueryKingdomTask() { Send(NFMsg::KingdomTaskReq{}); }

void KingdomTasks::SubmitKingdomTask(int id, const std::map<int, int>& unitsByItem) {
    NFMsg::SubmitKingdomTaskReq request{.config = id};
    for (const auto& [item, units] : unitsByItem) request.items.push_back({.config = item, .num = units});
    Send(request);
}

void KingdomTasks::store(const NFMsg::MsgKingdomTask& task) {
    if (const auto* data = row<KingdomTaskData>(task.config))
        mDicKingdomTaskInfo[task.config] = {data, task.count};
    else
        engine::error("Can not find the KingdomTaskData = ", task.config);
}

void KingdomTasks::counted(int count) {
    taskCount = count;
    if (LeftCount() < 1) TeamManager::Instance->OperaNewMsg(CityEventType::KingdomTask, false);
    actionTaskChange();
}

void KingdomTasks::OnLoadKingdomTaskAck(const NFMsg::LoadKingdomTaskAck& ack) {
    mDicKingdomTaskInfo.clear();
    for (const NFMsg::MsgKingdomTask& task : ack.tasks) store(task);
    counted(ack.count);
}

void KingdomTasks::OnKingdomTaskAck(const NFMsg::KingdomTaskAck& ack) {
    store(*ack.tasks);
    counted(ack.count);
    actionSubmitted();
}

}  // namespace game
