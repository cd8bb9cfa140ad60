// Lists of few and of many rows: shown, standing still, and flung.
#include <string>

#include "benches/measure.h"
#include "engine/base/clock.h"
#include "engine/scene/world.h"
#include "engine/ui/view.h"
#include "ui/widgets/better_scroll_view.h"
#include "ui/widgets/chat_scroll_view.h"

using namespace engine;

namespace {

struct BenchCell : game::ScrollCell<int> {
    VIEW(BenchCell)
    UI(Sprite, mSprIcon)
    UI(Label, mLabName)
    UI(Label, mLabCount)
    void OnShow(const int& number) override {
        // The remainder keeps to 50 icon names: rows 7 and 57 share icon7, while their texts
        // differ.
        mSprIcon->setSprite("icon" + std::to_string(number % 50));
        mLabName->setText("Entry " + std::to_string(number));
        mLabCount->setText(number * 3);
    }
};
struct BenchChatCell : game::ScrollCell<int, game::ChatScrollObj> {
    VIEW(BenchChatCell)
    UI(Label, mLabText)
    void OnShow(const int& number) override { mLabText->setText("Line " + std::to_string(number)); }
};
struct BenchWindow : ui::View {
    VIEW(BenchWindow)
    UI(game::BetterScrollView, mScroll, ui::cell<BenchCell>())
    UI(game::UIChatScrollView, mScrollChat, ui::cell<BenchChatCell>())
};

std::vector<int> numbers(int count) {
    std::vector<int> all;
    for (int i = 0; i < count; ++i) all.push_back(i);
    return all;
}

}  // namespace

int main() {
    World world;
    // From here on time moves by what frame adds, so a slow machine doesn't lengthen the steps of
    // the scrolling.
    engine::clock().useTestClock();
    ui::Node& root = ui::makeRoot();
    auto& window = *ui::openView("BenchWindow", &root)->get<BenchWindow>();
    const auto frame = [&] {
        engine::clock().advance(1.0 / 60);
        world.frame();
    };
    // These frames run outside any measurement, so work that the window does only at first stays
    // out of the figures.
    for (int i = 0; i < 10; ++i) frame();
    for (const int count : {20, 10000}) {
        const std::string name = "list_" + std::to_string(count);
        const std::vector<int> data = numbers(count);
        // Times the call alone. What it leaves to a later frame falls into the idle runs, where
        // the median of 201 hides a single slow one.
        report((name + "_show").c_str(), medianMs(21, [&] { window.mScroll->ShowList(data); }), "ms");
        report((name + "_idle").c_str(), medianMs(201, frame), "ms");
        float way = 30;
        report((name + "_scroll").c_str(),
               medianMs(201,
                        [&] {
                            const float at = window.mScroll->object().localPosition().y;
                            // Between the bounds way keeps its value from run to run, so the list
                            // swings. If it follows each move in full, it climbs from 900 to 930,
                            // turns, sinks to 270 and turns again.
                            if (at > 900) way = -30;
                            if (at < 300) way = 30;
                            window.mScroll->MoveRelative({0, way, 0});
                            frame();
                        }),
               "ms");
        // Emptied first, so that exactly count lines are there at the start. Each run then adds
        // one more: 20 lines grow to 41.
        window.mScrollChat->Clear();
        window.mScrollChat->AddToEnds(data);
        report(("chat_" + std::to_string(count) + "_add").c_str(),
               medianMs(21,
                        [&] {
                            window.mScrollChat->AddToEnd(1);
                            frame();
                        }),
               "ms");
    }
}
