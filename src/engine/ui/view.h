// Windows, pages and cells. A member is one line; the same line binds it to its template, checks the template, and
// lays out a plain one where none was authored.
//     struct MailWindow : MyWindow {
//         DECLARE_VIEW(MailWindow)                        // and DEFINE_VIEW(MailWindow) in mail_window.cpp
//         UI(BetterScrollView, mScrollMail, ui::cell<MailCell>())
//         UI(Node, mTrRight)
//         UI_LIST(SimpleBtn, mBtns, {2, "inbox sent"})
//         UI_VALUE(int, index, 0)
//         UI_ON(OnClickCloseWindow)                       // declares void OnClickCloseWindow()
//         UI_ON(OnClickPage, Node&)
//         UI_EVENT(press, OnPressTip, Node&, bool)
//         UI_BIND(click, OnClickChangePage)               // for a method that is declared already
//     };
// Handlers are called by the events that the template names; see event.h for what they may ask for.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/ui/event.h"
#include "engine/ui/widgets.h"

namespace engine::ui {

class View : public Component {
public:
    DECLARE_COMPONENT(View)
    // Short names for the members of windows, whatever namespace they stand in.
    using Node = ui::Node;
    using Widget = ui::Widget;
    using Panel = ui::Panel;
    using Label = ui::Label;
    using Sprite = ui::Sprite;
    using Picture = ui::Picture;
    using Button = ui::Button;
    using Toggle = ui::Toggle;
    using Input = ui::Input;
    using Bar = ui::Bar;
    using ScrollBar = ui::ScrollBar;
    using Grid = ui::Grid;
    using ScrollView = ui::ScrollView;
    using TouchArea = ui::TouchArea;
    using TouchListener = ui::TouchListener;

    // What a layout made without an author should look like. An overlay has no frame and lets touches through beside
    // its widgets; a full-screen window covers all. By default the class's name tells.
    enum class Shape { Cell, Page, Window, FullScreen, Overlay };
    virtual Shape shape() const;
};

template <auto F> struct Call;
template <class C, class... A, void (C::*F)(A...)> struct Call<F> {
    static void run(void* self, const Event& event) { (static_cast<C*>(self)->*F)(event.as<A>()...); }
};
struct On {
    On(const char* name, const char* event, void (*call)(void*, const Event&)) {
        Schema::note(this, {.name = name, .type = event, .call = call});
    }
};
template <class C> Hint cell() { return {1, "", &schemaOf<C>}; }

// ---- templates
// Gives the text of a view's authored layout, or none. Until one is set, NAME.json in the folder is read.
void setLayoutSource(std::function<std::optional<std::string>(std::string_view view)> source);
void setLayoutFolder(std::string folder);
// The template of a registered view: authored if there is one, else plain. Kept until it is let go. None: no such view.
Node* viewTemplate(std::string_view view);
void dropTemplate(std::string_view view);
// A template from the text of an authored layout, for who keeps it himself. Damaged text: none, with a line in the log
// that names the file.
Node* buildLayout(const std::string& text, std::string_view file);
// A copy, named VIEW(Clone).
Node* openView(std::string_view view, Node* parent = nullptr);
// The layout made from the class's own lines, as the text of an authored one: a good start for writing it.
std::string plainLayout(std::string_view view);

// What a template and its class don't agree on, a line each: members without a node, nodes for unknown members, missing
// components, unknown handlers, handlers that nothing calls, lists that are too short. A member that a layout leaves
// out on purpose stands in its "without" list; a list member declared with {0} needs none.
std::vector<std::string> checkView(std::string_view view);
std::vector<std::string> viewClasses();  // all registered ones

}  // namespace engine::ui

#define VIEW(C) COMPONENT(C)
#define DECLARE_VIEW(C) DECLARE_COMPONENT(C)
#define DEFINE_VIEW(C) DEFINE_COMPONENT(C)
#define UI(T, name, ...) REF(T, name, __VA_ARGS__)
#define UI_LIST(T, name, ...) REF_LIST(T, name, __VA_ARGS__)
#define UI_VALUE(T, name, start) VALUE(T, name, start)
#define UI_BIND(event, name) ::engine::ui::On on_##name{#name, #event, &::engine::ui::Call<&Self::name>::run};
#define UI_EVENT(event, name, ...) \
    void name(__VA_ARGS__);        \
    UI_BIND(event, name)
#define UI_ON(name, ...) UI_EVENT(click, name, __VA_ARGS__)
