/*
 * Plays one clip request at a time on a ClipPlayer and reports its end through the request's
 * finish callback. live_ holds the request until its clip has run out, or it is replaced, stopped
 * or dropped; checkFinish looks for the end in each update and on the player's AnimComplete event.
 * Clips that the player lacks are fetched through the Actor on first use. TryDoFinish empties
 * live_ before calling out, so a callback may start the next clip.
 */
#include "figures/actor_animation.h"

#include "figures/actor.h"

namespace game {

DEFINE_COMPONENT(ActorAnimation)

ActorAnimation& ActorAnimation::Create(engine::ClipPlayer& player, Actor& model) {
    auto& made = player.object().getOrAdd<ActorAnimation>();
    made.mAnimation = &player;
    made.mActor = &model;
    made.SetIdleName(IDLE_DEFAULT_NAME);
    return made;
}

void ActorAnimation::PlayAnimation(PlayAnimInfo info) {
    while (live_) TryDoFinish(true);  // who is told may play something itself
    live_ = std::move(info);
    engine::ClipState* state = CheckClipExist(live_->name);
    // The request stays live, so the next checkFinish finds nothing playing and ends it with
    // cancelled false.
    if (!state) return;
    state->speed = live_->speed;
    state->wrap = live_->warp;
    if (state->wrap == engine::WrapMode::Once) state->time = 0;
    // A backward clip at time 0 has nothing left to play, so it starts from its end: at 1.2 for a
    // clip of length 1.2. Once has just been rewound to 0 and therefore takes this path too.
    if (state->speed < 0 && state->time == 0) state->time = state->length();
    if (live_->crossFade)
        mAnimation->crossFade(state->name);
    else
        mAnimation->play(state->name);
}

void ActorAnimation::Stop() {
    if (live_) mAnimation->stop(live_->name);
    TryDoFinish(true);
}

void ActorAnimation::StopAll() {
    // Stops before telling, here and in Stop, so that a clip started by the finish callback isn't
    // stopped with the old one.
    mAnimation->stop();
    TryDoFinish(true);
}

void ActorAnimation::ClearAnimCallback(std::string_view name) {
    // With the request gone, a Once clip no longer leads back to the idle clip either, and
    // CurrAnimation gives the idle name.
    if (live_ && live_->name == name) live_.reset();
}

void ActorAnimation::Clear() {
    live_.reset();
    mAnimation->stop();
    bIdleFreeze = false;
    mIdleName = IDLE_DEFAULT_NAME;
}

void ActorAnimation::TryDoFinish(bool cancelled) {
    const std::optional<PlayAnimInfo> ended = std::exchange(live_, std::nullopt);
    if (ended && ended->finishTrigger) ended->finishTrigger(cancelled);
}

void ActorAnimation::checkFinish() {
    if (!live_ || IsPlayAnim(live_->name)) return;
    // The idle clip starts before the callback, so a clip that the callback plays replaces it and
    // not the reverse.
    if (live_->warp == engine::WrapMode::Once && !bIdleFreeze) mAnimation->play(mIdleName);
    TryDoFinish(false);
}

void ActorAnimation::onClipEvent(const engine::ClipEvent& event) {
    if (event.operation == "AnimComplete") return checkFinish();
    if (event.operation != "EventTrigger" || !live_ || !live_->eventTrigger) return;
    const AnimEvent tell = live_->eventTrigger;  // it may replace the request
    tell(event.text);
}

engine::ClipState* ActorAnimation::CheckClipExist(const std::string& name) {
    // A name that the package doesn't have is remembered, so it is asked for once and not on every
    // call.
    if (!mAnimation->has(name) && !name.empty() && !emptyAnimName.contains(name)) {
        if (auto clip = static_cast<Actor&>(*mActor).LoadAnimClip(name))
            mAnimation->addClip(std::move(clip), name);
        else if (!static_cast<Actor&>(*mActor).PrefabName.empty())
            emptyAnimName.insert(name);
    }
    return mAnimation->state(name);
}

bool ActorAnimation::HasAnim(const std::string& name) { return CheckClipExist(name); }
bool ActorAnimation::IsPlayAnim(std::string_view name) const { return mAnimation->isPlaying(name); }

float ActorAnimation::GetAnimClipTime(const std::string& name) {
    const engine::ClipState* state = CheckClipExist(name);
    return state ? state->length() : 0;
}

void ActorAnimation::UpdateAnimSpeed(std::string_view name, float speed) {
    if (engine::ClipState* state = mAnimation->state(name)) state->speed = speed;
}

void ActorAnimation::SetIdleName(const std::string& name) {
    mIdleName = name;
    // checkFinish plays the idle clip by name without setting a wrap mode, so looping is set here.
    if (engine::ClipState* state = CheckClipExist(name)) state->wrap = engine::WrapMode::Loop;
}

}  // namespace game
