// Opens resource packages for their users and closes them when the last one lets go. What a package depends on is
// opened with it.
//     bundle_ = BundleLoadHelper::GetInst().LoadBundle("uiatlas/icons", *this);
//     if (bundle_->bundle) ... bundle_->bundle->texture("gold") ...
#pragma once
#include <map>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/package.h"

namespace game {

// Holding is by name: two holders of one name are one.
struct IBundleRefHolder {
    virtual ~IBundleRefHolder() = default;
    virtual std::string GetHoldName() const = 0;
};

struct BundleRef {
    enum class UnLoadType {
        AllClear = 0,   // blanks the pictures and ends the sounds that came from the package
        BundleOnly = 1  // what was made from it lives on
    };
    std::string bundleName;
    std::unique_ptr<engine::Package> bundle;  // none: it can't be opened, or was closed
    std::set<std::string> refs;               // the packages it depends on
    std::set<std::string> reverseRefs;        // who holds it: holders, and packages that depend on it
    bool waitClear = false;                   // the last one to let go closes it with AllClear
};

class BundleLoadHelper {
public:
    static BundleLoadHelper& GetInst();

    // Never none, but its `bundle` may be.
    std::shared_ptr<BundleRef> LoadBundle(const std::string& name, const IBundleRefHolder& holder);
    std::shared_ptr<BundleRef> CheckLoadBundle(const std::string& name, const IBundleRefHolder& holder);  // or none
    // One asset of a package that need not stay open. None: there is no such package or asset.
    std::optional<std::string> ReadAsset(const std::string& package, std::string_view asset) const;
    bool HasBundleFile(const std::string& name) const;
    void UnLoadRef(const std::shared_ptr<BundleRef>& bundle, const IBundleRefHolder& holder,
                   BundleRef::UnLoadType type);

    // A scene's package has no holder: it is closed as soon as the scene has been built.
    std::shared_ptr<BundleRef> PreLoadScene(std::string_view scene);
    void UnLoadScene(const std::shared_ptr<BundleRef>& bundle);
    // Builds a scene of an open package, for World::setSceneSource.
    std::function<void()> SceneBuilder(std::string_view scene) const;

    // What depends on what is read again when it is next asked for: a download may have changed it.
    void ForgetManifest() { mManifest.reset(); }
    std::vector<std::string> GetDependencies(const std::string& name);  // direct and indirect

    std::string DumpDebugInfo() const;

private:
    BundleLoadHelper() = default;
    std::shared_ptr<BundleRef> find(const std::string& name);
    std::shared_ptr<BundleRef> load(const std::string& name);
    void readManifest();
    void close(const std::string& name, BundleRef::UnLoadType type);

    std::map<std::string, std::shared_ptr<BundleRef>> mTab;
    std::optional<std::map<std::string, std::vector<std::string>>> mManifest;
};

}  // namespace game
