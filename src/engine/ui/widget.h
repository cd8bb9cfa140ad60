// The base of all that is drawn, and the panels that order, fade and clip it.
// Sizes and places are local units: the screen is 720 high, its centre is 0, y points up.
#pragma once
#include <array>
#include <memory>
#include <vector>

#include "engine/render/renderer.h"
#include "engine/scene/component.h"
#include "engine/ui/callback.h"
#include "engine/ui/fwd.h"

namespace engine::ui {

struct PanelPicture;

// The point of a widget that stands at its node's position.
enum class Pivot : std::uint8_t { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight };
Vec2 part(Pivot pivot);  // (0, 0): lower left, (1, 1): upper right

struct Box {
    Vec3 min{0}, max{0};
    bool empty = true;  // nothing was found to measure
    Vec3 center() const { return (min + max) * 0.5f; }
    Vec3 size() const { return max - min; }
    void include(Vec3 point);
};

// A widget class that overrides onEnabled or onDisabled calls Widget's own too.
class Widget : public Component {
public:
    DECLARE_COMPONENT(Widget)
    static constexpr bool plainData = true;
    Widget() = default;
    Widget(const Widget& other);
    ~Widget() override;

    int width() const;
    int height() const;
    Vec2 size() const { return {width(), height()}; }
    void setWidth(int width) { setSize(width, height_); }
    void setHeight(int height) { setSize(width_, height); }
    virtual void setSize(int width, int height);

    Color color() const { return color_; }
    void setColor(Color color);
    float alpha() const { return color_.a; }  // multiplies down: what stands below fades too
    void setAlpha(float alpha);
    int depth() const { return depth_; }  // within the panel; higher ones are drawn later
    void setDepth(int depth);
    Pivot pivot() const { return pivot_; }
    void setPivot(Pivot pivot);
    // The part that is drawn, in fractions of the size: left, bottom, right, top.
    Vec4 drawRegion() const { return region_; }
    void setDrawRegion(Vec4 region);

    // Grey looks disabled. The colour of before returns with `false`, whatever was set in between.
    bool grey() const { return isGray_; }
    virtual void setGrey(bool grey);

    Panel* panel() const;                      // the nearest above
    std::array<Vec3, 4> localCorners() const;  // lower left, upper left, upper right, lower right
    std::array<Vec3, 4> worldCorners() const;
    float finalAlpha() const;  // with all that is above

    void markChanged();  // its picture is made anew for the next frame

    // ---- for widgets with a look of their own
    virtual void setNaturalSize() {}                   // the size its picture was made for
    virtual Rect drawingRect() const;                  // around the node's position
    virtual std::shared_ptr<Texture> texture() const;  // none: the common atlas
    // Only asked after a change. The widget's own alpha is applied later.
    virtual void fill(Geometry&) {}
    virtual void collectParticles(std::vector<Handle<ParticleSystem>>&) const {}

protected:
    virtual void settle() {}                      // brings the size up to date before it is read
    virtual bool snaps() const { return false; }  // drawn on whole pixels
    // Only what lies between these corners of the node's own space can be seen. True: it has to be drawn anew for that.
    virtual bool showWithin(Vec2 /*low*/, Vec2 /*high*/) { return false; }
    bool isBlack() const { return color_.r == 0 && color_.g == 0 && color_.b == 0; }  // pictures then look grey
    void onEnabled() override;
    void onDisabled() override;

    int width_ = 100, height_ = 100;
    Color color_;
    bool unsettled_ = false;

private:
    friend class Panel;
    friend class Stage;
    Vec4 region_{0, 0, 1, 1};
    int depth_ = 0;
    Pivot pivot_ = Pivot::Center;
    bool isGray_ = false;
    Color beforeGrey_;

    // What was drawn last, in the node's own space; made anew when stale.
    std::vector<UiVertex> drawn_;
    std::uint32_t drawnFor_ = 0;  // the atlas's state at that time
    std::uint32_t moves_ = 0;
    bool stale_ = true;
    Handle<Panel> panel_;  // the one it is drawn in
};

// What a widget draws, in quads in its node's own space.
class Geometry {
public:
    explicit Geometry(std::vector<UiVertex>& into) : vertices(into) {}
    void quad(Rect at, Vec4 uv, Color color);  // uv: left, bottom, right, top
    // Lower left, upper left, upper right, lower right. A triangle repeats its last corner.
    void quad(const std::array<Vec2, 4>& at, const std::array<Vec2, 4>& uv, const std::array<Color, 4>& colors);
    std::vector<UiVertex>& vertices;
};

// Widgets belong to the nearest panel above them. Drawn in the order of panel depth, widget depth, place in the tree.
class Panel : public Component {
public:
    DECLARE_COMPONENT(Panel)
    static constexpr bool plainData = true;
    Panel();
    Panel(const Panel& other);
    ~Panel() override;

    int depth() const { return depth_; }
    void setDepth(int depth);
    float alpha() const { return alpha_; }
    void setAlpha(float alpha);

    // ---- clipping. The region in force is the base region plus the offset; when a list moves its content one way, it
    // moves the offset the other.
    enum class Clip : std::uint8_t { None, Soft, Mask };  // Mask: cuts without soft edges
    Clip clip() const { return clip_; }
    void setClip(Clip clip);
    bool clips() const { return clip_ != Clip::None; }
    Vec4 baseClipRegion() const { return region_; }  // centre x, y, width, height
    void setBaseClipRegion(Vec4 region);
    Vec2 clipOffset() const { return offset_; }
    void setClipOffset(Vec2 offset);
    Vec4 clipRegion() const { return {region_.x + offset_.x, region_.y + offset_.y, region_.z, region_.w}; }
    Vec2 softness() const { return soft_; }  // width of the faded edges
    void setSoftness(Vec2 softness);
    int clipCount() const;  // clipping panels from here up

    // Of the clip region; without clipping, of the screen.
    float width() const { return size().x; }
    float height() const { return size().y; }
    Vec2 size() const;
    void setSize(float width, float height);
    std::array<Vec3, 4> localCorners() const;  // lower left, upper left, upper right, lower right
    std::array<Vec3, 4> worldCorners() const;

    // How far a box of the panel's local space must move to stand inside the region; a box that is larger than the
    // region is kept from leaving a gap. Soft edges count as outside.
    Vec2 constrainOffset(Vec2 min, Vec2 max) const;
    bool contains(Vec3 worldPoint) const;  // inside this region and those of all panels above

protected:
    void onEnabled() override;
    void onDisabled() override;

private:
    friend class Stage;
    friend class Widget;
    int depth_ = 0;
    float alpha_ = 1;
    Clip clip_ = Clip::None;
    Vec4 region_{0, 0, 300, 200};
    Vec2 offset_{0}, soft_{4, 4};
    void changed();
    std::unique_ptr<PanelPicture> picture_;  // kept until something in it changes
};

// Particles take the draw order of their holder's place among the widgets, and are cut by the list they stand in.
class ParticleHolder : public Widget {
public:
    DECLARE_COMPONENT(ParticleHolder)
    bool followClip = true;
    void collectParticles(std::vector<Handle<ParticleSystem>>& into) const override;
};

// ---- helpers; none is fine for every node
Box boundsOf(const Node* node, const Node* relativeTo = nullptr, bool inactiveToo = false);  // none: itself
Widget* firstBelow(const Node& node);                                                        // hidden ones too
void setGrey(Node* node, bool grey);  // with all active widgets below
void setActive(Node* node, bool active);
// The usual way to hang something in: position 0, no rotation, scale 1.
void setParent(Node* node, Node* parent);
void setLocalPosition(Node* node, Vec3 position);
inline Node* nodeOf(const Component* component) { return component ? &component->object() : nullptr; }

}  // namespace engine::ui
