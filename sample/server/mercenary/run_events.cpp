// The events of runs. A player meets the rows of their table in turn.
#include <algorithm>

#include "sample/server/mercenary/run.h"
#include "sample/server/stock.h"
#include "schema/tables/hero_rows.wire.h"

namespace sample {

namespace {

enum class EventKind {
    Obstacle = 1,
    Buy,
    Sacrifice,
    Treasure,
    Exchange,
    LevelUp,
    Combat,
    Gamble,
    TreasureCoin,
    EquipShop,
    PartnerUp,
    TeamSkill,
    PartnerShop
};
constexpr int firstChance = 50, secondChance = 100;  // of learning a team skill

EventKind kindOfEvent(int event) { return EventKind(row<game::MercenaryEventTypeData>(event / 100)->type); }

int skillOnOffer(const Run& run) {
    int offered = 0;
    for (const auto& skill : rows<game::MercenaryTeamSkillData>())
        if ((!skill.needCount && !skill.needLevel) || std::ranges::count(run.all.unlockedSkills, skill.id)) {
            offered = skill.id;
            if (!std::ranges::count(run.told.skills, skill.id)) break;
        }
    return offered;
}

// What the player's choice does. Each step gives false when the choice can't be taken, and the event goes on waiting.
class EventChoice {
public:
    EventChoice(Run& run, const NFMsg::MercenaryEventReq& request)
        : outcome{.mercenaryId = run.told.id, .select_type = request.choice},
          run(run),
          event(*run.record.event),
          terms(*row<game::MercenaryEventData>(event.configId)),
          hero(run.hero(request.partnerid)),
          choice(request.choice) {}

    bool take() {
        using enum EventKind;
        const EventKind kind = kindOfEvent(event.configId);
        if (kind == EquipShop) return choice == 0 || buyEquipment();
        if (choice != 1) return kind != Sacrifice || payHp();
        switch (kind) {
            case Obstacle: return payHp() && findEquipment();
            case Buy: return run.pay(terms.needGold) && findEquipment();
            case Gamble: return run.pay(terms.needGold) && (run.told.mercenary_coin % 2 == 1 || findEquipment());
            case Combat: return findEquipment();
            case Sacrifice: return dismissHero() && findEquipment();
            case Exchange: return exchangeHero();
            case LevelUp: return raiseWeakest();
            case PartnerUp: return advanceHero();
            case TeamSkill: return learnSkill();
            default: return payTreasure();
        }
    }

    NFMsg::MercenaryEventRewardAck outcome;

private:
    bool payHp() {  // an event never ends a run
        outcome.subhp = std::min(terms.needHp, run.told.hp - 1);
        run.giveHp(-outcome.subhp);
        return true;
    }

    bool findEquipment() {
        outcome.items.push_back({.config = run.giveEquip(), .num = 1});
        return true;
    }

    bool buyEquipment() {
        const Amounts prices = amounts(terms.items);
        return prices.contains(choice) && run.pay(prices.at(choice)) && run.giveEquip(choice);
    }

    bool dismissHero() {
        if (hero) run.dismiss(hero->id);
        return hero != nullptr;
    }

    bool exchangeHero() {
        std::vector<int> strangers = run.pool();
        std::erase_if(strangers, [this](int config) { return run.heroOfKind(config); });
        if (strangers.empty() || !dismissHero()) return false;
        outcome.partnerId = run.hire(strangers.back()).id;
        return true;
    }

    bool raiseWeakest() {
        const auto weakest = std::ranges::min_element(run.told.partners, {}, &NFMsg::MsgPartner::level);
        if (weakest == run.told.partners.end() || weakest->level >= run.topHeroLevel()) return true;
        if (!run.pay(terms.needGold)) return false;
        run.setLevel(*weakest, weakest->level + 1);
        outcome.partnerId = weakest->id;
        return true;
    }

    bool advanceHero() {
        if (!hero) return false;
        const int ability = row<game::PartnerData>(hero->configID)->upAbility;
        hero->ability.push_back({.id = hero->id * 10 + std::ssize(hero->ability), .configID = ability, .level = 1});
        run.session.send(NFMsg::MercenaryPartnerAck{run.told.id, *hero});
        outcome.partnerId = hero->id;
        return payHp();
    }

    bool learnSkill() {
        payHp();
        if (std::exchange(event.probability, secondChance) < secondChance) {
            run.session.send(NFMsg::MercenarySkillFailAck{secondChance});
            return false;
        }
        run.told.skills.push_back(event.skill);
        run.session.send(NFMsg::MercenarySkillAck{event.skill});
        run.giveExp(outcome.adexp = 1);
        run.payInterest();
        return true;
    }

    bool payTreasure() {
        const int times = event.reward == 3 ? 4 : event.reward;
        Stock stock(run.session);
        switch (event.configId / 100) {
            case 4: stock.add(game::AttributeName::money, times * run.rules().slotMoney); break;
            case 5: stock.add(game::AttributeName::g_coin, times * run.rules().slotGcoin); break;
            case 6: stock.giveGold(times * run.rules().slotGold); break;
            default: run.giveCoin(times * run.rules().slotGold);
        }
        return true;
    }

    Run& run;
    NFMsg::MercenaryEventAck& event;
    const game::MercenaryEventData& terms;
    NFMsg::MsgPartner* hero;
    const int choice;
};

const RunAnswer<NFMsg::MercenaryEventReq> chooseInEvent([](Run& run, const NFMsg::MercenaryEventReq& request) {
    if (!run.record.event) return;
    EventChoice choice(run, request);
    if (choice.take() && run.nextRound()) run.session.send(choice.outcome);
});

}  // namespace

void meetEvent(Run& run) {
    if (!run.record.event) {
        const auto& events = rows<game::MercenaryEventData>();
        const game::MercenaryEventData& next = events[std::size_t(run.all.eventsMet++) % events.size()];
        run.record.event = {.mercenaryId = run.told.id,
                            .configId = next.id,
                            .reward = 1 + run.all.eventsMet % 3,
                            .probability = firstChance,
                            .skill = skillOnOffer(run)};
        for (const auto& [piece, price] : amounts(next.items)) run.record.event->equip.push_back(piece);
    }
    const NFMsg::MercenaryEventAck event = *run.record.event;
    if (kindOfEvent(event.configId) != EventKind::PartnerShop || run.nextRound()) run.session.send(event);
}

}  // namespace sample
