/*
 * Describes the kinds of city event in one table and answers questions from it. The small
 * functions above the table fill its columns: one opens the event's place with the config of the
 * clicked event, others tell whether a mark or a glow is due and are asked anew at each refresh.
 * EventIcon::Of reads the icon from the table, except for trials, which bring their own.
 * EventComesBefore sets the order of the column and doesn't use the table.
 */
#include "city/events/event_kinds.h"

#include "core/game_time.h"
#include "doors/arena.h"
#include "doors/fate_battle.h"
#include "doors/formation.h"
#include "doors/fungame.h"
#include "doors/kingdom.h"
#include "doors/kingdom_map.h"
#include "doors/mercenary_lobby.h"
#include "doors/seasonal.h"
#include "doors/silent.h"
#include "doors/tasks.h"
#include "doors/trials.h"
#include "doors/vortal.h"
#include "kit/unlocks.h"
#include "player/team_manager.h"
#include "schema/tables/fate_battle_rows.wire.h"
#include "schema/tables/seasonal_rows.wire.h"
#include "ui/notice/game_notice.h"

namespace game {

namespace {

// ---- where they lead

template <void (*door)()> void through(int) { door(); }

// While words are collected this leads to the event, then to its shop until that has ended. After
// that a click opens nothing.
void openWordEvent(int) {
    if (Door::IsCollectWordsTime())
        Door::OpenZiji();
    else if (!Door::HasZijiShopEnded())
        Door::OpenZijiShop();
}

// The second of the end itself still counts as played.
bool isFestivalPlayed() { return GameTime::CurrentTime() <= Door::FestivalEventEnd(); }

void openFestival(int) {
    constexpr int notRunning = 3045;
    if (!Door::IsFestivalTime()) return GameNotice::ShowNotcie(notRunning);
    // The festival can outlast its event: between the two ends the click leads to the shop.
    isFestivalPlayed() ? Door::OpenFestival() : Door::OpenFestivalShop();
}

// Who has left his kingdom may still see it.
template <void (*door)()> void withKingdom(int) { Door::KingdomID() < 1 ? Door::OpenKingdomJoin() : door(); }

void openSilentTower(int) {
    if (CheckUnlocked(FunType::silent)) Door::OpenSilent();
}

// The level asked here is also the one in fateBattleWaits, so that no mark shows on an entry that
// can't be opened.
void openFateBattle(int) {
    if (CheckLevel(FateBattleParamData::Instance.needLevel)) Door::OpenFateBattle();
}

// ---- marks and glows

template <CityEventType type> bool dotOf() { return TeamManager::Instance->GetDotShow(type); }

// A dot alone isn't enough: the feature must be open to this player too.
bool vortalWarWaits() { return dotOf<CityEventType::VortalWar>() && FunManager::IsOpen(FunType::vortalwar); }
bool fateBattleWaits() {
    return dotOf<CityEventType::FateBattle>() &&
           TeamManager::Instance->Level() >= FateBattleParamData::Instance.needLevel;
}
// No dot is asked: at level 27 there is no mark, from 28 on it stays.
bool careerIsDue() { return TeamManager::Instance->Level() >= 28; }
// The mark goes out once the count reaches the limit, and outside the collecting time.
bool wordsWait() {
    return Door::IsCollectWordsTime() && Door::ZijiCollectCount() < SpringParamData::Instance.collectWordDayCount;
}
// Two dots feed this mark, each with its own period: the TeamCopy dot counts until the event ends,
// the Festival dot while it is festival time.
bool festivalWaits() {
    return (dotOf<CityEventType::TeamCopy>() && isFestivalPlayed()) ||
           (Door::IsFestivalTime() && dotOf<CityEventType::Festival>());
}
bool isWinterDuelHour() {
    // The remainder within the day is divided by the hour in whole numbers. With 86400 and 3600
    // seconds, 75600 to 79199 give 21, so this holds for one hour.
    return Door::IsChristmasTime() && GameTime::CurrentTime() % GameTime::daySecond / GameTime::hourSecond == 21;
}

}  // namespace

// Gives null for a type that has no row, so callers must check.
const EventKind* EventKind::Of(CityEventType type) {
    using enum CityEventType;
    using namespace Door;
    // Built once, at the first call, and kept, so pointers to its rows stay valid. The values go
    // by position, in the order of the fields in EventKind. The last three may be left out,
    // meaning no mark, no glow and no text for the announcement. A title of 0, as for the two
    // early goals, makes EventWindow close without announcing.
    static const EventKind kinds[] = {
        {Brave, "Brave", "", 244, 265, OpenTrial},
        {Peak, "Peak", "icon-dfsrk", 410451, 177, through<OpenPeak>, nullptr, nullptr, 177},
        {Endless, "Endless", "icon-wjms", 410072, 800, through<OpenMercenaryEndless>, nullptr, nullptr, 410072},
        {EarlyGoal, "EarlyGoal", "icon-qqmb", 410452, 0, through<OpenEarlyTasks>, EarlyTaskRewardWaits,
         dotOf<EarlyGoal>},
        {EarlyGoalVP, "EarlyGoalVP", "icon-qqmb2", 410452, 0, through<OpenEarlyTasks>},
        {Christmas, "Christmas", "icon-sddzz", 410284, 410178, through<OpenChristmas>, nullptr, isWinterDuelHour},
        {VortalWar, "VortalWar", "icon-dldrk", 410265, 410265, through<OpenVortalWar>, vortalWarWaits},
        {YuanDan, "YuanDan", "icon-ydtfz", 410285, 410293, through<OpenYuanDan>},
        {Ziji, "Ziji", "cjhd-rk", 386, 410646, openWordEvent, wordsWait},
        {Festival, "Festival", "icon-jrhdrk", 410411, 410293, openFestival, festivalWaits, FestivalGiftWaits},
        {KingdomWar, "KingdomWar", "icon-wangguozhan", 45032, 45032, withKingdom<OpenKingdomWar>, dotOf<KingdomWar>},
        {Competition, "Competition", "icon-ltsrk", 410524, 410524, through<EnterCompetition>, dotOf<Competition>},
        {Stronghold, "Stronghold", "icon-jdzrk", 45080, 45080, withKingdom<EnterStronghold>, dotOf<Stronghold>},
        {Silent, "Silent", "icon-wjrk", 410620, 410620, openSilentTower},
        {CareerBelief, "CareerBelief", "icon-zyxy", 410704, 410704, through<OpenLineupBelief>, careerIsDue},
        {CareerTask, "CareerTask", "icon-zyrw", 410705, 410705, through<OpenCareerTasks>, CareerTaskRewardWaits},
        {FunGame, "FunGame", "qws-icon", 410777, 410777, through<EnterFunGame>, dotOf<FunGame>},
        {FateBattle, "FateBattle", "tmz-icon", 64801, 64801, openFateBattle, fateBattleWaits},
        {UpTask, "UpTask", "icon-jjrw", 100001003, 100001003, through<OpenProgressReward>, dotOf<UpTask>}};
    const auto found = std::ranges::find(kinds, type, &EventKind::type);
    return found == std::end(kinds) ? nullptr : found;
}

EventIcon EventIcon::Of(const CityEvent& event) {
    if (event.type == CityEventType::Brave) {
        const auto trial = Door::FindTrialEntry(event.config);
        // The empty sprite tells the caller that there is nothing to draw.
        if (!trial) return {};
        // The start of the icon's name picks the atlas, because trial icons come from two of them.
        return {trial->icon.starts_with("w-") ? "headAtlas" : "NewIconAtlas", trial->icon, 46};
    }
    const EventKind* kind = EventKind::Of(event.type);
    return kind ? EventIcon{"NewIconAtlas", kind->icon, 62} : EventIcon{};
}

bool EventComesBefore(const CityEvent& a, const CityEvent& b) {
    const auto place = [](const CityEvent& event) {
        using enum CityEventType;
        const bool forNewcomers = event.type == EarlyGoal || event.type == CareerBelief || event.type == CareerTask;
        const std::int64_t number = int(event.type);
        // Compared from left to right: the three newcomer kinds come first, since false sorts
        // before true, by rising number. The others follow by falling number, so 9 stands before
        // 5. Within one type the lower config wins. Equal events come before neither, as sorting
        // requires.
        return std::tuple(!forNewcomers, forNewcomers ? number : -number, event.config);
    };
    return place(a) < place(b);
}

}  // namespace game
