#include "player/rune_store.h"

#include <algorithm>
#include <map>

#include "model/hero/partner_info.h"
#include "model/item/item_info.h"
#include "model/item/rune_item_info.h"
#include "model/rows.h"
#include "net/msg_manager.h"
#include "net/network_manager.h"
#include "player/rune_sets.h"
#include "player/team_manager.h"
#include "schema/gear.wire.h"
#include "schema/tables/gear_rows.wire.h"

namespace game {

void RuneStore::Init() {
    messages_.Register(this, &RuneStore::OnLoadRuneAck, &RuneStore::OnRuneAck, &RuneStore::OnRuneResetAck,
                       &RuneStore::OnRuneCombinAck, &RuneStore::OnRuneSellAck);
    signIns_ = MsgManager::Instance->actionLoadUserEnd.add([this](const auto&, bool) { dropWhatIsGone(); });
}
void RuneStore::Clear() {
    messages_.UnRegisterAll();
    signIns_ = {};
    mDicRune.clear();
    worn_.clear();
}

// ---- queries

RunePtr RuneStore::GetRune(const RuneJudgeHandle& judge) const {
    for (const auto& [id, rune] : mDicRune)
        if (!judge || judge(*rune)) return rune;
    return {};
}
std::vector<RunePtr> RuneStore::GetRuneList(const RuneJudgeHandle& judge) const {
    std::vector<RunePtr> list;
    for (const auto& [id, rune] : mDicRune)
        if (!judge || judge(*rune)) list.push_back(rune);
    return list;
}

const std::vector<RunePtr>& RuneStore::GetRunesByPartner(std::int64_t partner) const {
    static const std::vector<RunePtr> none;
    const auto found = worn_.find(partner);
    return found == worn_.end() ? none : found->second;
}
RunePtr RuneStore::GetRuneByPartner(std::int64_t partner, int type) const {
    const std::vector<RunePtr>& worn = GetRunesByPartner(partner);
    const auto found = std::ranges::find_if(worn, [type](const RunePtr& rune) { return rune->ItemType == type; });
    return found == worn.end() ? nullptr : *found;
}

RuneStore::Suit RuneStore::GetRuneSuitByPartner(std::int64_t partner) const {
    std::map<int, int> counts;
    for (const RunePtr& rune : GetRunesByPartner(partner)) {
        const auto* quality = row<RuneQualityData>(rune->Quality());
        if (quality && quality->activeLevel > 0) ++counts[rune->ItemConfig()];
    }
    Suit most;
    for (const auto& [item, count] : counts)
        if (count > most.count) most = {item, count};
    return most;
}

RuneSuitLevel RuneStore::GetPartnerRuneSuitLevel(std::int64_t partner, int addtype, int addQuality,
                                                 int addConfig) const {
    std::vector<RunePtr> worn = GetRunesByPartner(partner);
    if (addConfig) std::erase_if(worn, [addConfig](const RunePtr& rune) { return rune->Value() != addConfig; });
    return GetRuneSuitLevel(worn, addtype, addQuality, addConfig);
}

ItemInfoPtr RuneStore::GetRuneDecomposedItemInfo(const RuneItemInfo& rune) {
    constexpr int dust = 88, purple = 4, red = 6;
    if (rune.Quality() < purple) return ItemInfo::NewItemInfo(dust, 8 * rune.Quality());
    if (rune.Quality() == purple) return ItemInfo::NewItemInfo(dust, 40);
    return rune.mRuneData ? ItemInfo::NewItemInfo(rune.mRuneData->materialId, rune.Quality() == red ? 5 : 1) : nullptr;
}

// ---- requests

void RuneStore::RuneEquip(std::int64_t rune, std::int64_t partner, bool on) {
    Send(NFMsg::RuneEquipReq{.rune = rune, .partner = partner, .equip = on});
}
void RuneStore::RuneExchange(std::int64_t partner1, std::int64_t partner2) {
    Send(NFMsg::RuneExchangeReq{.partner1 = partner1, .partner2 = partner2});
}
void RuneStore::RuneSell(std::vector<std::int64_t>& runes) {
    std::erase_if(runes, [this](std::int64_t rune) { return team.runeSets->IsInRuneSet(rune); });
    if (!runes.empty()) Send(NFMsg::RuneSellReq{.runes = runes});
}
void RuneStore::RuneLock(std::int64_t rune) { Send(NFMsg::RuneLockReq{.rune = rune}); }
void RuneStore::RuneCombin(int recipe, int type) { Send(NFMsg::RuneCombinReq{.item = recipe, .type = type}); }
void RuneStore::RuneReset(std::int64_t rune) { Send(NFMsg::RuneResetReq{.rune = rune}); }
void RuneStore::RuneReplace(std::int64_t rune) { Send(NFMsg::RuneReplaceReq{.rune = rune}); }

// ---- answers

void RuneStore::wear(const RunePtr& rune) {
    if (rune->PartnerID < 1) return;
    worn_[rune->PartnerID].push_back(rune);
    if (const PartnerPtr hero = team.GetPartner(rune->PartnerID)) hero->UpdateEquipProperty();
}
void RuneStore::takeOff(const RunePtr& rune) {
    const auto found = worn_.find(rune->PartnerID);
    if (found == worn_.end()) return;
    std::erase(found->second, rune);
    if (const PartnerPtr hero = team.GetPartner(rune->PartnerID)) hero->UpdateEquipProperty();
}

RunePtr RuneStore::AddRune(const NFMsg::MsgRune& msg, bool announce) {
    listed_.Add(msg.id);
    RunePtr rune = GetRune(msg.id);
    const bool isNew = !rune;
    if (isNew) {
        rune = RuneItemInfo::NewRuneItemInfo(msg);
        if (!rune) return {};
        mDicRune[msg.id] = rune;
    } else {
        takeOff(rune);
        rune->UpdateMsg(msg);
    }
    wear(rune);
    if (announce) team.actionCaller.CallAction(actionRuneUpdate, rune, isNew);
    return rune;
}
void RuneStore::RemoveRune(const NFMsg::MsgRune& msg) {
    const RunePtr rune = GetRune(msg.id);
    if (!rune) return;
    mDicRune.erase(msg.id);
    takeOff(rune);
    team.actionCaller.CallAction(actionRuneUpdate, rune, false);
}

void RuneStore::dropWhatIsGone() {
    for (const RunePtr& rune : GetRuneList())
        if (listed_.LeavesOut(rune->ID)) RemoveRune({.id = rune->ID});
    listed_ = {};
}

void RuneStore::OnLoadRuneAck(const NFMsg::LoadRuneAck& ack) {
    listed_.Begin();
    for (const NFMsg::MsgRune& rune : ack.runes) AddRune(rune);
}
void RuneStore::OnRuneAck(const NFMsg::RuneAck& ack) {
    if (ack.add)
        AddRune(*ack.rune);
    else
        RemoveRune(*ack.rune);
}
void RuneStore::OnRuneResetAck(const NFMsg::RuneResetAck& ack) {
    if (const RunePtr rune = AddRune(*ack.rune, !ack.reset)) actionRuneReset(rune, ack.reset);
}
void RuneStore::OnRuneCombinAck(const NFMsg::RuneCombinAck& ack) {
    if (const RunePtr rune = GetRune(ack.rune)) actionRuneCombin(rune);
}
void RuneStore::OnRuneSellAck(const NFMsg::RuneSellAck& ack) {
    team.actionCaller.CallAction(actionRuneSell, ack.rewarditem);
}

}  // namespace game
