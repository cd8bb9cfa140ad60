// Keeps a node at an edge of the screen.
#pragma once
#include "engine/base/signal.h"
#include "engine/ui/widget.h"

namespace engine::ui {

class Anchor : public Component {
public:
    DECLARE_COMPONENT(Anchor)
    VALUE(int, side, int(Pivot::Center))  // a Pivot: which edge or corner
    VALUE(Vec2, offset, Vec2(0))          // from there
    void place();

protected:
    void onCreated() override;

private:
    Subscription resized_;
};

}  // namespace engine::ui
