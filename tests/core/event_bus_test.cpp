#include "core/event_bus.h"

#include <gtest/gtest.h>

#include "core/generator_type.h"
#include "engine/base/log.h"

namespace game {

using enum GeneratorType;
using EventGenerator::FireEvent;

TEST(EventBus, HandlersTakeWhatTheEventCarries) {
    EventListener owner;
    int point = 0;
    bool confirmed = false, selected = true;
    owner.RegisterEvent(KingdomEmptyConfirm, [&](int p, bool c) { std::tie(point, confirmed) = std::pair(p, c); });
    owner.RegisterEvent(BattleSelectActor, [&](const int* actor) { selected = actor != nullptr; });

    EXPECT_TRUE(FireEvent(KingdomEmptyConfirm, 17, true));
    EXPECT_EQ(point, 17);
    EXPECT_TRUE(confirmed);
    FireEvent(BattleSelectActor);  // the selection was cleared: no value
    EXPECT_FALSE(selected);

    const engine::LogCapture log;
    FireEvent(KingdomEmptyConfirm, std::string("17"));
    EXPECT_EQ(log.count("event handler expects"), 1);
    EXPECT_EQ(point, 0);
}

TEST(EventBus, ChangesDuringACallCountFromTheNextOne) {
    std::string heard;
    EventListener first, second;
    first.RegisterEvent(BattleEnd, [&] {
        heard += "a";
        first.UnRegister(BattleEnd);
        second.RegisterEvent(BattleEnd, [&] { heard += "c"; });
    });
    second.RegisterEvent(BattleEnd, [&] { heard += "b"; });
    FireEvent(BattleEnd);
    EXPECT_EQ(heard, "ab");
    FireEvent(BattleEnd);
    EXPECT_EQ(heard, "abbc");
    second.UnRegisterAll();
    EXPECT_FALSE(EventGenerator::HasRegisterEvent(BattleEnd));
    EXPECT_FALSE(FireEvent(BattleEnd));
}

TEST(EventBus, AnExceptionReachesTheOneWhoFired) {
    EventListener owner;
    int heard = 0;
    owner.RegisterEvent(LoadingEnd, [&] {
        if (++heard == 1) throw std::runtime_error("broken listener");
    });
    owner.RegisterEvent(LoadingEnd, [&] { heard += 10; });
    EXPECT_THROW(FireEvent(LoadingEnd), std::runtime_error);
    EXPECT_EQ(heard, 1);
    FireEvent(LoadingEnd);
    EXPECT_EQ(heard, 12);
}

}  // namespace game
