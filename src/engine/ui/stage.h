// Puts the picture of the interface together, and knows what lies on top of what. Of no use outside the widget layer.
#pragma once
#include <cstdint>
#include <vector>

#include "engine/ui/widget.h"

namespace engine::ui {

// The part of the layer that may be seen, with the widths over which its edges fade. Local units of the layer.
struct Region {
    float left = -1e9f, bottom = -1e9f, right = 1e9f, top = 1e9f;
    float fadeLeft = 0, fadeBottom = 0, fadeRight = 0, fadeTop = 0;
    bool cuts = false;  // false: only what lies outside altogether is left out
    bool empty() const { return right <= left || top <= bottom; }
    bool contains(Vec2 p) const { return p.x >= left && p.x <= right && p.y >= bottom && p.y <= top; }
    void narrow(float l, float b, float r, float t, Vec2 fade);
    friend bool operator==(const Region&, const Region&) = default;
};
void addCut(std::vector<UiVertex>& into, const UiVertex* quad, const Region& region);

struct PanelPicture {
    struct Member {
        Widget* widget;
        int above;  // the member whose alpha it shares, -1: none in this panel
    };
    struct Area {
        TouchArea* area;
        int depth, place;  // drawn order: that of its own widget, or of the lowest one below it
    };
    struct Piece {
        std::shared_ptr<Texture> texture;
        int vertices = 0;
        bool grey = false;
        std::vector<Handle<ParticleSystem>> particles;
    };
    std::vector<Member> members;          // in tree order
    std::vector<int> order;               // as drawn
    std::vector<Area> areas;              // as drawn
    std::vector<const Component*> above;  // widgets and panels whose alpha and clipping count here
    std::vector<UiVertex> vertices;
    std::vector<Piece> pieces;
    Region region;
    float alpha = 1;
    bool collected = false, filled = false, shown = false;
};

class Stage {
public:
    Stage();
    void add(Panel& panel);
    void remove(Panel& panel);
    void reorder() { ordered_ = false; }
    // Something below the node's panel appeared, vanished or changed its order.
    static void uncollect(const Node& node);

    void draw();  // into the renderer's frame, if anything has changed
    // The topmost touch area at a point of the layer.
    Node* at(Vec2 local);

    int fills() const { return fills_; }  // panels drawn anew so far, for tests

private:
    void order();
    void collect(Panel& panel);
    void collect(Node& node, Panel& panel, int above);
    void refreshEnvironment(Panel& panel);
    bool moved(Panel& panel);
    void fill(Panel& panel);
    void assemble();

    std::vector<Panel*> panels_;
    std::uint32_t tree_ = 0, atlas_ = 0;
    bool ordered_ = false, changed_ = true;
    int fills_ = 0;
};
Stage& stage();  // of the living world

}  // namespace engine::ui
