// The window with its OpenGL ES context, and what fingers, mouse and keys do in it.
#pragma once
#include <functional>
#include <memory>
#include <string>

#include "engine/base/math.h"

namespace engine {

// A finger or the mouse; positions are screen pixels from the lower left.
struct WindowInput {
    std::function<void(int id, Vec2 at)> down, move, up;
    std::function<void(float amount, Vec2 at)> wheel;
    std::function<void(const std::string& text)> typed;
    std::function<void(const std::string& key)> key;  // "Backspace", "Return", "Left"...
    std::function<void(int width, int height)> resized;
    std::function<void(bool paused)> paused;
    std::function<void()> contextLost;  // there is a new one, and nothing in it
};

class Window {
public:
    // Without a display, or when asked to, it draws offscreen and nobody can tell. Throws std::runtime_error when there
    // is no OpenGL ES 3 at all.
    Window(const std::string& title, int width, int height, bool offscreen = false);
    ~Window();
    Window(const Window&) = delete;

    WindowInput input;
    bool poll();                          // hands out what happened; false: the player closed the window
    void swap();                          // shows what was drawn
    int width() const { return width_; }  // pixels
    int height() const { return height_; }
    bool visible() const { return visible_; }

private:
    struct Inside;
    std::unique_ptr<Inside> inside_;
    int width_, height_;
    bool visible_ = false;
};

// OpenGL ES 3 without a window or SDL, for tests and measurements: current while it lives.
class OffscreenContext {
public:
    OffscreenContext();
    ~OffscreenContext();
    OffscreenContext(const OffscreenContext&) = delete;

private:
    void *display_, *context_;
};

}  // namespace engine
