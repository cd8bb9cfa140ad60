/*
 * Takes the player from a task to the place where it can be done. TaskManager::ToLink first asks
 * featureOf which feature must be unlocked, stops if it is locked, and then opens the door for the
 * link type, handing param on where the target needs it. Campaign, trial and hero card links go
 * through helpers that look up the id in param and choose what to open. The functions keep no
 * state of their own.
 */
#include "tasks/task_link.h"

#include "doors/arena.h"
#include "doors/campaign.h"
#include "doors/city.h"
#include "doors/eternal.h"
#include "doors/formation.h"
#include "doors/hero.h"
#include "doors/kingdom.h"
#include "doors/kingdom_map.h"
#include "doors/mercenary_lobby.h"
#include "doors/origin.h"
#include "doors/shops.h"
#include "doors/silent.h"
#include "doors/skills.h"
#include "doors/social.h"
#include "doors/tavern.h"
#include "doors/team_dungeon.h"
#include "doors/tower.h"
#include "doors/trials.h"
#include "hero/detail/partner_window.h"
#include "kit/unlocks.h"
#include "model/rows.h"
#include "player/fun_manager.h"
#include "player/team_manager.h"
#include "schema/tables/campaign_rows.wire.h"
#include "start/outside/ads_window.h"
#include "tasks/task_manager.h"
#include "tasks/task_window.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

// The wanted level if it is open, else the one that the player has come to; 0: none.
int levelToShow(int wanted) {
    // This id and 0 name no single level, so they give 0, like an id without a source.
    constexpr int anyHardLevel = 20001;
    const auto level = wanted == 0 || wanted == anyHardLevel ? std::nullopt : Door::FindLevelSource(wanted);
    if (!level) return 0;
    if (level->open) return wanted;
    // Levels carry their group in the ten thousands: for a closed 20315 the last passed level of
    // group 2 is looked up. If that is 20310, the result is 20311 when such a row exists, and
    // 20310 when not.
    const int passed = TeamManager::Instance->GetPassAdventure(wanted / 10000);
    if (!row<AdventureData>(passed)) return 0;
    return row<AdventureData>(passed + 1) ? passed + 1 : passed;
}

void linkToCampaign(int level) {
    constexpr int normal = 1, hard = 2, hell = 3;
    // 20000 still counts as normal and 30000 as hard; a level of 0 opens the normal mode with no
    // level chosen.
    const int mode = level <= 20000 ? normal : level <= 30000 ? hard : hell;
    // featureOf has no entry for campaign links, so the lock on hell has to be checked here.
    if (mode == hell && !CheckUnlocked(FunType::adventure_boss)) return;
    Door::OpenCampaignAt(mode, levelToShow(level));
}

void linkToTrial(int id) {
    const auto trial = id == 0 ? std::nullopt : Door::FindTrialSource(id);
    // An id of 0 or one without a source leads to the trials as a whole instead of a single one.
    if (!trial) return Door::OpenBrave();
    if (CheckLevel(trial->showLevel)) Door::OpenTrial(id);
}

void linkToCards(int heroConfig) {
    const PartnerPtr hero = TeamManager::Instance->GetPartnerByConfigID(heroConfig);
    // A hero whom the team lacks has no cards to show, so this is logged and no window opens.
    if (!hero) return engine::error("PartnerInfo is NULL,ID:", heroConfig);
    UIManager::Instance()->OpenWindowByParam<PartnerWindow>({hero, PartnerPageType::partnercard}, true);
}

// The feature that has to be open; links without one check for themselves, or are always open.
std::optional<FunType> featureOf(LinkType type) {
    switch (type) {
        case LinkType::PVP: return FunType::arena;
        case LinkType::MercenaryCombat: return FunType::mercenary;
        case LinkType::Tavern: return FunType::pub;
        case LinkType::Market: return FunType::market;
        case LinkType::Friend: return FunType::firends;
        case LinkType::Brave: return FunType::brave;
        case LinkType::Skill: return FunType::skill;
        case LinkType::Lineup: return FunType::lineup;
        case LinkType::Explore: return FunType::explore;
        case LinkType::Kingdom:
        case LinkType::KingdomMap: return FunType::kingdom;
        case LinkType::Origin: return FunType::qiyuan;
        default: return std::nullopt;
    }
}

}  // namespace

void TaskManager::ToLink(int type, int param) {
    constexpr int endlessRun = 1, firstPack = 1, notOpenYet = 42;
    // A number outside the enum needs no feature and matches no case, so nothing happens.
    const auto link = LinkType(type);
    if (const auto feature = featureOf(link); feature && !CheckUnlocked(*feature)) return;
    switch (link) {
        case LinkType::None: return;
        case LinkType::PVP: return Door::OpenArena();
        case LinkType::MercenaryCombat:
            return param == endlessRun ? Door::OpenMercenaryEndless() : Door::OpenMercenaryReady(true);
        case LinkType::Adeven: return linkToCampaign(param);
        case LinkType::Tavern: return Door::OpenPub();
        case LinkType::Market: return Door::OpenMarket();
        case LinkType::PartnerBook: return Door::OpenPartnerBook();
        case LinkType::Friend: return Door::OpenFriends();
        case LinkType::Brave: return linkToTrial(param);
        case LinkType::Skill: return Door::OpenSkillsOfCareer(param);
        case LinkType::Lineup: return Door::OpenLineup();
        case LinkType::video: UIManager::Instance()->OpenWindowByParam<AdsWindow>({AdRewardType::MONEY}); return;
        case LinkType::Explore: return Door::OpenExplore();
        case LinkType::Eternal: return Door::OpenEternal();
        // A kingdom id below 1 means that the player has none, so he is sent to join one first.
        case LinkType::Kingdom: return Door::KingdomID() < 1 ? Door::OpenKingdomJoin() : Door::OpenKingdom();
        case LinkType::JiaLan: return Door::OpenJiaLan();
        case LinkType::Teach: return TaskWindow::Show(TaskPageType::TeachTask);
        case LinkType::PartnerCard: return linkToCards(param);
        case LinkType::GiftBag: return Door::OpenGift(firstPack);
        case LinkType::TeamCopy: return Door::OpenTeamCopy();
        case LinkType::KingdomMap: return Door::KingdomID() < 1 ? Door::OpenKingdomJoin() : Door::OpenKingdomMap();
        case LinkType::Origin: return Door::OpenOrigin();
        case LinkType::EndlessRoad:
            // Tested here and not in featureOf, so that a closed road answers with this notice.
            return FunManager::IsOpen(FunType::silent) ? Door::OpenSilentStart() : GameNotice::ShowNotcie(notOpenYet);
    }
}

}  // namespace game
