// A chart of several values around a centre. Corner 0 points up, the others follow clockwise; each stands at its share
// of the radius, which is half the width.
#pragma once
#include <utility>
#include <vector>

#include "engine/ui/sprite.h"
#include "engine/ui/tween.h"

namespace game {

class UIPolygon : public engine::ui::Sprite {
public:
    DECLARE_COMPONENT(UIPolygon)
    static constexpr int minSides = 3;
    VALUE(int, mPolygonSides, minSides)
    VALUE(std::vector<float>, mSidesRatio, {})
    VALUE(std::vector<engine::Color>, mVertexColor, {})
    VALUE(engine::Vec2, mCentreOffset, engine::Vec2(0))

    int sides() const { return mPolygonSides; }
    void setSides(int sides);
    void setCenterOffset(engine::Vec2 offset);
    // Corners beyond the chart are ignored; they read as 0 and white.
    void SetSidesRatio(int corner, float ratio);
    void SetSidesColor(int corner, engine::Color color);
    float GetSideRatio(int corner) const;
    engine::Color GetSideColor(int corner) const;
    // Moves some corners to new shares; the others stay.
    void SetTweenPolygon(float seconds, const std::vector<std::pair<int, float>>& targets,
                         engine::ui::Ease ease = engine::ui::Ease::Linear);

    void onCreated() override;
    void setNaturalSize() override;
    void fill(engine::ui::Geometry&) override;

private:
    void fitLists();
};

}  // namespace game
