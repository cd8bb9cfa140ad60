// Random lives: whatever hooks create, move, switch and destroy, every life is complete and nothing is left over.
#include <gtest/gtest.h>

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/scene/component.h"
#include "engine/scene/world.h"

namespace engine {
namespace {

// Created and destroyed only grow and must be equal at the end; working and routines go up and
// down and must come back to 0.
struct Books {
    int created = 0, destroyed = 0, working = 0, routines = 0;
} books;

// Declared ahead, because the hooks of a cell call it and it makes cells in turn.
void somethingHappens();

// Checks its own life: Unborn, Idle, then any number of times Working and Idle again, and at last
// Over. The references to others give copies and destruction something to untangle.
struct Cell : Component {
    COMPONENT(Cell)
    REF(Object, friendly)
    REF_LIST(Cell, others)
    enum class Phase { Unborn, Idle, Working, Over } phase = Phase::Unborn;
    // Set once and never taken back: a cell that is switched off and on again must not be started
    // twice.
    bool started = false;

    void enter(Phase from, Phase to) {
        EXPECT_EQ(int(phase), int(from));
        phase = to;
    }
    // One time in four, so hooks often run inside other hooks, but the chain dies out.
    static void perhaps() {
        if (random().range(0, 4) == 0) somethingHappens();
    }
    void onCreated() override {
        enter(Phase::Unborn, Phase::Idle);
        ++books.created;
        perhaps();
    }
    void onEnabled() override {
        enter(Phase::Idle, Phase::Working);
        ++books.working;
        perhaps();
    }
    void onStarted() override {
        EXPECT_FALSE(started);
        started = true;
        perhaps();
    }
    void onUpdate() override {
        EXPECT_TRUE(phase == Phase::Working && started);
        perhaps();
    }
    void onLateUpdate() override { EXPECT_TRUE(phase == Phase::Working && started); }
    void onDisabled() override {
        enter(Phase::Working, Phase::Idle);
        --books.working;
        perhaps();
    }
    void onDestroyed() override {
        enter(Phase::Idle, Phase::Over);
        ++books.destroyed;
        perhaps();
    }
    Routine live() {
        // Lives in the routine's own frame. The loop never ends by itself, so the count goes down
        // only when the routine is dropped together with its frame.
        struct Count {
            Count() { ++books.routines; }
            ~Count() { --books.routines; }
        } count;
        for (;;) {
            co_await NextFrame{};
            // A routine must not go on while its component is switched off or gone.
            EXPECT_TRUE(phase == Phase::Working);
            perhaps();
        }
    }
};

std::vector<Handle<Object>> known;  // some of them gone

// May return null, either with nothing known yet or for a handle whose object is gone. The upper
// end of range is left out, so the index stays inside.
Object* any() {
    Object* one = known.empty() ? nullptr : known[std::size_t(random().range(0, int(known.size())))].get();
    return one;
}

void somethingHappens() {
    Object* one = any();
    Object* other = any();
    switch (random().range(0, 12)) {
        case 0:
        case 1:
        case 2: {
            // Keeps the world small. A copy brings everything below it along, so the count may
            // still rise above this.
            if (world().objectCount() > 300) break;
            Object& made = create("cell", other);
            auto& cell = made.add<Cell>();
            cell.friendly = one;
            if (one) cell.others.push_back(one->get<Cell>());
            known.push_back(&made);
            break;
        }
        case 3:
            if (one && world().objectCount() < 300) known.push_back(&copy(*one, other));
            break;
        case 4: destroy(one); break;
        case 5:
            // An object can't go below its own descendant. False keeps the local place instead of
            // the place in the world.
            if (one && !(other && other->isBelow(one))) one->setParent(other, false);
            break;
        case 6:
        case 7:
            if (one) one->setActive(!one->active());
            break;
        case 8:
            if (Cell* cell = one ? one->get<Cell>() : nullptr) cell->setEnabled(!cell->enabled());
            break;
        case 9:
            if (one) destroy(one->get<Cell>());
            break;
        case 10:
            // Only a working cell may be given a routine.
            if (Cell* cell = one ? one->get<Cell>() : nullptr; cell && cell->working()) cell->start(cell->live());
            break;
        default:
            // Rare, about once in 720 calls: a new scene ends most lives at once and leaves little
            // to test.
            if (random().range(0, 60) == 0) world().load("Empty");
            if (one && random().range(0, 5) == 0) surviveSceneChange(*one);
    }
}

// Walks the whole tree from the roots, to compare it with the count that the world keeps itself.
int count(const std::vector<Object*>& objects) {
    int all = 0;
    for (const Object* one : objects) all += 1 + count(one->children());
    return all;
}

TEST(LifeTest, EveryLifeIsCompleteWhateverHappensInIt) {
    const LogCapture log;  // of routines asked for at the wrong moment
    clock().useTestClock();
    for (std::uint32_t seed = 0; seed < 40; ++seed) {
        // Names the seed in a failure, so that the same run can be repeated.
        SCOPED_TRACE(seed);
        random().seed(seed);
        books = {};
        known.clear();
        {
            // Ends with the inner block, and with it every life still going on; the books can be
            // closed only after that.
            World world;
            for (int frame = 0; frame < 100 && !testing::Test::HasFailure(); ++frame) {
                for (int i = 0; i < 10; ++i) somethingHappens();
                clock().advance(0.03);
                world.frame();
                ASSERT_EQ(count(world.roots()), world.objectCount());
                // Drops about one in four of the dead handles in each frame, so that some stay and
                // any still meets them.
                std::erase_if(known, [](const auto& one) { return !one && random().range(0, 3) == 0; });
            }
        }
        EXPECT_EQ(books.created, books.destroyed);
        EXPECT_EQ(books.working, 0);
        EXPECT_EQ(books.routines, 0);
        // Without this a run in which hardly anything happened would pass as well.
        EXPECT_GT(books.created, 100);
    }
}

}  // namespace
}  // namespace engine
