#include <gmock/gmock.h>

namespace game {
void RegisterWalks();  // once they all have announced themselves
}

int main(int count, char** words) {
    testing::InitGoogleMock(&count, words);
    game::RegisterWalks();
    return RUN_ALL_TESTS();
}
