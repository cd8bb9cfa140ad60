// The heaven half of SilentManager: its requests, what their answers change, and the red dots.
#include <ranges>

#include "battle/play/control/combat_manager.h"
#include "core/battle_type.h"
#include "core/game_time.h"
#include "core/generator_type.h"
#include "engine/base/log.h"
#include "model/hero/partner_info.h"
#include "modes/silent/heaven/heaven_combat_windows.h"
#include "modes/silent/heaven/heaven_models.h"
#include "modes/silent/silent_manager.h"
#include "net/network_manager.h"
#include "player/city_event.h"
#include "player/prizes.h"
#include "player/team_manager.h"
#include "ui/notice/toasts.h"
#include "ui/ui_manager.h"
#include "wire/number.h"

namespace game {

static bool isPastEndTime(std::int64_t state) {
    return HeavenState::IsEndTime(state) && state < GameTime::CurrentTime();
}

// The first one of "point,end time;point,end time" that is over.
static std::optional<int> firstEndedExploration(std::string_view explores) {
    for (const auto part : std::views::split(explores, ';')) {
        const std::string_view entry(part.begin(), part.end());
        const std::size_t comma = entry.find(',');
        if (comma == entry.npos) continue;
        const auto point = wire::readNumber<int>(entry.substr(0, comma));
        const auto end = wire::readNumber<std::int64_t>(entry.substr(comma + 1));
        if (point > 0 && end && isPastEndTime(*end)) return point;
    }
    return {};
}

void SilentManager::listenToHeaven() {
    using Self = SilentManager;
    messages_.Register(this, &Self::OnEndlessJourneyQueryAck, &Self::OnEndlessJourneyEnterAck,
                       &Self::OnEndlessJourneyDispatchAck, &Self::OnSilentHeavenMapMoveAck,
                       &Self::OnEndlessMapRewardAck, &Self::OnEndlessJourneyAwardAllExploresAck);
    mEventListener.RegisterEvent(GeneratorType::BattleEnd, [this] {
        heavenBattleAhead_ = false;
        showHeavenCombatEnd();
    });
}

void SilentManager::resetHeaven() {
    CurHeavenMapID = 0;
    SkyMapInfos.clear();
    AdoptedHeavenRewards.clear();
    dicHeavenMapPoints.clear();
    dicHeavenDonePoints.clear();
    dicHeavenPointStates.clear();
}

// ---- what is known

bool SilentManager::IsAdoptEligible(int mapid, int tarProcess) const {
    return SkyMapInfos.contains(mapid) && SkyMapInfos.at(mapid).process >= tarProcess;
}

bool SilentManager::CanReceiveCurProcess(int rewardID, int tarProcess) const {
    return IsAdoptEligible(HeavenMapOf(rewardID), tarProcess) && !IsAdoptedRewardProcess(rewardID);
}

std::int64_t SilentManager::GetHeavenPointState(int point) const {
    return dicHeavenPointStates.contains(point) ? dicHeavenPointStates.at(point) : HeavenState::untouched;
}

bool SilentManager::TouchesDonePoint(const HeavenGridData& point) const {
    return std::ranges::any_of(point.Relatives, [&](int linked) {
        return HeavenMapOf(linked) == HeavenMapOf(point.id) && HasHeavenPointDone(linked);
    });
}

const HeavenGridData* SilentManager::GetHeavenPoint(int map, int x, int y) {
    const HeavenData* size = row<HeavenData>(map);
    if (!size || x < 0 || y < 0 || x >= size->column || y >= size->row) return nullptr;
    const auto [points, isNew] = dicHeavenMapPoints.try_emplace(map);
    if (isNew)
        for (const HeavenGridData* point : HeavenRowsOf<HeavenGridData>(map))
            points->second[{point->posx, point->posy}] = point;
    return points->second[{x, y}];
}

std::vector<PartnerPtr> SilentManager::GetHeavenExplorePartners(int point) {
    if (HeavenMapOf(point) == 0) return {};
    return TeamManager::Instance->GetPartnerList(
        [point](const PartnerInfo& hero) { return hero.EndlessJourneyPos() == point; });
}

void SilentManager::OnHeavenPointShown() {
    if (!heavenBattleAhead_) LastMovedHeavenPoint = 0;
}

// ---- red dots

bool SilentManager::ShowHeavenMapDot(int map) const {
    const auto waits = [this](const HeavenRewardData* one) { return CanReceiveCurProcess(one->id, one->progress); };
    return map != 0 &&
           (HeavenMapReportDots.contains(map) || std::ranges::any_of(HeavenRowsOf<HeavenRewardData>(map), waits));
}

bool SilentManager::ShowMapReportDot(int map) const {
    return map >= 1 && std::ranges::any_of(dicExploringEndTimes, [map](const auto& exploration) {
               return HeavenMapOf(exploration.first) == map && isPastEndTime(exploration.second);
           });
}

void SilentManager::CheckShowHeavenDot() const {
    bool show = std::ranges::any_of(dicExploringEndTimes, [](const auto& one) { return isPastEndTime(one.second); });
    for (const HeavenData& map : LoaderManager::Instance->GetAllConfigData<HeavenData>())
        show = show || ShowHeavenMapDot(map.id);
    TeamManager::Instance->OperaNewMsg(CityEventType::EndlessJourneyMsg, show);
}

// ---- requests

void SilentManager::QueryEndlessJourney() { Send(NFMsg::EndlessJourneyQueryReq{}); }
void SilentManager::ReqEndlessEnter(int map) { Send(NFMsg::EndlessJourneyEnterReq{map}); }
void SilentManager::ReqEndlessMapReward(int rewardID) { Send(NFMsg::EndlessJourneyRewardReq{rewardID}); }

void SilentManager::ReqEndlessJourneyMove(int point, const std::vector<NFMsg::MsgFormationPos>& poss) {
    Send(NFMsg::EndlessJourneyMoveReq{.config = point, .pos = poss});
}

void SilentManager::FightHeavenPoint(int point, const std::vector<NFMsg::MsgFormationPos>& poss) {
    ReqEndlessJourneyMove(point, poss);
    LastMovedHeavenPoint = point;
    heavenBattleAhead_ = true;
    heavenCombatRes.reset();
}

void SilentManager::ReqSendEndlessJourney(int point, const std::vector<PartnerPtr>& partners, bool finishEarly) {
    NFMsg::EndlessJourneyMoveReq request{.config = point, .flag = finishEarly};
    for (const PartnerPtr& hero : partners) request.pos.push_back({.partnerid = hero->id});
    Send(request);
}

// Here and below, what is gained waits until its prize has been seen.
void SilentManager::EndHeavenExploration(int point, const std::vector<PartnerPtr>& partners, bool early) {
    ReqSendEndlessJourney(point, partners, early);
    GameNotice::HoldToastsForAnswer();
}

void SilentManager::ReqEndlessJourneyAwardAllExplores(int map) {
    Send(NFMsg::EndlessJourneyAwardAllExploresReq{map});
    GameNotice::HoldToastsForAnswer();
}

// ---- answers

// Bit n stands for reward n.
void SilentManager::adoptRewards(int map, int mask) {
    constexpr int highestBit = 30;
    for (const HeavenRewardData* reward : HeavenRowsOf<HeavenRewardData>(map))
        if (const int bit = reward->id - map * 100; bit <= highestBit && mask >> bit & 1)
            AdoptedHeavenRewards.insert(reward->id);
}

void SilentManager::finishPoint(const HeavenGridData& point) {
    dicHeavenDonePoints.insert(point.id);
    const auto record = SkyMapInfos.find(HeavenMapOf(point.id));
    if (record == SkyMapInfos.end()) return;
    const SilentHeavenWayPoint done(point);
    record->second.item_count += done.IsItem();
    record->second.event_count += done.PointType() == HeavenWayPointType::eventPoint;
    record->second.boss_count += done.IsCombat() && done.CombatType() == HeavenWayPointCombatType::boss;
}

void SilentManager::OnEndlessJourneyQueryAck(const NFMsg::EndlessJourneyQueryAck& ack) {
    AdoptedHeavenRewards.clear();
    SkyMapInfos.clear();
    HeavenMapReportDots.clear();
    TeamManager::Instance->SetTeamAttribute(AttributeName::endless_journey_formation, ack.formation_index);
    CurProcessHeavenMap = 1;
    for (const NFMsg::MsgEndlessJourney& record : ack.data) {
        if (!expectedRow<HeavenData>(record.config)) continue;
        SkyMapInfos[record.config] = record;
        if (record.reward > 0) adoptRewards(record.config, record.reward);
        CurProcessHeavenMap = std::max(CurProcessHeavenMap, record.config);
        if (const auto point = firstEndedExploration(record.explores)) HeavenMapReportDots.insert(HeavenMapOf(*point));
    }
    OnQuerySilentSky();
}

void SilentManager::OnEndlessJourneyEnterAck(const NFMsg::EndlessJourneyEnterAck& ack) {
    dicExploringEndTimes.clear();
    if (ack.grid.empty()) return;
    heavenBattleAhead_ = false;
    CurHeavenMapID = HeavenMapOf(ack.grid.front().config);
    std::erase_if(dicHeavenDonePoints, [this](int point) { return HeavenMapOf(point) == CurHeavenMapID; });
    for (const NFMsg::MsgEndlessJourneyGird& point : ack.grid) {
        if (point.state < 0) dicHeavenDonePoints.insert(point.config);
        dicHeavenPointStates[point.config] = point.state;
    }
    for (const auto& [point, state] : dicHeavenPointStates)
        if (HeavenState::IsEndTime(state)) dicExploringEndTimes[point] = state;
    OnQueryHeavenMap();
}

void SilentManager::OnEndlessJourneyDispatchAck(const NFMsg::EndlessJourneyDispatchAck& ack) {
    OnDispatchEnd(ack.config, ack.partnerids);
}

void SilentManager::OnSilentHeavenMapMoveAck(const NFMsg::EndlessJourneyMoveAck& ack) {
    const int id = ack.point->config, map = HeavenMapOf(id);
    const HeavenGridData* data = map == 0 ? nullptr : expectedRow<HeavenGridData>(id);
    if (!data) return;
    dicHeavenPointStates[id] = ack.point->state;
    const SilentHeavenWayPoint point(*data);
    if (point.Done()) finishPoint(*data);
    if (point.IsExplored()) {
        if (point.Dispatched())
            dicExploringEndTimes.try_emplace(id, point.state);
        else if (point.state < 100)
            dicExploringEndTimes.erase(id);
        if (!ShowMapReportDot(map)) HeavenMapReportDots.erase(map);
    }
    CheckShowHeavenDot();
    if (point.IsExplored() && point.Done()) ShowPrize(Prizes{.rewards = {data->reward}});
    OnEndlessMoveEnd(*ack.point);
    if (!point.IsCombat()) return;
    heavenCombatRes = point.Done() ? id : -1;
    showHeavenCombatEnd();
}

void SilentManager::OnEndlessMapRewardAck(const NFMsg::EndlessJourneyRewardAck& ack) {
    adoptRewards(HeavenMapOf(ack.config), ack.reward);
    CheckShowHeavenDot();
    if (const HeavenRewardData* taken = expectedRow<HeavenRewardData>(ack.config))
        ShowPrize(Prizes{.rewards = {taken->reward}});
    OnEndlessMapReward();
}

void SilentManager::OnEndlessJourneyAwardAllExploresAck(const NFMsg::EndlessJourneyAwardAllExploresAck& ack) {
    Prizes prizes;
    for (const int id : ack.configs) {
        const HeavenGridData* point = expectedRow<HeavenGridData>(id);
        if (!point) continue;
        std::ranges::copy(HeavenRewardItems(point->reward), std::back_inserter(prizes.items));
        dicExploringEndTimes.erase(id);
        dicHeavenPointStates[id] = HeavenState::done;
        finishPoint(*point);
        HeavenMapReportDots.erase(HeavenMapOf(id));
    }
    CheckShowHeavenDot();
    if (!prizes.items.empty()) ShowPrize(std::move(prizes));
    OnAwardAllExplores(ack.configs);
}

// The result may be told before the battle begins, while it runs, or after its end.
void SilentManager::showHeavenCombatEnd() {
    CombatManager& combat = *CombatManager::Instance;
    if (!heavenCombatRes || combat.battleType != BattleType::endless_journey) return;
    combat.SetResultCallback([this] {
        const int won = heavenCombatRes.value_or(-1);
        heavenCombatRes.reset();
        const HeavenGridData* point = row<HeavenGridData>(won);
        UIManager::Instance()->OpenWindowByParam<HeavenCombatEndWindow>({won > 0, point ? point->reward : 0});
        engine::info("heaven combat end");
    });
}

}  // namespace game
