// A run that the server has under way, and a client that has entered it.
#pragma once
#include "sample/server/hero/heroes.h"
#include "sample/server/mercenary/run.h"
#include "sample/walks/mercenary/running.h"
#include "support/game.h"

struct InARun : Game {
    static constexpr int bram = 1001, archer = 1002, mage = 1003;

    InARun() {
        told = {.id = 77,
                .config = 2,
                .round = 1,
                .mercenary_coin = 20,
                .level = 1,
                .hp = 30,
                .partnerCap = 7,
                .equipCap = 14};
        record.shop = {0, archer, bram, mage, 1011};  // one is sold, so the shop stays closed
        hire(bram, 2);
    }

    NFMsg::MsgPartner& hire(int config, int cell = -1) {
        NFMsg::MsgPartner& hero = told.partners.emplace_back(sample::makeHero(config, config, 1, 3));
        hero.formation = cell;
        return hero;
    }

    void enter() {
        receive(told);
        seconds(1);
        UNTIL(canTap("MercenaryWindow/continue"));
    }

    sample::Mercenaries& mercenaries = player().of<sample::Mercenaries>();
    sample::RunRecord& record = mercenaries.run;
    NFMsg::MercenaryAck& told = record.told;
    game::MercenaryManager& run = *game::MercenaryManager::Instance;
};
