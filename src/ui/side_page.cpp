/*
 * Tells from the window that owns the tapped object whether a tap fell outside a page.
 */
#include "ui/side_page.h"

#include "ui/my_window.h"

namespace game {

bool IsElsewhere(const engine::Object& tapped, const MyWindow& page) {
    const MyWindow* owner = tapped.getInParents<MyWindow>();
    // A tap on something that belongs to no window doesn't count as elsewhere.
    if (!owner || owner == &page || owner->GetUIFlag(UIFlagType::ChatWnd)) return false;
    // A full-screen window counts even when it lies above the page.
    return owner->depth() < page.depth() || owner->GetUIFlag(UIFlagType::FullScreen);
}

}  // namespace game
