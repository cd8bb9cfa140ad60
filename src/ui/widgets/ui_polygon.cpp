#include "ui/widgets/ui_polygon.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/ui/atlas.h"
#include "engine/ui/theme.h"

namespace game {

DEFINE_COMPONENT(UIPolygon)

using engine::Color;
using engine::Vec2;
using engine::Vec4;

void UIPolygon::onCreated() {
    fitLists();
    if (spriteName().empty()) setSprite(engine::ui::theme::plain);
}

void UIPolygon::fitLists() {
    const auto count = std::size_t(std::max(minSides, int(mPolygonSides)));
    mPolygonSides = int(count);
    mSidesRatio.value.resize(count, 1);
    mVertexColor.value.resize(count);
    markChanged();
}

void UIPolygon::setSides(int sides) {
    mPolygonSides = sides;
    fitLists();
}

void UIPolygon::setCenterOffset(Vec2 offset) {
    mCentreOffset = offset;
    markChanged();
}

void UIPolygon::SetSidesRatio(int corner, float ratio) {
    if (corner < 0 || corner >= int(mSidesRatio.value.size())) return;
    mSidesRatio.value[std::size_t(corner)] = ratio;
    markChanged();
}
void UIPolygon::SetSidesColor(int corner, Color color) {
    if (corner < 0 || corner >= int(mVertexColor.value.size())) return;
    mVertexColor.value[std::size_t(corner)] = color;
    markChanged();
}
float UIPolygon::GetSideRatio(int corner) const {
    return corner >= 0 && corner < int(mSidesRatio.value.size()) ? mSidesRatio.value[std::size_t(corner)] : 0;
}
Color UIPolygon::GetSideColor(int corner) const {
    return corner >= 0 && corner < int(mVertexColor.value.size()) ? mVertexColor.value[std::size_t(corner)] : Color();
}

void UIPolygon::SetTweenPolygon(float seconds, const std::vector<std::pair<int, float>>& targets,
                                engine::ui::Ease ease) {
    const std::vector<float> from = mSidesRatio;
    std::vector<float> to = from;
    for (const auto& [corner, ratio] : targets)
        if (corner >= 0 && corner < int(to.size())) to[std::size_t(corner)] = ratio;
    // The tween stands on the same node and ends with it.
    engine::ui::Tween::custom(object(), seconds, [this, from, to](float share) {
        if (from.size() != mSidesRatio.value.size()) return;
        for (std::size_t i = 0; i < from.size(); ++i) mSidesRatio.value[i] = std::lerp(from[i], to[i], share);
        markChanged();
    }).ease = ease;
}

void UIPolygon::setNaturalSize() {
    Sprite::setNaturalSize();
    const int side = std::min(width(), height());
    setSize(side, side);
}

void UIPolygon::fill(engine::ui::Geometry& into) {
    const engine::ui::SpriteImage* picture = image();
    if (!picture) return;
    const Vec4 uv = engine::ui::uvOf(*picture, isBlack());
    const Vec2 uvCenter((uv.x + uv.z) / 2, (uv.y + uv.w) / 2), uvSize(uv.z - uv.x, uv.w - uv.y);
    const float uvRadius = std::min(std::abs(uvSize.x), std::abs(uvSize.y)) / 2;
    const engine::Rect at = drawingRect();
    const Vec2 middle(at.x + at.width / 2, at.y + at.height / 2), center = middle + Vec2(mCentreOffset);
    const int count = int(mSidesRatio.value.size());

    const auto direction = [&](int corner) {
        const float angle = 2 * std::numbers::pi_v<float> * float(corner % count) / float(count);
        return Vec2(std::sin(angle), std::cos(angle));
    };
    const auto corner = [&](int i) {
        const Vec2 rim = middle + direction(i) * float(width()) / 2.0f;
        return center + (rim - center) * GetSideRatio(i % count);
    };
    const auto uvAt = [&](int i) { return uvCenter + direction(i) * uvRadius * glm::sign(uvSize); };
    const Color inner{color().r, color().g, color().b, 1};
    for (int i = 0; i < count; ++i)
        into.quad({corner(i), corner(i + 1), center, center}, {uvAt(i), uvAt(i + 1), uvCenter, uvCenter},
                  {GetSideColor(i), GetSideColor((i + 1) % count), inner, inner});
}

}  // namespace game
