// Windows by way of their manager, and the animations that run in them.
#include "benches/measure.h"
#include "tests/support/client.h"
#include "ui/motion/curve.h"
#include "ui/notice/weekly_confirm_window.h"
#include "ui/ui_manager.h"

int main() {
    using namespace game;
    Client client;
    UIManager& ui = *UIManager::Instance();
    const auto open = [&] { ui.OpenWindow<WeeklyConfirmWindow>(); };
    // One run only, as a second would no longer be a first opening.
    report("window_first_open", medianMs(1, open), "ms");
    client.frames();
    report("window_open_again",
           medianMs(101,
                    [&] {
                        // Closing belongs to the figure: each run closes the window that the one
                        // before opened.
                        ui.CloseWindow<WeeklyConfirmWindow>();
                        open();
                    }),
           "ms");

    float sum = 0;
    for (int i = 0; i < 1000; ++i)
        Curve::StartCurve({}, Ease::Type::QuadIn, 0, 1, 1000, [&](float value) { sum += value; });
    // A run is one Tick for the curves started above, whose callbacks write to sum here in main.
    report("curves_1000", medianMs(101, Curve::Tick), "ms");
}
