// The real application on a fresh local server, and a player's hands: the ground of every walk and of the features'
// tests. Time passes only in the calls below, 30 frames a second. The server takes its turn between two frames, so the
// answer to a request is there in the next one, however slow the machine. What doesn't come true throws a Failure.
#pragma once
#include <memory>
#include <source_location>
#include <sstream>
#include <stdexcept>

#include "engine/base/log.h"
#include "sample/server/local_server.h"
#include "sample/walks/support/target.h"
#include "ui/ui_manager.h"

namespace game {
struct Display;
}

// In a walk, or in a test on this fixture.
#define MUST(...) must(bool(__VA_ARGS__), #__VA_ARGS__)
#define MUST_EQ(value, wanted) mustEqual(value, wanted, #value)
#define UNTIL(...) until([&] { return bool(__VA_ARGS__); }, 20, #__VA_ARGS__)

namespace sample {

struct Failure : std::runtime_error {
    using runtime_error::runtime_error;
};

class Play {
public:
    using Where = std::source_location;
    using Vec2 = engine::Vec2;
    using Vec3 = engine::Vec3;
    static constexpr std::int64_t player01 = 10001;

    struct Options {
        game::Display* display;  // somebody watches: every frame is drawn, at its pace
        std::string pictures;    // the folder for those of the stations; empty: none are drawn
        int width, height;       // of the pictures
        bool chinese;            // for the pictures only: what doesn't come true is logged, and the walk goes on
        double late;             // the server answers so many seconds late
    };
    static inline Options options{nullptr, "", 1280, 720, false, 0};

    Play();  // the application is about to show its first picture
    virtual ~Play();
    void signIn(std::int64_t account = player01, Where = Where::current());  // the short way into the city

    // ---- the server. It has no thread of its own here: read and change it freely.
    LocalServer& server();
    Player& player(std::int64_t account = player01);  // what it knows; set it up before signIn()
    // What nobody asked for. The client has it when this returns.
    template <class Ack> void receive(const Ack& message) { receiveText(wire::Serialize(message)); }
    void receiveText(std::string_view message);
    template <class Request> std::vector<Request> sent() {  // all of this kind so far
        std::vector<Request> all;
        for (const std::string& payload : sentPayloads(Request::wireType.id))
            wire::Deserialize(all.emplace_back(), payload);
        return all;
    }

    // ---- time, in the player's seconds
    void frames(int count = 1);
    void seconds(double time);
    void until(const std::function<bool()>& condition, double within = 20, std::string_view what = "what it waits for",
               Where = Where::current());

    // ---- hands. Each waits until its target can be reached and has come to rest.
    void tap(const Target& target, Where = Where::current());
    void hold(const Target& target, double time = 1, Where = Where::current());
    void drag(const Target& from, const Target& to, Where = Where::current());
    void swipe(const Target& from, Vec2 by, Where = Where::current());  // in the layouts' units, y up
    void type(const Target& input, std::string_view text, Where = Where::current());
    void confirm(Where = Where::current());  // answers the question on the screen with yes
    // The same step by step, for what is seen meanwhile.
    void press(const Target& target, Where = Where::current());
    void moveTo(const Target& target, Where = Where::current());
    void release();

    // ---- eyes
    template <class W> W* opened() const { return dynamic_cast<W*>(opened(W::kind)); }  // none unless it is open now
    template <class W> W& window(Where where = Where::current()) {                      // waits until it is open
        return dynamic_cast<W&>(window(W::kind, where));
    }
    // The same by name, for who needs no more of a window: each edit in its header then costs one build less.
    game::MyWindow* opened(std::string_view window) const;
    game::MyWindow& window(std::string_view name, Where = Where::current());
    bool sees(std::string_view text) const;  // some label on the screen holds it
    bool seesNotice(int id) const;           // its longest stretch without a placeholder
    bool canTap(const Target& target) const { return target.pixel().has_value(); }

    // ---- stations. Each keeps a picture, and fails on an error in the log, a text or notice without a row, and a
    // label that still shows a placeholder.
    void station(std::string_view name, Where = Where::current());   // when windows have slid in
    void snapshot(std::string_view name, Where = Where::current());  // this very frame
    template <class W> W& station(std::string_view name, Where where = Where::current()) {
        return dynamic_cast<W&>(station(W::kind, name, where));
    }
    game::MyWindow& station(std::string_view window, std::string_view name, Where = Where::current());
    void check(Where = Where::current());  // the same without a picture
    void allowError(std::string part);     // lines that hold this are part of the story
    const engine::LogCapture& log() const;

    void must(bool holds, std::string_view what, Where = Where::current());
    template <class A, class B>
    void mustEqual(const A& value, const B& wanted, std::string_view what, Where where = Where::current()) {
        if constexpr (std::is_integral_v<A> && std::is_integral_v<B>) {
            if (std::cmp_equal(value + 0, wanted + 0)) return;
        } else if (value == wanted) {
            return;
        }
        disappoint(engine::join(what, " is ", printed(value), ", not ", printed(wanted)), where);
    }
    [[noreturn]] void fail(std::string_view why, Where = Where::current());

    // Random taps, then random taps between random answers of every type. Nothing is checked but that it goes on.
    void stray(unsigned seed);

private:
    template <class T> static std::string printed(const T& value) {
        std::ostringstream text;
        if constexpr (std::is_enum_v<T>)
            text << static_cast<long long>(value);
        else if constexpr (requires { text << value; })
            text << value;
        else
            text << "something else";
        return text.str();
    }
    void disappoint(std::string_view why, Where where);
    Vec2 aim(const Target& target, Where where);
    std::optional<Vec2> restingPlace(const Target& target);
    void moveFinger(Vec2 to);
    void exchange();
    void awaitAnswers();
    std::vector<std::string> sentPayloads(std::string_view id);
    void keepPicture(std::string_view name);

    struct Inside;
    std::unique_ptr<Inside> inside_;
};

}  // namespace sample
