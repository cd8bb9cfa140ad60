// What the server tells of the expedition.
#include "battle/play/control/combat_manager.h"
#include "engine/base/log.h"
#include "model/hero/partner_info.h"
#include "model/item/item_info.h"
#include "modes/eternal/eternal_manager.h"
#include "modes/eternal/eternal_terms.h"
#include "modes/eternal/map/checkpoint_steps.h"
#include "modes/eternal/map/ecity_map_manager.h"
#include "modes/eternal/results/eternal_results.h"
#include "player/team_manager.h"
#include "ui/notice/pop_queue.h"

namespace game {
namespace {

void applyHeroState(const NFMsg::MsgEternalCityPartner& msg) {
    const PartnerPtr hero = TeamManager::Instance->GetPartner(msg.partnerid);
    if (!hero) return;
    hero->SetEternalHpRate(msg.hp);
    hero->SetEternalTeamIdx(msg.teamid);
    hero->SetEternalRoom(msg.pos);
    hero->SetEternalReviveProgress(msg.revive_progress);
}

// From level x 10000 + checkpoints to chapter x 1000 + checkpoints.
int bestProgress(int packed) { return Eternal::ChapterOf(packed / 10000) * 1000 + packed % 100; }

}  // namespace

template <class Position> void EternalManager::SetRoomInfo(EternalRoom room, const Position& msg) {
    EternalRoomPosInfo position{.room = room,
                                .config = msg.config,
                                .isLock = msg.suo == 0,
                                .career = msg.career,
                                .partner = TeamManager::Instance->GetPartner(msg.partnerid)};
    if constexpr (std::same_as<Position, NFMsg::MsgEternalCityAlchemy>) {
        position.itemid = msg.itemid;
        position.itemcount = msg.itemcount;
    }
    FindRoom(room).UpdateInfo(std::move(position));
}

template <class Ack, class Position> void EternalManager::listenToRoom(EternalRoom room, Position Ack::*position) {
    messages_.Register<Ack>([this, room, position](const Ack& ack) {
        SetRoomInfo(room, *(ack.*position));
        if (room == EternalRoom::Alchemy) isRefresh = true;
        actionCaller.CallAction(actionEternalRoomInfoUpdate, room);
    });
}

void EternalManager::listen() {
    using Self = EternalManager;
    messages_.Register(this, &Self::OnLoad, &Self::OnNextLevel, &Self::OnRecords, &Self::OnEndGame, &Self::OnAttr,
                       &Self::OnPartner, &Self::OnFormation, &Self::OnItem, &Self::OnCurReward, &Self::OnCombatStart,
                       &Self::OnCombatEnd, &Self::OnAddHp, &Self::OnOpenBox, &Self::OnReBirth, &Self::OnQueryRandom,
                       &Self::OnRandom);
    listenToRoom(EternalRoom::Stone, &NFMsg::EternalStoneAck::stone);
    listenToRoom(EternalRoom::Alchemy, &NFMsg::EternalAlchemyAck::alchemy);
    listenToRoom(EternalRoom::Medical, &NFMsg::EternalMedicalAck::medical);
    listenToRoom(EternalRoom::Tombstone, &NFMsg::EternalTombstoneAck::tombstone);
    listenToRoom(EternalRoom::Fun, &NFMsg::EternalFunAck::fun);
    listenToRoom(EternalRoom::Goddess, &NFMsg::EternalGoddessAck::goddess);
}

// ---- a run's beginning, levels and end

template <class Msg> void EternalManager::enterLevel(const Msg& msg) {
    ECityMapManager& map = *ECityMapManager::Instance;
    mAttributeEvent.SetAttribute(AttributeName::eternal_now_level, msg.level);
    mAttributeEvent.SetAttribute(AttributeName::eternal_map, msg.leftset * 10 + msg.rightset);
    map.CreatMap(msg.level, msg.leftset, msg.rightset);
    needMovePath.clear();
    for (const NFMsg::MsgEternalTeam& team : msg.teams)
        if (const GirdInfo* gird = map.GetGirdInfo(team.girdCig)) GetTeamByIndex(team.index).mGirdNode = gird->Node;
    for (const NFMsg::MsgEternalMap& state : msg.maps)
        if (GirdInfo* gird = map.GetGirdInfo(state.configid)) gird->IsFinish = state.isfinish == 1;
    recordProgress();
}

void EternalManager::recordProgress() {
    const auto record =
        std::ranges::find(EternalRecordList, Eternal::ChapterOf(Level()), &NFMsg::MsgEternalRecord::level);
    if (record == EternalRecordList.end()) return;
    record->finish = ECityMapManager::Instance->GetFinishCount();
    record->max = int(ECityMapManager::Instance->GetNowGirdInfo().size());
}

void EternalManager::forgetMapAndBag() {
    const bool muted = std::exchange(actionCaller.Mute, true);
    for (const ItemInfoPtr& item : GetItemList()) RemoveItem(item->id);
    SetActionMute(muted);
    needMovePath.clear();
    ECityMapManager::Instance->EndGame();
}

void EternalManager::OnLoad(const NFMsg::LoadEternalAck& ack) {
    const NFMsg::MsgEternalCity& run = *ack.eternal;
    auto notices = GameNotice::HoldNotices();
    forgetMapAndBag();
    const auto setRoom = [this](EternalRoom room, const auto& positions) {
        for (const auto& position : positions) SetRoomInfo(room, position);
    };
    setRoom(EternalRoom::Stone, run.stone);
    setRoom(EternalRoom::Alchemy, run.alchemy);
    setRoom(EternalRoom::Medical, run.medical);
    setRoom(EternalRoom::Tombstone, run.tombstone);
    setRoom(EternalRoom::Fun, run.fun);
    setRoom(EternalRoom::Goddess, run.goddess);
    for (const NFMsg::MsgEternalCityPartner& hero : run.partners) applyHeroState(hero);
    for (const NFMsg::MsgItem& item : run.items) AddItem(item);

    EternalDiff = run.diff == 0 ? 1 : run.diff;
    mDicTeam.clear();
    enterLevel(run);
    mAttributeEvent.SetAttribute(AttributeName::sourceStone, run.sourceStone);
    mAttributeEvent.SetAttribute(AttributeName::holyWater, run.holyWater);
    mAttributeEvent.SetAttribute(AttributeName::eternal_max_level,
                                 Level() * 1000 + ECityMapManager::Instance->NowPassCount());
    for (const NFMsg::MsgEternalCityFormation& team : run.formations)
        GetTeamByIndex(team.index).formation = team.formation;
    notices.end();
    actionRefreshMap();
}

void EternalManager::OnNextLevel(const NFMsg::EternalNextLevelAck& ack) {
    enterLevel(ack);
    actionRefreshMap();
}

void EternalManager::OnRecords(const NFMsg::EternalQueryRecordAck& ack) {
    TeamManager& team = *TeamManager::Instance;
    EternalRecordList = ack.records;
    team.SetEternalMaxLevel(bestProgress(ack.maxlevel1));
    team.SetEternalMaxLevel2(bestProgress(ack.maxlevel2));
    team.SetEternalMaxLevel3(bestProgress(ack.maxlevel3));
    team.SetEternalMaxLevel4(bestProgress(ack.maxlevel4));
    team.SetEternalMaxLevel5(bestProgress(ack.maxlevel5));
    team.SetEternalReTime(int(ack.reTime));
    team.SetEternalMaxPass(ack.maxPass);
    EternalDiff = ack.nowLevel;
    actionRefreshRecord();
}

void EternalManager::OnEndGame(const NFMsg::EternalEndGameAck& ack) {
    Eternal::ShowRunEnd(ack, Level(), ECityMapManager::Instance->GetFinishCount());
    forgetMapAndBag();
    mDicTeam.clear();
    mListRoom.clear();
    mAttributeEvent.Clear();
    EternalDiff = lastWater = 0;
    for (NFMsg::MsgEternalRecord& record : EternalRecordList) record.finish = record.max = 0;
}

// ---- small changes

void EternalManager::OnAttr(const NFMsg::EternalAttrAck& ack) {
    mAttributeEvent.SetAttribute(AttributeName(ack.attr), ack.value);
}
void EternalManager::OnItem(const NFMsg::EternalItemAck& ack) { AddItem(*ack.item); }

void EternalManager::OnPartner(const NFMsg::EternalPartnerAck& ack) {
    if (const PartnerPtr hero = TeamManager::Instance->GetPartner(ack.partner->partnerid))
        mDicLastHpRate[hero->id] = hero->EternalHpRate();
    applyHeroState(*ack.partner);
}

void EternalManager::OnFormation(const NFMsg::EternalPartnerFormationAck& ack) {
    EternalTeamInfo& team = GetTeamByIndex(ack.formations->index);
    team.formation = ack.formations->formation;
    actionEternalTeamInfoUpdate(team);
}

void EternalManager::OnCurReward(const NFMsg::EternalCurRewardAck& ack) {
    actionCurrentReward(Eternal::ItemsOf(ack.items));
}

// ---- checkpoints

void EternalManager::ChangeTeamPos(const NFMsg::EternalResult& result) {
    constexpr float walkSeconds = 3;
    ECityMapManager& map = *ECityMapManager::Instance;
    GirdInfo* gird = map.GetGirdInfo(result.nextid);
    if (!gird) return engine::error("ToGirdInfo == NULL,ID=", result.nextid);
    gird->IsFinish = true;
    if (const int progress = Level() * 1000 + map.GetFinishCount(); progress > EternalMaxLevel())
        mAttributeEvent.SetAttribute(AttributeName::eternal_max_level, progress);
    recordProgress();
    if (result.teamexid != 0 || gird->checkpointType == CheckpointType::rebirth) return;

    EternalTeamInfo& team = GetTeamByIndex(result.teamid);
    actionChangeTeamPos(team, gird->Node);
    needMoveTeam = team.index;
    needMovePath.clear();
    for (const GirdNode cell : map.GetTeamDirPath(team.index, gird->Node))
        needMovePath.push_back(ECityMapManager::TsvMapPos(cell));
    if (!needMovePath.empty()) {
        needMovePath.back() = GetNextPos(team, gird->Node);
        NeedMoveTimer = walkSeconds / float(needMovePath.size());
    }
    team.mGirdNode = gird->Node;
}

void EternalManager::OnCombatStart(const NFMsg::EternalCombatStartAck& ack) {
    CombatID = ack.combatID;
    fightSkipped_ = true;
    onSkipCombatStart();
}

void EternalManager::OnCombatEnd(const NFMsg::EternalCombatEndAck& ack) {
    constexpr int lost = 0, won = 1;  // anything else was settled without a battle
    isEventEnd = true;
    const bool played = !fightSkipped_ && (ack.win == lost || ack.win == won);
    const auto conclude = [ack, played] {
        if (!Instance) return;
        const bool isRunning = Instance->Level() != 0;
        if (isRunning && ack.win != lost) Instance->ChangeTeamPos(*ack.result);
        if (!played && Eternal::ToldElsewhere(ack.water, ack.items, ack.stone)) return;
        isRunning ? Eternal::ShowResult(ack) : TeamManager::Instance->ChangeStage(StageType::TownStage);
    };
    if (!played)
        conclude();
    else if (CombatManager::Instance->IsInCombat)
        CombatManager::Instance->SetResultCallback(conclude);
    else if (ack.win == won && Level() != 0)
        ChangeTeamPos(*ack.result);
    onEternalCombatEnd(ack);
}

void EternalManager::OnAddHp(const NFMsg::EternalAddHpAck& ack) {
    isEventEnd = true;
    ChangeTeamPos(*ack.result);
    Eternal::ShowResult(ack);
}

void EternalManager::OnOpenBox(const NFMsg::EternalOpenBoxAck& ack) {
    isEventEnd = true;
    ChangeTeamPos(*ack.result);
    Eternal::ShowResult(ack);
}

void EternalManager::OnReBirth(const NFMsg::EternalReBirthAck& ack) {
    isEventEnd = true;
    ChangeTeamPos(*ack.result);
    Eternal::ShowResult(ack);
}

void EternalManager::OnQueryRandom(const NFMsg::EternalQureyRandomAck& ack) {
    GirdInfo* gird = ECityMapManager::Instance->GetGirdInfo(ack.gridid);
    if (!gird) return engine::error("GirdInfo is NULL,From EternalQureyRandomAck");
    if (ack.type < 1 || ack.type > 6) return engine::error("there is no random event ", ack.type);
    gird->RandomEvent = ack.type;
    if (GetCurStageType() == StageType::EternalStage) Eternal::ChooseTeam(*gird);
}

void EternalManager::OnRandom(const NFMsg::EternalRandomAck& ack) {
    isEventEnd = true;
    Eternal::ShowResult(ack);
    ChangeTeamPos(*ack.result);
}

}  // namespace game
