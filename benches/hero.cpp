// A grown player: 500 heroes with everything that a hero can have, and 3000 runes.
#include <unordered_map>

#include "benches/measure.h"
#include "content/hero_lookups.h"
#include "content/loader_manager.h"
#include "core/timers.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "model/hero/partner_fate_info.h"
#include "model/hero/partner_info.h"
#include "model/hero_store.h"
#include "model/item/equip_item_info.h"
#include "model/item/rune_item_info.h"
#include "model/skill/ability_info.h"
#include "model/skill/skill_info.h"
#include "sample/content.h"
#include "schema/common.wire.h"
#include "schema/tables/hero_rows.wire.h"
#include "schema/tables/item_rows.wire.h"
#include "tests/support/closed_doors.h"

using namespace game;

namespace {

// The store that the heroes are measured with. It keeps one object per fate and per skill id, made
// by the base class on first request, so repeated calculations find the same objects instead of
// paying for new ones.
struct Player final : IHeroStore {
    std::unordered_map<int, FatePtr> fates;
    std::unordered_map<int, SkillPtr> skills;
    std::unordered_map<std::int64_t, std::vector<RunePtr>> runes;
    FatePtr GetPartnerFate(int id) override {
        FatePtr& fate = fates[id];
        // The level is set only when the fate is created; later requests return it as it is.
        if (!fate) (fate = IHeroStore::GetPartnerFate(id))->PropertyLevel = 3;
        return fate;
    }
    SkillPtr GetSkillInfo(int id) override {
        SkillPtr& skill = skills[id];
        return skill ? skill : skill = IHeroStore::GetSkillInfo(id);
    }
    // Returns a copy of the hero's list. An id without runes gets an empty list, which then stays
    // in the map.
    std::vector<RunePtr> GetRunesByPartner(std::int64_t id) override { return runes[id]; }
} player;

// Builds one hero at full growth: abilities, forged equipment, cards and six runes. The runes go
// into the player's map and not into the hero, so they are found through GetRunesByPartner.
PartnerPtr grown(std::int64_t id, const PartnerData& kind, int runeItem) {
    NFMsg::MsgPartner record{.id = id, .configID = kind.id, .level = 3085, .star = 5, .awake_flag = 0xfff};
    for (const int ability : kind.protectAbilitys) record.ability.push_back({.configID = ability, .level = 5});
    PartnerPtr hero = PartnerInfo::NewPartnerInfo(record);
    // Slots count from 1 and the list of first equipment from 0, hence the subtraction below.
    for (int slot = 1; slot <= int(hero->InitEquips().size()); ++slot) {
        const EquipPtr item = EquipItemInfo::NewEquipItemInfo(hero->InitEquips()[std::size_t(slot) - 1]);
        item->UpdateForgeLevel(501);
        hero->SetEquip(item, slot);
    }
    // The twelve grids are four groups of three: grid 7 asks for the cards of group 2, place 1. A
    // grid without cards stays empty.
    for (int grid = 0; grid < 12; ++grid)
        if (const auto cards = hero->GetCards(grid / 3, grid % 3); !cards.empty())
            hero->SetPartnerCard(grid, cards.front());
    // Rune ids are the hero's id times ten plus the slot, so hero 12 owns 121 to 126. They cannot
    // collide while slots stay below ten.
    for (int slot = 1; slot <= 6; ++slot)
        player.runes[id].push_back(RuneItemInfo::NewRuneItemInfo(
            {.id = id * 10 + slot,
             .config = runeItem,
             .type = slot,
             .partner = id,
             .quality = 5,
             .property = {{.property = 1, .value = 50}, {.property = 3, .value = 5}, {.property = 23, .value = 1}}}));
    return hero;
}

}  // namespace

int main() {
    // The order counts: the sample content must be in place before the tables load, the lookups
    // are built from the loaded tables, and the store is set before the first hero is made.
    sample::useContent();
    LoaderManager::Instance->StartLoadConfig();
    GameUtils::InitHeroLookups();
    setHeroStore(&player);
    ClosedDoors doors;
    for (int technology = 101; technology < 2000; ++technology) doors.kingdomTechLevels[technology] = 1;

    int runeItem = 0;
    // Keeps the first rune item of the table; the check of runeItem ignores the rest.
    for (const BagItemData& item : LoaderManager::Instance->GetAllConfigData<BagItemData>())
        if (ItemSubType(item.itemType) == ItemSubType::Rune && !runeItem) runeItem = item.id;
    const auto kinds = LoaderManager::Instance->GetAllConfigData<PartnerData>();
    std::vector<PartnerPtr> heroes;
    {
        // Catches the log only while the heroes are built; the block ends its life before the
        // measuring starts.
        const engine::LogCapture gapsOfTheSample;
        // The kinds are reused in turn when there are fewer than 500, but each hero has its own id
        // and so its own six runes, 3,000 in all.
        for (int id = 1; id <= 500; ++id) heroes.push_back(grown(id, kinds[std::size_t(id) % kinds.size()], runeItem));
    }

    std::int64_t sum = 0;
    report("hero_stats_and_power_of_500",
           medianMs(21,
                    [&] {
                        for (const PartnerPtr& hero : heroes) {
                            hero->UpdatePropertyChange();
                            sum += hero->MaxHp() + hero->GetScore();
                        }
                    }),
           "ms");

    // The clock has to move on before the timers tick, so that they run for the new frame.
    const auto frame = [] {
        engine::clock().nextFrame();
        TimerManager::Tick();
    };
    // Lets work left over from building and from the first measurement run out before anyone
    // listens, so it is not counted as announced.
    frame();
    frame();
    int announced = 0;
    for (const PartnerPtr& hero : heroes)
        hero->actionPropertyChange.listen([&](ActorInfo&, PropertyType, int, int) { ++announced; });
    int star = 5;
    // Flips between 5 and 4 stars. The heroes start with 5, so the first call sets 4 and is a real
    // change.
    const auto change = [&](const PartnerPtr& hero) { hero->SetStar(star = 9 - star); };
    report("hero_eleven_changes_and_their_frame",
           medianMs(21,
                    [&] {
                        // Eleven is odd on purpose of the count: the first run goes 4, 5 and so on
                        // to end at 4, the next ends at 5. After an even number the hero would be
                        // back at its old star when the frame comes.
                        for (int i = 0; i < 11; ++i) change(heroes[7]);
                        frame();
                    }) *
               1000,
           "us");
    // The 21 is the number of runs above and has to change with it. The count is read here, before
    // the next measurement adds to it.
    report("hero_stats_announced", announced / 21.0, "a_frame");
    report("hero_change_of_all_500_and_its_frame",
           medianMs(21,
                    [&] {
                        for (const PartnerPtr& hero : heroes) change(hero);
                        frame();
                    }),
           "ms");
    // Makes the sum part of the exit code, so the compiler cannot leave out the calculations
    // behind it.
    return sum == 1;
}
