// A model's look under a condition, and the way back to its own.
#pragma once
#include <vector>

#include "engine/scene/visuals.h"

namespace game {

// The numbers stand in the buff table.
enum class RendererState {
    Normal = 0,
    Transparent = 1,
    OutLight = 2,
    Posion = 3,
    Fire = 4,
    Ice = 5,
    Petrified = 6,
    Die = 7,
    DieNotMove = 8,
    Clone = 9,
};

class ActorRendererHelper {
public:
    explicit ActorRendererHelper(const std::vector<engine::Handle<engine::MeshRenderer>>& renderers);

    // The looks in which a fighter holds still.
    static constexpr bool IsFreezeState(RendererState state) {
        return state == RendererState::Ice || state == RendererState::Petrified || state == RendererState::DieNotMove;
    }

    RendererState State() const { return mState; }
    void ChangeBaseState(RendererState state);
    void OverWriteState(RendererState state);  // wins over the base state, unless it is Normal
    void Clear();

private:
    struct MaterialUnit {
        std::shared_ptr<engine::Material> mat;
        engine::Material backup;
        void Show(RendererState state);
    };
    void RefreshState();

    RendererState mState = RendererState::Normal, mOverwriteState = RendererState::Normal;
    RendererState shown_ = RendererState::Normal;
    std::vector<MaterialUnit> units;  // those whose shader can be exchanged
};

}  // namespace game
