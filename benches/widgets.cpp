// Windows of many widgets: made, opened again, drawn, and left alone.
#include "benches/measure.h"
#include "engine/render/renderer.h"
#include "engine/scene/world.h"
#include "engine/ui/theme.h"
#include "engine/ui/view.h"

using namespace engine;

namespace {

// Rows of a frame, an icon, a name, a number and a button each.
std::string layout(int widgets) {
    std::string text = R"({"name": "Shop", "panel": {"depth": 1}, "nodes": [)";
    // A row has five widgets, so 200 make 40 rows. A remainder is dropped: 203 make 40 too.
    for (int i = 0; i < widgets / 5; ++i) {
        // Five columns, filled row by row from the top: number 7 stands in the third column of the
        // second line, at 0, 305.
        const std::string n = std::to_string(i), x = std::to_string(i % 5 * 240 - 480),
                          y = std::to_string(340 - i / 5 * 35);
        // The comma goes before each row but the first, since JSON allows none after the last.
        text +=
            (i ? "," : "") + std::string(R"({"name": "row)") + n + R"(", "at": [)" + x + "," + y +
            R"(], "sprite": "theme/cell", "size": [236, 34], "nodes": [{"name": "icon", "at": [-100, 0], "sprite": "icon)" +
            n + R"(", "size": [30, 30]}, {"name": "name", "at": [-30, 0], "text": "Item number )" + n +
            R"(", "font": 16, "size": [100, 24]}, {"name": "price", "at": [40, 0], "text": ")" + n +
            R"(00", "font": 16, "size": [40, 24]}, {"name": "buy", "at": [90, 0], "sprite": "theme/button", "size": [50, 28],)" +
            R"( "button": true, "touch": [50, 28]}]})";
    }
    return text + "]}";
}

}  // namespace

int main() {
    World world;
    ui::Node& root = ui::makeRoot();
    ui::Node* original = nullptr;
    // Built once, and kept as the model that open copies.
    report("ui_layout_200", medianMs(1, [&] { original = ui::buildLayout(layout(200), "bench"); }), "ms");
    std::vector<ui::Node*> made;
    const auto open = [&] {
        made.push_back(&copy(*original));
        ui::setParent(made.back(), &root);
    };
    open();
    world.frame();
    // No frame runs in between, so this is copying and attaching alone. The windows pile up to 22.
    report("ui_open_200", medianMs(21, open), "ms");
    // All but the first go, and the frame after it takes the clearing up out of the next figure.
    for (; made.size() > 1; made.pop_back()) destroy(made.back());
    world.frame();
    report("ui_open_and_draw_200",
           medianMs(21,
                    [&] {
                        open();
                        world.frame();
                        // Leaves one window again for the next run. The pointer must go too, or
                        // the loop below would destroy the same node twice.
                        destroy(made.back());
                        made.pop_back();
                    }),
           "ms");
    for (ui::Node* one : made) destroy(one);
    world.frame();

    ui::Node& large = copy(*ui::buildLayout(layout(500), "bench"), &root);
    ui::setParent(&large, &root);
    // The batches read next are those of a drawn frame, so one has to run first.
    world.frame();
    report("ui_batches_500", double(uiFrame().batches.size()), "calls");
    report("ui_idle_500", medianMs(101, [&] { world.frame(); }), "ms");
    auto* const label = large.find("row7/name")->get<ui::Label>();
    int count = 0;
    report("ui_one_text_500",
           medianMs(101,
                    [&] {
                        // The number differs in each run, so the text really changes.
                        label->setText(++count);
                        world.frame();
                    }),
           "ms");
    report("ui_all_moved_500",
           medianMs(101,
                    [&] {
                        // Moving the parent moves all its widgets. The remainder differs from run
                        // to run, and the first, 102 % 7 = 4, differs from the start at 0.
                        large.setLocalPosition({float(++count % 7), 0, 0});
                        world.frame();
                    }),
           "ms");
}
