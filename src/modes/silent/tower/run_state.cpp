// The tower's half of SilentManager: its requests, and what their answers change.
#include "battle/play/control/combat_manager.h"
#include "core/battle_type.h"
#include "core/game_setting.h"
#include "core/stage_type.h"
#include "model/hero/stat_texts.h"
#include "model/rows.h"
#include "modes/silent/silent_manager.h"
#include "modes/silent/tower/run_results.h"
#include "net/network_manager.h"
#include "player/city_event.h"
#include "player/prizes.h"
#include "player/team_manager.h"
#include "schema/player.wire.h"
#include "schema/tables/silent_rows.wire.h"
#include "social/ranks/rank_manager.h"
#include "ui/notice/toasts.h"
#include "ui/ui_manager.h"

namespace game {

void SilentManager::listenToTower() {
    using Self = SilentManager;
    messages_.Register(this, &Self::OnQuerySilentAck, &Self::OnSilentAck, &Self::OnSilentPartnerAck,
                       &Self::OnSilentItemAck, &Self::OnSilentNextFloorAck, &Self::OnSilentEndAck,
                       &Self::OnSilentEventAck, &Self::OnSilentCombatResultAck, &Self::OnSilentUseItemAck,
                       &Self::OnSilentMapAck, &Self::OnSilentSkipCombatIDAck, &Self::OnSilentRewardAck);
}

void SilentManager::resetTower() {
    SilentID = StartFloor = NowFloor = 0;
    mDicPartner.clear();
    mDicProperty.clear();
    mListSkill.clear();
    mDicItem.clear();
    mDicMapInfo.clear();
}

// ---- what is known

SilentPartnerInfo* SilentManager::findPartner(std::int64_t id) {
    const auto found = std::ranges::find(mDicPartner, id, &SilentPartnerInfo::id);
    return found == mDicPartner.end() ? nullptr : &*found;
}

const SilentPartnerInfo* SilentManager::GetPartner(std::int64_t id) const {
    return const_cast<SilentManager*>(this)->findPartner(id);
}

std::vector<PartnerPtr> SilentManager::GetPartnerList() const {
    std::vector<PartnerPtr> heroes;
    for (const SilentPartnerInfo& one : mDicPartner)
        if (one.Partner) heroes.push_back(one.Partner);
    return heroes;
}

int SilentManager::GetItemCount(int item) const {
    const auto found = mDicItem.find(item);
    return found == mDicItem.end() ? 0 : found->second;
}

SilentPartnerInfo SilentManager::storePartner(const NFMsg::MsgFormationPos& msg) {
    SilentPartnerInfo* hero = findPartner(msg.partnerid);
    if (!hero) hero = &mDicPartner.emplace_back();
    *hero = {msg.partnerid, TeamManager::Instance->GetPartner(msg.partnerid), msg.hprate, msg.pos};
    return *hero;
}

SilentMapInfo SilentManager::storeCell(const NFMsg::MsgSilentMapGrid& msg) {
    auto cell = std::ranges::find(mDicMapInfo, msg.id, &SilentMapInfo::ID);
    if (cell == mDicMapInfo.end()) cell = mDicMapInfo.emplace(cell);
    *cell = SilentMapInfo::NewSilentMapInfo(msg);
    return *cell;
}

void SilentManager::replacePartners(const std::vector<NFMsg::MsgFormationPos>& all) {
    mDicPartner.clear();
    for (const NFMsg::MsgFormationPos& hero : all) storePartner(hero);
}

void SilentManager::replaceCells(const std::vector<NFMsg::MsgSilentMapGrid>& all) {
    mDicMapInfo.clear();
    for (const NFMsg::MsgSilentMapGrid& cell : all) storeCell(cell);
}

void SilentManager::UpdateProperty() {
    mPropertySet.Clear();
    for (const auto& [property, count] : mDicProperty)
        mPropertySet.AddAttributeProtectSet(AttributeProtectSet(GameUtils::GetPropertyAttributeSet(property)) * count);
}

void SilentManager::refreshTowerDot() const {
    TeamManager& team = *TeamManager::Instance;
    team.OperaNewMsg(CityEventType::Silent, team.SilentWill() >= SilentParamData::Instance.maxWill || RewardWaits());
}

void SilentManager::setRewardFlag(int floor) {
    reward_flag = floor;
    refreshTowerDot();
    actionFristReward();
}

// ---- requests

void SilentManager::QuerySilent() {
    constexpr float pause = 3;
    if (asked_.IsFresh(pause)) return;
    asked_.Now();
    Send(NFMsg::QuerySilentReq{});
}

void SilentManager::StartSilent(int floor, const std::vector<NFMsg::MsgFormationPos>& partner,
                                const std::map<int, int>& item) {
    if (IsUnderWay<NFMsg::SilentReq>()) return;  // the items are on their way
    NFMsg::SilentReq request{.floor = floor};
    for (const NFMsg::MsgFormationPos& place : partner)
        if (place.pos >= 0) request.partner.push_back({place.pos, place.partnerid, SilentPartnerInfo::fullHP});
    for (const auto& [config, count] : item) request.item.push_back({.config = config, .num = count});
    if (!request.partner.empty()) Send(request);
}

void SilentManager::ResumeSilent() const { Send(NFMsg::SilentReq{.floor = NowFloor}); }
void SilentManager::UseItem(int item, std::int64_t partner) { Send(NFMsg::SilentUseItemReq{item, partner}); }
void SilentManager::NextFloor() { Send(NFMsg::SilentNextFloorReq{}); }
void SilentManager::End() { Send(NFMsg::SilentEndReq{}); }
void SilentManager::FirstReward() { Send(NFMsg::SilentRewardReq{}); }

void SilentManager::SetPartner(std::int64_t partner, int hp, int pos) {
    Send(NFMsg::SilentSetPartnerReq{NFMsg::MsgFormationPos{.pos = pos, .partnerid = partner, .hprate = hp}});
}

void SilentManager::SilentEvent(std::int64_t cell, Choice choice, bool combat) const {
    if (choice != Choice::enter && IsUnderWay<NFMsg::SilentEventReq>()) return;  // the first answer counts
    const bool skip = combat && MaySkip() && GameSetting::SkipSilentCombat;
    if (skip)
        AwaitSkippedSilentFight();
    else if (combat && CombatManager::Instance)
        CombatManager::Instance->battleType = BattleType::silent;
    Send(NFMsg::SilentEventReq{cell, int(choice), skip});
}

// ---- answers

void SilentManager::OnQuerySilentAck(const NFMsg::QuerySilentAck& ack) {
    max_floor = ack.maxfloor;
    NowFloor = ack.nowfloor;
    TeamManager::Instance->SetSilentWill(ack.will);
    TeamManager::Instance->SetSilentGold(ack.silent_gold);
    GameNotice::SettedSilentGold = true;
    replacePartners(ack.partner);
    setRewardFlag(ack.silent_reward);
    actionQuerySilent();
}

void SilentManager::OnSilentAck(const NFMsg::SilentAck& ack) {
    SilentID = ack.silent_id;
    NowFloor = ack.floor;
    StartFloor = ack.start_floor;
    max_floor = ack.maxfloor;
    TeamManager::Instance->SetSilentWill(ack.will);
    TeamManager::Instance->SetSilentGold(ack.silent_gold);
    refreshTowerDot();
    replacePartners(ack.partner);
    mDicItem.clear();
    for (const NFMsg::MsgRewardItem& item : ack.item) mDicItem[item.config] = item.num;
    mDicProperty.clear();
    for (const NFMsg::MsgSilentProperty& bonus : ack.property) mDicProperty[bonus.property_id] = bonus.count;
    UpdateProperty();
    mListSkill = ack.skill;
    replaceCells(ack.grid);
    actionSilentStart();
    actionMapChange(nullptr);
}

void SilentManager::OnSilentPartnerAck(const NFMsg::SilentPartnerAck& ack) {
    actionPartnerChange(ack.partner->partnerid, storePartner(*ack.partner));
}

void SilentManager::OnSilentItemAck(const NFMsg::SilentItemAck& ack) {
    mDicItem[ack.item] = ack.leftcount;
    actionItemChange(ack.item, ack.leftcount);
}

void SilentManager::OnSilentMapAck(const NFMsg::SilentMapAck& ack) {
    const SilentMapInfo cell = storeCell(*ack.grid);
    actionMapChange(&cell);
}

void SilentManager::OnSilentNextFloorAck(const NFMsg::SilentNextFloorAck& ack) {
    NowFloor = ack.floor;
    replaceCells(ack.grid);
    actionNextFloor();
}

void SilentManager::OnSilentEventAck(const NFMsg::SilentEventAck& ack) {
    const SilentMapInfo cell = storeCell(*ack.grid);
    if (ack.addproperty > 0) {
        ++mDicProperty[ack.addproperty];
        UpdateProperty();
    }
    if (ack.addskill > 0) mListSkill.push_back(ack.addskill);
    for (const NFMsg::SilentPartnerHP& change : ack.partner)
        if (SilentPartnerInfo* hero = findPartner(change.partner)) hero->HP += change.addhp;
    actionEvent(cell, ack);
}

void SilentManager::OnSilentUseItemAck(const NFMsg::SilentUseItemAck& ack) {
    for (const NFMsg::SilentPartnerHP& change : ack.partner)
        if (SilentPartnerInfo* hero = findPartner(change.partner)) {
            hero->HP += change.addhp;
            hero->pos = change.pos;
        }
    OnSilentItemAck({ack.item, ack.leftcount});
    actionUseItem(ack);
}

void SilentManager::OnSilentSkipCombatIDAck(const NFMsg::SilentSkipCombatIDAck& ack) {
    CombatManager::Instance->battleType = BattleType::silent;
    CombatManager::Instance->CombatID = ack.combatid;
    CombatManager::Instance->SetCombatConfigID(ack.configid);
}

void SilentManager::OnSilentCombatResultAck(const NFMsg::SilentCombatResultAck& ack) {
    if (GetCurStageType() != StageType::CombatStage) return actionSilentCombatEnd(ack);
    CombatManager::Instance->SetResultCallback([ack] {
        Instance->OpenMap = true;
        UIManager::Instance()->OpenWindowByParam<SilentCombatEndWindow>(ack);
    });
}

void SilentManager::OnSilentEndAck(const NFMsg::SilentEndAck& ack) {
    if (GetCurStageType() == StageType::CombatStage)
        CombatManager::Instance->SetResultCallback([ack] { ShowSilentRunEnd(ack); });
    else
        ShowSilentRunEnd(ack);
    RankManager::Instance->ClearRankQueryData(ServerRankType::Silent);
    Send(NFMsg::ChangeMapRep{.map = 0});
}

void SilentManager::OnSilentRewardAck(const NFMsg::SilentRewardAck& ack) {
    if (const SilentData* cleared = expectedRow<SilentData>(ack.config))
        ShowPrize(Prizes{.rewards = {cleared->firstReward}});
    setRewardFlag(ack.config);
}

}  // namespace game
