/*
 * Gives a model the look of a condition by rewriting its materials in place, and its own look back
 * from copies. The constructor keeps a copy of each material whose shader is known.
 * ChangeBaseState, OverWriteState and Clear set the states and leave the rest to RefreshState,
 * which picks the look to show and has MaterialUnit::Show write it into the materials that the
 * renderers share.
 */
#include "figures/actor_renderer_helper.h"

#include "content/particle_pool.h"

namespace game {

namespace {

// Only these families can take the shaders of the conditions.
bool isKnownShader(const std::string& shader) {
    return shader.starts_with("Unlit/") || shader.find("Diffuse") != shader.npos ||
           shader.find("Toony Colors") != shader.npos;
}

const char* materialOf(RendererState state) {
    switch (state) {
        case RendererState::Normal: break;
        case RendererState::Transparent: return "buff_Transparent";
        case RendererState::OutLight: return "buff_OutLight";
        case RendererState::Posion: return "buff_Hit_Poison";
        case RendererState::Fire: return "buff_Hit_Fire";
        case RendererState::Ice: return "buff_Hit_Ice";
        case RendererState::Petrified: return "buff_Hit_Petrify";
        case RendererState::Die:
        case RendererState::DieNotMove: return "buff_Die";
        case RendererState::Clone: return "buff_Hit_Fenshen";
    }
    return nullptr;
}

}  // namespace

ActorRendererHelper::ActorRendererHelper(const std::vector<engine::Handle<engine::MeshRenderer>>& renderers) {
    for (engine::MeshRenderer* renderer : renderers) {
        if (!renderer) continue;
        for (const auto& material : renderer->materials())
            if (material && isKnownShader(material->shader)) units.push_back({material, *material});
    }
}

void ActorRendererHelper::ChangeBaseState(RendererState state) {
    mState = state;
    RefreshState();
}

void ActorRendererHelper::OverWriteState(RendererState state) {
    mOverwriteState = state;
    RefreshState();
}

void ActorRendererHelper::Clear() {
    mState = mOverwriteState = RendererState::Normal;
    RefreshState();
}

void ActorRendererHelper::RefreshState() {
    const RendererState state = mOverwriteState != RendererState::Normal ? mOverwriteState : mState;
    // Storing and comparing in one step leaves the materials alone while the visible look stays
    // the same: under an overwriting Ice, a base change from Normal to Fire writes nothing.
    if (std::exchange(shown_, state) == state) return;
    for (MaterialUnit& unit : units) unit.Show(state);
}

// Starting from the backup keeps looks from piling up: OutLight after Transparent carries no
// _AmbientColor over.
void ActorRendererHelper::MaterialUnit::Show(RendererState state) {
    *mat = backup;
    const char* name = materialOf(state);
    const auto status = name ? ParticlePool::Instance().GetMaterial(name) : nullptr;
    // Normal has no material name, so for it the restored backup is the final look.
    if (!status) return;
    if (state != RendererState::Transparent && state != RendererState::OutLight) {
        *mat = *status;
        return;
    }
    // These two keep the model's own settings; what only their shader knows comes with it.
    mat->shader = status->shader;
    mat->renderQueue = status->renderQueue;
    // insert skips keys that exist, so the model's own colours win over those of the condition.
    mat->colors.insert(status->colors.begin(), status->colors.end());
    if (state == RendererState::Transparent) mat->colors["_AmbientColor"] = {1, 1, 1, 0.3f};
}

}  // namespace game
