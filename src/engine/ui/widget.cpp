#include "engine/ui/widget.h"

#include <algorithm>

#include "engine/scene/visuals.h"
#include "engine/ui/controls.h"
#include "engine/ui/screen.h"
#include "engine/ui/stage.h"

namespace engine::ui {

DEFINE_COMPONENT(Widget)
DEFINE_COMPONENT(Panel)
DEFINE_COMPONENT(ParticleHolder)

namespace {

std::uint32_t pack(Color c) {
    const auto part = [](float v) { return std::uint32_t(std::clamp(v, 0.0f, 1.0f) * 255 + 0.5f); };
    return part(c.r) | part(c.g) << 8 | part(c.b) << 16 | part(c.a) << 24;
}

std::array<Vec3, 4> corners(Rect at) {
    return {Vec3(at.x, at.y, 0), Vec3(at.x, at.y + at.height, 0), Vec3(at.x + at.width, at.y + at.height, 0),
            Vec3(at.x + at.width, at.y, 0)};
}

std::array<Vec3, 4> inWorld(const Node& node, std::array<Vec3, 4> points) {
    for (Vec3& point : points) point = node.toWorld(point);
    return points;
}

}  // namespace

Vec2 part(Pivot pivot) { return {float(int(pivot) % 3) / 2, 1 - float(int(pivot) / 3) / 2}; }

void Box::include(Vec3 point) {
    min = empty ? point : glm::min(min, point);
    max = empty ? point : glm::max(max, point);
    empty = false;
}

void Geometry::quad(Rect at, Vec4 uv, Color color) {
    const std::uint32_t packed = pack(color);
    vertices.push_back({{at.x, at.y}, {uv.x, uv.y}, packed});
    vertices.push_back({{at.x, at.y + at.height}, {uv.x, uv.w}, packed});
    vertices.push_back({{at.x + at.width, at.y + at.height}, {uv.z, uv.w}, packed});
    vertices.push_back({{at.x + at.width, at.y}, {uv.z, uv.y}, packed});
}

void Geometry::quad(const std::array<Vec2, 4>& at, const std::array<Vec2, 4>& uv, const std::array<Color, 4>& colors) {
    for (std::size_t i = 0; i < 4; ++i) vertices.push_back({at[i], uv[i], pack(colors[i])});
}

// ---- Widget

Widget::Widget(const Widget& other)
    : Component(other),
      width_(other.width_),
      height_(other.height_),
      color_(other.color_),
      unsettled_(other.unsettled_),
      region_(other.region_),
      depth_(other.depth_),
      pivot_(other.pivot_),
      isGray_(other.isGray_),
      beforeGrey_(other.beforeGrey_),
      drawn_(other.drawn_),
      drawnFor_(other.drawnFor_),
      stale_(other.stale_) {}

Widget::~Widget() {
    if (panel_) ++Node::treeChanges;  // panels below may have counted on it
}

int Widget::width() const {
    if (unsettled_) const_cast<Widget*>(this)->settle();
    return width_;
}

int Widget::height() const {
    if (unsettled_) const_cast<Widget*>(this)->settle();
    return height_;
}

void Widget::setSize(int width, int height) {
    width = std::max(width, 0);
    height = std::max(height, 0);
    if (width == width_ && height == height_) return;
    width_ = width;
    height_ = height;
    markChanged();
}

void Widget::setColor(Color color) {
    if (color == color_) return;
    color_ = color;
    markChanged();
}

void Widget::setAlpha(float alpha) { setColor({color_.r, color_.g, color_.b, alpha}); }

void Widget::setDepth(int depth) {
    if (depth == depth_) return;
    depth_ = depth;
    Stage::uncollect(object());
}

void Widget::setPivot(Pivot pivot) {
    if (pivot == pivot_) return;
    pivot_ = pivot;
    markChanged();
}

void Widget::setDrawRegion(Vec4 region) {
    if (region == region_) return;
    region_ = region;
    markChanged();
}

void Widget::setGrey(bool grey) {
    if (grey == isGray_) return;
    isGray_ = grey;
    if (grey) beforeGrey_ = color_;
    setColor(grey ? Color{0, 0, 0, 1} : beforeGrey_);
}

Panel* Widget::panel() const { return object().getInParents<Panel>(); }

Rect Widget::drawingRect() const {
    const Vec2 whole = size(), corner = -part(pivot_) * whole;
    return {corner.x + whole.x * region_.x, corner.y + whole.y * region_.y, whole.x * (region_.z - region_.x),
            whole.y * (region_.w - region_.y)};
}

std::shared_ptr<Texture> Widget::texture() const { return nullptr; }

std::array<Vec3, 4> Widget::localCorners() const {
    const Vec2 whole = size(), corner = -part(pivot_) * whole;
    return corners({corner.x, corner.y, whole.x, whole.y});
}

std::array<Vec3, 4> Widget::worldCorners() const { return inWorld(object(), localCorners()); }

float Widget::finalAlpha() const {
    float alpha = 1;
    for (const Node* at = &object(); at; at = at->parent())
        for (const Component* one : at->components()) {
            if (const auto* widget = dynamic_cast<const Widget*>(one)) alpha *= widget->alpha();
            if (const auto* panel = dynamic_cast<const Panel*>(one)) alpha *= panel->alpha();
        }
    return alpha;
}

void Widget::markChanged() {
    stale_ = true;
    if (panel_ && panel_->picture_) panel_->picture_->filled = false;
}

void Widget::onEnabled() { Stage::uncollect(object()); }
void Widget::onDisabled() { Stage::uncollect(object()); }

// ---- Panel

Panel::Panel() = default;
Panel::Panel(const Panel& other)
    : Component(other),
      depth_(other.depth_),
      alpha_(other.alpha_),
      clip_(other.clip_),
      region_(other.region_),
      offset_(other.offset_),
      soft_(other.soft_) {}
Panel::~Panel() = default;

void Panel::onEnabled() { stage().add(*this); }
void Panel::onDisabled() { stage().remove(*this); }

void Panel::setDepth(int depth) {
    if (depth == depth_) return;
    depth_ = depth;
    if (picture_) stage().reorder();
}

// The rest is compared with what was drawn, every frame.
void Panel::setAlpha(float alpha) { alpha_ = alpha; }
void Panel::setClip(Clip clip) { clip_ = clip; }
void Panel::setBaseClipRegion(Vec4 region) { region_ = region; }
void Panel::setClipOffset(Vec2 offset) { offset_ = offset; }
void Panel::setSoftness(Vec2 softness) { soft_ = softness; }

int Panel::clipCount() const {
    int count = 0;
    for (const Node* at = &object(); at; at = at->parent())
        if (const auto* panel = at->get<Panel>()) count += panel->clips();
    return count;
}

Vec2 Panel::size() const {
    return clips() ? Vec2(region_.z, region_.w) : Vec2(screen().unitsWide(), screen().unitsHigh());
}

void Panel::setSize(float width, float height) { region_ = {region_.x, region_.y, width, height}; }

std::array<Vec3, 4> Panel::localCorners() const {
    const Vec2 whole = size();
    const Vec2 middle = clips() ? Vec2(clipRegion()) : Vec2(0);
    return corners({middle.x - whole.x / 2, middle.y - whole.y / 2, whole.x, whole.y});
}

std::array<Vec3, 4> Panel::worldCorners() const { return inWorld(object(), localCorners()); }

Vec2 Panel::constrainOffset(Vec2 min, Vec2 max) const {
    const Vec4 region = clipRegion();
    const Vec2 half = Vec2(region.z, region.w) / 2.0f - (clip_ == Clip::Soft ? soft_ : Vec2(0));
    // A box that is larger than the region may hang out, by what it is larger.
    const Vec2 more = glm::max(max - min - half * 2.0f, Vec2(0));
    const Vec2 low = Vec2(region) - half - more, high = Vec2(region) + half + more;
    return glm::max(low - min, Vec2(0)) - glm::max(max - high, Vec2(0));
}

bool Panel::contains(Vec3 worldPoint) const {
    for (const Node* at = &object(); at; at = at->parent()) {
        const auto* panel = at->get<Panel>();
        if (!panel || !panel->clips()) continue;
        const Vec3 point = at->toLocal(worldPoint);
        const std::array<Vec3, 4> box = panel->localCorners();
        if (point.x < box[0].x || point.y < box[0].y || point.x > box[2].x || point.y > box[2].y) return false;
    }
    return true;
}

// ---- ParticleHolder

void ParticleHolder::collectParticles(std::vector<Handle<ParticleSystem>>& into) const {
    std::vector<ParticleSystem*> found;
    object().collect(found);
    into.insert(into.end(), found.begin(), found.end());
}

// ---- helpers

Box boundsOf(const Node* node, const Node* relativeTo, bool inactiveToo) {
    Box box;
    if (!node) return box;
    std::vector<Widget*> widgets;
    node->collect(widgets, inactiveToo);
    for (const Widget* widget : widgets)
        if (widget->enabled())
            for (Vec3 corner : widget->worldCorners()) box.include((relativeTo ? relativeTo : node)->toLocal(corner));
    return box;
}

Widget* firstBelow(const Node& node) {
    for (const Node* child : node.children())
        if (auto* found = child->getInChildren<Widget>(true)) return found;
    return nullptr;
}

void setGrey(Node* node, bool grey) {
    if (!node || (!node->activeInHierarchy() && grey)) return;
    if (auto* button = node->get<Button>(); button && button->grey() != grey) return button->setGrey(grey);
    for (Component* one : node->components())
        if (auto* widget = dynamic_cast<Widget*>(one)) widget->setGrey(grey);
    for (Node* child : node->children())
        if (!grey || child->activeInHierarchy()) setGrey(child, grey);
}

void setActive(Node* node, bool active) {
    if (node) node->setActive(active);
}

void setParent(Node* node, Node* parent) {
    if (!node) return;
    node->setParent(parent, false);
    node->resetLocal();
}

void setLocalPosition(Node* node, Vec3 position) {
    if (node) node->setLocalPosition(position);
}

}  // namespace engine::ui
