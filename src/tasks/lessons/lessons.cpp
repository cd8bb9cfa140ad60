#include "tasks/lessons/lessons.h"

#include "battle/play/control/combat_manager.h"
#include "battle/play/control/history/play_replay.h"
#include "content/language_manager.h"
#include "engine/base/log.h"
#include "model/item/reward_info.h"
#include "model/rows.h"
#include "net/network_manager.h"
#include "schema/tables/battle_rows.wire.h"
#include "schema/tables/item_rows.wire.h"
#include "schema/tables/team_dungeon_rows.wire.h"
#include "schema/tasks.wire.h"
#include "tasks/lessons/teach_end_window.h"
#include "ui/ui_manager.h"

namespace game {

std::string TeachTaskInfo::Name() const {
    const auto* fight = expectedRow<CombatData>(data->combat);
    return fight ? LanguageManager::GetLanguage(fight->nameLid, data->id % 100) : "";
}

std::string TeachTaskInfo::Des() const { return LanguageManager::GetLanguage(data->desLid); }

RewardPtr TeachTaskInfo::TaskReward() const {
    if (row<RewardData>(data->firstReward)) return RewardInfo::NewRewardInfo(data->firstReward);
    engine::error("RewardData is NULL,ID:", data->firstReward);
    return nullptr;
}

void TeachTaskInfo::PlayVideo() const {
    PlayReplay(ReplayHost::GameServer, engine::join("teach_", data->id / 100, "_", data->id % 10), ReplayKind::Teach);
}

// ---- Lessons

void Lessons::Init() {
    messages_.Register(this, &Lessons::OnLoadTeachAck, &Lessons::OnTeachCombatAck, &Lessons::OnTeachResultAck);
}

void Lessons::GetTeachInfos() {
    if (!mListTeachInfo.empty()) return;
    for (const TeachData& data : LoaderManager::Instance->GetAllConfigData<TeachData>())
        mListTeachInfo.push_back({&data});
    std::ranges::stable_sort(mListTeachInfo, {}, [](const TeachTaskInfo& lesson) { return lesson.data->id; });
}

void Lessons::QueryTeach() {
    constexpr int lastOpenAtFirst = 201;
    GetTeachInfos();
    for (TeachTaskInfo& lesson : mListTeachInfo)
        if (lesson.data->id <= lastOpenAtFirst) lesson.canGo = true;
    actionRefreshTeach();
    Send(NFMsg::QueryTeachReq{});
}

std::vector<TeachTaskInfo> Lessons::GetTeachInfo(int level) {
    GetTeachInfos();
    std::vector<TeachTaskInfo> found = mListTeachInfo;
    std::erase_if(found, [level](const TeachTaskInfo& lesson) { return lesson.data->level != level; });
    return found;
}

TeachTaskInfo* Lessons::GetTeachInfoByID(int id) {
    const auto found =
        std::ranges::find(mListTeachInfo, id, [](const TeachTaskInfo& lesson) { return lesson.data->id; });
    return found == mListTeachInfo.end() ? nullptr : &*found;
}

TeachTaskInfo* Lessons::OfFight(int combat) {
    const auto found =
        std::ranges::find(mListTeachInfo, combat, [](const TeachTaskInfo& lesson) { return lesson.data->combat; });
    return found == mListTeachInfo.end() ? nullptr : &*found;
}

void Lessons::StartTeachCombat(int combat) { Send(NFMsg::TeachCombatReq{combat}); }

void Lessons::OnLoadTeachAck(const NFMsg::LoadTeachAck& ack) {
    isFirstQuertTeach = false;
    GetTeachInfos();
    if (!mListTeachInfo.empty()) mListTeachInfo.front().canGo = true;
    for (TeachTaskInfo& lesson : mListTeachInfo) {
        const auto told = std::ranges::find(ack.teachs, lesson.data->id, &NFMsg::MsgTeach::ConfigID);
        const bool tried = told != ack.teachs.end();
        lesson.IsFinish = tried && told->isFinish != 0;
        lesson.IsCanShowVideo |= tried;
        lesson.canGo |= lesson.IsFinish;
        if (TeachTaskInfo* next = GetTeachInfoByID(lesson.data->nextCombat)) next->canGo = lesson.IsFinish;
    }
    actionRefreshTeach();
}

void Lessons::OnTeachCombatAck(const NFMsg::TeachCombatAck& ack) {
    if (ack.msgCombat && CombatManager::Instance) CombatManager::Instance->StartCombat(*ack.msgCombat, {});
}

void Lessons::OnTeachResultAck(const NFMsg::TeachResultAck& ack) {
    if (CombatManager::Instance)
        CombatManager::Instance->SetResultCallback(
            [ack] { UIManager::Instance()->OpenWindowByParam<TeachEndWindow>(ack); });
    TeachTaskInfo* lesson = OfFight(ack.combatID);
    if (lesson) levelToShow = lesson->data->level;
    if (!lesson || lesson->IsFinish) return;
    lesson->IsCanShowVideo = true;
    lesson->IsFinish = ack.win;
    if (ack.win) {
        lesson->canGo = true;
        if (TeachTaskInfo* next = GetTeachInfoByID(lesson->data->nextCombat)) next->canGo = true;
    }
    actionRefreshTeach();
}

}  // namespace game
