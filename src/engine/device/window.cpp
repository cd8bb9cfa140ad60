#include "engine/device/window.h"

#include <SDL2/SDL.h>

#include <stdexcept>

#include "engine/base/log.h"
#include "engine/device/keyboard.h"

namespace engine {

namespace {

constexpr int mouse = 0, firstFinger = 1;

bool hasDisplay() {
#ifdef __ANDROID__
    return true;
#else
    const char *x = SDL_getenv("DISPLAY"), *wayland = SDL_getenv("WAYLAND_DISPLAY");
    return (x && *x) || (wayland && *wayland);
#endif
}

[[noreturn]] void fail(const char* what) { throw std::runtime_error(std::string(what) + ": " + SDL_GetError()); }

}  // namespace

struct Window::Inside {
    SDL_Window* window = nullptr;
    SDL_GLContext context = nullptr;
    bool pressed = false;

    void open(const std::string& title, int width, int height) {
        SDL_SetHint(SDL_HINT_OPENGL_ES_DRIVER, "1");
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
        SDL_SetHint(SDL_HINT_ANDROID_TRAP_BACK_BUTTON, "1");  // else the system may end the game without a question
        SDL_SetHint(SDL_HINT_ORIENTATIONS, "LandscapeLeft LandscapeRight");
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
        SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);  // the renderer has a framebuffer of its own
        if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) fail("No screen");
        window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
                                  SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
        if (!window) fail("No window");
        context = SDL_GL_CreateContext(window);
        if (!context) fail("No OpenGL ES 3");
        SDL_GL_SetSwapInterval(1);
    }
    void close() {
        if (context) SDL_GL_DeleteContext(context);
        if (window) SDL_DestroyWindow(window);
        context = nullptr;
        window = nullptr;
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
    }
};

Window::Window(const std::string& title, int width, int height, bool offscreen)
    : inside_(std::make_unique<Inside>()), width_(width), height_(height) {
    if (!offscreen && hasDisplay()) try {
            inside_->open(title, width, height);
            visible_ = true;
        } catch (const std::runtime_error& error) {
            warn(error.what(), "; drawing offscreen instead");
            inside_->close();
        }
    if (!visible_) {
        SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
        inside_->open(title, width, height);
    }
    SDL_GL_GetDrawableSize(inside_->window, &width_, &height_);
}

Window::~Window() { inside_->close(); }

void Window::swap() { SDL_GL_SwapWindow(inside_->window); }

bool Window::poll() {
    const auto call = [](const auto& handler, auto&&... values) {
        if (handler) handler(values...);
    };
    // The mouse counts in window units, which are larger than pixels on fine screens.
    const auto pixel = [this](int x, int y) {
        int wide = 1, high = 1;
        SDL_GetWindowSize(inside_->window, &wide, &high);
        return Vec2(float(x) * float(width_) / float(wide), float(height_) - float(y) * float(height_) / float(high));
    };
    const auto finger = [this](const SDL_TouchFingerEvent& e) {
        return Vec2(e.x * float(width_), (1 - e.y) * float(height_));
    };
    const auto fingerId = [](const SDL_TouchFingerEvent& e) { return firstFinger + int(e.fingerId % 1000); };

    for (SDL_Event e; SDL_PollEvent(&e);) switch (e.type) {
            case SDL_QUIT: return false;
            case SDL_MOUSEBUTTONDOWN:
                if (e.button.button != SDL_BUTTON_LEFT) break;
                inside_->pressed = true;
                call(input.down, mouse, pixel(e.button.x, e.button.y));
                break;
            case SDL_MOUSEMOTION: call(input.move, mouse, pixel(e.motion.x, e.motion.y)); break;
            case SDL_MOUSEBUTTONUP:
                if (e.button.button != SDL_BUTTON_LEFT || !std::exchange(inside_->pressed, false)) break;
                call(input.up, mouse, pixel(e.button.x, e.button.y));
                break;
            case SDL_MOUSEWHEEL: {
                int x = 0, y = 0;
                SDL_GetMouseState(&x, &y);
                call(input.wheel, float(e.wheel.y), pixel(x, y));
                break;
            }
            case SDL_FINGERDOWN: call(input.down, fingerId(e.tfinger), finger(e.tfinger)); break;
            case SDL_FINGERMOTION: call(input.move, fingerId(e.tfinger), finger(e.tfinger)); break;
            case SDL_FINGERUP: call(input.up, fingerId(e.tfinger), finger(e.tfinger)); break;
            case SDL_TEXTINPUT: call(input.typed, std::string(e.text.text)); break;
            case SDL_KEYDOWN:
            case SDL_KEYUP: {
                const std::string key = SDL_GetKeyName(e.key.keysym.sym);
                setKeyHeld(key, e.type == SDL_KEYDOWN);
                if (e.type == SDL_KEYDOWN) call(input.key, key);
                break;
            }
            case SDL_RENDER_DEVICE_RESET:  // the system took the context while the game lay in the background
                inside_->context = SDL_GL_GetCurrentContext();
                call(input.contextLost);
                break;
            case SDL_APP_WILLENTERBACKGROUND: call(input.paused, true); break;
            case SDL_APP_DIDENTERFOREGROUND: call(input.paused, false); break;
            case SDL_WINDOWEVENT:
                if (e.window.event != SDL_WINDOWEVENT_SIZE_CHANGED) break;
                SDL_GL_GetDrawableSize(inside_->window, &width_, &height_);
                call(input.resized, width_, height_);
                break;
            default: break;
        }
    return true;
}

}  // namespace engine
