#include "content/object_pool.h"

#include "content/asset_loader.h"
#include "content/cells.h"
#include "core/logging.h"
#include "engine/base/clock.h"
#include "engine/scene/clips.h"
#include "engine/scene/world.h"

namespace game {
namespace {

// Stands on every object that a pool has given out.
struct PoolRecord : engine::Component {
    COMPONENT(PoolRecord)
    ObjectPool* pool = nullptr;
    std::string path;
};

}  // namespace

ObjectPool::ObjectPool(std::string name, std::size_t bundleLimit)
    : name_(std::move(name)),
      bundleLimit_(bundleLimit),
      updates_(AssetLoader::actionUpdated.add([this] { forgetPackages(); })) {}

engine::Object& ObjectPool::CacheRoot() {
    if (!root_) {
        engine::Object& made = engine::create(name_ + "cacheRoot");
        made.setActive(false);
        engine::surviveSceneChange(made);
        root_ = &made;
    }
    return *root_;
}

ObjectPool::PoolNode& ObjectPool::GetPoolNode(const std::string& path) {
    for (PoolNode& node : mList)
        if (node.path == path) return node;
    return mList.emplace_back(PoolNode{path, {}});
}

engine::Object* ObjectPool::GetObject(const std::string& path, const engine::Object* original) {
    const auto bundle = mBundleTab.find(BundlePath(path));
    if (bundle != mBundleTab.end()) bundle->second.touchTime = engine::clock().time();

    engine::Object* object = nullptr;
    for (auto& idle = GetPoolNode(path).idle; !object && !idle.empty(); --nowNum_) {
        object = idle.front();
        idle.pop_front();
    }
    if (object) {
        OnResumeObject(*object);
    } else if (object = OnCreateObject(path, original); !object) {
        Debuger::LogError("can not create _name = " + path);
        return nullptr;
    }
    auto& record = object->getOrAdd<PoolRecord>();
    record.pool = this;
    record.path = path;
    return object;
}

void ObjectPool::RevertObject(const std::string& path, engine::Object* object, bool checkLimit) {
    if (!object) return;
    OnRevertObject(*object);
    if (auto* record = object->get<PoolRecord>()) record->pool = nullptr;
    const auto waits = [&] {
        const auto& idle = GetPoolNode(path).idle;
        return std::find(idle.begin(), idle.end(), engine::Handle<engine::Object>(object)) != idle.end();
    };
    if (waits()) return;
    if (checkLimit) UpdatePool();
    GetPoolNode(path).idle.push_back(object);
    ++nowNum_;
}

void ObjectPool::release(PoolNode& node) {
    if (!node.idle.empty()) Debuger::Log("release res node:" + node.path, engine::Color{1, 0, 0, 1});
    nowNum_ -= int(node.idle.size());
    for (const auto& object : node.idle) engine::destroy(object);
    node.idle.clear();
}
void ObjectPool::ReleaseNode(const std::string& path) { release(GetPoolNode(path)); }
void ObjectPool::ClearPool() {
    for (PoolNode& node : mList) release(node);
    mList.clear();
}
void ObjectPool::limitIdle() {
    for (PoolNode& node : mList)
        if (nowNum_ >= limitNum) release(node);
}

void ObjectPool::releaseWhere(const std::function<bool(const std::string& path)>& unwanted) {
    for (PoolNode& node : mList)
        if (unwanted(node.path)) release(node);
}
void ObjectPool::RemovePool(const std::string& bundle) {
    releaseWhere([&](const std::string& path) { return BundlePath(path) == bundle; });
}

std::string ObjectPool::BundlePath(const std::string& path) const { return lowerCase(path); }

engine::Package* ObjectPool::package(const std::string& path) {
    const std::string key = BundlePath(path);
    auto found = mBundleTab.find(key);
    if (found == mBundleTab.end()) {
        auto bundle = BundleLoadHelper::GetInst().LoadBundle(key, *this);
        if (!bundle->bundle) {
            Debuger::LogError("not load bundle :" + key);
            return nullptr;
        }
        found = mBundleTab.emplace(key, ObjBundleRef{std::move(bundle), engine::clock().time()}).first;
    }
    return found->second.bundleRef->bundle.get();
}

engine::Object* ObjectPool::OnCreateObject(const std::string& path, const engine::Object* original) {
    if (!original) {
        engine::Package* from = package(path);
        if (!from) return nullptr;
        original = from->object(path.substr(path.rfind('/') + 1));
    }
    if (original) return &engine::copy(*original);
    Debuger::LogError("Can not find the _path = " + path);
    return nullptr;
}

void ObjectPool::CheckBundleLimited() {
    while (mBundleTab.size() > bundleLimit_) {
        const auto oldest = std::min_element(mBundleTab.begin(), mBundleTab.end(), [](const auto& a, const auto& b) {
            return a.second.touchTime < b.second.touchTime;
        });
        if (engine::clock().time() - oldest->second.touchTime <= 1) return;
        BundleLoadHelper::GetInst().UnLoadRef(oldest->second.bundleRef, *this, BundleRef::UnLoadType::BundleOnly);
        OnBundleClosed(mBundleTab.extract(oldest).key());
    }
}

void ObjectPool::forgetPackages() {
    ClearPool();
    for (const auto& [name, held] : std::exchange(mBundleTab, {}))
        BundleLoadHelper::GetInst().UnLoadRef(held.bundleRef, *this, BundleRef::UnLoadType::BundleOnly);
}

void PoolCtrl::Revert(engine::Object* object) {
    const PoolRecord* record = object ? object->get<PoolRecord>() : nullptr;
    if (record && record->pool) record->pool->RevertObject(std::string(record->path), object);
}

// ---- plain scene objects

SceneObjectPool& SceneObjectPool::Instance() { return engine::world().part<SceneObjectPool>(); }

void SceneObjectPool::OnResumeObject(engine::Object& object) {
    object.setParent(nullptr);
    object.setActive(true);
}
void SceneObjectPool::OnRevertObject(engine::Object& object) {
    object.setActive(true);
    object.setParent(&CacheRoot());
    object.resetLocal();
    std::vector<engine::ClipPlayer*> players;
    object.collect(players, true);
    for (engine::ClipPlayer* player : players) player->setEnabled(true);
    CheckBundleLimited();
}
void SceneObjectPool::UpdatePool() {
    limitIdle();
    CheckBundleLimited();
}
std::string SceneObjectPool::BundlePath(const std::string& path) const {
    return path.starts_with("Preview") ? "preview/actor_preview" : lowerCase(path);
}

}  // namespace game
