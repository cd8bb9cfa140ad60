// Turns the text of a layout into a template, and a view's declared members into such a text.
//
// A layout is one JSON file a view. `./run --layout MailWindow` writes one that works, to start from. The outermost
// node is the view's:
//     {"view": "MailWindow", "panel": {"depth": 1}, "without": ["mLabRare"], "nodes": [
//         {"name": "close", "at": [560, 300], "sprite": "theme/close", "touch": true, "button": true,
//          "on": {"click": "OnClickCloseWindow"}}]}
// Every node may have
//     name, at [x, y], turn (degrees), scale, active, anchor ("topRight": `at` counts from there), nodes (below it)
//     size [w, h], color "rrggbbaa", alpha, depth, pivot "topLeft"
//     text "...", with font (size), align, lines, spacing, gradient [top, bottom], effectColor,
//         effect "shadow" "outline", overflow "shrink" "clamp" "grow" "growHeight"
//     sprite "name" or {name, atlas, type "sliced" "tiled" "filled", fill "vertical" "radial", inverted}
//         names of theme.h are sliced by themselves
//     picture true
//     button true or {pressed, disabled}
//     toggle true or false
//     input {placeholder, password, digits, limit, selectAll}
//     bar {direction, value}
//     scrollBar true
//     grid {cellWidth, cellHeight, perLine, ...}; a "GridRoom": {width, height} beside it is what its cells must fit in
//     scroll "vertical"
//     panel {depth, alpha, clip "soft", size, center, softness}
//     touch true (as large as the widget), [w, h] or [x, y, w, h]; param; forward true (drags go to the list)
//     bind "mLabName" or a list: the members it fills, of the nearest view above
//         a missing component of the member's type is added
//     on {"click": "OnClickSell", "press": ..., "change": ...}: handlers of the nearest view above that has them
//     copy "FinalItemUI": begins with that view's own layout
//     cell "MailCell" with cellSize [w, h]: the template of a list view on this node
//     clip {length, name}: plays at the start, and raises "clipEnd"
//     clips [{name, length, loop, play, events, tracks}, ...]: played by name; "play": true starts one by itself
//         events [{"time": 0.4, "name": "ShowStars", "text": ..., "number": ...}]: call what "on" has for that name
//         tracks [{"path": "banner/word", "times": [0, 0.3], "at": [[0, 90], [0, 0]], "scale": [2, 1], "turn": [9, 0]}]
//     "ClassName": {"member": value}: any other component with its values
// A layout may begin with another one, whose file need not be a view's:
//     {"view": "GoddessShopPage", "like": "AmountShopPage", "rename": {"GoodsCell": "GoddessShopUI"},
//      "without": ["labTime"], "change": {"title": {"font": 20}}, "nodes": [{"into": "mTrRight", "bind": "labFloor"}]}
//     rename: names of nodes, members, handlers, cells and copies. The keys below use the new ones
//     without: drops the nodes of these names, members or handlers, with all below them
//     change: values for the node of that name; null takes one away
//     nodes: are added, at the top or "into" the node of that name
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/ui/view.h"

namespace engine::ui {

struct Built {
    Node* node = nullptr;  // none: the text is damaged
    std::vector<std::string> problems;
};
Built readLayout(const std::string& text);
std::optional<std::string> authoredLayout(std::string_view view);  // its text, if there is one

// What a declared type is made of; derived classes count as their base.
enum class Made {
    Unknown,
    Node,
    Label,
    Sprite,
    Picture,
    Button,
    Toggle,
    Input,
    Bar,
    ScrollBar,
    Grid,
    Scroll,
    Panel,
    View,
    Other
};
Made madeOf(std::string_view type);

}  // namespace engine::ui
