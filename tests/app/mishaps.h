// What may befall a player at any moment of a walk, and what must be true afterwards.
#pragma once
#include <gtest/gtest.h>

#include <functional>
#include <random>
#include <set>
#include <string>
#include <vector>

#include "core/event_bus.h"
#include "sample/walks/support/walk.h"

namespace game {

// The tests KIND.NAME: a third of the walks has one in the normal run. With a seed all have, and other luck.
struct MishapTests {
    const char* kind;
    const char* seed;  // KIND_SEED, if it is set
    unsigned factor, third;

    unsigned luck(std::string_view walk) const;
    template <class Test> void registerAll() const {
        for (const auto& [name, make] : sample::Walk::all())
            if (seed || luck(name) % 3 == third)
                testing::RegisterTest(kind, name.c_str(), nullptr, nullptr, __FILE__, __LINE__,
                                      [name = name] { return new Test(name); });
    }
};

// Plays the walk until `due` says so, which is asked before every frame. The mishap then takes the place of the story's
// rest, while all that the story holds is still there. False: the story ended first.
bool Interrupt(sample::Walk& walk, const std::function<bool()>& due, const std::function<void()>& mishap);

class Line;

// Plays the walk to its end, and lets something come between at one of its stations at which the player is free. `wish`
// names its number, or "all"; without one the dice choose.
struct Stop {
    sample::Walk& walk;
    Line& line;
};
// Thrown by what comes between: it wasn't worth it, the walk begins again and the dice choose anew.
struct OnceMore {};
void StopOnTheWay(const std::string& walk, const char* wish, std::mt19937& dice,
                  const std::function<void(const Stop&)>& between, bool alsoInFights = false);

// The connection of a Play, seen from the server's end, between two frames.
class Line {
public:
    explicit Line(sample::Play& play);

    bool isSignedIn() const { return signedIn_ && session(); }
    // The ids of the requests that the server hasn't read yet. Heartbeats and pings don't count.
    std::vector<std::string> underWay() const;
    bool carries(std::string_view id) const;

    enum class Loss { Requests, Answers, Confirmation };  // the last: only the answer to a ping
    void cut(Loss loss);
    void swallow();        // what is under way, and nobody is told
    void awaitRestored();  // signed in again, and the screen is the player's

private:
    sample::Session* session() const;
    std::string unread(int flags) const;

    sample::Play& play_;
    bool signedIn_ = false;
    EventListener events_;
};

// They belong to no mode, so nothing follows their end.
bool StagesItsOwnBattles(std::string_view walk);
void GiveUpBattle(sample::Play& play);  // if there is one
void TapAnything(sample::Play& play, std::mt19937& dice);
void QuickTap(sample::Play& play, engine::Vec2 at);      // waits for nothing; twice is a double tap
std::optional<engine::Vec2> WayOut(std::mt19937& dice);  // one of the buttons that lead back to where one came from
bool IsLoading(const sample::Play& play);

// ---- where he is, and back there
std::string ShortPath(const engine::Object* node);
bool IsAside(const MyWindow& window);  // passes by itself, or belongs to what lies above it
std::set<std::string> OpenViews();     // the other windows, and the stage
bool IsWayOut(const engine::Object& node);
void Settle(sample::Play& play);  // until nothing loads any more
// Closes these windows, from the top, as a player tries it.
void Leave(sample::Play& play, const std::function<bool(const MyWindow&)>& windows);

void Pause(double seconds);  // in the background no frame runs

// What a player meets who signs in to the city.
struct Welcome {
    static Welcome OnFreshClient();
    static Welcome AfterSignOut(sample::Play& play);  // of whoever plays now

    std::multiset<std::string> facts;
    std::string differenceTo(const Welcome& other) const;  // empty: none
};

}  // namespace game
