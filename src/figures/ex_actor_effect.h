// Looks that follow the stacks of a buff.
#pragma once
#include <memory>

namespace game {

class Actor;

class ExActorEffect {
public:
    // The numbers stand in the buff table. Shenjian: divine swords on the back; dianqiu: electric balls that circle.
    enum class EffectType { None = 0, Shenjian = 1, dianqiu = 2 };
    static std::unique_ptr<ExActorEffect> CreateExEffect(EffectType type, Actor& model);  // none: no such type

    virtual ~ExActorEffect() = default;
    virtual void SetParam(int stacks) = 0;
    void Clear() { SetParam(0); }
};

}  // namespace game
