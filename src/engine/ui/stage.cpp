#include "engine/ui/stage.h"

#include <algorithm>
#include <typeinfo>
#include <unordered_map>

#include "engine/scene/world.h"
#include "engine/ui/atlas.h"
#include "engine/ui/screen.h"
#include "engine/ui/touch.h"

namespace engine::ui {

namespace {

constexpr float reach = 100;  // world units off the layer: closed windows stand further away

bool isNear(const Node& node) { return std::abs(node.matrix()[3].z - layerOrigin.z) <= reach; }

// What a component is to the picture. Asked for every one of a window whenever the tree changes, so each class is
// looked at once only.
enum class Role : std::uint8_t { None, Widget, Panel, Area };
Role roleOf(const Component& one) {
    static std::unordered_map<const std::type_info*, Role> known;
    const auto [found, fresh] = known.try_emplace(&typeid(one));
    if (fresh)
        found->second = dynamic_cast<const Widget*>(&one)      ? Role::Widget
                        : dynamic_cast<const Panel*>(&one)     ? Role::Panel
                        : dynamic_cast<const TouchArea*>(&one) ? Role::Area
                                                               : Role::None;
    return found->second;
}

bool hasPanel(const Node& node) {
    const auto& all = node.components();
    return std::any_of(all.begin(), all.end(),
                       [](const Component* one) { return roleOf(*one) == Role::Panel && one->working(); });
}

// Equal depths: what comes later in the tree lies on top.
bool comesBefore(const Node& a, const Node& b) {
    std::vector<const Node*> up;
    for (const Node* at = &a; at; at = at->parent()) up.push_back(at);
    const Node* below = nullptr;
    for (const Node* at = &b; at; below = at, at = at->parent()) {
        const auto found = std::find(up.begin(), up.end(), at);
        if (found == up.end()) continue;
        if (found == up.begin()) return below != nullptr;
        return below && (*(found - 1))->siblingIndex() < below->siblingIndex();
    }
    return up.back()->siblingIndex() < below->siblingIndex();
}

std::uint32_t faded(std::uint32_t color, float alpha) {
    return (color & 0xffffff) | std::uint32_t(float(color >> 24) * alpha + 0.5f) << 24;
}

UiVertex between(const UiVertex& a, const UiVertex& b, float share) {
    UiVertex middle{a.position + (b.position - a.position) * share, a.uv + (b.uv - a.uv) * share, 0};
    for (int shift = 0; shift < 32; shift += 8) {
        const float x = float(a.color >> shift & 255), y = float(b.color >> shift & 255);
        middle.color |= std::uint32_t(x + (y - x) * share + 0.5f) << shift;
    }
    return middle;
}

struct Polygon {
    std::array<UiVertex, 16> corners;
    int count = 0;
    void add(const UiVertex& corner) {
        if (count < int(corners.size())) corners[std::size_t(count++)] = corner;
    }
};

// Distance inside a border of the region, and the width over which it fades.
struct Side {
    int axis;
    float sign, border, fade;
    float inside(const UiVertex& v) const { return (v.position[axis] - border) * sign; }
};

// What of a polygon lies further inside than `border`, and what doesn't.
void split(const Polygon& from, const Side& side, float border, Polygon& in, Polygon& out) {
    for (int i = 0; i < from.count; ++i) {
        const UiVertex& a = from.corners[std::size_t(i)];
        const UiVertex& b = from.corners[std::size_t((i + 1) % from.count)];
        const float da = side.inside(a) - border, db = side.inside(b) - border;
        (da >= 0 ? in : out).add(a);
        if ((da >= 0) != (db >= 0)) {
            const UiVertex cut = between(a, b, da / (da - db));
            in.add(cut);
            out.add(cut);
        }
    }
}

void addCut(std::vector<UiVertex>& into, const Polygon& polygon, const std::array<Side, 4>& sides, std::size_t at) {
    if (polygon.count < 3) return;
    if (at < sides.size()) {
        const Side& side = sides[at];
        Polygon seen, outside;
        split(polygon, side, 0, seen, outside);
        if (side.fade <= 0) return addCut(into, seen, sides, at + 1);
        Polygon whole, fading;
        split(seen, side, side.fade, whole, fading);
        for (int i = 0; i < fading.count; ++i) {
            UiVertex& corner = fading.corners[std::size_t(i)];
            corner.color = faded(corner.color, std::clamp(side.inside(corner) / side.fade, 0.0f, 1.0f));
        }
        addCut(into, whole, sides, at + 1);
        addCut(into, fading, sides, at + 1);
        return;
    }
    for (int i = 1; i + 1 < polygon.count; i += 2) {
        const auto corner = [&](int index) { return polygon.corners[std::size_t(std::min(index, polygon.count - 1))]; };
        into.insert(into.end(), {corner(0), corner(i), corner(i + 1), corner(i + 2)});
    }
}

}  // namespace

void Region::narrow(float l, float b, float r, float t, Vec2 fade) {
    cuts = true;
    const auto one = [](bool tighter, float& border, float& width, float to, float by) {
        if (tighter) border = to, width = by;
    };
    one(l > left, left, fadeLeft, l, fade.x);
    one(b > bottom, bottom, fadeBottom, b, fade.y);
    one(r < right, right, fadeRight, r, fade.x);
    one(t < top, top, fadeTop, t, fade.y);
}

void addCut(std::vector<UiVertex>& into, const UiVertex* quad, const Region& r) {
    Vec2 low = quad[0].position, high = low;
    for (int i = 1; i < 4; ++i) {
        low = glm::min(low, quad[i].position);
        high = glm::max(high, quad[i].position);
    }
    if (high.x <= r.left || low.x >= r.right || high.y <= r.bottom || low.y >= r.top) return;
    if (!r.cuts || (low.x >= r.left + r.fadeLeft && high.x <= r.right - r.fadeRight &&
                    low.y >= r.bottom + r.fadeBottom && high.y <= r.top - r.fadeTop)) {
        into.insert(into.end(), quad, quad + 4);
        return;
    }
    Polygon polygon;
    for (int i = 0; i < 4; ++i)
        if (i == 0 || quad[i].position != quad[i - 1].position) polygon.add(quad[i]);
    addCut(into, polygon,
           {{{0, 1, r.left, r.fadeLeft},
             {0, -1, r.right, r.fadeRight},
             {1, 1, r.bottom, r.fadeBottom},
             {1, -1, r.top, r.fadeTop}}},
           0);
}

Stage& stage() { return world().part<Stage>(); }

Stage::Stage() {
    world().onStep(World::Step::Layout, [this] { draw(); });
}

void Stage::add(Panel& panel) {
    panels_.push_back(&panel);
    panel.picture_ = std::make_unique<PanelPicture>();
    ordered_ = false;
    tree_ = Node::treeChanges - 1;  // what it holds belonged to another panel until now
}

void Stage::remove(Panel& panel) {
    std::erase(panels_, &panel);
    panel.picture_.reset();
    tree_ = Node::treeChanges - 1;
    changed_ = true;
}

void Stage::uncollect(const Node& node) {
    for (const Node* at = &node; at; at = at->parent())
        if (const Panel* panel = at->get<Panel>(); panel && panel->picture_) {
            panel->picture_->collected = false;
            return;
        }
}

// ---- what belongs where

void Stage::order() {
    if (tree_ != Node::treeChanges) {
        tree_ = Node::treeChanges;
        ordered_ = false;
        for (Panel* panel : panels_) panel->picture_->collected = false;
    }
    if (ordered_) return;
    std::stable_sort(panels_.begin(), panels_.end(), [](const Panel* a, const Panel* b) {
        return a->depth_ != b->depth_ ? a->depth_ < b->depth_ : comesBefore(a->object(), b->object());
    });
    ordered_ = changed_ = true;
}

void Stage::collect(Panel& panel) {
    PanelPicture& picture = *panel.picture_;
    picture.members.clear();
    picture.areas.clear();
    picture.above.clear();
    for (const Node* at = panel.object().parent(); at; at = at->parent())
        for (const Component* one : at->components())
            if (const Role role = roleOf(*one); role == Role::Widget || role == Role::Panel)
                picture.above.push_back(one);
    collect(panel.object(), panel, -1);

    picture.order.resize(picture.members.size());
    for (std::size_t i = 0; i < picture.order.size(); ++i) picture.order[i] = int(i);
    std::stable_sort(picture.order.begin(), picture.order.end(), [&](int a, int b) {
        return picture.members[std::size_t(a)].widget->depth_ < picture.members[std::size_t(b)].widget->depth_;
    });
    std::stable_sort(picture.areas.begin(), picture.areas.end(), [](const auto& a, const auto& b) {
        return a.depth != b.depth ? a.depth < b.depth : a.place < b.place;
    });
    picture.collected = true;
    picture.filled = false;
}

void Stage::collect(Node& node, Panel& panel, int above) {
    PanelPicture& picture = *panel.picture_;
    TouchArea* area = nullptr;
    Widget* own = nullptr;
    for (Component* one : node.components()) {
        if (!one->working()) continue;
        const Role role = roleOf(*one);
        if (role == Role::Widget) {
            auto* widget = static_cast<Widget*>(one);
            own = widget;
            picture.members.push_back({widget, above});
            widget->panel_ = &panel;
            widget->moves_ = node.moves();
        } else if (role == Role::Area) {
            area = static_cast<TouchArea*>(one);
        }
    }
    const std::size_t first = picture.members.size();
    if (own) above = int(first) - 1;
    const std::size_t place = picture.areas.size();
    if (area) picture.areas.push_back({area, 0, int(first)});
    for (Node* child : node.children()) {
        if (child->activeInHierarchy() && !child->dying() && !hasPanel(*child)) collect(*child, panel, above);
    }
    if (!area) return;
    int depth = own ? own->depth_ : first < picture.members.size() ? 1 << 30 : 0;
    if (!own)
        for (std::size_t i = first; i < picture.members.size(); ++i)
            depth = std::min(depth, picture.members[i].widget->depth_);
    picture.areas[place].depth = depth;
}

// ---- drawing

void Stage::refreshEnvironment(Panel& panel) {
    PanelPicture& picture = *panel.picture_;
    const Screen& view = screen();
    const float x = view.unitsWide() / 2, y = view.unitsHigh() / 2;
    Region region{-x, -y, x, y};
    region.cuts = view.hasBars();
    float alpha = 1;
    const auto clip = [&](const Panel& by) {
        if (!by.clips()) return;
        Vec2 low(1e9f), high(-1e9f);
        for (Vec3 corner : by.worldCorners()) {
            const Vec2 at = toLayer(corner);
            low = glm::min(low, at);
            high = glm::max(high, at);
        }
        const Vec2 scale = (high - low) / glm::max(by.size(), Vec2(1));
        region.narrow(low.x, low.y, high.x, high.y, by.softness() * scale);
    };
    alpha *= panel.alpha();
    clip(panel);
    for (const Component* one : picture.above) {
        if (!one->working()) continue;
        if (const auto* widget = dynamic_cast<const Widget*>(one)) {
            alpha *= widget->alpha();
        } else {
            const auto* above = static_cast<const Panel*>(one);
            alpha *= above->alpha();
            clip(*above);
        }
    }
    if (region == picture.region && alpha == picture.alpha) return;
    picture.region = region;
    picture.alpha = alpha;
    picture.filled = false;
}

bool Stage::moved(Panel& panel) {
    for (const PanelPicture::Member& member : panel.picture_->members)
        if (member.widget->moves_ != member.widget->object().moves()) return true;
    return false;
}

void Stage::fill(Panel& panel) {
    PanelPicture& picture = *panel.picture_;
    picture.vertices.clear();
    picture.pieces.assign(1, {});
    picture.filled = true;
    ++fills_;
    std::vector<float> alphas(picture.members.size());
    for (std::size_t i = 0; i < alphas.size(); ++i) {
        const auto& [widget, above] = picture.members[i];
        alphas[i] = (above < 0 ? picture.alpha : alphas[std::size_t(above)]) * widget->alpha();
        widget->moves_ = widget->object().moves();
    }
    const float pixels = screen().pixelsPerUnit();
    for (int index : picture.order) {
        Widget& widget = *picture.members[std::size_t(index)].widget;
        const float alpha = alphas[std::size_t(index)];
        const Node& node = widget.object();
        if (alpha <= 0.002f || !isNear(node)) continue;

        // Nothing is prepared for widgets that are parked elsewhere.
        Vec2 low(1e9f), high(-1e9f);
        for (Vec3 corner : widget.worldCorners()) {
            const Vec2 at = toLayer(corner);
            low = glm::min(low, at);
            high = glm::max(high, at);
        }
        constexpr float margin = 100;
        const Region& seen = picture.region;
        if (high.x < seen.left - margin || low.x > seen.right + margin || high.y < seen.bottom - margin ||
            low.y > seen.top + margin)
            continue;

        const Mat4& m = node.matrix();
        const Vec2 right = Vec2(m[0]) * 360.0f, up = Vec2(m[1]) * 360.0f;
        Vec2 origin = toLayer(Vec3(m[3]));
        const bool upright = std::abs(right.y) + std::abs(up.x) < 1e-4f;
        const Vec2 scale(right.x, up.y);
        const bool scrolled = upright && scale.x > 0 && scale.y > 0
                                  ? widget.showWithin((Vec2(seen.left, seen.bottom) - origin) / scale,
                                                      (Vec2(seen.right, seen.top) - origin) / scale)
                                  : widget.showWithin(Vec2(-1e9f), Vec2(1e9f));
        if (scrolled || widget.stale_ || widget.drawnFor_ != atlasState()) {
            widget.drawnFor_ = atlasState();  // the atlas may begin anew before all letters are drawn
            widget.drawn_.clear();
            Geometry geometry(widget.drawn_);
            widget.fill(geometry);
            widget.stale_ = false;
        }
        std::vector<Handle<ParticleSystem>> particles;
        widget.collectParticles(particles);
        if (widget.drawn_.empty() && particles.empty()) continue;

        const std::shared_ptr<Texture> texture = widget.texture();
        const bool grey = texture && widget.isBlack();
        if (texture != picture.pieces.back().texture || grey != picture.pieces.back().grey ||
            !picture.pieces.back().particles.empty())
            picture.pieces.push_back({texture, 0, grey, {}});

        if (widget.snaps() && upright)  // letters are sharp on whole pixels only
            origin = glm::floor(origin * pixels + 0.5f) / pixels;
        const std::size_t before = picture.vertices.size();
        for (std::size_t i = 0; i + 3 < widget.drawn_.size(); i += 4) {
            UiVertex quad[4];
            for (std::size_t corner = 0; corner < 4; ++corner) {
                const UiVertex& from = widget.drawn_[i + corner];
                quad[corner] = {origin + right * from.position.x + up * from.position.y, from.uv,
                                alpha < 1 ? faded(from.color, alpha) : from.color};
            }
            addCut(picture.vertices, quad, picture.region);
        }
        picture.pieces.back().vertices += int(picture.vertices.size() - before);
        picture.pieces.back().particles = std::move(particles);
    }
}

void Stage::assemble() {
    UiFrame& frame = uiFrame();
    frame.vertices.clear();
    frame.batches.clear();
    std::size_t indices = 0;
    for (Panel* panel : panels_) {
        const PanelPicture& picture = *panel->picture_;
        if (!picture.shown) continue;
        frame.vertices.insert(frame.vertices.end(), picture.vertices.begin(), picture.vertices.end());
        for (const PanelPicture::Piece& piece : picture.pieces) {
            if (piece.vertices == 0 && piece.particles.empty()) continue;
            const int count = piece.vertices / 4 * 6;
            Rect scissor;
            if (!piece.particles.empty() && picture.region.cuts)
                scissor = {picture.region.left, picture.region.bottom, picture.region.right - picture.region.left,
                           picture.region.top - picture.region.bottom};
            UiBatch* last = frame.batches.empty() ? nullptr : &frame.batches.back();
            if (!last || last->texture != piece.texture || last->grey != piece.grey || !last->particles.empty() ||
                !piece.particles.empty())
                last = &frame.batches.emplace_back(
                    UiBatch{piece.texture, int(indices), 0, piece.grey, scissor, piece.particles});
            last->indexCount += count;
            indices += std::size_t(count);
        }
    }
    // The indices of one quad after the other never change, only their number does.
    const std::size_t known = frame.indices.size();
    frame.indices.resize(indices);
    for (std::size_t i = known; i < indices; i += 6) {
        const auto first = std::uint32_t(i / 6 * 4);
        const std::uint32_t quad[] = {first, first + 1, first + 2, first, first + 2, first + 3};
        std::copy_n(quad, 6, frame.indices.begin() + std::ptrdiff_t(i));
    }
    frame.width = screen().unitsWide();
    frame.height = screen().unitsWithBars();
    ++frame.version;
}

void Stage::draw() {
    order();
    // Letters that find no room make the atlas begin anew; then all are drawn once more.
    for (int attempt = 0; attempt < 3; ++attempt) {
        const std::uint32_t state = atlasState();
        for (Panel* panel : panels_) {
            PanelPicture& picture = *panel->picture_;
            if (!picture.collected) collect(*panel);
            refreshEnvironment(*panel);
            const bool shown = picture.alpha > 0.002f && !picture.region.empty() && isNear(panel->object());
            if (shown != picture.shown) changed_ = true;
            picture.shown = shown;
            if (!shown || (picture.filled && atlas_ == state && !moved(*panel))) continue;
            fill(*panel);
            changed_ = true;
        }
        atlas_ = state;
        if (atlasState() == state) break;
    }
    settleAtlas();
    if (!changed_) return;
    changed_ = false;
    assemble();
}

// ---- touches

Node* Stage::at(Vec2 local) {
    order();
    const Vec3 point = layerOrigin + Vec3(local * unit, 0);
    for (std::size_t i = panels_.size(); i-- > 0;) {
        Panel& panel = *panels_[i];
        if (!panel.picture_->collected) collect(panel);
        if (!isNear(panel.object())) continue;
        refreshEnvironment(panel);
        if (panel.picture_->region.cuts && !panel.picture_->region.contains(local)) continue;
        const auto& areas = panel.picture_->areas;
        for (std::size_t k = areas.size(); k-- > 0;) {
            const TouchArea& area = *areas[k].area;
            Node& node = area.object();
            if (!area.working() || node.dying() || !isNear(node)) continue;
            const Vec3 on = node.toLocal({point.x, point.y, node.matrix()[3].z});
            const Rect box = area.box();
            if (box.width > 0 && box.height > 0 && box.contains({on.x, on.y})) return &node;
        }
    }
    return nullptr;
}

}  // namespace engine::ui
