// What may befall a player at any moment of a walk, and what must be true afterwards.
#pragma once
#include <functional>
#include <random>
#include <set>
#include <string>
#include <vector>

#include "core/event_bus.h"
#include "sample/walks/support/walk.h"

namespace game {

// Plays the walk until `due` says so, which is asked before every frame. The mishap then takes the place of the story's
// rest, while all that the story holds is still there. False: the story ended first.
bool Interrupt(sample::Walk& walk, const std::function<bool()>& due, const std::function<void()>& mishap);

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

void Pause(double seconds);  // in the background no frame runs

// What a player meets who signs in to the city.
struct Welcome {
    static Welcome OnFreshClient();
    static Welcome AfterSignOut(sample::Play& play);  // of whoever plays now

    std::multiset<std::string> facts;
    std::string differenceTo(const Welcome& other) const;  // empty: none
};

}  // namespace game
