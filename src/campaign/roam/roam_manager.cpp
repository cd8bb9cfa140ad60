/*
 * Holds the state of the event points and talks to the server about them. SendRoamMap asks to
 * finish a point; the answer updates the map in SetRoamMap, and tellOfPoint then shows notices and
 * raises actionMapInfoFinish for the open window. A fight takes a longer way: its answer starts
 * the battle, RoamMapBattleResult reports the outcome, and the end answer prepares the result
 * window. CombatConfig, CombatBuff and FinishCombat carry state between these steps. Init must
 * come first, since it sets Instance and registers the handlers.
 */
#include "campaign/roam/roam_manager.h"

#include "battle/play/control/battle_kinds.h"
#include "battle/play/control/battle_result.h"
#include "battle/play/control/combat_manager.h"
#include "campaign/levels/level_fight.h"
#include "campaign/roam/roam_map_end_window.h"
#include "campaign/roam/roam_pop_ups.h"
#include "campaign/roam/roam_stage.h"
#include "content/audio_source_manager.h"
#include "core/battle_type.h"
#include "doors/campaign.h"
#include "engine/base/clock.h"
#include "model/rows.h"
#include "net/network_manager.h"
#include "schema/tables/campaign_rows.wire.h"
#include "ui/notice/game_notice.h"
#include "ui/notice/pop_queue.h"

namespace game {

namespace {

const GameDataEntry<RoamManager> roamManagerEntry{"RoamManager"};

class RoamMapBattleResult final : public BattleResultLocal {
    void OnReqBattleResult(const Korvane::KorCombat& combat) override {
        // CombatConfig was set when the fight began and must still be there now. It is cleared
        // when the server answers this message.
        NetworkManager::Instance().ImportantSend(
            NFMsg::RoamMapResultReq{.config = RoamManager::Instance->CombatConfig,
                                    .win = IsWin(combat),
                                    .verification = CombatManager::Instance->GetVerification()});
    }
};

void describeRoamFight(BattleKind& kind) {
    kind.result = MakeResult<RoamMapBattleResult>;
    // The buff is read when this function is called, not at registration, so it is the one in
    // force for the fight. A buff of 0 gives an empty list.
    kind.heroProperties = [] {
        const int buff = RoamManager::Instance->CombatBuff;
        return buff > 0 ? std::vector{buff} : std::vector<int>();
    };
}
const BattleKindEntry roamFightKind{BattleType::roammap, describeRoamFight};

void tellOfWonFight(const MapData& point) {
    // Without a dialog the notice comes at once. With one, the notice and the finishing voice wait
    // until it closes.
    if (point.combatDialogList.empty()) return ShowRoamNotice(point.combatNotice);
    ShowRoamDialog({.modelId = point.modelId, .lines = point.combatDialogList, .closed = [&point] {
                        ShowRoamNotice(point.combatNotice);
                        PlayRoamVoice(point.finishYuyinIndex);
                    }});
}

}  // namespace

RoamEvent EventOf(const MapData& point) { return RoamEvent(point.eventType); }

void PlayRoamVoice(int number) {
    if (number > 0) AudioSourceManager::Instance->PlayVoice(engine::join("yuyin_", number));
}

bool Door::CheckRoamMap(bool notice) {
    constexpr int notOnTheRoad = 3232;
    const bool roaming = GetCurStageType() == StageType::RoamStage;
    if (roaming && notice) GameNotice::ShowNotcie(notOnTheRoad);
    // True while the player is still on the roaming map. `notice` decides just whether he is told
    // so.
    return roaming;
}

RoamManager::~RoamManager() {
    // Another manager may have become the Instance since; its pointer must not be wiped.
    if (Instance == this) Instance = nullptr;
}

void RoamManager::Init() {
    Instance = this;
    messages_.Register(this, &RoamManager::OnLoadRoamMapAck, &RoamManager::OnRoamMapAck,
                       &RoamManager::OnRoamMapCombatAck, &RoamManager::OnRoamMapCombatEndAck);
}

void RoamManager::Clear() {
    FinishCombat = CombatConfig = CombatBuff = 0;
    mDicRoamMapInfo.clear();
    messages_.UnRegisterAll();
}

// ---- the points

RoamMapInfo* RoamManager::GetRoamMap(int config) {
    // try_emplace leaves an existing entry untouched, so its progress survives. Entries of a
    // std::map don't move when others are added, so the returned pointer holds until Clear.
    if (const auto* data = row<MapData>(config))
        return &mDicRoamMapInfo.try_emplace(config, RoamMapInfo{data}).first->second;
    engine::error("Can not find the MapData = ", config);
    return nullptr;
}

RoamMapInfo* RoamManager::SetRoamMap(const NFMsg::MsgRoamMapEvent& event) {
    RoamMapInfo* point = GetRoamMap(event.eventConfig);
    // An event for a point that the tables don't know is dropped; GetRoamMap has logged it.
    if (!point) return nullptr;
    point->ID = event.eventId;
    point->IsFinish = event.isFinish;
    return point;
}

bool RoamManager::IsFinishEvent(int config) const {
    const auto found = mDicRoamMapInfo.find(config);
    // A point nobody has asked for yet counts as open, and asking here makes no entry.
    return found != mDicRoamMapInfo.end() && found->second.IsFinish;
}

bool RoamManager::CanDoEvent(int group) const {
    constexpr int firstGroup = 3;
    if (group == firstGroup) return true;
    // A group is open if it or a direct neighbour is finished. With group 5 finished, 4, 5 and 6
    // can be chosen and 7 can't. Without a point system just the first group is open.
    return NewRoamMapPointSystem::Instance &&
           std::ranges::any_of(NewRoamMapPointSystem::Instance->GetPointList(), [group](const auto& other) {
               return other->Finish() && std::abs(other->index - group) <= 1;
           });
}

bool RoamManager::ShowSpecialWall() { return IsFinishEvent(wallRaiser) && !IsFinishEvent(wallRemover); }

RoamManager::Tasks RoamManager::GetTask() const {
    Tasks tasks;
    for (const auto& [config, point] : mDicRoamMapInfo) {
        // Counts points with newRoamFlag of at least 1 and isMain from 1 to 3. Points without an
        // entry in the map are not counted, so the total depends on what has been loaded.
        if (point.Data->newRoamFlag < 1 || point.Data->isMain < 1 || point.Data->isMain > 3) continue;
        ++tasks.total;
        tasks.finish += point.IsFinish;
    }
    return tasks;
}

bool RoamManager::FinishAllEvent() const {
    const Tasks tasks = GetTask();
    // Also true when no task is known, as 0 equals 0, although Share gives 0 in that case.
    return tasks.finish == tasks.total;
}

void RoamManager::SendRoamMap(int config, int group) {
    const double now = engine::clock().time();
    // A wait_time of 0 means nothing was sent yet. After a request at 10.0, one at 10.6 is dropped
    // and one at 11.0 may pass, provided no earlier request is still under way. A dropped request
    // doesn't prolong the wait.
    if ((wait_time > 0 && now - wait_time < 1) || IsUnderWay<NFMsg::RoamMapReq>()) return;
    wait_time = now;
    const RoamMapInfo* point = GetRoamMap(config);
    if (!point) return;
    // The position never moves back here: at x 5, group 3 leaves it at 5 and group 7 makes it 7.
    if (playerInitPos.x <= float(group)) playerInitPos = {group, 0, 0};
    Send(NFMsg::RoamMapReq{.id = point->ID, .config = config, .pos_x = playerInitPos.x});
}

// ---- answers

void RoamManager::OnLoadRoamMapAck(const NFMsg::LoadRoamMapAck& ack) {
    const RoamMapInfo* reached = nullptr;  // while the connection was gone: nobody has told of it yet
    for (const NFMsg::MsgRoamMapEvent& event : ack.events) {
        // Has to be read before SetRoamMap overwrites the state. A point without an entry is not
        // news, so a first load into an empty map announces nothing.
        const bool wasOpen = mDicRoamMapInfo.contains(event.eventConfig) && !IsFinishEvent(event.eventConfig);
        const RoamMapInfo* point = SetRoamMap(event);
        if (point && wasOpen && point->IsFinish) reached = point;
    }
    playerInitPos = {ack.pos_x, ack.pos_y, ack.pos_z};
    // Told after the loop, when the other points and the position are up to date for the
    // listeners. If several points were finished meanwhile, the last in the list is told.
    if (reached) tellOfPoint(*reached);
}

void RoamManager::OnRoamMapAck(const NFMsg::RoamMapAck& ack) {
    if (const RoamMapInfo* point = SetRoamMap(*ack.events)) tellOfPoint(*point);
}

void RoamManager::tellOfPoint(const RoamMapInfo& point) {
    const MapData& data = *point.Data;
    if (EventOf(data) == RoamEvent::Dialog || EventOf(data) == RoamEvent::Choice) ShowRoamNotice(data.noticeLid);
    if (EventOf(data) == RoamEvent::Fight) tellOfWonFight(data);
    // Set before the signal below, because the marker window looks it up while handling that
    // signal. The notices are asked for earlier still, so that the window can tell whether its
    // effect must wait.
    FinishCombat = data.id;
    if (data.propertyId > 0) {
        // Replaces an earlier buff rather than adding to it, and stays until a fight ends.
        CombatBuff = data.propertyId;
        GameNotice::ShowPopShowWnd(PopShowType::RoamBuff);
    }
    actionMapInfoFinish(data.id, point.IsFinish);
}

void RoamManager::OnRoamMapCombatAck(const NFMsg::RoamMapCombatAck& ack) {
    // Must be set before the fight, because the result message names the point by it.
    CombatConfig = ack.configid;
    StartWithCampaignTeam(*ack.msgCombat);
}

void RoamManager::OnRoamMapCombatEndAck(const NFMsg::RoamMapCombatEndAck& ack) {
    // The buff holds for one fight, won or lost.
    CombatConfig = CombatBuff = 0;
    playerInitPos = {ack.pos_x, ack.pos_y, ack.pos_z};
    CombatManager::Instance->SetResultCallback(
        [ack] { UIManager::Instance()->OpenWindowByParam<RoamMapEndWindow>(ack); });
}

}  // namespace game
