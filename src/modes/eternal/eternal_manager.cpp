#include "modes/eternal/eternal_manager.h"

#include "battle/play/control/combat_manager.h"
#include "core/battle_type.h"
#include "core/game_setting.h"
#include "core/generator_type.h"
#include "doors/eternal.h"
#include "kit/entrances.h"
#include "kit/unlocks.h"
#include "model/hero/partner_info.h"
#include "modes/eternal/entry/eternal_window.h"
#include "modes/eternal/eternal_terms.h"
#include "modes/eternal/map/ecity_map_manager.h"
#include "net/network_manager.h"
#include "player/team_manager.h"
#include "ui/ui_manager.h"

namespace game {

static const GameDataEntry<EternalManager> eternalManagerEntry{"EternalManager"};

void Door::OpenEternal() { EternalManager::OpenEternal(); }
static const Entrance eternalEntrances[] = {{CityUIType::yongheng, Door::OpenEternal},
                                            {LinkType::Eternal, Door::OpenEternal}};

void Door::EndEternalRun() { EternalManager::Instance->SendEndGame(); }

int Door::EternalAttribute(AttributeName name) {
    return EternalManager::Instance ? EternalManager::Instance->GetTeamAttribute(name) : 0;
}

engine::Subscription Door::OnEternalAttributeChange(std::function<void()> then) {
    if (!EternalManager::Instance) return {};
    return EternalManager::Instance->actionAttributeChange.add([then](AttributeName, int, int) { then(); });
}

// ---- life

EternalManager::~EternalManager() {
    if (Instance == this) Instance = nullptr;
}

void EternalManager::Init() {
    Instance = this;
    subscriptions_ += mAttributeEvent.actionAttributeChange.add([this](AttributeName name, int old, int now) {
        actionCaller.CallAction(actionAttributeChange, name, old, now);
    });
    mEventListener.RegisterEvent(GeneratorType::ReConnectBegin, [this] { SetActionMute(true); });
    mEventListener.RegisterEvent(GeneratorType::ReConnectEnd, [this] { ReConnectEnd(); });
    listen();
}

void EternalManager::Clear() {
    lastWater = 0;
    CombatID = 0;
    mAttributeEvent.Clear();
    mDicTeam.clear();
    mListRoom.clear();
    messages_.UnRegisterAll();
    mEventListener.UnRegisterAll();
    subscriptions_.clear();
}

void EternalManager::ReConnectEnd() {
    SetActionMute(false);
    const StageType stage = GetCurStageType();
    const bool fighting = stage == StageType::CombatStage && CombatManager::Instance->battleType == BattleType::eternal;
    if (EternalDiff != 0 && (stage == StageType::EternalStage || fighting)) StartEternal(EternalDiff);
}

// ---- the run

int EternalManager::NowChapter() const {
    const auto unreached = std::ranges::find(EternalRecordList, 0, &NFMsg::MsgEternalRecord::max);
    if (unreached == EternalRecordList.begin()) return 0;
    return unreached == EternalRecordList.end() ? Eternal::chapters : std::prev(unreached)->level;
}

bool EternalManager::CanJump() const { return EternalDiff < TeamManager::Instance->EternalMaxPass(); }
bool EternalManager::IsJump() const { return GameSetting::EternalJumpCombat && CanJump(); }

// ---- teams and heroes

EternalTeamInfo& EternalManager::GetTeamByIndex(int index) {
    EternalTeamInfo& team = mDicTeam[index];
    team.index = index;
    return team;
}

std::vector<const EternalTeamInfo*> EternalManager::GetAllEternalTeamInfo() const {
    std::vector<const EternalTeamInfo*> teams;
    for (const auto& [index, team] : mDicTeam) teams.push_back(&team);
    return teams;
}

std::vector<PartnerPtr> EternalManager::GetFreePartner(int index) {
    const EternalTeamInfo& team = GetTeamByIndex(index);
    return TeamManager::Instance->GetPartnerList([&](const PartnerInfo& hero) {
        return hero.EternalTeamIdx() == 0 || (hero.EternalTeamIdx() == index && !team.IsInFormation(hero.id));
    });
}

std::vector<PartnerPtr> EternalManager::GetDiePartnerList() const {
    return TeamManager::Instance->GetPartnerList(Eternal::IsFallen);
}

void EternalManager::SetTeamLastPartnerHp() {
    for (int index = 1; index <= maxTeam; ++index)
        for (const PartnerPtr& hero : GetFormationPartner(index)) mDicLastHpRate[hero->id] = hero->EternalHpRate();
}

int EternalManager::GetLastHpRate(const PartnerInfo& hero) const {
    const auto known = mDicLastHpRate.find(hero.id);
    return known == mDicLastHpRate.end() ? Eternal::fullHp : known->second;
}

// Its place in the row is the one that it has among the teams of its present cell.
engine::Vec3 EternalManager::GetNextPos(const EternalTeamInfo& team, GirdNode node) const {
    int place = 0;
    for (const auto& [index, other] : mDicTeam) {
        if (other.mGirdNode == team.mGirdNode) ++place;
        if (index == team.index) return ECityMapManager::TsvMapPos(node) + engine::Vec3(place * 25 - 50, -20, 0);
    }
    return engine::Vec3(0);
}

// ---- rooms

int EternalManager::GetRoomUnlockNeedWater(EternalRoom room) {
    const RoomPosPtr next = FindRoom(room).FirstLocked();
    return next ? next->Row().value_or(RoomLevel()).needHolywater : 0;
}

bool EternalManager::CheckRoomUnlock(EternalRoom room, bool water) {
    const RoomPosPtr next = FindRoom(room).FirstLocked();
    return next && next->Row() && (water || HolyWater() >= next->Row()->needHolywater);
}

bool EternalManager::CanUnlockAnyRoom() {
    return std::ranges::any_of(allEternalRooms, [this](EternalRoom room) { return CheckRoomUnlock(room); });
}

bool EternalManager::CanOpenRoomTip() {
    return std::ranges::any_of(allEternalRooms, [this](EternalRoom room) {
        const int need = GetRoomUnlockNeedWater(room);
        return lastWater < need && need <= HolyWater();
    });
}

// ---- requests

void EternalManager::OpenEternal() {
    if (CheckUnlocked(FunType::eternal)) UIManager::Instance()->OpenWindow<EternalWindow>(true);
}

void EternalManager::QueryEternalScord() { Send(NFMsg::EternalQueryRecordReq{}); }
void EternalManager::StartEternal(int difficulty) { Send(NFMsg::EternalReq{.level = difficulty}); }

void EternalManager::SendEnterCombat(EternalStep step, int way) {
    if (IsUnderWay<NFMsg::EternalCombatReq>()) return;
    NowBattleGridID = step.girdid;
    fightSkipped_ = IsJump();
    Send(NFMsg::EternalCombatReq{
        .girdid = step.girdid, .teamid = step.teamid, .teamexid = step.teamex, .type = way, .isJump = fightSkipped_});
}

void EternalManager::SendAddHp(EternalStep step) {
    Send(NFMsg::EternalAddHpReq{.girdid = step.girdid, .teamid = step.teamid, .teamexid = step.teamex});
}

void EternalManager::SendOpenBox(EternalStep step) {
    Send(NFMsg::EternalOpenBoxReq{.girdid = step.girdid, .teamid = step.teamid, .teamexid = step.teamex});
}

void EternalManager::SendReBirth(EternalStep step, std::int64_t hero) {
    Send(NFMsg::EternalReBirthReq{
        .girdid = step.girdid, .teamid = step.teamid, .teamexid = step.teamex, .partnerid = hero});
}

void EternalManager::SendRandom(EternalStep step, int option) {
    if (IsUnderWay<NFMsg::EternalRandomReq>()) return;  // the first answer counts
    Send(
        NFMsg::EternalRandomReq{.girdid = step.girdid, .teamid = step.teamid, .teamexid = step.teamex, .type = option});
}

void EternalManager::QueryRandomEvent(int girdid, int teamid) {
    Send(NFMsg::EternalQureyRandomReq{.girdid = girdid, .teamid = teamid});
}

void EternalManager::SendNextLevel() { Send(NFMsg::EternalNextLevelReq{}); }
void EternalManager::SendEndGame() { Send(NFMsg::EternalEndGameReq{}); }
void EternalManager::SendCurrentItem() { Send(NFMsg::EternalCurRewardReq{}); }

void EternalManager::EternalFormationChange(const Formations& teams) {
    for (const auto& [index, positions] : teams)
        Send(NFMsg::EternalPartnerFormationReq{
            .formations = NFMsg::MsgEternalCityFormation{.index = index, .formation = positions}});
    teamsSent_.Sent(teams);
}

std::vector<NFMsg::MsgFormationPos> EternalManager::TeamFormation(int index) {
    const auto sent = teamsSent_->find(index);
    return sent == teamsSent_->end() ? GetTeamByIndex(index).formation : sent->second;
}

void EternalManager::EternalRoomUnlock(EternalRoom room) { Send(NFMsg::EternalRoomLockReq{.roomType = int(room)}); }

void EternalManager::EternalPartnerSet(std::int64_t hero, EternalRoom room, int pos) {
    Send(NFMsg::EternalRoomPartnerReq{.partner = hero, .roomType = int(room), .index = pos});
}

void EternalManager::EternalRoomRemove(EternalRoom room, int pos) {
    Send(NFMsg::EternalRoomRemoveReq{.roomType = int(room), .index = pos});
}

void EternalManager::EternalAlchemyBuy(int item, int pos) {
    Send(NFMsg::EternalAlchemyBuyReq{.itemid = item, .pos = pos});
}
void EternalManager::UseItem(int item, std::int64_t hero) {
    Send(NFMsg::EternalUseItemReq{.itemid = item, .target = hero});
}

}  // namespace game
