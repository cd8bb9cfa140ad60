// Hands out the preview sets, and lights them while windows show them.
//     PreviewUtils::Instance().WindowActiveLight(*this, true);   // in OnRegisterEvent; false in OnUnRegisterEvent
#pragma once
#include <optional>
#include <set>
#include <string>

#include "engine/scene/component.h"

namespace game {

class Preview;
struct ModelData;

class PreviewUtils {
public:
    static PreviewUtils& Instance();

    // None: there is no such set.
    Preview* GetPreview(const std::string& path);
    Preview* PreviewActor(const std::string& path, const ModelData& model, float scale);
    Preview* PreviewFormation(int width, int height);
    void Recycle(Preview* preview);

    // The light is on as long as one window wants it.
    void WindowActiveLight(const engine::Component& window, bool active, bool tavernLight = false);
    // For what is no window. InActiveLight: from the stage's light to that of previews; ActiveLight: back, which waits
    // for the windows that bring their own unless it is forced.
    void InActiveLight(bool tavernLight = false);
    void ActiveLight(bool force = false);
    bool CheckOpenLight() const { return bool(goLight); }
    engine::Handle<engine::Object> goLight;

private:
    struct Ambient {
        engine::Color sky, ground;
        engine::Handle<engine::Object> scene;  // ends with the scene that had this light
    };
    engine::Object& root();
    void restoreStageLight();

    engine::Handle<engine::Object> root_;
    std::vector<engine::Handle<Preview>> mCurPreview;
    std::set<std::string, std::less<>> dicActiveLight;  // by class
    std::optional<Ambient> Stage_Color;
};

}  // namespace game
