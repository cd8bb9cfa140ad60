// The run's record, its beginning, and the changes that every part of it makes.
#include "sample/server/mercenary/run.h"

#include <algorithm>

#include "sample/server/hero/heroes.h"

namespace sample {

using game::AttributeName;

std::vector<RunEnding::Hook>& RunEnding::all() {
    static std::vector<Hook> hooks;
    return hooks;
}

NFMsg::QueryMercemaryAck namedRun(Player& player) {
    const auto& all = player.of<Mercenaries>();
    const NFMsg::MercenaryAck& run = all.run.told;
    return {.mercenary_id = run.id,
            .mercenary_level = run.id ? run.config : 0,
            .is_endless = run.id ? run.isEndless : 0,
            .unlock_skill = all.unlockedSkills,
            .unlock_equip = all.unlockedEquips};
}

Run::Run(Session& session)
    : session(session), all(session.player->of<Mercenaries>()), record(all.run), told(record.told) {}

const game::MercenaryData& Run::rules() const {
    const auto* found = row<game::MercenaryData>(told.config);
    return found ? *found : rows<game::MercenaryData>().front();
}

void Run::start(const RunStart& what) {
    if (!underWay()) {
        const auto* chosen = row<game::MercenaryData>(what.difficulty);
        if (!chosen) return;
        record = {.began = session.clock().now()};
        told = {.id = session.player->id * 1000 + ++all.runsStarted,
                .config = what.difficulty,
                .round = 1,
                .mercenary_coin = 14,
                .level = 1,
                .hp = chosen->food,
                .partnerCap = 7,
                .equipCap = 14,
                .isEndless = what.endless,
                .rewards = what.items,
                .select_fate = what.fates,
                .star_property = what.strengths};
        std::erase_if(told.rewards, [](const NFMsg::MsgRewardItem& item) { return item.num < 1; });
        // Nobody can leave the first run, so he has somebody to fight it with, however he spends his coins.
        constexpr int firstRun = 1, firstHero = 1001;
        if (told.config == firstRun) told.partners.push_back(makeHero(record.nextId++, firstHero, 1, 1));
        restock();
    }
    session.send(told);
}

// ---- its counters

void Run::set(AttributeName name, int value) {
    switch (name) {
        case AttributeName::round: told.round = value; break;
        case AttributeName::mercenary_coin: told.mercenary_coin = value; break;
        case AttributeName::exp: told.exp = value; break;
        case AttributeName::level: told.level = value; break;
        case AttributeName::hp: told.hp = value; break;
        case AttributeName::partner_cap: told.partnerCap = value; break;
        case AttributeName::equip_cap: told.equipCap = value; break;
        case AttributeName::win_count: told.winCount = value; break;
        default: return;
    }
    session.send(NFMsg::MercenaryAttrAck{told.id, int(name), value});
}

void Run::giveCoin(int amount) {
    record.earned += std::max(amount, 0);
    set(AttributeName::mercenary_coin, told.mercenary_coin + amount);
}

bool Run::pay(int price) {
    if (price > told.mercenary_coin) return false;
    giveCoin(-price);
    return true;
}

void Run::giveHp(int amount) { set(AttributeName::hp, std::max(told.hp + amount, 0)); }

void Run::giveExp(int amount) {
    int exp = told.exp + amount;
    while (row<game::MercenaryLevelData>(told.level + 1) && exp >= row<game::MercenaryLevelData>(told.level)->exp) {
        exp -= row<game::MercenaryLevelData>(told.level)->exp;
        set(AttributeName::level, told.level + 1);
    }
    set(AttributeName::exp, exp);
}

// ---- heroes and items

template <class List, class Value, class Field> static auto* entryOf(List& list, Value value, Field field) {
    const auto found = std::ranges::find(list, value, field);
    return found == list.end() ? nullptr : &*found;
}

NFMsg::MsgPartner* Run::hero(std::int64_t id) { return entryOf(told.partners, id, &NFMsg::MsgPartner::id); }
NFMsg::MsgPartner* Run::heroOfKind(int config) { return entryOf(told.partners, config, &NFMsg::MsgPartner::configID); }

// It has the stars of the player's own.
NFMsg::MsgPartner& Run::hire(int config) {
    const NFMsg::MsgPartner* own = Heroes(session).ofKind(config);
    NFMsg::MsgPartner& hired = told.partners.emplace_back(makeHero(record.nextId++, config, 1, own ? own->star : 1));
    session.send(NFMsg::MercenaryPartnerAck{told.id, hired});
    return hired;
}

void Run::setLevel(NFMsg::MsgPartner& hero, int level) {
    hero.level = level;
    session.send(NFMsg::MercenaryPartnerAttrAck{told.id, hero.id, int(AttributeName::level), level});
}

void Run::dismiss(std::int64_t id) {
    for (NFMsg::MsgEquip& piece : told.equips)
        if (piece.partnerid == id) putEquip(piece, 0, 0);
    std::erase_if(told.partners, [id](const NFMsg::MsgPartner& one) { return one.id == id; });
    session.send(NFMsg::MercenaryPartnerDropAck{told.id, id});
}

int Run::itemCount(int config) const {
    if (const auto* taken = entryOf(told.rewards, config, &NFMsg::MsgRewardItem::config)) return taken->num;
    const auto* stack = entryOf(told.items, config, &NFMsg::MsgItem::configID);
    return stack ? stack->num : 0;
}

void Run::giveItem(int config, int count) {
    const int left = std::max(itemCount(config) + count, 0);
    if (auto* taken = entryOf(told.rewards, config, &NFMsg::MsgRewardItem::config)) {
        taken->num = left;
        session.send(NFMsg::EndlessItemUpdateAck{*taken});
        std::erase_if(told.rewards, [](const NFMsg::MsgRewardItem& item) { return item.num == 0; });
        return;
    }
    auto* stack = entryOf(told.items, config, &NFMsg::MsgItem::configID);
    if (!stack && left == 0) return;
    if (!stack) stack = &told.items.emplace_back(NFMsg::MsgItem{.id = record.nextId++, .configID = config});
    stack->num = left;
    if (left > 0) return session.send(NFMsg::MercenaryItemAck{told.id, *stack});
    session.send(NFMsg::MercenaryItemRemoveAck{told.id, stack->id});
    std::erase_if(told.items, [](const NFMsg::MsgItem& item) { return item.num == 0; });
}

// ---- equipment

NFMsg::MsgEquip* Run::equip(std::int64_t id) { return entryOf(told.equips, id, &NFMsg::MsgEquip::id); }

int Run::giveEquip(int config, std::int64_t wearer, int slot) {
    constexpr int firstPlain = 38001, plainKinds = 5;
    if (config == 0) config = firstPlain + record.plainGiven++ % plainKinds;
    told.equips.push_back({.id = record.nextId++, .pos = slot, .configID = config, .partnerid = wearer});
    session.send(NFMsg::MercenaryEquipAck{told.id, told.equips.back()});
    return config;
}

void Run::putEquip(NFMsg::MsgEquip& piece, std::int64_t wearer, int slot) {
    for (NFMsg::MsgEquip& other : told.equips)
        if (wearer && other.partnerid == wearer && other.pos == slot && other.id != piece.id) putEquip(other, 0, 0);
    piece.partnerid = wearer;
    piece.pos = slot;
    session.send(NFMsg::MercenaryEquipPutAck{told.id, piece.id, wearer, slot});
}

void Run::removeEquip(std::int64_t id) {
    if (std::erase_if(told.equips, [id](const NFMsg::MsgEquip& piece) { return piece.id == id; }))
        session.send(NFMsg::MercenaryEquipRemoveAck{told.id, id});
}

namespace {

constexpr int runMap = 2;

const Loading interruptedRun(10, [](Session& session) {
    if (const Run run(session); run.underWay() && session.player->of<PlayerState>().end.map_type == runMap)
        session.send(run.told);
});

const Answer<NFMsg::MercenaryReq> startRun([](Session& session, const NFMsg::MercenaryReq& request) {
    Run(session).start({.difficulty = request.configID, .fates = request.fates});
});

const RunAnswer<NFMsg::MercenaryEndReq> giveUpRun([](Run& run, const NFMsg::MercenaryEndReq& request) {
    run.record = {};
    Stock(run.session).set(AttributeName::mercenary_time, int(run.session.clock().now()));  // the next has to wait
    run.session.send(NFMsg::MercenaryEndAck{request.mercenaryId});
});

const RunAnswer<NFMsg::MercenaryAddExpReq> buyRunExp([](Run& run, const NFMsg::MercenaryAddExpReq&) {
    if (run.pay(run.rules().addExpCost)) run.giveExp(run.rules().addExp);
});

const RunAnswer<NFMsg::MercenaryAddCapReq> buyRunSpace([](Run& run, const NFMsg::MercenaryAddCapReq& request) {
    if (request.type == 0 && run.pay(run.rules().partnerCapCost))
        run.set(AttributeName::partner_cap, run.told.partnerCap + 1);
    if (request.type == 1 && run.pay(run.rules().equipCapCost))
        run.set(AttributeName::equip_cap, run.told.equipCap + 1);
});

}  // namespace
}  // namespace sample
