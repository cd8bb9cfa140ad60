// A tap is meant for what the player saw when he decided on it. It doesn't count where something else has come to lie a
// moment before: anywhere if that came by itself, and at the spot of his own tap if that has brought it.
// Whoever taps on quickly means the same again: "close" through several windows, once he must have seen the next one.
// What looks otherwise waits until he has paused.
// What opens, closes or begins to stand for another thing says so here. Windows and the cells of lists do; the button
// that was tapped last is watched, and stands for another thing when its words change.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/ui/fwd.h"

namespace engine::ui {

inline constexpr float toNotice = 0.25f, toRead = 0.5f;  // seconds

// The node, with all in it, opens or stands for another thing than before.
void standsForAnother(Node& node, float seconds = toNotice);
// The button that is being tapped does what it says. The second tap of a double one doesn't do it again; who taps more
// often wants it more often.
void acts(Node& button);
// What it did shows only now, so he may have tapped on because he saw nothing.
void showsLate(Node& button);
// It is about to vanish, and with it the cover of what lies below.
void uncovers(Node& node);

// For tests: the next touch is aimed at what lies there now, however new.
void lookFirst();

// The touches' own part. Places are local units of the layer.
class Unseen {
public:
    Unseen();
    // Asked at the press: the finger finds what it was meant for. None: the scene.
    bool isMeant(const Node* under, Vec2 at);
    // Asked at the click: the node may have changed in between.
    bool hasChanged(const Node& node, Vec2 at, double pressedAt) const;
    void lifted(Node* under, Vec2 at, bool tapped);

private:
    friend void standsForAnother(Node& node, float seconds);
    friend void acts(Node& button);
    friend void showsLate(Node& button);
    friend void uncovers(Node& node);
    friend void lookFirst();

    struct Look {
        Look() = default;
        explicit Look(const Node* node);
        bool operator==(const Look&) const = default;
        std::string picture, words;
    };
    struct Moment {
        double until;
        std::optional<Vec2> spot;  // it matters only there: the player himself has caused the change
        bool holds(Vec2 at, double time) const;
    };
    Moment moment(float seconds) const;
    void forgetPast();
    void watch();
    bool isStillThere(const Node* under) const;
    struct Renewed {
        Handle<Node> node;
        Moment moment;
    };
    struct Uncovered {
        Rect box;
        int depth;  // of the panel that is gone
        Moment moment;
    };
    std::vector<Renewed> renewed_;
    std::vector<Uncovered> uncovered_;
    Handle<Node> acted_;  // since he began to tap there

    struct {
        Handle<Node> node;
        Look look;  // none: nothing else means the same
        bool onScene = false;
        bool renewed = false;  // it stands for another thing since
        int taps = 0;          // one quickly after the other; 0: it was no tap
        Vec2 at{0};
        double lift = -10, time = -10;  // of that, and of the latest tap there that didn't count
    } last_;                            // lift of a finger
};
Unseen& unseen();

}  // namespace engine::ui
