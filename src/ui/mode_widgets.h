// Small things that the windows of many modes show alike. Widgets may be none. Sliding panels: motion/slide.h.
#pragma once
#include <cstdint>
#include <functional>
#include <string>
#include <string_view>

#include "ui/my_page.h"
#include "ui/widgets/scroll_item.h"

namespace game {

class BetterScrollView;

// Keeps the mark on the first entry that is chosen, while the list scrolls; hides it when none is. Call it again after
// the choice or the entries have changed.
void MarkRow(engine::ui::Node* mark, BetterScrollView& list, const std::function<bool(const ScrollItem&)>& chosen);

// "2 days 3 hours" or "59:59" between two texts. False: the time is up, and the label keeps what it says.
bool ShowCountdown(engine::ui::Label* label, std::int64_t seconds, std::string_view before = {},
                   std::string_view after = {});

// A player's avatar, as messages pack it: frame * 100000 + icon.
void ShowHead(engine::ui::Sprite* icon, engine::ui::Sprite* frame, int head);

std::string JoinTitle(int text, int suffix);  // with a blank between them in English

// A tab of a mode's entry window: the chosen one's caption stands lower.
class ModeTab : public SimpleBtn {
public:
    DECLARE_VIEW(ModeTab)
    UI_VALUE(int, captionLid, 0)  // a text id, for layouts that copy it
    ModeTab() { SetInfo("ybzl-an2", "ybzl-an1", {}, {}); }
    void RefreshSelect(bool selected) override;
    void onCreated() override;
};

}  // namespace game
