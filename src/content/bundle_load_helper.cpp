#include "content/bundle_load_helper.h"

#include <filesystem>

#include "content/asset_loader.h"
#include "content/cells.h"
#include "engine/assets/files.h"

namespace game {
namespace {

std::unique_ptr<engine::Package> open(const std::string& name) {
    auto package = AssetLoader::IsLocalFile(name) ? engine::openApplicationPackage(name)
                                                  : engine::openPackage(AssetConst::CACHE_FILE_ROOT() + name, name);
    return package ? std::move(package) : engine::standInPackage(name);
}

}  // namespace

BundleLoadHelper& BundleLoadHelper::GetInst() {
    static BundleLoadHelper one;
    return one;
}

std::shared_ptr<BundleRef> BundleLoadHelper::find(const std::string& name) {
    auto& found = mTab[name];
    if (!found) {
        found = std::make_shared<BundleRef>();
        found->bundleName = name;
    }
    return found;
}

std::shared_ptr<BundleRef> BundleLoadHelper::load(const std::string& name) {
    const auto main = find(name);
    for (const std::string& needed : GetDependencies(name)) {
        const auto one = find(needed);
        one->reverseRefs.insert(name);
        main->refs.insert(needed);
        if (!one->bundle) one->bundle = open(needed);
    }
    if (!main->bundle) main->bundle = open(name);
    return main;
}

std::shared_ptr<BundleRef> BundleLoadHelper::LoadBundle(const std::string& name, const IBundleRefHolder& holder) {
    auto loaded = load(name);
    if (loaded->bundle) loaded->reverseRefs.insert(holder.GetHoldName());
    return loaded;
}
std::shared_ptr<BundleRef> BundleLoadHelper::CheckLoadBundle(const std::string& name, const IBundleRefHolder& holder) {
    return HasBundleFile(name) ? LoadBundle(name, holder) : nullptr;
}

std::optional<std::string> BundleLoadHelper::ReadAsset(const std::string& package, std::string_view asset) const {
    const auto opened = open(package);
    return opened ? opened->bytes(asset) : std::nullopt;
}

bool BundleLoadHelper::HasBundleFile(const std::string& name) const {
    const auto found = mTab.find(name);
    if (found != mTab.end() && found->second->bundle) return true;
    if (AssetLoader::IsLocalFile(name) ? engine::hasApplicationFile(name)
                                       : std::filesystem::exists(AssetConst::CACHE_FILE_ROOT() + name))
        return true;
    return engine::standInPackage(name) != nullptr;
}

void BundleLoadHelper::UnLoadRef(const std::shared_ptr<BundleRef>& bundle, const IBundleRefHolder& holder,
                                 BundleRef::UnLoadType type) {
    if (!bundle) return;
    bundle->reverseRefs.erase(holder.GetHoldName());
    close(bundle->bundleName, type);
}

void BundleLoadHelper::close(const std::string& name, BundleRef::UnLoadType type) {
    const auto found = mTab.find(name);
    if (found == mTab.end()) return;
    const auto bundle = found->second;
    if (!bundle->reverseRefs.empty()) {
        if (type == BundleRef::UnLoadType::AllClear) bundle->waitClear = true;
        return;
    }
    for (const std::string& needed : bundle->refs) {
        const auto one = mTab.find(needed);
        if (one == mTab.end()) continue;
        one->second->reverseRefs.erase(name);
        if (one->second->reverseRefs.empty()) close(needed, type);
    }
    if (bundle->bundle && (bundle->waitClear || type == BundleRef::UnLoadType::AllClear))
        bundle->bundle->destroyLoaded();
    bundle->bundle.reset();
    mTab.erase(name);
}

std::shared_ptr<BundleRef> BundleLoadHelper::PreLoadScene(std::string_view scene) {
    return load("scene/" + lowerCase(scene));
}
void BundleLoadHelper::UnLoadScene(const std::shared_ptr<BundleRef>& bundle) {
    if (bundle) close(bundle->bundleName, BundleRef::UnLoadType::BundleOnly);
}
std::function<void()> BundleLoadHelper::SceneBuilder(std::string_view scene) const {
    const auto found = mTab.find("scene/" + lowerCase(scene));
    return found != mTab.end() && found->second->bundle ? found->second->bundle->scene(scene) : nullptr;
}

// A line a package: its name, then a tab and the packages it needs, joined by ",".
void BundleLoadHelper::readManifest() {
    mManifest.emplace();
    const auto package = open("vortal");
    const std::string text = package ? package->bytes("dependencies").value_or("") : "";
    for (const std::string_view line : split(text, '\n')) {
        const auto parts = split(line, '\t');
        if (parts.size() == 2) (*mManifest)[std::string(parts[0])] = texts(parts[1], ',');
    }
}

std::vector<std::string> BundleLoadHelper::GetDependencies(const std::string& name) {
    if (!mManifest) readManifest();
    std::vector<std::string> all{name};
    for (std::size_t at = 0; at < all.size(); ++at) {
        const auto found = mManifest->find(all[at]);
        if (found == mManifest->end()) continue;
        for (const std::string& needed : found->second)
            if (std::find(all.begin(), all.end(), needed) == all.end()) all.push_back(needed);
    }
    all.erase(all.begin());
    return all;
}

std::string BundleLoadHelper::DumpDebugInfo() const {
    std::string text(66, '=');
    text += "\n";
    for (const auto& [name, bundle] : mTab) {
        text += "\n=======" + name + "\n\t refs:";
        for (const std::string& one : bundle->refs) text += one + "|";
        text += "\n\t reverseRefs:";
        for (const std::string& one : bundle->reverseRefs) text += one + "|";
        text += "\n";
    }
    return text;
}

}  // namespace game
