// For what outlives the managers but belongs to one player:
//     static const SignInReset dock([] { MainWindow::AUTO_SHOW_BOTTOMRIGHT = true; });
#pragma once
#include <vector>

namespace game {

struct SignInReset {
    explicit SignInReset(void (*reset)()) { all().push_back(reset); }
    static void RunAll() {
        for (const auto reset : all()) reset();
    }

private:
    static std::vector<void (*)()>& all() {
        static std::vector<void (*)()> resets;
        return resets;
    }
};

}  // namespace game
