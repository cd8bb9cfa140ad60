#include "content/ui_res_pool.h"

#include <nlohmann/json.hpp>

#include "content/cells.h"
#include "core/logging.h"
#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/scene/world.h"
#include "engine/ui/sprite.h"

namespace game {

UIResPool& UIResPool::GetInst() { return engine::world().part<UIResPool>(); }

engine::Package* UIResPool::hold(const std::string& package) {
    Held& held = mBundleHold[package];
    // Another holder of the same name may have closed it.
    if (!held.bundle || !held.bundle->bundle) held = {BundleLoadHelper::GetInst().LoadBundle(package, *this), {}};
    if (held.bundle->bundle) return held.bundle->bundle.get();
    mBundleHold.erase(package);
    return nullptr;
}
void UIResPool::letGo(const std::string& package) {
    const auto found = mBundleHold.find(package);
    if (found == mBundleHold.end()) return;
    BundleLoadHelper::GetInst().UnLoadRef(found->second.bundle, *this, BundleRef::UnLoadType::AllClear);
    mBundleHold.erase(found);
}

std::shared_ptr<UIResRef> UIResPool::load(const std::string& package, const std::string& name) {
    auto ref = std::make_shared<UIResRef>();
    if (engine::Package* from = hold(package)) {
        ref->bundleName = package;
        ref->LoadObj = from->object(name);
        mBundleHold[package].refs.push_back(ref);
    }
    return ref;
}
std::shared_ptr<UIResRef> UIResPool::LoadUITemplate(const std::string& name) {
    return load("uiprefab/" + lowerCase(name), name);
}
std::shared_ptr<UIResRef> UIResPool::LoadTutorialPartsTemplate(const std::string& name) {
    return load("uiprefab/tutorialparts/" + lowerCase(name), name);
}
bool UIResPool::Release(const std::shared_ptr<UIResRef>& ref) {
    const auto held = ref ? mBundleHold.find(ref->bundleName) : mBundleHold.end();
    if (held == mBundleHold.end() || !std::erase(held->second.refs, ref)) return false;
    if (held->second.refs.empty()) letGo(ref->bundleName);
    return true;
}

std::shared_ptr<engine::Texture> UIResPool::GetUITexture(const std::string& name) {
    engine::Package* package = hold("uitexure/" + lowerCase(name));
    if (!package) return nullptr;
    auto texture = package->texture(name);
    if (!texture) Debuger::LogError("load texture null error.");
    return texture;
}
void UIResPool::UnloadTexture(const std::shared_ptr<engine::Texture>& texture) {
    if (texture) letGo("uitexure/" + lowerCase(texture->name));
}
void UIResPool::UnloadTexture(const engine::ui::Picture* widget) {
    if (widget) UnloadTexture(widget->texture());
}

void UIResPool::GetUIAtlas(const std::string& name, const std::function<void(engine::Package&)>& onComplete) {
    engine::Package* package = hold(AtlasPackage(name));
    if (package && onComplete) onComplete(*package);
}

std::string UIResPool::AtlasPackage(std::string_view atlas) {
    return "uiatlas/" + lowerCase(atlas.empty() ? "common" : atlas);
}

// {"frame": [left, bottom, right, top]}
UIResPool::Borders UIResPool::readBorders(const engine::Package& atlas) {
    Borders all;
    try {
        const auto sprites = engine::readJson(atlas.bytes("borders").value_or("{}"));
        for (const auto& [sprite, side] : sprites.items())
            all[sprite] = {side.at(0).get<float>(), side.at(1).get<float>(), side.at(2).get<float>(),
                           side.at(3).get<float>()};
    } catch (const nlohmann::json::exception& problem) {
        engine::error(atlas.name(), "/borders is damaged: ", problem.what());
    }
    return all;
}

std::optional<engine::ui::SpritePicture> UIResPool::Sprite(std::string_view atlas, std::string_view name) {
    const std::string package = AtlasPackage(atlas);
    engine::Package* pictures = BundleLoadHelper::GetInst().HasBundleFile(package) ? hold(package) : nullptr;
    const auto picture = pictures ? pictures->texture(name) : nullptr;
    if (!picture) return std::nullopt;
    std::optional<Borders>& borders = mBundleHold[package].borders;
    if (!borders) borders = readBorders(*pictures);
    const auto border = borders->find(name);
    return engine::ui::spriteOf(picture, border == borders->end() ? engine::Vec4(0) : border->second);
}

void UIResPool::ForgetAtlases() {
    engine::ui::forgetSprites();
    for (auto held = mBundleHold.begin(); held != mBundleHold.end();)
        if (const std::string package = held++->first; package.starts_with("uiatlas/")) letGo(package);
}

std::string UIResPool::DumpDebugInfo() const {
    const std::string line = "================= ui res pool ref===================\n";
    std::string text = line;
    for (const auto& [package, held] : mBundleHold)
        text += engine::join(package, " has ref count:", held.refs.size(), "\n");
    return text + line;
}

}  // namespace game
