// The red dots of buildings and buttons.
#include "city/events/event_ui.h"
#include "city/hud/main_window.h"
#include "core/game_setting.h"
#include "doors/origin.h"
#include "doors/social.h"
#include "player/city_event.h"
#include "player/team_manager.h"

namespace game {

namespace {

// The fold stops at the first type whose dot shows, so the order of the types changes only how
// many are asked.
template <class... Types> bool anyDot(Types... types) { return (TeamManager::Instance->GetDotShow(types) || ...); }

bool buildingHasDot(CityUIType building) {
    using enum CityEventType;
    const TeamManager& team = *TeamManager::Instance;
    // Asked once for the cases that use it. Mail, adventure and mercenary show their dots without
    // it.
    const bool open = FunManager::IsOpen(building);
    switch (building) {
        case CityUIType::mail: return anyDot(Mail);
        case CityUIType::jialan: return open && anyDot(JiaLan);
        case CityUIType::king: return open && anyDot(Brave);
        case CityUIType::explore: return open && anyDot(Explore);
        case CityUIType::pub: return open && !team.FirstPubFlag();
        // Either the event has a dot, or there is gold and its flag isn't set: 50 gold without the
        // flag lights it, 50 gold with the flag doesn't.
        case CityUIType::adventure: return anyDot(Adventure) || (team.AdventureGold() > 0 && !team.AdventureGoldFlag());
        // This one goes by the silent feature, not by the building's own unlock.
        case CityUIType::teamcopy: return FunManager::IsOpen(FunType::silent) && anyDot(Silent, EndlessJourneyMsg);
        case CityUIType::qiyuan: return open && Door::OriginRewardWaits();
        case CityUIType::arena: return open && anyDot(ArenaCombat, ArenaHistory, LegendContest);
        case CityUIType::mercenary: return anyDot(Endless, MercNormalNotice, MercEndlessNotice);
        default: return false;
    }
}

}  // namespace

// Each dot is set on or off from the present state, so a repeated call also clears those that have
// lapsed.
void MainWindow::RefresshDot() {
    using enum CityEventType;
    labels_.RefreshDots(buildingHasDot);
    mTrTaskDot->setActive(!GameSetting::ForbidShowTaskDot || anyDot(Task));
    mTrFriendDot->setActive(anyDot(Friend) && FunManager::IsOpen(FunType::firends));
    mTrHeadDot->setActive(anyDot(PartnerHeadIcon));
    mTrKingdomDot->setActive(anyDot(Kingdom, KingdomTask, KingdomSpoil, KingdomMap));
    mTrAchievementDot->setActive(anyDot(Achieve));
    mTrFlag->setActive(anyDot(FriendSiliao) || Door::HasFriendChatDot());
    // The event cells hold marks of their own, which have to be refreshed along with the dots.
    for (const auto& event : mEventUIList) event->RefreshMark();
}

}  // namespace game
