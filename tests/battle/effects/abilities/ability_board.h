// A board for abilities. Unless a test names another buff, they give the mark: one that stacks and does nothing.
#pragma once
#include <gtest/gtest.h>

#include "tests/battle/effects/play_board.h"

namespace Korvane {

using Parameter = std::pair<ParamType, int32_t>;
inline constexpr Parameter always{probabilityParam, 100}, half{rateParam, 50}, awake{awakeParam, 1},
    beside{rangeParam, 1};

class AbilityBoard : public PlayBoard {
public:
    static constexpr int32_t mark = 7, mob = 8;

    explicit AbilityBoard(const std::vector<std::string>& picture) : PlayBoard(picture) {
        define(BuffType::ShuXing, {{overlyingParam, 99}}, BuffClass::faculty, mark);
        for (const std::string& row : picture) everybody += row;
        std::erase(everybody, '.');
    }

    // Before start().
    void can(char name, AbilityType type, ParamSet params = {}) {
        if (params[buffParam] == 0) params[buffParam] = mark;
        ability(name, type, params);
    }
    KorSoldier& substitute(CareerRace race, int32_t configID = 0) {
        KorSoldier& s = *left->substitutes.add(&combat.NewSoldier(*left));
        s.configID = configID;
        s.careerRace.add(race);
        s.propertySet[PropertyType::MaxHp] = 1000;
        return s;
    }

    void start() {
        PlayBoard::start();
        for (char name : everybody)
            EXPECT_TRUE((*this)[name]->CanFind()) << "half of the board is too small for " << name;
    }

    // A round as one fighter sees it, without its action.
    void passRound(char name, KorRoundInfo& record) {
        ++combat.combatRound;
        (*this)[name]->BeforeEnterRound(record);
        (*this)[name]->EnterRound(record);
        (*this)[name]->ExitRound(record);
    }
    KorBaseInfo& move(char name, int32_t row, int32_t col) {
        KorBaseInfo& record = info();
        (*this)[name]->PerformMove(cell(row, col)->mapPos, KorMoveFlag::move, {}, record, nullptr);
        return record;
    }
    KorBaseInfo& attack(char by, char target, int32_t times = 1) {
        KorBaseInfo& record = info();
        for (; times > 0; --times) (*this)[by]->PerformRoundAttack((*this)[target], record, 100);
        return record;
    }

    // Who has how many stacks, as "a2 B1", in the picture's order.
    std::string marks(int32_t buffID = mark) {
        std::string s;
        for (char name : everybody)
            if (int32_t n = (*this)[name]->GetBuffOverlyingByConifg(buffID))
                s += std::string(s.empty() ? "" : " ") + name + std::to_string(n);
        return s;
    }

private:
    std::string everybody;
};

}  // namespace Korvane
