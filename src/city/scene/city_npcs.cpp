/*
 * Runs the townsfolk. Those who stand are rebuilt from the player's NPC flags, and a tap on one
 * asks for his gift if it is still due and says a line. The walker alternates between his round
 * and a rest: Update times both phases, Halt ends a walk and WalkOn ends a rest. Both reset the
 * timer and leave the target point alone, so he goes on to where he was heading.
 */
#include "city/scene/city_npcs.h"

#include "core/game_setting.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "model/hero/partner_info.h"
#include "model/rows.h"
#include "player/player_services.h"
#include "player/team_manager.h"
#include "schema/tables/battle_rows.wire.h"
#include "schema/tables/city_rows.wire.h"
#include "schema/tables/hero_rows.wire.h"
#include "ui/notice/toasts.h"

namespace game {

namespace {

constexpr int npcCount = 6;
constexpr int walkingNpc = 205;  // a hero, and a model
constexpr std::size_t roundBeginsAt = 19;
constexpr float npc_wait_time = 6, npc_move_time = 8;
constexpr int firstRoundLine = 60100, roundLines = 9;

// They wear the skin of the player's own hero of their kind.
const ModelData* npcModel(int hero, int usualModel) {
    const PartnerPtr own = TeamManager::Instance->GetPartnerByConfigID(hero);
    return own && own->Cloth() > 0 ? TeamInfo::GetModelDataByPartnerInfo(own.get())
                                   : expectedRow<ModelData>(usualModel);
}

}  // namespace

// ---- those who stand

void StandingNpcs::ShowIdleNPC(const std::vector<CityActorInfo::Spot>& spots) {
    Revert();
    for (int id = 1; id <= std::min(npcCount, int(spots.size())); ++id) {
        // The spot belongs to the id: without the flag for 2, the second spot stays empty and
        // nobody moves up.
        if (!TeamManager::Instance->services->HasNpcFlag(id)) continue;
        Npc npc;
        npc.NpcData = expectedRow<NPCData>(id);
        const auto* hero = npc.NpcData ? expectedRow<PartnerData>(npc.NpcData->partner) : nullptr;
        if (hero && npc.Show(npcModel(hero->id, hero->modelID), spots[std::size_t(id - 1)])) mNpcList.push_back(npc);
    }
}

void StandingNpcs::OnRelease(const CityTouch& touch) {
    const auto npc = std::ranges::find_if(mNpcList, [&touch](const Npc& one) { return one.IsHit(touch); });
    if (npc == mNpcList.end()) return;
    PlayerServices& services = *TeamManager::Instance->services;
    // Read before the gift is asked for, so the tap that asks still gets the first line.
    const bool given = services.HasNpcRewardFlag(npc->NpcData->id);
    if (!given && services.NpcReward(npc->NpcData->id)) GameNotice::HoldToastsForAnswer();
    const std::vector<int>& lines = npc->NpcData->desList;
    // If the gift was given before, taps one to three say the first line and the fourth says the
    // second, as DialogCount is then 3.
    if (!lines.empty()) npc->Say(lines[given && lines.size() > 1 && npc->DialogCount > 2 ? 1 : 0]);
    ++npc->DialogCount;
}

void StandingNpcs::Revert() {
    for (Npc& npc : mNpcList) npc.Revert();
    mNpcList.clear();
}

// ---- the one who walks

void WalkingNpc::Show(std::vector<CityActorInfo::Spot> round) {
    round_ = std::move(round);
    // A round of 12 points starts at index 11, and the first target wraps to 0.
    if (!round_.empty()) ShowMoveNPC(std::min(roundBeginsAt, round_.size() - 1));
}

void WalkingNpc::ShowMoveNPC(std::size_t start) {
    NeedWaitTime = 0;
    DialogCount = 0;
    if (!mMoveNpc.Show(npcModel(walkingNpc, walkingNpc), round_[start])) return;
    mMoveNpc.LetWalk(1);
    now_pos = (start + 1) % round_.size();
    walks_ = mMoveNpc.meshAgent->onMesh();
    // Off the mesh he can't walk. He is put on the next point, and after six seconds Update tries
    // again from there.
    move_error = !walks_;
    if (walks_)
        mMoveNpc.WalkTo(round_[now_pos].position);
    else
        mMoveNpc.mActor->object().setPosition(round_[now_pos].position);
}

void WalkingNpc::Update() {
    const engine::NavAgent* agent = mMoveNpc.meshAgent;
    if (!agent) return;
    if (walks_ && agent->remainingDistance() <= agent->stoppingDistance) {
        now_pos = (now_pos + 1) % round_.size();
        mMoveNpc.WalkTo(round_[now_pos].position);
    }
    // NeedWaitTime counts up, to eight seconds for a walk and six for a rest.
    if (NeedWaitTime < (walks_ ? npc_move_time : npc_wait_time)) {
        NeedWaitTime += engine::clock().deltaTime();
    } else if (walks_) {
        Halt(GameSetting::CityUIShow);
    } else if (move_error) {
        engine::error("npc move error!!! now_pos = ", now_pos);
        ShowMoveNPC(now_pos);
    } else {
        WalkOn();
    }
}

void WalkingNpc::OnRelease(const CityTouch& touch) {
    if (walks_ && mMoveNpc.IsHit(touch)) Halt(true);
}

void WalkingNpc::Halt(bool speak) {
    NeedWaitTime = 0;
    walks_ = false;
    mMoveNpc.Stop();
    if (!speak) return;
    // Runs through texts 60100 to 60108, then starts again at the first.
    mMoveNpc.Say(firstRoundLine + DialogCount);
    DialogCount = (DialogCount + 1) % roundLines;
}

bool WalkingNpc::WalkOn() {
    if (walks_ || !mMoveNpc.meshAgent) return false;
    NeedWaitTime = 0;
    walks_ = true;
    mMoveNpc.WalkTo(round_[now_pos].position);
    return true;
}

}  // namespace game
