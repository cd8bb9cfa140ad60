// How effects hear of things, and what they can't bring down.
#include <gtest/gtest.h>

#include "tests/battle/engine/board.h"

namespace Korvane {
namespace {

std::string heard;  // by the effects of the running test

struct Named : KorAbilityImpact {
    char name() const { return static_cast<char>('0' + cfg(intParam)); }
};
struct Listener : Named {
    void OnDodge(Hurt&) override { heard += name(); }
    void actionOnComeBack(KorSoldier*, KorBaseInfo&) override { heard += name(); }
};
// Removes the ability whose number it has in countParam.
struct Remover : Listener {
    void OnDodge(Hurt& h) override {
        Listener::OnDodge(h);
        for (KorAbilityImpact* a : soldier->abilityImps)
            if (a->cfg(intParam) == cfg(countParam)) {
                soldier->abilityImps.removeAt(soldier->abilityImps.find(a), a->abilityType(),
                                              [this](int32_t i) { return soldier->abilityImps[i]->abilityType(); });
                break;
            }
    }
    void actionOnComeBack(KorSoldier* s, KorBaseInfo& info) override {
        Listener::actionOnComeBack(s, info);
        for (KorAbilityImpact* a : soldier->abilityImps)
            if (a->cfg(intParam) == cfg(countParam)) combat().leave(a);
    }
};
struct Adder : Listener {
    KorAbilityData more{.abilityType = AbilityType::HitAddBuff, .paramSet = {{intParam, 9}}};
    void OnDodge(Hurt& h) override {
        Listener::OnDodge(h);
        soldier->AddAbilityImpact(more, h.info);
    }
};
// Two of these would strike back at each other for ever.
struct Echo : KorAbilityImpact {
    void OnEndBeAttack(Attack& a) override { soldier->PerformOnceAttack(a.attacker, a.info); }
};

const Registry& effects() {
    static const Registry all = [] {
        Registry r;
        r.add<Named>(AbilityType::AddBuff);
        r.add<Listener>(AbilityType::HitAddBuff);
        r.add<Remover>(AbilityType::SiYao);
        r.add<Adder>(AbilityType::ZhaoHuan);
        r.add<Echo>(AbilityType::CritBack);
        for (BuffType type : {BuffType::MinMie, BuffType::ShuXing}) r.add<KorBuffImpact>(type);
        return r;
    }();
    return all;
}

struct Dispatch : testing::Test {
    Board b{{"a.B"}, effects()};
    std::vector<std::unique_ptr<KorAbilityData>> data;

    void give(char who, AbilityType type, int32_t name = 0, int32_t other = 0) {
        data.push_back(std::make_unique<KorAbilityData>(
            KorAbilityData{.abilityType = type, .paramSet = {{intParam, name}, {countParam, other}}}));
        b[who]->abilitys.add(data.back().get());
    }
    std::string dodge() {
        heard.clear();
        KorBaseInfo& info = b.info();
        Hurt h{b['B'], b['a'], info.make(b['a']), info, nullptr, nullptr, nullptr, false, {}};
        b['a']->OnDodge(h);
        return heard;
    }
    std::string comeBack() {
        heard.clear();
        b.combat.raise<&KorImpact::actionOnComeBack>(b['a'], b.info());
        return heard;
    }
};

TEST_F(Dispatch, WalksTheLiveListByIndex) {
    give('a', AbilityType::SiYao, 1, 1);  // removes itself: 2 moves into its place and is passed over
    give('a', AbilityType::HitAddBuff, 2);
    give('a', AbilityType::AddBuff, 3);  // does not listen
    give('a', AbilityType::ZhaoHuan, 4);
    give('a', AbilityType::SiYao, 5, 6);
    give('a', AbilityType::HitAddBuff, 6);
    b.start();
    EXPECT_EQ(dodge(), "1459");
    EXPECT_EQ(dodge(), "24599");
    b.give('a', BuffType::MinMie);
    EXPECT_EQ(dodge(), "");
}

TEST_F(Dispatch, EventsReachWhoWasThereAndStillIs) {
    give('a', AbilityType::HitAddBuff, 1);
    give('a', AbilityType::SiYao, 2, 3);
    give('a', AbilityType::HitAddBuff, 3);
    give('B', AbilityType::HitAddBuff, 4);
    b.start();
    EXPECT_EQ(comeBack(), "124");
    EXPECT_EQ(comeBack(), "124");
    b['a']->GetTargetAbilityImpacts(b['B']);  // dropped abilities are silent at once
    EXPECT_EQ(comeBack(), "44");
}

TEST_F(Dispatch, EndlessReactionsEndAndAreForgottenWithTheCall) {
    give('a', AbilityType::CritBack);
    give('B', AbilityType::CritBack);
    for (char who : {'a', 'B'}) {
        b[who]->propertySet[PropertyType::MaxHp] = 100'000'000;
        b[who]->attackRange = 2;
    }
    b.combat.maxTurn = 1;
    b.start();
    for (int64_t id : {1, 2}) b.combat.SetCombatReady(id);
    for (int64_t id : {1, 2}) EXPECT_TRUE(b.combat.SetUseSkillFinish(id));
    EXPECT_TRUE(b.combat.guard.met);
    EXPECT_FALSE(b.combat.guard.stopped);
    EXPECT_EQ(b.combat.guard.levels, 0);
    EXPECT_GT(b['a']->AttackCount, 10);
    EXPECT_LT(b['a']->AttackCount, Runaway::maxLevels);
}

}  // namespace
}  // namespace Korvane
