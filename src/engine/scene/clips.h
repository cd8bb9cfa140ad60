// Named motions of an object and its children: time, events and poses, the same with and without a screen.
#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/visuals.h"

namespace engine {

// The numbers stand in content.
enum class WrapMode { Clip = 0, Once = 1, Loop = 2 };

struct ClipEvent {
    float time = 0;
    std::string operation, text;
    float number = 0;
};

// Keys of one child. An empty list leaves that part of its place alone; one key holds it.
struct ClipTrack {
    std::string path;  // below the player's object; empty: the object itself
    std::vector<float> times;
    std::vector<Vec3> positions, scales;
    std::vector<Quat> rotations;
};

struct Clip {
    std::string name;
    float length = 1;
    WrapMode wrap = WrapMode::Once;
    std::vector<ClipEvent> events;  // by time
    std::vector<ClipTrack> tracks;
};

struct ClipState {
    std::string name;
    std::shared_ptr<const Clip> clip;
    float time = 0, speed = 1;  // a speed of 0 holds it, and it still counts as playing; below 0 it runs to the start
    WrapMode wrap = WrapMode::Clip;
    bool enabled = false;               // plays
    float weight = 1, fading = 0;       // fading: weight a second
    std::vector<Handle<Object>> parts;  // one a track, found when first posed
    float length() const { return clip->length; }
    bool loops() const { return (wrap == WrapMode::Clip ? clip->wrap : wrap) == WrapMode::Loop; }
};

class ClipPlayer : public Listed<ClipPlayer> {
public:
    DECLARE_COMPONENT(ClipPlayer)
    static constexpr bool plainData = true;
    ClipPlayer() = default;
    ClipPlayer(const ClipPlayer& other);  // has the clips, plays nothing yet
    bool playAutomatically = true;        // the default clip, whenever the player starts working
    std::string defaultClip;              // the first one added, unless set

    void addClip(std::shared_ptr<const Clip> clip, std::string name = {});
    ClipState* state(std::string_view name);  // none: no such clip
    bool has(std::string_view name) const;
    const std::vector<std::unique_ptr<ClipState>>& states() const { return states_; }

    // Stops all others at once. No name: the default clip. False when there is no such clip.
    bool play(std::string_view name = {});
    bool crossFade(std::string_view name, float seconds = 0.3f);
    void stop();
    void stop(std::string_view name);
    void rewind(std::string_view name = {});
    // A clip that ended doesn't play and keeps its last pose.
    bool isPlaying() const;
    bool isPlaying(std::string_view name) const;

    void onEnabled() override;
    static void advanceAll(float seconds);  // fires every event passed, in order, then sets the poses

private:
    void advance(float seconds);
    void pose(std::vector<ClipState*> shown);
    std::vector<std::unique_ptr<ClipState>> states_;
};

}  // namespace engine
