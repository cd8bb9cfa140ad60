// Scene objects that are used again: idle ones wait by path under a hidden root.
//     Object* marker = SceneObjectPool::Instance().GetObject("Prefabs/arrow");
//     PoolCtrl::Revert(marker);        // knows the pool it came from
#pragma once
#include <deque>
#include <functional>
#include <list>
#include <map>
#include <string>

#include "content/bundle_load_helper.h"
#include "engine/base/signal.h"

namespace game {

// New objects are copies of the template in the path's package, whose name is the path in lower case; the template's is
// the part behind the last "/".
class ObjectPool : public IBundleRefHolder {
public:
    // An idle object of that path, or a new one; of the given template, if there is one. None: there is no such
    // content.
    engine::Object* GetObject(const std::string& path, const engine::Object* original = nullptr);
    // The check destroys idle objects when there are too many.
    void RevertObject(const std::string& path, engine::Object* object, bool checkLimit = true);

    struct PoolNode {
        std::string path;
        std::deque<engine::Handle<engine::Object>> idle;  // some may have been destroyed meanwhile
    };
    const std::list<PoolNode>& nodes() const { return mList; }  // in the order they were made
    void ReleaseNode(const std::string& path);                  // destroys its idle objects
    void ClearPool();
    int nowNum() const { return nowNum_; }  // idle objects

protected:
    // `name` is the pool's class; the packages not used for longest are let go when there are more than the limit.
    ObjectPool(std::string name, std::size_t bundleLimit);

    virtual engine::Object* OnCreateObject(const std::string& path, const engine::Object* original);
    virtual void OnResumeObject(engine::Object& object) = 0;
    virtual void OnRevertObject(engine::Object& object) = 0;
    virtual void UpdatePool() {}  // before an object is given back with the check
    virtual void OnBundleClosed(const std::string& /*name*/) {}
    virtual std::string BundlePath(const std::string& path) const;

    static constexpr int limitNum = 20;
    void limitIdle();  // destroys whole groups, oldest first, until fewer than limitNum are idle
    void releaseWhere(const std::function<bool(const std::string& path)>& unwanted);
    void RemovePool(const std::string& bundle);  // destroys the idle objects that came from this package
    void CheckBundleLimited();
    bool holdsPackage(const std::string& path) const { return mBundleTab.contains(BundlePath(path)); }
    engine::Package* package(const std::string& path);  // opened when needed; none, with an error, when it can't be
    engine::Object& CacheRoot();

private:
    PoolNode& GetPoolNode(const std::string& path);
    void release(PoolNode& node);
    void forgetPackages();

    struct ObjBundleRef {
        std::shared_ptr<BundleRef> bundleRef;
        double touchTime;  // game time of its last use
    };
    std::string name_;
    std::size_t bundleLimit_;
    std::list<PoolNode> mList;
    std::map<std::string, ObjBundleRef> mBundleTab;
    engine::Handle<engine::Object> root_;
    int nowNum_ = 0;
    engine::Subscription updates_;
};

namespace PoolCtrl {
void Revert(engine::Object* object);  // nothing when no pool gave it out
}

// Effects, markers, name plates, preview props.
class SceneObjectPool final : public ObjectPool {
public:
    SceneObjectPool() : ObjectPool("SceneObjectPool", 10) {}
    static SceneObjectPool& Instance();
    std::string GetHoldName() const override { return "SCENEOBJECTPOOL"; }

private:
    void OnResumeObject(engine::Object& object) override;
    void OnRevertObject(engine::Object& object) override;
    void UpdatePool() override;
    std::string BundlePath(const std::string& path) const override;
};

}  // namespace game
