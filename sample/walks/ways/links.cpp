// Every link of a task, source of an item and piece of advice leads somewhere.
#include "campaign/levels/adventure_end_window.h"
#include "campaign/levels/adventure_manager.h"
#include "content/loader_manager.h"
#include "doors/campaign.h"
#include "doors/items.h"
#include "doors/tasks.h"
#include "items/sources/item_window.h"
#include "items/sources/shop_sources.h"
#include "kit/entrances.h"
#include "kit/results/challenge_fail_text_ui.h"
#include "model/item/item_info.h"
#include "sample/server/kingdom/kingdom.h"
#include "sample/server/player_state.h"
#include "sample/walks/support/fighting.h"
#include "sample/walks/support/walk.h"
#include "sample/walks/ways/ways.h"
#include "schema/tables/item_rows.wire.h"
#include "schema/tables/task_rows.wire.h"
#include "tasks/rewards/progress_reward_window.h"
#include "tasks/task_manager.h"

namespace game {

namespace {

template <class Row> auto allRows() { return LoaderManager::Instance->GetAllConfigData<Row>(); }

// One link of each kind, with the parameter of its last row.
using TaskLinks = std::map<int, int>;
template <class Row> void addTaskLinks(TaskLinks& links) {
    for (const Row& row : allRows<Row>())
        if (row.linkType) links[row.linkType] = row.linkParam;
}

// Items tell apart levels, trials, the run and each shop.
std::string kindOfSource(const ItemSource& source) {
    constexpr const char* kinds[] = {"trial", "shop", "level", "run"};
    const auto* shop = std::get_if<ShopEntry>(&source);
    return shop ? engine::join("shop-", int(shop->type)) : kinds[source.index()];
}

ItemEventUI* cellOfSource(ItemWindow& window, const std::string& kind) {
    std::vector<ItemEventUI*> cells;
    window.object().collect(cells);
    const auto found = std::ranges::find(cells, kind, [](ItemEventUI* cell) { return kindOfSource(cell->Source()); });
    return found == cells.end() ? nullptr : *found;
}

}  // namespace

// Some links only ask the server, and count on their window to hear the answer: each is followed from there.
WALK_FROM_START(WaysOfTasks) {
    constexpr int ownHero = 1001;
    sample::makeKing(player(), server().clock);
    signIn();
    sample::Ways ways(*this);
    const auto follow = [&](const char* from, const TaskLinks& links, const sample::Ways::Step& approach) {
        for (const auto& link : links)
            ways.take({engine::join(from, "-", link.first), approach,
                       [link] { TaskManager::ToLink(link.first, link.second); }});
    };

    TaskLinks regular;
    for (const JourneySubData& chain : allRows<JourneySubData>())
        if (chain.linkType) regular[chain.linkType] = 0;
    addTaskLinks<ActivetyData>(regular);
    addTaskLinks<TaskData>(regular);
    follow("tasks", regular, [this] { tap("MainWindow/task"); });

    TaskLinks early{{int(LinkType::PartnerCard), ownHero}};
    for (int type = 1; type <= int(LinkType::EndlessRoad); ++type)
        if (!regular.contains(type)) early.emplace(type, 0);
    addTaskLinks<NewbieTaskData>(early);
    addTaskLinks<CareerTaskSubData>(early);
    follow("early", early, Door::OpenEarlyTasks);

    std::map<int, const UpTaskSubData*> growth;
    for (const UpTaskSubData& task : allRows<UpTaskSubData>())
        if (task.linkType) growth.emplace(task.linkType, &task);
    for (const auto& link : growth)
        ways.take({engine::join("growth-", link.first), [this] { tap("MainWindow/events/UpTask"); },
                   [&] {
                       auto* cell = window<ProgressRewardWindow>().object().getInChildren<ProgressRewardUI>();
                       cell->SetData(0, ScrollItem(ProgressRewardInfo{link.second}), true);
                       tap(cell->trLinkBtn);
                   }});
    ways.finish();
}

WALK_FROM_START(WaysOfItems) {
    sample::makeKing(player(), server().clock);
    signIn();
    std::map<std::string, ItemInfoPtr> examples;  // the first item of each kind of source
    for (const BagItemData& row : allRows<BagItemData>()) {
        const ItemInfoPtr item = ItemInfo::NewItemInfo(row.id, 1);
        for (const ItemSource& source : SourcesOf(*item)) examples.emplace(kindOfSource(source), item);
    }
    MUST(examples.contains("level") && examples.contains("shop-3"));

    sample::Ways ways(*this);
    const auto overTheBag = [this](const ItemInfoPtr& item) {
        return [this, item] {
            tap("MainWindow/bag");
            Door::OpenItem(item);
        };
    };
    for (const auto& example : examples) {
        const std::string& kind = example.first;
        sample::Ways::Way way{kind, overTheBag(example.second), [&] { tap(cellOfSource(window<ItemWindow>(), kind)); }};
        if (kind == "level") way.arrived = [this] { return canTap("AdventurePageUI/fight"); };
        ways.take(way);
    }

    // The kinds that no item of the sample names, but for the shops that are only a line of text.
    using enum ShopType;
    const std::set onlyNamed{Limited2022,     AdventureBoss, BraveCopyUp, BagPartnerCardExchange,
                             BagRuneExchange, Legend,        Goddess,     Limited2023};
    const ItemInfoPtr any = examples.at("level");
    if (!examples.contains("run")) ways.take({"run", overTheBag(any), [] { GoToMercenary(2); }});
    for (int number = 1; number <= int(GameRecommend); ++number) {
        const std::string kind = kindOfSource(ShopEntry{ShopType(number)});
        if (!examples.contains(kind) && !onlyNamed.contains(ShopType(number)))
            ways.take({kind, overTheBag(any), [&] { GoToShop(ShopType(number), *any); }});
    }
    ways.finish();
}

WALK_FROM_START(WaysOfAdvice) {
    constexpr int hopeless = 10309, anyAdvice = 5053151, go = 410050;
    auto& state = player().of<sample::PlayerState>();
    state.user.ad_level = hopeless - 1;
    for (NFMsg::MsgPartner& hero : state.partners) hero.level = hero.star = 1;
    signIn();
    const auto lose = [this] {
        Door::OpenCampaignAt(1, hopeless);
        tap("AdventurePageUI/fight");
        tap("ArrayWindow/ok");
        sample::fightToEnd(*this);
        window<AdventureEndWindow>();
    };
    sample::Ways ways(*this);
    for (int link = 0; link <= int(AdviceLink::lineup); ++link)
        ways.take({engine::join("advice-", link), lose, [&] {
                       auto* line = window<AdventureEndWindow>().object().getInChildren<ChallengeFailTextUI>();
                       line->SetText(anyAdvice, link, go);
                       tap(line->mTrBtn);
                   }});
    ways.finish();
}

}  // namespace game
