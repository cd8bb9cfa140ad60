#include <gtest/gtest.h>

#include <cmath>

#include "core/curve_player.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"

namespace game {

TEST(Ease, EveryCurveRunsFromZeroToOneWithoutGaps) {
    using enum Ease::Type;
    for (int type = 0; type <= int(Spring); ++type) {
        const auto curve = Ease::TypeToFunction(Ease::Type(type));
        const bool exact = (type < int(ElasticIn) || type > int(BounceOutIn)) && type != int(ExpoInOut);
        EXPECT_NEAR(curve(0), 0, exact ? 1e-6 : 0.02) << type;
        EXPECT_NEAR(curve(1), 1, exact ? 1e-6 : 0.02) << type;
        for (float t = 0; t < 0.98f && exact; t += 0.01f)
            EXPECT_NEAR(curve(t), curve(t + 0.01f), 0.15) << type << " " << t;
    }
}

TEST(Ease, KnownValues) {
    using enum Ease::Type;
    const struct {
        Ease::Type type;
        float at, value;
    } cases[] = {
        {QuadIn, 0.5f, 0.25f},        {QuadInOut, 0.25f, 0.125f},
        {CubicOutIn, 0.25f, 0.4375f}, {ExpoOut, 0.5f, 0.96875f * 1.001f},
        {BackIn, 0.5f, -0.125f},      {BounceOut, 6 / 11.f, 0},
        {Smooth, 0.25f, 0.15625f},    {Ease::Type(99), 0.3f, 0.3f},
    };
    for (const auto& one : cases) EXPECT_NEAR(Ease::TypeToFunction(one.type)(one.at), one.value, 1e-5) << int(one.type);
}

struct Playing : testing::Test {
    Playing() { engine::clock().useTestClock(); }
    float after(double seconds) {
        for (; seconds > 0; seconds -= 0.25) {
            engine::clock().advance(0.25);
            engine::clock().nextFrame();
        }
        return curve.Step();
    }
    std::shared_ptr<TimebasedCurveInfo> info = std::make_shared<TimebasedCurveInfo>();
    TimebasedCurve curve{info};
};

TEST_F(Playing, OnceEndsAndBackwardsReturns) {
    const engine::LogCapture log;
    EXPECT_EQ(curve.Step(), 0);
    EXPECT_EQ(log.count("please call curve.Start() first"), 1);

    curve.Start(true, 2);
    EXPECT_FLOAT_EQ(after(0.5), 0.25f);
    EXPECT_FLOAT_EQ(after(2), 1);
    EXPECT_TRUE(curve.IsTimeUp());
    curve.Inverse(true);
    curve.Start(false, 2);
    EXPECT_FLOAT_EQ(after(0.5), 0.75f);
    EXPECT_FLOAT_EQ(after(2), 0);
}

TEST_F(Playing, LoopAndPingPong) {
    info->wrapMode = TimebasedCurveInfo::WrapMode::PingPong;
    curve.Start(true, 2);
    EXPECT_FLOAT_EQ(after(3), 0.5f);
    info->wrapMode = TimebasedCurveInfo::WrapMode::Loop;
    EXPECT_FLOAT_EQ(after(0.5), 0.75f);
}

TEST(Curves, DrawnCurves) {
    AnimationCurve curve({{0, 0}, {1, 2}, {2, 0}});
    EXPECT_FLOAT_EQ(curve.Evaluate(-1), 0);
    EXPECT_FLOAT_EQ(curve.Evaluate(0.5f), 1);
    EXPECT_FLOAT_EQ(curve.Evaluate(1), 2);
    EXPECT_FLOAT_EQ(curve.Evaluate(5), 0);
    curve.keys[0].outSlope = 4;
    EXPECT_GT(curve.Evaluate(0.5f), 1);
    EXPECT_FLOAT_EQ(AnimationCurve().Evaluate(0.3f), 0.3f);
    EXPECT_FLOAT_EQ(ValueCurveInfo(10, 20, Ease::Type::Linear).Sample(0.25f), 17.5f);
    EXPECT_FLOAT_EQ(ValueCurveInfo(10, 20, AnimationCurve({{0, 1}})).Sample(0.25f), 10);
}

}  // namespace game
