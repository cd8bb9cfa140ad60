// What a model plays: one request at a time, which ends exactly once, and an idle clip to come back to.
#pragma once
#include <functional>
#include <optional>
#include <set>
#include <string>

#include "engine/scene/clips.h"

namespace game {

class Actor;

using AnimEvent = std::function<void(const std::string& text)>;  // a moment that the clip marks, such as the hit
using AnimFinish = std::function<void(bool cancelled)>;

struct PlayAnimInfo {
    std::string name;
    float speed = 1;  // below 0: backwards
    bool crossFade = false;
    engine::WrapMode warp = engine::WrapMode::Clip;  // Once: back to the idle clip afterwards
    AnimEvent eventTrigger{};
    AnimFinish finishTrigger{};  // of a clip that doesn't exist: in the next frame
};

// Stands beside the model's clip player, whose events it hears.
class ActorAnimation : public engine::Component {
public:
    DECLARE_COMPONENT(ActorAnimation)
    static constexpr const char* IDLE_DEFAULT_NAME = "stand";
    static ActorAnimation& Create(engine::ClipPlayer& player, Actor& model);

    void PlayAnimation(PlayAnimInfo info);
    void Stop();
    void StopAll();
    void ClearAnimCallback(std::string_view name);  // the clip plays on, and nobody hears of it

    bool HasAnim(const std::string& name);
    bool IsPlayAnim(std::string_view name) const;
    float GetAnimClipTime(const std::string& name);  // 0: no such clip
    void UpdateAnimSpeed(std::string_view name, float speed);
    const std::string& CurrAnimation() const { return live_ ? live_->name : mIdleName; }

    const std::string& IdleAnimation() const { return mIdleName; }
    void SetIdleName(const std::string& name);
    bool GetFreeze() const { return bIdleFreeze; }  // a clip that has ended keeps its last pose
    void SetFreeze(bool freeze) { bIdleFreeze = freeze; }
    void Clear();  // for the pool: tells nobody

    void onUpdate() override { checkFinish(); }
    void onClipEvent(const engine::ClipEvent& event) override;

private:
    engine::ClipState* CheckClipExist(const std::string& name);
    void checkFinish();
    void TryDoFinish(bool cancelled);

    std::string mIdleName = IDLE_DEFAULT_NAME;
    engine::Handle<engine::ClipPlayer> mAnimation;
    engine::Handle<engine::Component> mActor;
    std::optional<PlayAnimInfo> live_;
    bool bIdleFreeze = false;
    std::set<std::string> emptyAnimName;  // asked for in vain
};

}  // namespace game
