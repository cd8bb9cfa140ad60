#include "ui/mode_widgets.h"

#include <algorithm>

#include "content/hero_lookups.h"
#include "content/joined_words.h"
#include "content/language_manager.h"
#include "content/time_texts.h"
#include "ui/motion/slide.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

namespace {

// On a list. Cells come late and change their entries, so the mark looks for its cell in every frame.
class RowMarker : public engine::Component {
public:
    COMPONENT(RowMarker)
    engine::Handle<engine::ui::Node> mark;
    int index = -1;

    void onLateUpdate() override {
        if (!mark) return;
        const BetterScrollView::Cells& cells = object().get<BetterScrollView>()->cells();
        const auto cell =
            std::ranges::find_if(cells, [this](const auto& one) { return one && one->CurIndex() == index; });
        const bool shown = index >= 0 && cell != cells.end();
        mark->setActive(shown);
        if (shown) mark->setLocalPosition((*cell)->object().localPosition());
    }
};

}  // namespace

void MarkRow(engine::ui::Node* mark, BetterScrollView& list, const std::function<bool(const ScrollItem&)>& chosen) {
    if (!mark) return;
    if (mark->parent() != &list.object()) engine::ui::setParent(mark, &list.object());
    const auto entry = std::ranges::find_if(list.items(), chosen);
    auto& marker = list.object().getOrAdd<RowMarker>();
    marker.mark = mark;
    marker.index = entry == list.items().end() ? -1 : int(entry - list.items().begin());
    marker.onLateUpdate();
}

bool ShowCountdown(engine::ui::Label* label, std::int64_t seconds, std::string_view before, std::string_view after) {
    if (seconds > 0 && label) label->setText(engine::join(before, GameUtils::GetShopTime(seconds), after));
    return seconds > 0;
}

void ShowHead(engine::ui::Sprite* icon, engine::ui::Sprite* frame, int head) {
    constexpr int frameUnit = 100000;
    if (icon) icon->setSprite(GameUtils::GetHeadIcon(head % frameUnit));
    if (frame) frame->setSprite(GameUtils::GetHeadIconFrame(head / frameUnit));
}

std::string JoinTitle(int text, int suffix) {
    return GameUtils::JoinWords(LanguageManager::GetLanguage(text), LanguageManager::GetLanguage(suffix));
}

DEFINE_VIEW(ModeTab)

void ModeTab::onCreated() {
    if (mLabName && captionLid) mLabName->setText(LanguageManager::GetLanguage(captionLid));
}

void ModeTab::RefreshSelect(bool selected) {
    SimpleBtn::RefreshSelect(selected);
    if (mLabName) PlaceY(&mLabName->object(), selected ? -10.8f : -1.6f);
}

}  // namespace game
