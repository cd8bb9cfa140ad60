// Small helpers that scenes and templates carry for their own pictures, letters and materials.
#pragma once
#include <string>
#include <vector>

#include "engine/scene/component.h"

namespace engine {
class MeshRenderer;
struct Material;
}  // namespace engine

namespace game {

// Gives the label beside it its font, and goes.
struct FontRecord : engine::Component {
    DECLARE_COMPONENT(FontRecord)
    VALUE(std::string, mFontName, "")
    void onCreated() override;
};

// Blanks the picture beside it when its object ends.
struct UITextureUnload : engine::Component {
    DECLARE_COMPONENT(UITextureUnload)
    void onDestroyed() override;
};

// Lets water flow as fast as the game runs.
struct WaterSetTimeScale : engine::Component {
    DECLARE_COMPONENT(WaterSetTimeScale)
    void onStarted() override;
    void onUpdate() override;

private:
    std::shared_ptr<engine::Material> mat;  // none: what it stands on is no water
    float mLastTimeScale = 1;
};

// Shows which material is drawn when.
struct RenderQueueView : engine::Component {
    DECLARE_COMPONENT(RenderQueueView)
    struct RenderMat {
        std::shared_ptr<engine::Material> mat;
        int renderqueue;
    };
    struct RenderQueueItem {
        engine::Handle<engine::MeshRenderer> renderer;
        std::vector<RenderMat> rendermats;
    };
    std::vector<RenderQueueItem> renderQueues;
    void ResetRenderQueue();
};

// Names that templates note down for those who edit them.
struct AtlasRecord : engine::Component {
    DECLARE_COMPONENT(AtlasRecord)
    VALUE(std::string, mAtlasName, "")
    VALUE(std::string, mControlType, "")
};
struct TextureRecord : engine::Component {
    DECLARE_COMPONENT(TextureRecord)
    VALUE(std::string, mTextureName, "")
};

}  // namespace game
