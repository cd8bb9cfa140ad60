// Marks on the sides of a list where more lies beyond the view. Stands on the list's node.
#pragma once
#include "ui/widgets/better_scroll_view.h"

namespace game {

class UIScrollArrow : public engine::Component {
public:
    DECLARE_COMPONENT(UIScrollArrow)
    REF(engine::Object, up)
    REF(engine::Object, down)
    REF(engine::Object, left)
    REF(engine::Object, right)
    void onLateUpdate() override;
};

}  // namespace game
