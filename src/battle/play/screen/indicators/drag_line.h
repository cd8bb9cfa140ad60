// The line from a dragged card to the finger: a row of chevrons that runs along a curve. Points are in the node's
// space.
#pragma once
#include "battle/play/screen/indicators/strip.h"
#include "engine/ui/widget.h"

namespace game {

class DragLine : public ui::Widget {
public:
    DECLARE_COMPONENT(DragLine)
    VALUE(float, Width, 26)
    VALUE(float, Period, 30)  // from one chevron to the next
    VALUE(float, Speed, 3)    // chevrons a second

    void SetCurve(engine::Vec3 begin, engine::Vec3 center, engine::Vec3 end, engine::Color beginColor,
                  engine::Color endColor);
    void fill(ui::Geometry& into) override;
    engine::Rect drawingRect() const override;
    void onUpdate() override;

private:
    engine::Mesh strip_;
    float scrolled_ = 0;  // share of a period
};

}  // namespace game
