// Stand-ins for what a feature will bring, a file for each feature and a line for each thing:
//     UNBUILT("PubStage")                             // a manager, a stage, "PopShowType::Sign", "BattleType::arena"
//     bool Door::HasSilentRun() { return false; }     // a question gets the neutral answer
//     void Door::OpenPub() { Unbuilt::Called(); }     // a command logs an error with its name
// Who builds the feature reads its file as a list of duties, and deletes it.
#pragma once
#include <string_view>
#include <vector>

namespace game {

struct Unbuilt {
    explicit Unbuilt(std::string_view name) { Excuses().push_back(name); }
    static std::vector<std::string_view>& Excuses();  // what the wiring check lets be missing
    static void Called(const char* door = __builtin_FUNCTION());
};

}  // namespace game

#define UNBUILT_JOIN(a, b) a##b
#define UNBUILT_NUMBERED(number) UNBUILT_JOIN(excuse, number)
#define UNBUILT(name) static const ::game::Unbuilt UNBUILT_NUMBERED(__COUNTER__){name};
