/*
 * Plays clips on an object and the parts below it. Once a frame the world's Clips step calls
 * advanceAll, and each working player moves its weights and times on, tells the object's
 * components about the events it passed, and then poses the parts. The states hold all that play,
 * crossFade and stop change; those calls only set values, and the pose follows in the next
 * advance.
 */
#include "engine/scene/clips.h"

#include "engine/base/clock.h"
#include "engine/scene/inside.h"

namespace engine {

DEFINE_COMPONENT(ClipPlayer)

namespace {

struct ClipStep {
    ClipStep() {
        world().onStep(World::Step::Clips, [] { ClipPlayer::advanceAll(clock().deltaTime()); });
    }
};

struct Fired {
    std::shared_ptr<const Clip> clip;  // keeps the event alive while it is handled
    // Points into clip->events, so it is valid only as long as clip is held.
    const ClipEvent* event;
};

// Those in (from, to], or [to, from) on the way back; with what stands right at the start of the clip or of the way
// back.
void collectEvents(const std::shared_ptr<const Clip>& clip, float from, float to, std::vector<Fired>& into) {
    if (to >= from) {
        // The start is left out because the move before has already reported it: with events at 0,
        // 0.5 and 1, going from 0 to 0.5 gives the first two and going on to 1 only the last.
        for (const ClipEvent& event : clip->events)
            if ((event.time > from || (event.time == 0 && from == 0)) && event.time <= to)
                into.push_back({clip, &event});
    } else {
        for (auto event = clip->events.rbegin(); event != clip->events.rend(); ++event)
            if ((event->time < from || from >= clip->length) && event->time >= to) into.push_back({clip, &*event});
    }
}

void advance(ClipState& state, float seconds, std::vector<Fired>& fired) {
    // A looping clip of length 0 would never use up its step, and the loop below wouldn't end.
    const float length = std::max(state.length(), 0.001f);
    const float step = seconds * state.speed;
    if (step == 0) return;
    const float target = state.time + step;
    if (state.loops()) {
        // Goes from edge to edge, so that events on both sides of the seam are found. With length
        // 2, time 1.5 and a step of 1, it first reaches 2 with 0.5 left, wraps to 0 and stops at
        // 0.5.
        for (float left = step; left != 0;) {
            const float edge = left > 0 ? length : 0;
            const float next = left > 0 ? std::min(state.time + left, edge) : std::max(state.time + left, edge);
            collectEvents(state.clip, state.time, next, fired);
            left = next == edge ? left - (next - state.time) : 0;
            // Forward the edge is length and the time wraps to 0; backward the edge is 0 and it
            // wraps to length.
            state.time = next == edge ? length - edge : next;
            if (std::abs(left) < 1e-5f) left = 0;
        }
        return;
    }
    const float end = step > 0 ? length : 0;
    const bool ends = step > 0 ? target >= end : target <= end;
    collectEvents(state.clip, state.time, ends ? end : target, fired);
    // Stays at the end it reached, so that the last pose can still be shown.
    state.time = ends ? end : target;
    if (ends) state.enabled = false;
}

template <class T, class Mix> T sample(const ClipTrack& track, const std::vector<T>& keys, float time, Mix mix) {
    // Times and keys may differ in number; only pairs count.
    const std::size_t count = std::min(track.times.size(), keys.size());
    // Finds the first key later than time. The key before it is at or before time, so the two
    // times differ and the division below is never by zero. With keys at 0, 1 and 3 and time 2,
    // the mix is (2 - 1) / (3 - 1) = 0.5.
    const auto after = std::upper_bound(track.times.begin(), track.times.begin() + std::ptrdiff_t(count), time);
    const std::size_t next = std::size_t(after - track.times.begin());
    if (next == 0) return keys.front();
    if (next >= count) return keys[count ? count - 1 : 0];
    const float from = track.times[next - 1], to = track.times[next];
    return mix(keys[next - 1], keys[next], (time - from) / (to - from));
}

void pose(const ClipTrack& track, Object& part, float time, float weight) {
    const auto mix = [](Vec3 a, Vec3 b, float t) { return glm::mix(a, b, t); };
    const auto turn = [](Quat a, Quat b, float t) { return glm::slerp(a, b, t); };
    // A channel without keys is left as it stands. The others move from the part's present value
    // toward the clip's by weight: 1 replaces it, 0.25 goes a quarter of the way.
    if (!track.positions.empty())
        part.setLocalPosition(mix(part.localPosition(), sample(track, track.positions, time, mix), weight));
    if (!track.rotations.empty())
        part.setLocalRotation(turn(part.localRotation(), sample(track, track.rotations, time, turn), weight));
    if (!track.scales.empty())
        part.setLocalScale(mix(part.localScale(), sample(track, track.scales, time, mix), weight));
}

}  // namespace

ClipPlayer::ClipPlayer(const ClipPlayer& other)
    : Listed(other), playAutomatically(other.playAutomatically), defaultClip(other.defaultClip) {
    // Only clips and names are carried over. Times, weights and found parts start afresh, as those
    // parts belong to the other player's object.
    for (const auto& one : other.states_) addClip(one->clip, one->name);
}

void ClipPlayer::addClip(std::shared_ptr<const Clip> clip, std::string name) {
    if (!clip) return;
    if (name.empty()) name = clip->name;
    if (defaultClip.empty()) defaultClip = name;
    // A clip under a known name replaces the old one in the same state, so pointers handed out by
    // state() stay valid.
    ClipState* same = state(name);
    if (!same) same = states_.emplace_back(std::make_unique<ClipState>()).get();
    *same = {};
    same->name = std::move(name);
    same->clip = std::move(clip);
}

ClipState* ClipPlayer::state(std::string_view name) {
    for (const auto& one : states_)
        if (one->name == name) return one.get();
    return nullptr;
}

bool ClipPlayer::has(std::string_view name) const {
    return std::any_of(states_.begin(), states_.end(), [name](const auto& one) { return one->name == name; });
}

// From where it stands, so that a caller may set the time first; one that played to its end begins anew.
static void begin(ClipState& state) {
    // Only forward play is wound back. To play backward, a caller puts the time at the clip's
    // length first.
    if (!state.enabled && state.speed > 0 && state.time >= state.length()) state.time = 0;
    state.enabled = true;
}

// Stops and rewinds the others and ends any fade. A clip that is already playing goes on and
// doesn't start again.
bool ClipPlayer::play(std::string_view name) {
    ClipState* chosen = state(name.empty() ? defaultClip : name);
    if (!chosen) return false;
    for (const auto& one : states_)
        if (one.get() != chosen) {
            one->enabled = false;
            one->time = 0;
        }
    begin(*chosen);
    chosen->weight = 1;
    chosen->fading = 0;
    return true;
}

bool ClipPlayer::crossFade(std::string_view name, float seconds) {
    // With nothing to fade from it is a plain play. Only on this way does an empty name mean the
    // default clip.
    if (seconds <= 0 || !isPlaying()) return play(name);
    ClipState* chosen = state(name);
    if (!chosen) return false;
    for (const auto& one : states_)
        if (one.get() != chosen && one->enabled) one->fading = -1 / seconds;
    // One that is still playing keeps its weight: called back at 0.4 while fading out, it rises
    // from there without a jump.
    if (!chosen->enabled) chosen->weight = 0;
    begin(*chosen);
    // Weight gained a second: a fade over 0.25 seconds gives 4.
    chosen->fading = 1 / seconds;
    return true;
}

void ClipPlayer::stop() {
    for (const auto& one : states_) stop(one->name);
}

void ClipPlayer::stop(std::string_view name) {
    if (ClipState* chosen = state(name)) {
        chosen->enabled = false;
        chosen->time = 0;
    }
}

void ClipPlayer::rewind(std::string_view name) {
    for (const auto& one : states_)
        if (name.empty() || one->name == name) one->time = 0;
}

bool ClipPlayer::isPlaying() const {
    return std::any_of(states_.begin(), states_.end(), [](const auto& one) { return one->enabled; });
}

bool ClipPlayer::isPlaying(std::string_view name) const {
    return std::any_of(states_.begin(), states_.end(),
                       [name](const auto& one) { return one->enabled && one->name == name; });
}

void ClipPlayer::onEnabled() {
    Listed::onEnabled();
    world().part<ClipStep>();
    if (playAutomatically && !isPlaying()) play();
}

void ClipPlayer::advanceAll(float seconds) {
    // Copied as handles, since an event's listener may add or remove players during the loop.
    const std::vector<Handle<ClipPlayer>> players(all().begin(), all().end());
    for (const auto& one : players)
        if (one && one->working()) one->advance(seconds);
}

void ClipPlayer::advance(float seconds) {
    // Events are gathered first and sent after the loop, because a listener may call play or
    // addClip and change states_ under it.
    std::vector<Fired> fired;
    std::vector<ClipState*> ended;
    for (const auto& one : states_) {
        if (!one->enabled) continue;
        one->weight = std::clamp(one->weight + one->fading * seconds, 0.f, 1.f);
        engine::advance(*one, seconds, fired);
        if (!one->enabled) ended.push_back(one.get());
        if (one->fading < 0 && one->weight <= 0) stop(one->name);
    }

    const Handle<ClipPlayer> still = this;
    for (const auto& [clip, event] : fired) {
        const std::vector<Handle<Component>> listeners(object().components().begin(), object().components().end());
        for (const auto& one : listeners)
            if (one) guarded(*one, "clip event", [&] { one->onClipEvent(*event); });
        // A listener may have destroyed this player; from here on its members must not be touched.
        if (!still) return;
    }

    // Gathered only now, so that what the listeners started or stopped counts in this frame.
    std::vector<ClipState*> shown;
    for (const auto& one : states_)
        if (one->enabled) shown.push_back(one.get());
    // When nothing plays any more, the clips that ended just now are posed once at their end;
    // otherwise the last keys might never be shown.
    pose(shown.empty() ? ended : shown);
}

void ClipPlayer::pose(std::vector<ClipState*> shown) {
    // A clip that fades in is laid over those that were there before.
    std::stable_sort(shown.begin(), shown.end(), [](const auto* a, const auto* b) { return a->fading < b->fading; });
    // The first state is laid down in full and the rest are mixed over it: one fading out and one
    // fading in at 0.25 give three quarters of the old pose and one quarter of the new.
    for (std::size_t i = 0; i < shown.size(); ++i) {
        ClipState& one = *shown[i];
        one.parts.resize(one.clip->tracks.size());
        for (std::size_t at = 0; at < one.parts.size(); ++at) {
            const ClipTrack& track = one.clip->tracks[at];
            // Found parts are remembered; one that is missing is looked for again each time. An
            // empty path means the player's own object.
            if (!one.parts[at]) one.parts[at] = track.path.empty() ? &object() : object().find(track.path);
            if (Object* part = one.parts[at]) engine::pose(track, *part, one.time, i ? one.weight : 1);
        }
    }
}

}  // namespace engine
