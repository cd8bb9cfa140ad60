/*
 * Takes objects and components through creating, copying, switching, moving and destroying, and
 * checks the hooks, references and places that result. Recorders write each hook into one shared
 * list, in the order in which it comes. A test acts, steps the world with frame if need be, and
 * takes the list, which empties it; so each expectation covers just what happened since the last
 * one, and a forgotten takeCalls shifts the next.
 */
#include "engine/scene/object.h"

#include <gmock/gmock.h>

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/scene/component.h"
#include "engine/scene/near.h"
#include "engine/scene/world.h"

namespace engine {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// One list for all recorders, so the order between objects shows. It outlives a world, so the
// fixture clears it before each test.
std::vector<std::string> calls;
std::vector<std::string> takeCalls() { return std::exchange(calls, {}); }

// Writes down every hook, and does in it what a test asks for.
struct Recorder : Component {
    COMPONENT(Recorder)
    VALUE(std::string, tag, "")
    std::map<std::string, std::function<void(Recorder&)>, std::less<>> act;

    // Writes first and acts afterwards, so hooks set off by the action come later in the list. The
    // action is taken out of the map before it runs: it runs once only, even if it throws or leads
    // to the same hook again.
    void note(const char* hook) {
        calls.push_back(tag() + " " + hook);
        if (const auto once = act.extract(std::string(hook))) once.mapped()(*this);
    }
    void onCreated() override { note("created"); }
    void onEnabled() override { note("enabled"); }
    void onDisabled() override { note("disabled"); }
    void onStarted() override { note("started"); }
    void onUpdate() override { note("update"); }
    void onLateUpdate() override { note("late"); }
    void onDestroyed() override { note("destroyed"); }
};

struct Links : Component {
    COMPONENT(Links)
    REF(Object, inner)
    REF(Recorder, outer)
    REF_LIST(Object, list)
    VALUE(Vec3, place, Vec3(1, 2, 3))
};

class ObjectTest : public testing::Test {
protected:
    ObjectTest() {
        clock().useTestClock();
        calls.clear();
    }
    // The object is switched off while the recorder is added, so the created hook waits until the
    // tag is set; otherwise the first lines would have no name. Below an inactive parent it stays
    // silent even after this.
    static Recorder& recorder(std::string tag, Object* parent = nullptr) {
        Object& object = create(tag, parent);
        object.setActive(false);
        auto& made = object.add<Recorder>();
        made.tag = tag;
        object.setActive(true);
        return made;
    }
    static void frame(double seconds = 0.1) {
        clock().advance(seconds);
        world().frame();
    }
    World world_;
};

TEST_F(ObjectTest, HooksComeInTheOrderOfAComponentsLife) {
    Object& model = createTemplate("model");
    model.add<Recorder>().tag = "parent";
    create("arm", &model).add<Recorder>().tag = "child";
    frame();
    EXPECT_THAT(takeCalls(), IsEmpty());  // nothing runs in a template

    Object& one = copy(model);
    EXPECT_EQ(one.name(), "model(Clone)");
    // At once, before any frame, and stage by stage: the whole tree is created before the first
    // part is enabled.
    EXPECT_THAT(takeCalls(), ElementsAre("parent created", "child created", "parent enabled", "child enabled"));
    frame();
    EXPECT_THAT(takeCalls(), ElementsAre("parent started", "child started", "parent update", "child update",
                                         "parent late", "child late"));
    one.find("arm")->setActive(false);
    frame();
    // Switched off before the frame, the child has no update in it. Switched on again below, it is
    // enabled but not created a second time.
    EXPECT_THAT(takeCalls(), ElementsAre("child disabled", "parent update", "parent late"));
    one.find("arm")->setActive(true);
    destroy(&one);
    EXPECT_THAT(takeCalls(), ElementsAre("child enabled"));
    frame();
    // The object was destroyed before this frame, so there is no update any more, only the last
    // hooks, again stage by stage and parents first.
    EXPECT_THAT(takeCalls(), ElementsAre("parent disabled", "child disabled", "parent destroyed", "child destroyed"));
}

TEST_F(ObjectTest, CreatedWaitsForTheFirstActiveMoment) {
    Object& parked = create("parked");
    parked.setActive(false);
    create("one", &parked).add<Recorder>().tag = "one";
    Recorder& never = recorder("never", &parked);
    EXPECT_THAT(takeCalls(), IsEmpty());
    // Goes while it still waits for its first active moment.
    destroy(&never.object());
    frame();
    EXPECT_THAT(takeCalls(), IsEmpty());  // what was never created is not destroyed either
    parked.setActive(true);
    EXPECT_THAT(takeCalls(), ElementsAre("one created", "one enabled"));
}

TEST_F(ObjectTest, WhatJoinsDuringAFrameStartsInTheNextInOrderOfCreation) {
    Recorder& first = recorder("first");
    Recorder& second = recorder("second");
    second.setEnabled(false);
    // Both changes come in the middle of a frame. They are enabled at once, but have no start,
    // update or late update before the next frame.
    first.act["update"] = [&](Recorder&) {
        recorder("third");
        second.setEnabled(true);
    };
    takeCalls();
    frame();
    EXPECT_THAT(takeCalls(), ElementsAre("first started", "first update", "third created", "third enabled",
                                         "second enabled", "first late"));
    Recorder& application = recorder("application");
    world().setApplication(application);
    takeCalls();
    frame();
    // The application was made last and still comes first in each stage. Second starts before
    // third although it was enabled after it: creation decides, not the moment of joining.
    EXPECT_THAT(takeCalls(), ElementsAre("application started", "second started", "third started", "application update",
                                         "first update", "second update", "third update", "application late",
                                         "first late", "second late", "third late"));
}

TEST_F(ObjectTest, AnExceptionEndsOneHookOnly) {
    const LogCapture log;
    Recorder& bad = recorder("bad");
    recorder("good");
    bad.act["update"] = [](Recorder&) { throw std::runtime_error("no such row"); };
    // An empty handle throws when it is used, and so is caught like any other error in a hook.
    bad.act["late"] = [](Recorder&) { Handle<Object>()->name(); };
    takeCalls();
    frame();
    // The failed update costs neither the other recorder its turn nor the bad one its late update.
    EXPECT_THAT(takeCalls(),
                ElementsAre("bad started", "good started", "bad update", "good update", "bad late", "good late"));
    EXPECT_EQ(log.count("Recorder::onUpdate of bad: no such row"), 1);
    EXPECT_EQ(log.count("Recorder::onLateUpdate of bad: used something that was destroyed"), 1);
}

TEST_F(ObjectTest, ACopyPointsToItsOwnParts) {
    Recorder& outside = recorder("outside");
    Object& model = createTemplate("model");
    Object& arm = create("arm", &model);
    auto& links = model.add<Links>();
    links.inner = &arm;
    links.outer = &outside;
    // One reference to the model itself, one to something outside and one to nothing.
    links.list = {&model, &outside.object(), nullptr};
    links.place = Vec3(7);

    Object& one = copy(model);
    const auto* made = one.get<Links>();
    EXPECT_EQ(made->inner, one.find("arm"));
    EXPECT_EQ(made->outer, &outside);
    // What lay inside the model now points into the copy, what lay outside is kept, and the empty
    // place stays in the list.
    EXPECT_THAT(made->list, ElementsAre(&one, &outside.object(), nullptr));
    EXPECT_EQ(made->place(), Vec3(7));
    EXPECT_EQ(links.inner, &arm);

    // A copy of a copy, below a parent: local place kept, references inside again.
    one.setLocalPosition({0, 1, 0});
    Object& parent = create("parent");
    parent.setLocalPosition({5, 0, 0});
    // Here the original is itself a copy, so its references have to be turned a second time, and
    // its name gets a second ending.
    Object& two = copy(one, &parent);
    EXPECT_EQ(two.path(), "parent/model(Clone)(Clone)");
    EXPECT_EQ(two.position(), Vec3(5, 1, 0));
    EXPECT_EQ(two.get<Links>()->inner, two.find("arm"));
}

TEST_F(ObjectTest, DestroyedObjectsReadAsNoneAtOnceAndLiveToTheEndOfTheFrame) {
    Recorder& window = recorder("window");
    Recorder& label = recorder("label", &window.object());
    const Handle<Recorder> handle = &label;
    const Handle<Object> object = &window.object();
    window.act["update"] = [&](Recorder& self) {
        destroy(&self.object());
        // Destroying twice must count as once.
        destroy(&self.object());
        EXPECT_FALSE(handle);
        EXPECT_FALSE(object);
        EXPECT_FALSE(Handle<Recorder>(&label));
        // Handles read as none already, but the object itself is whole until the frame ends, with
        // its child and its reference still usable.
        EXPECT_EQ(self.object().childCount(), 1);
        EXPECT_EQ(world().find("window"), nullptr);
        // Joins an object that is already destroyed, and must go with it.
        recorder("late guest", &self.object());
    };
    // The last hooks still reach what belongs to the object, and may destroy, create and move more.
    Recorder& other = recorder("other");
    const Handle<Recorder> gone = &other;
    label.act["destroyed"] = [&](Recorder&) {
        // While the last hooks run, the handle gives the label once more.
        EXPECT_EQ(handle, &label);
        // Created below what is just being destroyed, so it has to go in the same frame. The heir
        // has no parent and stays, and the other one is moved in and then destroyed on top of
        // that.
        recorder("ghost", &window.object());
        recorder("heir");
        other.object().setParent(&window.object());
        destroy(&other.object());
    };
    frame();
    EXPECT_FALSE(handle);
    EXPECT_FALSE(gone);
    // The window was destroyed in its own update, so the label, which came after it, has none.
    EXPECT_EQ(std::count(calls.begin(), calls.end(), "label update"), 0);
    EXPECT_EQ(std::count(calls.begin(), calls.end(), "ghost destroyed"), 1);
    EXPECT_EQ(std::count(calls.begin(), calls.end(), "late guest destroyed"), 1);
    // Only the heir: window, label, other, ghost and late guest are gone.
    EXPECT_EQ(world().objectCount(), 1);
    EXPECT_TRUE(world().find("heir"));
}

TEST_F(ObjectTest, ADestroyedComponentLeavesItsObjectAtOnce) {
    Recorder& one = recorder("one");
    Object& object = one.object();
    one.act["update"] = [&](Recorder& self) {
        destroy(&self);
        // Can't be found on the object any more, yet it still knows its object for the rest of its
        // hook.
        EXPECT_EQ(object.get<Recorder>(), nullptr);
        EXPECT_EQ(&self.object(), &object);
    };
    takeCalls();
    frame();
    // A second frame shows that the last hooks don't come twice.
    frame();
    EXPECT_THAT(takeCalls(), ElementsAre("one started", "one update", "one disabled", "one destroyed"));
}

TEST_F(ObjectTest, ComponentsAreFoundByBaseTypeAndName) {
    Object& root = create("root");
    Object& hidden = create("hidden", &root);
    Object& shown = create("shown", &root);
    hidden.setActive(false);
    Component* byName = hidden.add("Recorder");
    ASSERT_TRUE(byName);
    EXPECT_EQ(byName->className(), "Recorder");
    // An unknown class gives null, so content with a wrong name can be noticed by the caller.
    EXPECT_EQ(root.add("NoSuchClass"), nullptr);
    auto& links = shown.add<Links>();
    // Passes over the inactive child; with true it is counted and comes first, being the first
    // child.
    EXPECT_EQ(root.getInChildren<Component>(), &links);
    EXPECT_EQ(root.getInChildren<Component>(true), byName);
    EXPECT_EQ(create("leaf", &shown).getInParents<Links>(), &links);
    EXPECT_EQ(world().get<Links>(), &links);
    EXPECT_EQ(world().get<Recorder>(), nullptr);
    EXPECT_EQ(world().find("root/shown/leaf"), links.object().child(0));
    // A search from the world leaves inactive objects out, while find on an object returns them.
    EXPECT_EQ(world().find("root/hidden"), nullptr);
    EXPECT_EQ(root.find("hidden"), &hidden);
}

// ---- place in the world

TEST_F(ObjectTest, ParentsCarryTheirChildren) {
    Object& parent = create("parent");
    parent.setLocalPosition({10, 0, 0});
    parent.setLocalEuler({0, 90, 0});  // clockwise from above: forward is +x now
    parent.setLocalScale(Vec3(2));
    Object& child = create("child", &parent);
    child.setLocalPosition({0, 0, 3});
    // 3 forward, doubled by the parent and turned to +x, from 10: 16.
    expectNear(child.position(), {16, 0, 0});
    expectNear(child.forward(), {1, 0, 0});
    expectNear(child.worldScale(), Vec3(2));
    expectNear(child.toLocal({16, 0, 0}), Vec3(0));
    expectNear(child.toWorld({0, 0, 1}), {18, 0, 0});
    const std::uint32_t moves = child.moves();
    parent.setLocalPosition({0, 0, 0});
    // The number changes though only the parent was moved, so who remembers it notices any change
    // of place.
    EXPECT_NE(child.moves(), moves);
    child.lookAt({6, 0, -1});
    expectNear(child.forward(), {0, 0, -1});
    const Quat before = child.rotation();
    // There is no direction towards its own place, so the turn stays as it was.
    child.lookAt(child.position());
    EXPECT_EQ(child.rotation(), before);
}

TEST_F(ObjectTest, AChangeOfParentKeepsThePlaceUnlessAskedOtherwise) {
    struct Case {
        const char* what;
        Vec3 position, euler, scale;
    };
    // All sizes are even or a pure mirror, so the child can keep its shape in the world exactly;
    // the tiny one would show a loss of precision.
    for (const Case& parent :
         {Case{"plain", {1, 2, 3}, {0, 0, 0}, Vec3(1)}, Case{"turned", {0, 5, 0}, {30, 40, 50}, Vec3(2)},
          Case{"tiny", {50, 50, 50}, {0, 0, 0}, Vec3(1 / 360.f)},
          Case{"mirrored", {0, 0, 1}, {0, 30, 0}, {-1, 1, 1}}}) {
        SCOPED_TRACE(parent.what);
        Object& to = create("to");
        to.setLocalPosition(parent.position);
        to.setLocalEuler(parent.euler);
        to.setLocalScale(parent.scale);
        Object& one = create("one");
        one.setLocalPosition({4, 5, 6});
        one.setLocalEuler({10, 20, 30});
        one.setLocalScale({1, 2, 3});
        const Vec3 forward = one.forward();
        one.setParent(&to);
        expectNear(one.position(), {4, 5, 6});
        expectNear(one.forward(), forward);
        expectNear(one.worldScale(), {1, 2, 3});
        // The child is 3 deep in the world, so one step forward in its own space is 3 outside.
        expectNear(one.toWorld({0, 0, 1}), Vec3(4, 5, 6) + forward * 3.f);
        // Without a parent the local place is the one in the world, so this shows whether going in
        // and out again has shifted it.
        one.setParent(nullptr);
        expectNear(one.localPosition(), {4, 5, 6});
        // False takes the local values over as they are, wherever that puts the object.
        one.setParent(&to, false);
        expectNear(one.localPosition(), {4, 5, 6});
    }
}

TEST_F(ObjectTest, BelowAParentScaledToNothingPlacesStayFinite) {
    Object& parent = create("popping in");
    parent.setLocalScale(Vec3(0));
    Object& child = create("child");
    child.setLocalPosition({1, 2, 3});
    // To keep the place it would have to divide by the parent's size of 0. What comes out must be
    // usable once the parent has grown to 1.
    child.setParent(&parent);
    parent.setLocalScale(Vec3(1));
    EXPECT_TRUE(std::isfinite(glm::length(child.position())));
    expectNear(child.worldScale(), Vec3(1));
}

TEST_F(ObjectTest, ATreeStaysATree) {
    const LogCapture log;
    Object& top = create("top");
    Object& low = create("low", &create("middle", &top));
    // This would close a ring. It is refused with one line in the log, and top stays without a
    // parent.
    top.setParent(&low);
    EXPECT_EQ(top.parent(), nullptr);
    EXPECT_EQ(log.count("top"), 1);
    // Made last and moved to the front, which pushes middle from 0 to 1.
    create("last", &top).setSiblingIndex(0);
    EXPECT_EQ(top.child(0)->name(), "last");
    EXPECT_EQ(top.child(1)->siblingIndex(), 1);
}

}  // namespace
}  // namespace engine
