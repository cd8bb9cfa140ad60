// What the device tells the player while the game isn't in front: heroes are back, stamina is full.
#include "account/device_date.h"
#include "account/outside/notificstion_manager.h"
#include "core/game_time.h"
#include "player/explore_state.h"
#include "player/team_manager.h"
#include "schema/tables/client_rows.wire.h"

namespace game {

namespace {

struct Reminder {
    int id;
    std::int64_t in;  // seconds from now
};

// In place of all there were of this kind.
void remind(NotificstionMsgType kind, const std::vector<Reminder>& reminders) {
    NotificstionManager::RemoveNotice(kind);
    const auto now = std::chrono::floor<std::chrono::seconds>(DeviceDate::Now());
    for (const Reminder& one : reminders)
        NotificstionManager::AddNotificstion(
            {.firTime = now + std::chrono::seconds(one.in), .type = kind, .id = one.id});
}

}  // namespace

void ExploreState::OnExpNotificastion() {
    if (!loadexplore) return;
    std::vector<Reminder> reminders;
    for (const auto& [index, one] : mDicExploreInfo)
        if (one->Ongoing() && !one->IsFinish())
            reminders.push_back({one->ConfigId(), one->FinishTime() - GameTime::CurrentTime()});
    remind(NotificstionMsgType::explore, reminders);
}

void TeamManager::OnVpNoticficstion() {
    const GameParamData& rules = GameParamData::Instance;
    std::vector<Reminder> reminders;
    if (const int missing = MaxVp() - Vp(); missing > 0 && rules.vpRecovery > 0)
        reminders.push_back({-1, std::int64_t(missing / rules.vpRecovery + 1) * rules.vpTime});
    remind(NotificstionMsgType::power, reminders);
}

}  // namespace game
