// Names of the widget layer. `ui::` works everywhere; a node of the interface is an ordinary scene object.
#pragma once
#include "engine/base/handle.h"
#include "engine/base/math.h"

namespace engine {
class Component;
class Object;
struct Event;
struct Texture;
}  // namespace engine

namespace engine::ui {
using Node = Object;
class Bar;
class Button;
class DragForwarder;
class Geometry;
class Grid;
class Input;
class Label;
class Panel;
class Picture;
class ScrollBar;
class ScrollView;
class Sprite;
class Toggle;
class TouchArea;
class TouchListener;
class Tween;
class View;
class Widget;
}  // namespace engine::ui

namespace ui = engine::ui;
