#include <gmock/gmock.h>

namespace game {
void RegisterWalks();  // once they all have announced themselves
void RegisterCuts();
void RegisterLates();
void RegisterMidnights();
void RegisterNewcomers();
void RegisterResumes();
void RegisterDetours();
void RegisterUnasked();
void ListWindows();
}  // namespace game

int main(int count, char** words) {
    if (count == 2 && words[1] == std::string_view("--windows")) return game::ListWindows(), 0;
    testing::InitGoogleMock(&count, words);
    game::RegisterWalks();
    game::RegisterCuts();
    game::RegisterLates();
    game::RegisterMidnights();
    game::RegisterNewcomers();
    game::RegisterResumes();
    game::RegisterDetours();
    game::RegisterUnasked();
    return RUN_ALL_TESTS();
}
