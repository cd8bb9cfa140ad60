// Where an effect stands: on a fighter's model, or on the screen. The numbers stand in the effect table.
#pragma once

namespace game {

enum class EffectPlace {
    bottom = 0,
    center = 1,
    top = 2,
    shoot = 3,
    weapon = 4,
    ui = 5,
    fullscreen = 6,
    Zcenter = 7,
    screenUI = 8,
};
enum class ActorPlace { bottom = 0, center = 1, top = 2, shoot = 3, ui = 4, weapon = 5 };  // points of a model
enum class EffectRotation { World = 0, Actor = 1, Point = 2, Formation = 3, OtherDir = 4, OtherForward = 5 };
enum class EffectAttach { NoAttach = 0, Actor = 1, Point = 2 };

namespace GameUtils {

constexpr bool IsActorEffect(EffectPlace place) { return place <= EffectPlace::ui; }
constexpr bool IsOtherTargetRotation(EffectRotation rotation) { return rotation >= EffectRotation::OtherDir; }
constexpr ActorPlace Effect2ActorPlace(EffectPlace place) {
    switch (place) {
        case EffectPlace::center: return ActorPlace::center;
        case EffectPlace::top: return ActorPlace::top;
        case EffectPlace::shoot: return ActorPlace::shoot;
        case EffectPlace::weapon: return ActorPlace::weapon;
        case EffectPlace::ui: return ActorPlace::ui;
        default: return ActorPlace::bottom;
    }
}

}  // namespace GameUtils

}  // namespace game
