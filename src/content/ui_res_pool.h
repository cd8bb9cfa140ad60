// Window templates, atlases and full-screen pictures by name. A package is closed when its last user lets go.
#pragma once
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "content/bundle_load_helper.h"
#include "engine/ui/atlas.h"

namespace engine::ui {
class Picture;
}

namespace game {

struct UIResRef {
    std::string bundleName;                  // empty: there is no such package
    engine::Handle<engine::Object> LoadObj;  // a template, for copy()
};

class UIResPool final : public IBundleRefHolder {
public:
    static UIResPool& GetInst();

    // Never none, but its template may be.
    std::shared_ptr<UIResRef> LoadUITemplate(const std::string& name);
    std::shared_ptr<UIResRef> LoadTutorialPartsTemplate(const std::string& name);
    bool Release(const std::shared_ptr<UIResRef>& ref);  // false: it was released before, or never loaded

    // Stays loaded until it is unloaded. That blanks it wherever it is shown.
    std::shared_ptr<engine::Texture> GetUITexture(const std::string& name);
    void UnloadTexture(const engine::ui::Picture* widget);
    void UnloadTexture(const std::shared_ptr<engine::Texture>& texture);

    // An atlas is a package with a picture for each sprite.
    void GetUIAtlas(const std::string& name, const std::function<void(engine::Package& atlas)>& onComplete);
    static std::string AtlasPackage(std::string_view atlas);  // sprites that name no atlas are in "common"
    // With the border for slicing that the atlas's entry "borders" gives it. None: no atlas has it.
    std::optional<engine::ui::SpritePicture> Sprite(std::string_view atlas, std::string_view name);
    void ForgetAtlases();  // a download may have changed them

    std::string DumpDebugInfo() const;
    std::string GetHoldName() const override { return "UIRESPOOL"; }

private:
    using Borders = std::map<std::string, engine::Vec4, std::less<>>;
    struct Held {
        std::shared_ptr<BundleRef> bundle;
        std::vector<std::shared_ptr<UIResRef>> refs;
        std::optional<Borders> borders;  // read with an atlas's first sprite
    };
    engine::Package* hold(const std::string& package);
    static Borders readBorders(const engine::Package& atlas);
    void letGo(const std::string& package);
    std::shared_ptr<UIResRef> load(const std::string& package, const std::string& name);
    std::map<std::string, Held> mBundleHold;
};

}  // namespace game
