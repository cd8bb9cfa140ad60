#include "modes/silent/heaven/heaven_models.h"

#include "content/language_manager.h"
#include "core/game_time.h"
#include "engine/base/log.h"
#include "model/hero/stat_texts.h"
#include "model/item/item_info.h"
#include "model/item/reward_info.h"
#include "modes/silent/silent_manager.h"
#include "player/team_manager.h"

namespace game {

std::vector<ItemPtr> HeavenRewardItems(int reward) {
    const RewardPtr found = RewardInfo::NewRewardInfo(reward);
    if (!found) return {};
    const std::vector<ItemInfoPtr> items = found->GetAwardItems();
    return {items.begin(), items.end()};
}

// ---- a point

SilentHeavenWayPoint::SilentHeavenWayPoint(const HeavenGridData& row)
    : data(&row), state(SilentManager::Instance->GetHeavenPointState(row.id)) {}

std::int64_t SilentHeavenWayPoint::SecondsLeft() const { return ExploreEndTime() - GameTime::CurrentTime(); }

float SilentHeavenWayPoint::ExploreProgress() const {
    return data->sendTime <= 0 ? 1 : std::clamp(1 - float(SecondsLeft()) / float(data->sendTime), 0.0f, 1.0f);
}

bool SilentHeavenWayPoint::CanMove() const {
    return !Done() && (IsStart() || SilentManager::Instance->TouchesDonePoint(*data));
}

bool SilentHeavenWayPoint::NeedShowIcon() const {
    return Done() || CanMove() || SilentManager::Instance->HasHeavenPointDone(ID());
}

std::string SilentHeavenWayPoint::Icon() const {
    switch (PointType()) {
        case HeavenWayPointType::startPoint: return "wj-gq-02";
        case HeavenWayPointType::item: return "wj-gq-04";
        case HeavenWayPointType::eventPoint: return "wj-gq-05";
        case HeavenWayPointType::combat:
            if (CombatType() == HeavenWayPointCombatType::normal) return "wj-gq-06";
            if (CombatType() == HeavenWayPointCombatType::elite) return "wj-gq-07";
            if (CombatType() == HeavenWayPointCombatType::boss) return "wj-gq-08";
    }
    return "wj-gq-01";
}

bool SilentHeavenWayPoint::HasDir(int dir) const {
    constexpr std::pair<int, int> steps[] = {{1, 0}, {0, 1}, {-1, 0}, {0, -1}};
    return dir >= 0 && dir < std::ssize(steps) &&
           SilentManager::Instance->GetHeavenPoint(HeavenMapOf(ID()), data->posx + steps[dir].first,
                                                   data->posy + steps[dir].second);
}

static int heavenBonusPercent(int property) {
    return property <= 0
               ? 0
               : GameUtils::GetPropertyAttributeSet(property).GetAttributeValue(PropertyType::MaxHpRate) / 100;
}

int SilentHeavenWayPoint::CareerBuffRate() const { return heavenBonusPercent(data->propertyCareer); }
int SilentHeavenWayPoint::RaceBuffRate() const { return heavenBonusPercent(data->propertyRace); }

std::string SilentHeavenWayPoint::RewardCaption() const {
    constexpr int rewards = 410044, eventRewards = 65240;
    return LanguageManager::GetLanguage(IsItem() ? rewards : eventRewards);
}

std::string SilentHeavenWayPoint::FinishCaption() const {
    constexpr int stopGathering = 65244, stopInvestigating = 65245, collect = 65239, complete = 65243;
    if (SecondsLeft() > 0) return LanguageManager::GetLanguage(IsItem() ? stopGathering : stopInvestigating);
    return LanguageManager::GetLanguage(IsItem() ? collect : complete);
}

// ---- a map

std::string HeavenCount::Text() const {
    const std::string text = engine::join(finished, "/", all);
    return finished == all ? "[39e12f]" + text + "[-]" : text;
}

SilentHeavenMapInfo SilentHeavenMapInfo::NewHeavenMapInfo(const HeavenData& row) {
    const auto& records = SilentManager::Instance->SkyMapInfos;
    const auto record = records.contains(row.id) ? records.at(row.id) : NFMsg::MsgEndlessJourney{};
    SilentHeavenMapInfo map{
        row.id, row.needLevel, record.process, {record.item_count}, {record.event_count}, {record.boss_count}};
    for (const HeavenGridData* data : HeavenRowsOf<HeavenGridData>(row.id)) {
        const SilentHeavenWayPoint point(*data);
        map.Items.all += point.IsItem();
        map.Events.all += point.PointType() == HeavenWayPointType::eventPoint;
        map.Bosses.all += point.IsCombat() && point.CombatType() == HeavenWayPointCombatType::boss;
    }
    return map;
}

std::optional<SilentHeavenMapInfo> SilentHeavenMapInfo::Of(int map) {
    const HeavenData* data = row<HeavenData>(map);
    return data ? std::optional(NewHeavenMapInfo(*data)) : std::nullopt;
}

std::string SilentHeavenMapInfo::MapName() const { return LanguageManager::GetLanguage(6000 + ID); }
std::string SilentHeavenMapInfo::MapNameWithNum() const { return engine::join(ID, ". ", MapName()); }

bool SilentHeavenMapInfo::IsPassedMapBefore() const {
    if (ID == 1) return true;
    const auto before = Of(ID - 1);
    return before && SilentManager::Instance->SkyMapInfos.contains(before->ID) &&
           before->Bosses.finished == before->Bosses.all;
}

bool SilentHeavenMapInfo::isLocked() const { return TeamManager::Instance->Level() < NeedLv || !IsPassedMapBefore(); }

// ---- a reward for progress

bool SilentHeavenRewardInfo::IsAdopted() const { return SilentManager::Instance->IsAdoptedRewardProcess(data->id); }

bool SilentHeavenRewardInfo::IsEligible() const {
    return SilentManager::Instance->IsAdoptEligible(HeavenMapOf(data->id), data->progress);
}

}  // namespace game
