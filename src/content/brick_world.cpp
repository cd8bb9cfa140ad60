/*
 * Holds the layout of a brick level in mGridTab and the objects built for it in mCreateTab, both
 * keyed by grid position. Init reads the layout from the grids strings, then findCells ties
 * objects already under worldRoot to their cells. ModifyBrick and RotateBrick change the layout
 * first and then call build, which brings the floor brick of that one cell in line. Without a
 * ResCollection build does nothing, and only the layout changes.
 */
#include "content/brick_world.h"

#include "content/cells.h"
#include "core/logging.h"
#include "engine/base/log.h"

namespace game {

DEFINE_COMPONENT(BrickWorld)
namespace {

engine::Object* find(const std::map<std::string, engine::Handle<engine::Object>>& all, const std::string& name) {
    const auto found = all.find(name);
    return found == all.end() ? nullptr : found->second.get();
}
std::string cellName(BrickWorld::GridPos at) { return engine::join("grid$$", at.first, "$$", at.second); }

}  // namespace

engine::Object* BrickWorldResCollection::GetBrickTemplate(const std::string& brick) const {
    return find(BrickRes, brick);
}
engine::Object* BrickWorldResCollection::GetDecoTemplate(const std::string& deco) const { return find(DecoRes, deco); }

void BrickWorld::Init() {
    // A second call changes nothing, so edits are not overwritten by the stored strings.
    if (std::exchange(ready_, true)) return;
    for (std::size_t i = 0; i < grids().size(); ++i) {
        const auto parts = split(grids()[i], ',');
        const auto numbers = ints(grids()[i]);
        if (parts.size() < 4 || numbers.size() < 3) continue;
        const auto direction = [](std::string_view text) {
            return text == "1" ? 1 : text == "2" ? 2 : text == "3" ? 3 : 0;
        };
        BrickGirdData cell{{std::string(parts[2]), direction(parts[3])}, {}};
        // Decorations follow in pairs from the fifth part on; a last name without its direction is
        // dropped.
        for (std::size_t at = 4; at + 1 < parts.size(); at += 2)
            cell.DecoList.push_back({std::string(parts[at]), direction(parts[at + 1])});
        // emplace keeps the first cell at a position; a later duplicate is only logged.
        if (!mGridTab.emplace(GridPos{numbers[0], numbers[1]}, std::move(cell)).second)
            Debuger::LogError(engine::join("index error:", i, "   pos:", numbers[0], ",", numbers[1]));
    }
    findCells();
}

// The objects that were built before the scene was stored.
void BrickWorld::findCells() {
    for (engine::Object* cell : worldRoot().children()) {
        // The name, such as grid$$3$$4 from cellName, carries the position. Objects that are
        // inactive or have no stored cell are left alone.
        const auto parts = split(cell->name(), '$');
        const auto at = parts.size() == 3 ? ints(engine::join(parts[1], ",", parts[2])) : std::vector<int>();
        const auto stored = at.size() == 2 ? mGridTab.find({at[0], at[1]}) : mGridTab.end();
        if (!cell->active() || stored == mGridTab.end()) continue;
        const std::string& brick = stored->second.FloorBrick.ResName;
        // Recorded as if built from the present collection, so that the next build of an unchanged
        // cell keeps its brick instead of copying a new one.
        mCreateTab[stored->first] = {cell, cell->find(brick), ResCollection ? ResCollection->name : "", brick};
    }
}

engine::Object& BrickWorld::worldRoot() {
    engine::Object* root = object().find("worldRoot");
    if (!root) {
        root = &engine::create("worldRoot", &object());
        root->resetLocal();
    }
    return *root;
}

BrickWorld::GridPos BrickWorld::GetMapPos(Vec3 world) const {
    const Vec3 local = object().toLocal(world);
    // Cells are centred on whole numbers: a local x of 2.4 gives 2, and -1.6 gives -2.
    return {int(std::lround(local.x)), int(std::lround(local.z))};
}
bool BrickWorld::TryGetMapPos(Vec3 world, GridPos& at) const {
    // The position is set even when the answer is false. Both edges count, so a MapSizeX of 50
    // allows -50 to 50.
    at = GetMapPos(world);
    return std::abs(at.first) <= MapSizeX && std::abs(at.second) <= MapSizeY;
}
engine::Vec3 BrickWorld::GetWorldPos(int x, int y) const { return object().toWorld({x, 0, y}); }
engine::Vec3 BrickWorld::GetWorldSizeToLocal(Vec3 size) const { return object().toWorld(size) - object().position(); }
engine::Quat BrickWorld::DirToRotation(int direction) {
    // Direction 3 turns by 270 degrees, 4 is back at 0, and a negative one counts as 0.
    return engine::fromEuler({0, direction > 0 ? float(direction % 4 * 90) : 0.f, 0});
}

void BrickWorld::ModifyBrick(int x, int y, const std::string& brick, int direction) {
    if (x > MapSizeX || y > MapSizeY) return;
    mGridTab[{x, y}].FloorBrick = {brick, direction};
    build({x, y});
}
void BrickWorld::DelBrick(int x, int y) {
    const auto found = mGridTab.find({x, y});
    if (found == mGridTab.end()) return;
    if (!found->second.DecoList.empty()) {
        // The empty name makes build remove the brick but keep the cell's root.
        found->second.FloorBrick.ResName.clear();
        return build({x, y});
    }
    mGridTab.erase(found);
    engine::destroy(mCreateTab[{x, y}].gridRoot);
    mCreateTab.erase({x, y});
}
void BrickWorld::RotateBrick(int x, int y, int direction) {
    const auto found = mGridTab.find({x, y});
    if (x > MapSizeX || y > MapSizeY || found == mGridTab.end()) return;
    found->second.FloorBrick.ResDir = direction;
    build({x, y});
}
void BrickWorld::Rebuild() {
    for (const auto& [at, cell] : mGridTab) build(at);
}
void BrickWorld::ClearWorldMesh() {
    engine::destroy(&worldRoot());
    mCreateTab.clear();
}

void BrickWorld::build(GridPos at) {
    if (!ResCollection) return;
    const ElementData& floor = mGridTab[at].FloorBrick;
    CreateGrid& cell = mCreateTab[at];
    if (!cell.gridRoot) {
        cell.gridRoot = &engine::create(cellName(at), &worldRoot());
        cell.gridRoot->resetLocal();
        cell.gridRoot->setLocalPosition(GetWorldPos(at.first, at.second));
    }
    // Equal names mean that the right brick stands already, so a mere turn makes no copy.
    // Collections are told apart by name alone.
    if (cell.mColName != ResCollection->name || cell.mResName != floor.ResName) {
        const engine::Object* original = ResCollection->GetBrickTemplate(floor.ResName);
        if (!original && !floor.ResName.empty())
            Debuger::LogError(ResCollection->name + " has no brick " + floor.ResName);
        // With an unknown name the old brick and its recorded names stay, so each later build
        // tries again.
        if (original || floor.ResName.empty()) {
            engine::destroy(cell.mBrick);
            cell.mBrick = original ? &engine::copy(*original, cell.gridRoot) : nullptr;
            if (cell.mBrick) {
                cell.mBrick->setName(floor.ResName);  // by which it is found again
                cell.mBrick->resetLocal();
                cell.mBrick->setLocalPosition({0, -0.5f, 0});
            }
            cell.mColName = ResCollection->name;
            cell.mResName = floor.ResName;
        }
    }
    if (cell.mBrick) cell.mBrick->setLocalRotation(DirToRotation(floor.ResDir));
}

}  // namespace game
