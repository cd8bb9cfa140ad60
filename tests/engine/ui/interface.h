// A fresh world with the root of all windows, a clock that stands still, and a 1920 x 1080 screen: 1.5 pixels a unit.
#pragma once
#include <gtest/gtest.h>

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/render/renderer.h"
#include "engine/scene/world.h"
#include "engine/ui/input.h"
#include "engine/ui/stage.h"
#include "engine/ui/view.h"

namespace engine::ui {

struct Interface : testing::Test {
    Interface() {
        clock().useTestClock();
        renderer().resize(1920, 1080);
    }
    // Must come before root, which is made in it.
    World world;
    Node& root = makeRoot();

    // The clock advances before the world runs, so a frame sees its own seconds. With the default
    // length, frames(30) is one second.
    void frames(int count, float seconds = 1.0f / 30) {
        for (int i = 0; i < count; ++i) {
            clock().advance(seconds);
            world.frame();
        }
    }
    Node& area(std::string name, Node& parent, Vec3 at = Vec3(0), Vec2 size = {100, 100}) {
        Node& node = create(std::move(name), &parent);
        node.setLocalPosition(at);
        node.add<TouchArea>().size = size;
        return node;
    }
    // From units around the middle of the screen to pixels: (100, -40) gives (1110, 480). The
    // place of a nested node has to be added up to the root first.
    static Vec2 pixels(Vec2 local) { return local * 1.5f + Vec2(960, 540); }
    static void down(Vec2 local, int id = 0) { touchDown(id, pixels(local).x, pixels(local).y); }
    static void move(Vec2 local, int id = 0) { touchMove(id, pixels(local).x, pixels(local).y); }
    static void up(Vec2 local, int id = 0) { touchUp(id, pixels(local).x, pixels(local).y); }
    // No frame passes between the two, so what a click does can be checked right after it.
    static void click(Vec2 local) { down(local), up(local); }
};

}  // namespace engine::ui
