/*
 * Makes a component by the name of its class and fills its declared members from JSON by their
 * names, as content would. The schema finds a member, those of the base class too, and its reader
 * either writes the value and returns true or returns false. References aren't read but attached,
 * by looking for a fitting component on an object.
 */
#include <gmock/gmock.h>

#include <nlohmann/json.hpp>

#include "engine/scene/component.h"
#include "engine/scene/field_json.h"
#include "engine/scene/world.h"

namespace engine {
namespace {

enum class Kind { Small, Large };

struct Base : Component {
    COMPONENT(Base)
    VALUE(int, number, 1)
};
struct Declared : Base {
    COMPONENT(Declared)
    VALUE(Kind, sort, Kind::Small)
    VALUE(std::vector<int>, numbers, {})
    VALUE(std::vector<std::string>, texts, {})
    VALUE(Vec3, place, Vec3(0))
    VALUE(Color, color, {})
    VALUE(bool, open, false)
    REF_LIST(Base, others)
};

TEST(DeclareTest, MembersAreFilledByNameFromWhatContentSays) {
    World world;
    Component& made = *create("one").add("Declared");
    // False when there is no such member, when it can't be read from a value, or when the value
    // doesn't fit.
    const auto fill = [&](const char* name, const char* json) {
        const Member* member = made.schema().find(name);
        return member && member->read && member->read(member->in(made), fieldOf(nlohmann::json::parse(json)));
    };
    for (const auto& [name, json] : {std::pair{"number", "-3"},
                                     {"sort", "1"},
                                     {"numbers", "[1, 2, 3]"},
                                     {"texts", R"(["a", "b"])"},
                                     {"place", "[1, 2.5, 3]"},
                                     {"color", R"("#ff000080")"},
                                     {"open", "true"}})
        EXPECT_TRUE(fill(name, json)) << name;
    // A fraction, a number too large for an int, a number in quotes, too few parts, wrong types.
    // These run after the good values, so the checks below also show that a failed read leaves the
    // old value: number is still -3.
    for (const auto& [name, json] : {std::pair{"number", "3.5"},
                                     {"number", "1e20"},
                                     {"number", R"("3")"},
                                     {"place", "[1, 2]"},
                                     {"color", R"("red")"},
                                     {"texts", "[1]"},
                                     {"missing", "1"},
                                     {"others", "1"}})
        EXPECT_FALSE(fill(name, json)) << name << " " << json;
    const auto& read = static_cast<Declared&>(made);
    EXPECT_EQ(read.number(), -3);
    EXPECT_EQ(read.sort(), Kind::Large);
    EXPECT_THAT(read.numbers(), testing::ElementsAre(1, 2, 3));
    EXPECT_EQ(read.place(), Vec3(1, 2.5f, 3));
    // The last two digits are the alpha: 0x80 is 128 of 255.
    EXPECT_NEAR(read.color().a, 0.5f, 0.01f);
    EXPECT_TRUE(read.open());

    const Member& others = *made.schema().find("others");
    // The list asks for Base and the object has a Declared, which is one. The plain object has
    // none, so the list keeps a single entry.
    EXPECT_TRUE(others.attach(others.in(made), made.object()));  // found by its base type
    EXPECT_FALSE(others.attach(others.in(made), create("plain")));
    EXPECT_THAT(read.others, testing::ElementsAre(&made));
}

}  // namespace
}  // namespace engine
