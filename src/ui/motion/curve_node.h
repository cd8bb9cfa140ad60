// One step of an animation: a tween or something done by code. Its followers start together when it has ended.
#pragma once
#include <memory>
#include <vector>

#include "ui/motion/tween_param.h"

namespace game {

class CurveNode : public TweenParam, public engine::Tracked {
public:
    enum class CurveRestore { ToStar = 0, ToEnd = 1 };
    using Animation = std::function<void(Done)>;  // calls back when it has ended
    using Restore = std::function<void(CurveRestore)>;

    bool active = true;  // an inactive step ends at once; its followers play all the same
    Animation animationCallback;
    Restore animationRestore;
    std::vector<std::unique_ptr<CurveNode>> nextTweenNode;

    void Play(Done callback);  // with all that follow
    void PlayNextNode(Done callback);
    void ResetToEnd() { reset(CurveRestore::ToEnd); }  // this step and its direct followers, without a word
    void ResetToStar() { reset(CurveRestore::ToStar); }

    // Calls back once, when all have ended. False, within the call, when there are none.
    static bool PlayAll(const std::vector<std::unique_ptr<CurveNode>>& nodes, const Done& callback);

private:
    void reset(CurveRestore to);
    void jump(CurveRestore to) const;
};

}  // namespace game
