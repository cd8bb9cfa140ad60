// The clips of a layout's node.
#include <algorithm>
#include <glm/gtc/quaternion.hpp>
#include <nlohmann/json.hpp>

#include "engine/scene/clips.h"
#include "engine/ui/layout_json.h"

namespace engine::ui {

namespace {

// "times" is the one key a track must have: without it at() throws, and readLayout() gives up the
// whole layout. A missing "at", "scale" or "turn" leaves that list empty.
ClipTrack readTrack(const nlohmann::json& from) {
    const auto keys = [&from](const char* kind) { return from.value(kind, nlohmann::json::array()); };
    ClipTrack track;
    track.path = from.value("path", "");
    track.times = from.at("times").get<std::vector<float>>();
    for (const auto& at : keys("at")) track.positions.emplace_back(at.at(0).get<float>(), at.at(1).get<float>(), 0);
    // One number scales all three axes, a pair leaves the depth at 1: 2 gives (2, 2, 2), [2, 1]
    // gives (2, 1, 1).
    for (const auto& scale : keys("scale"))
        track.scales.push_back(scale.is_number() ? Vec3(scale.get<float>())
                                                 : Vec3(scale.at(0).get<float>(), scale.at(1).get<float>(), 1));
    for (const auto& degrees : keys("turn"))
        track.rotations.push_back(glm::angleAxis(glm::radians(degrees.get<float>()), Vec3(0, 0, 1)));
    return track;
}

std::shared_ptr<Clip> readClip(const nlohmann::json& from) {
    auto clip = std::make_shared<Clip>();
    clip->name = from.value("name", "");
    clip->length = from.value("length", 1.0f);
    clip->wrap = from.value("loop", false) ? WrapMode::Loop : WrapMode::Once;
    // An event outside the clip is moved to its nearer end: in a clip of length 1, a time of 1.4
    // becomes 1.
    for (const auto& event : from.value("events", nlohmann::json::array()))
        clip->events.push_back({std::clamp(event.at("time").get<float>(), 0.0f, clip->length), event.at("name"),
                                event.value("text", ""), event.value("number", 0.0f)});
    // Stable, so events of the same time keep the order of the file. "clipEnd" is appended after
    // sorting and so comes last, even behind an event at the very end.
    std::ranges::stable_sort(clip->events, {}, &ClipEvent::time);
    clip->events.push_back({clip->length, "clipEnd", clip->name, 0});
    for (const auto& track : from.value("tracks", nlohmann::json::array())) clip->tracks.push_back(readTrack(track));
    return clip;
}

}  // namespace

// With "clips" alone nothing starts until one of them has "play"; with several of those the last
// becomes the default. A "clip" beside them keeps the automatic start on.
void addClips(const nlohmann::json& from, Node& node) {
    if (from.contains("clip")) node.getOrAdd<ClipPlayer>().addClip(readClip(from["clip"]));
    if (!from.contains("clips")) return;
    auto& player = node.getOrAdd<ClipPlayer>();
    player.playAutomatically = from.contains("clip");
    for (const auto& one : from["clips"]) {
        player.addClip(readClip(one));
        if (!one.value("play", false)) continue;
        player.playAutomatically = true;
        player.defaultClip = one.value("name", "");
    }
}

// Looks at the clips that the player already has, so addClips() must have run for the node before.
bool raisedByClip(const Node& node, std::string_view event) {
    if (event == "clipEnd") return true;
    const auto* player = node.get<ClipPlayer>();
    return player && std::ranges::any_of(player->states(), [event](const auto& state) {
               return std::ranges::count(state->clip->events, event, &ClipEvent::operation) > 0;
           });
}

}  // namespace engine::ui
