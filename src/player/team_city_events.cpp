// The marks of the main city: red dots and events.
#include <algorithm>

#include "core/game_time.h"
#include "doors/campaign.h"
#include "doors/tasks.h"
#include "doors/team_dungeon.h"
#include "doors/tutorial.h"
#include "model/rows.h"
#include "player/city_event.h"
#include "player/endless_state.h"
#include "player/fun_manager.h"
#include "player/team_manager.h"
#include "schema/tables/campaign_rows.wire.h"
#include "schema/tables/client_rows.wire.h"
#include "schema/tables/fate_battle_rows.wire.h"
#include "schema/tables/mercenary_rows.wire.h"
#include "schema/tables/pair_run_rows.wire.h"
#include "schema/tables/task_rows.wire.h"
#include "ui/notice/pop_queue.h"

namespace game {

// ---- red dots

void TeamManager::OperaNewMsg(CityEventType type, bool show) {
    if (show)
        mDicDot.insert(type);
    else
        mDicDot.erase(type);
    actionCaller.CallAction(actionRedDot);
}

bool TeamManager::GetDotShow(CityEventType type) const {
    using enum CityEventType;
    const auto any = [this](auto... types) { return (mDicDot.contains(types) || ...); };
    switch (type) {
        case Friend: return any(FriendApply, FriendChat, TeacherVp);
        case Task: return any(EverydayTask, Journey, WeekTask, BattlePass);
        case FunGame: return any(FunGameArray, FunGameCombat, FunGameShop, FunGameSkill);
        case TeamCopy: return Door::TeamCopyWaits();
        default: return any(type);
    }
}

void TeamManager::CheckAdventureDot() {
    const auto waits = [](int mode, int taken) {
        const auto* next = row<AdventureRewardData>(taken + 1);
        return next && Door::AdventureStars(mode) >= next->needStar;
    };
    OperaNewMsg(CityEventType::Adventure,
                waits(1, AdventureReward()) || waits(2, AdventureDiffReward()) || waits(3, AdventureHellReward()));
}

bool TeamManager::canTakeEndlessReward() const {
    for (const auto& reward : LoaderManager::Instance->GetAllConfigData<MercenaryInfinityRewardData>())
        if (endless->EndlessSumScore() >= reward.needValue &&
            (!EndlessRewardFlag(reward.id) ||
             (HasTeamFlag(TeamFlag::buyMercenaryCard) && !EndlessMoneyRewardFlag(reward.id))))
            return true;
    return false;
}
void TeamManager::CheckMercenaryReward() { OperaNewMsg(CityEventType::Endless, canTakeEndlessReward()); }

void TeamManager::CheckMercenaryNotice() {
    OperaNewMsg(CityEventType::MercEndlessNotice, canTakeEndlessReward());
    const auto* second = row<MercenaryData>(2);
    const int runs = GameParamData::Instance.dayMercenaryCount + (SeasonCard() > 0 ? 1 : 0);
    OperaNewMsg(CityEventType::MercNormalNotice, second && second->needLevel <= Level() &&
                                                     GetTeamAttribute(AttributeName::mercenary_level) > 2 &&
                                                     MercenaryWeekLimit() < runs);
}

void TeamManager::RefreshBattlePassRedDot() {
    const int level =
        std::min(GetTeamAttribute(AttributeName::battle_pass_level), BattlePassParamData::Instance.maxLevel);
    OperaNewMsg(CityEventType::BattlePass, GetTeamAttribute(AttributeName::battle_pass_reward) < level ||
                                               (HasTeamFlag(TeamFlag::battlePass) &&
                                                GetTeamAttribute(AttributeName::battle_pass_brave_reward) < level));
}

// ---- events

static auto find(std::vector<CityEvent>& list, CityEventType type, int config) {
    return std::ranges::find_if(list, [&](const CityEvent& one) { return one.Matches(type, config); });
}

void TeamManager::SetUpTaskCityEvent(bool show) { SetCityEvent(CityEventType::UpTask, 0, 0, show); }

void TeamManager::SetCityEvent(CityEventType type, int config, int time, bool show) {
    switch (type) {
        case CityEventType::Competition:
            if (!FunManager::IsOpen(FunType::challenge)) return;
            break;
        case CityEventType::Stronghold:
            if (!FunManager::IsOpen(FunType::kingdom)) return;
            break;
        case CityEventType::Endless:
            if (GameTime::CurrentTime() < endless->OpenEndlessTime) return;
            break;
        case CityEventType::VortalWar:
            show = show && FunManager::IsOpen(FunType::vortalwar);
            actionVortalWarTime(time);
            break;
        case CityEventType::FateBattle: show = show && Level() >= FateBattleParamData::Instance.needLevel; break;
        default: break;
    }
    if (find(mWaitEventList, type, config) != mWaitEventList.end()) return;

    const CityEvent event{type, config, time};
    const auto shown = find(mEventList, type, config);
    if (shown != mEventList.end()) {
        *shown = event;
    } else if (show && Door::IsTutorialEnd(120)) {
        mWaitEventList.push_back(event);
        CheckNewEvent();
    } else {
        mEventList.push_back(event);
        actionCaller.CallAction(actionQueryEvent);
    }
}

void TeamManager::NewCityEvent(const CityEvent& event) {
    const auto shown = find(mEventList, event.type, event.config);
    if (shown != mEventList.end())
        *shown = event;
    else
        mEventList.push_back(event);
    std::erase_if(mWaitEventList, [type = event.type, config = event.config](const CityEvent& one) {
        return one.type == type && one.config == config;
    });
    CheckNewEvent();
    actionCaller.CallAction(actionQueryEvent);
}

void TeamManager::RemoveCityEvent(CityEventType type, int config) {
    const auto meant = [&](const CityEvent& one) { return one.Matches(type, config); };
    std::erase_if(mEventList, meant);
    std::erase_if(mWaitEventList, meant);
    CheckNewEvent();
    actionCaller.CallAction(actionQueryEvent);
}

bool TeamManager::IsActivityOpen(CityEventType type) const {
    return std::ranges::find(mEventList, type, &CityEvent::type) != mEventList.end();
}

bool TeamManager::CheckNewEvent() {
    if (!Door::IsTutorialEnd(120)) return false;
    GameNotice::ClearPopShow(PopShowType::EventAdd);
    if (mWaitEventList.empty()) return false;
    GameNotice::ShowPopShowWnd(PopShowType::EventAdd, mWaitEventList.front());
    return true;
}

void TeamManager::CheckNewbieTask(bool show) {
    const bool offered = Door::ShowsNewbieTasks();
    const int career = Door::NewbieCareer();
    if (Level() >= 25 && career == 0 && offered) return SetCityEvent(CityEventType::CareerBelief, 0, 0, show);
    RemoveCityEvent(CityEventType::CareerBelief, 0);
    if (career > 0 && offered)
        SetCityEvent(CityEventType::CareerTask, 0, 0, show);
    else
        RemoveCityEvent(CityEventType::CareerTask, 0);
}

}  // namespace game
