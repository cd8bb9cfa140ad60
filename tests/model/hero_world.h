// A few design rows and a player who owns what a test says; no store, no screen.
//     HeroWorld::rows<PartnerData>({{.id = 1001, .modelID = 5}});
//     HeroWorld::load();
#pragma once
#include <gtest/gtest.h>

#include "content/loader_manager.h"
#include "content/made_packages.h"
#include "core/game_setting.h"
#include "core/timers.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "model/hero/partner_fate_info.h"
#include "model/hero/partner_info.h"
#include "model/hero_store.h"
#include "model/item/item_info.h"
#include "model/item/rune_item_info.h"
#include "model/skill/skill_info.h"
#include "schema/common.wire.h"
#include "schema/tables/battle_rows.wire.h"
#include "schema/tables/client_rows.wire.h"
#include "schema/tables/gear_rows.wire.h"
#include "schema/tables/hero_rows.wire.h"
#include "schema/tables/item_rows.wire.h"
#include "schema/tables/skill_rows.wire.h"
#include "tests/support/closed_doors.h"

namespace game {

class HeroWorld : public testing::Test, public IHeroStore {
protected:
    ClosedDoors doors;

    HeroWorld() {
        engine::clock().useTestClock();
        TimerManager::Clear();
        GameSetting::LanguagePackage = LanguageType::English;
        setHeroStore(this);
    }
    ~HeroWorld() { setHeroStore(nullptr); }

    // ---- design rows; those of one class together
    template <class Row> void rows(const std::vector<Row>& rows) {
        const wire::Member member{"rows", &wire::listOf<Row>, 1, 0, wire::Kind::Record, true};
        const std::string name = Row::wireType.id;
        packages_.all["config/configpackage"][name.substr(0, name.size() - 4) + "Table"] = wire::encode(
            wire::Type{"", &member, 1, wire::dropUnknown, sizeof rows, false, nullptr, nullptr, nullptr}, &rows);
    }
    using Stats = std::vector<std::pair<PropertyType, int>>;
    static PropertyData stats(int id, const Stats& stats) {
        PropertyData row{.id = id};
        for (const auto& [kind, value] : stats) {
            const std::int64_t packed = std::int64_t(kind) << 56 | std::abs(value);
            row.pList.push_back(value < 0 ? -packed : packed);
        }
        return row;
    }
    void texts(const std::vector<GameLanguageData>& texts) {
        rows(texts);
        auto& all = packages_.all;
        all["language/english"]["GameLanguageTable"] = all["config/configpackage"]["GameLanguageTable"];
        all["config/configpackage"].erase("GameLanguageTable");
    }
    void load() {
        const engine::LogCapture absentTables;
        LoaderManager::Instance->ClearLanguage();
        LoaderManager::Instance->StartLoadLanguage();
        ASSERT_TRUE(LoaderManager::Instance->StartLoadConfig());
    }
    static void frame() {
        engine::clock().advance(0.03);
        engine::clock().nextFrame();
        TimerManager::Tick();
    }

    // ---- the player
    int level = 90, gold = 0, mercenaryLevel = 0;
    std::map<int, int> bag;
    std::map<std::int64_t, std::vector<RunePtr>> runes;
    std::map<int, FatePtr> fates;
    std::vector<PartnerPtr> heroes;

    int Level() const override { return level; }
    int Gold() const override { return gold; }
    int MercenaryLevel() const override { return mercenaryLevel; }
    int GetItemCountByConfigID(int item) const override { return bag.count(item) ? bag.at(item) : 0; }
    std::vector<RunePtr> GetRunesByPartner(std::int64_t hero) override { return runes[hero]; }
    FatePtr GetPartnerFate(int id) override {
        FatePtr& fate = fates[id];
        if (!fate) fate = PartnerFateInfo::NewPartnerFateInfo(id);
        return fate;
    }
    PartnerPtr GetPartner(std::int64_t id) override {
        for (const PartnerPtr& hero : heroes)
            if (hero->id == id) return hero;
        return {};
    }
    std::vector<ItemInfoPtr> GetPartnerCards(int hero) override {
        std::vector<ItemInfoPtr> all;
        for (const auto& [id, count] : bag)
            if (ItemInfoPtr item = ItemInfo::NewItemInfo(id, count); item->PartnerCard() == hero) all.push_back(item);
        return all;
    }

private:
    MadePackages packages_;
};

}  // namespace game
