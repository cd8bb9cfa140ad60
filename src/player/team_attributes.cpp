// The numbers of the player, and what follows at once when one changes.
#include "account/outside/event_handle.h"
#include "account/server_info.h"
#include "content/hero_lookups.h"
#include "content/language_manager.h"
#include "doors/silent.h"
#include "model/rows.h"
#include "player/bits.h"
#include "player/city_event.h"
#include "player/team_manager.h"
#include "schema/tables/client_rows.wire.h"
#include "schema/tables/player_rows.wire.h"
#include "schema/tables/silent_rows.wire.h"
#include "schema/tables/tavern_rows.wire.h"

namespace game {

// ---- reading

int TeamManager::MaxLevel() const { return GameParamData::Instance.maxLevel; }
int TeamManager::Level() const { return std::min(GetTeamAttribute(AttributeName::level), MaxLevel()); }
void TeamManager::SetLevel(int value) { SetTeamAttribute(AttributeName::level, std::min(value, MaxLevel())); }

const TeamExpData* TeamManager::levelRow() const { return row<TeamExpData>(Level()); }
int TeamManager::MaxExp() const { return levelRow() ? levelRow()->exp : 0; }
int TeamManager::MaxFormationCount() const { return levelRow() ? levelRow()->formationCount : 0; }
int TeamManager::MaxVp() const { return levelRow() ? levelRow()->maxVp + (SeasonCard() >= 1 ? 40 : 0) : 0; }

int TeamManager::ExploreRate() const {
    return GetTeamAttribute(AttributeName::explore_rate) + ExploreRefreshData::Instance.exploreDoubleRate;
}
std::string TeamManager::HeadIcon() const { return GameUtils::GetHeadIcon(Head() % 100000); }
std::string TeamManager::HeadIconFrame() const { return GameUtils::GetHeadIconFrame(Head() / 100000); }
int TeamManager::LastAdventureStory() {
    if (lastAdventureStory == 0) lastAdventureStory = AdventureStory();
    return lastAdventureStory;
}
std::string TeamManager::GetServerName(int serverId) {
    const auto* server = row<ServerNameData>(serverId % 1000);
    return server ? LanguageManager::GetLanguage(GameUtils::GetLanID(*server, serverId / 1000))
                  : std::to_string(serverId);
}

bool TeamManager::HasCombatSkillFlag(int card) const {
    return HasBit(GetTeamAttribute(AttributeName::skill_card_flag), card);
}
bool TeamManager::IsGameBind(int bindFlag) const { return HasBit(RecommendGameFlag(), bindFlag); }
bool TeamManager::FestivalGiftFlag(int config) const { return HasBit(FestivalGift(), config); }
bool TeamManager::EndlessRewardFlag(int reward) const {
    return HasBit(GetTeamAttribute(AttributeName::endless_flag), reward);
}
bool TeamManager::EndlessMoneyRewardFlag(int reward) const {
    return HasBit(GetTeamAttribute(AttributeName::endless_money_flag), reward);
}
bool TeamManager::HasMainCityFlag(int look) const { return look == 1 || HasBit(MainCityFlag(), look); }
bool TeamManager::HasChatTitle(int title) const { return title < 1 || HasBit(std::int64_t(TotalTitle()), title); }

bool TeamManager::IsAdoptable(int states, int index, int offset) {
    if (states < 2) return true;
    return index >= 0 && !(states >> ((index + offset) & 31) & 1);
}
int TeamManager::getRewardIndex(int old, int now) {
    for (int bit = 1; bit <= 32; ++bit)
        if ((unsigned(old) ^ unsigned(now)) >> (bit % 32) & 1) return bit;
    return 0;
}

bool TeamManager::FreeVpFlag() const {
    const int taken = GetTeamAttribute(AttributeName::free_vp_flag);
    return FreeVPTime < 1 || (FreeVPTime == 3 && taken == 6) || HasBit(taken, FreeVPTime);
}
int TeamManager::FreeVpCount() const {
    const int taken = GetTeamAttribute(AttributeName::free_vp_flag);
    return HasBit(taken, 1) + HasBit(taken, 2) + HasBit(taken, 3);
}

int TeamManager::GetPassAdventure(int mode) const {
    return GetTeamAttribute(mode == 1   ? AttributeName::adventure_level
                            : mode == 2 ? AttributeName::adventure_diff_level
                                        : AttributeName::adventure_hell_level);
}

void TeamManager::SetArrayPosCount(int count) {
    SetTeamAttribute(AttributeName::array_pos_count, count);
    addFormations(count);
}

// ---- changes

void TeamManager::OnTeamPropertyChange(AttributeName attribute, int old, int now) {
    switch (attribute) {
        case AttributeName::will: {
            const bool full = SilentWill() >= SilentParamData::Instance.maxWill;
            OperaNewMsg(CityEventType::Silent, full || Door::SilentRewardWaits());
            break;
        }
        case AttributeName::level: {
            constexpr int growthTasks = 60;
            CheckNewbieTask(old > 0);
            if (now >= growthTasks && old < growthTasks && old > 0) SetUpTaskCityEvent(true);
            if (EventHandle::Instance) EventHandle::Instance->onUpdateRoleInfo();
            outside().analytics->setLevel(Level());
            break;
        }
        case AttributeName::arena_daycount:
            if (old != now)
                OperaNewMsg(CityEventType::ArenaCombat, ArenaDaycount() < GameParamData::Instance.arenaDayCount);
            break;
        case AttributeName::adventure_reward:
        case AttributeName::adventure_diff_reward:
        case AttributeName::adventure_hell_reward: CheckAdventureDot(); break;
        case AttributeName::mercenary_endless_level:
        case AttributeName::endless_score:
        case AttributeName::endless_flag:
        case AttributeName::endless_money_flag: CheckMercenaryReward(); [[fallthrough]];
        case AttributeName::mercenary_level:
        case AttributeName::mercenary_week_limit: CheckMercenaryNotice(); break;
        case AttributeName::kingdom_map_reward:
            if (KingdomMapReward()) OperaNewMsg(CityEventType::KingdomMap, false);
            break;
        case AttributeName::battle_pass_level:
        case AttributeName::battle_pass_reward:
        case AttributeName::battle_pass_brave_reward: RefreshBattlePassRedDot(); break;
        default: break;
    }
    actionAttributeWritten(attribute, old, now);
    if (ActionMute() && old != now) unheard_.insert(attribute);
    actionCaller.CallAction(actionTeamPropertyChange, attribute, old, now);
}

}  // namespace game
