// A level laid out as square bricks on a grid: one floor brick a cell, turned in steps of 90 degrees. Content tools
// edit it; in the game it only finds its cells again.
#pragma once
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/scene/component.h"

namespace game {

// Bricks and decorations by name. A collection is shared by the worlds that are built of it.
struct BrickWorldResCollection {
    std::string name;
    std::map<std::string, engine::Handle<engine::Object>> BrickRes, DecoRes;
    engine::Object* GetBrickTemplate(const std::string& brick) const;
    engine::Object* GetDecoTemplate(const std::string& deco) const;
};

class BrickWorld : public engine::Component {
public:
    DECLARE_COMPONENT(BrickWorld)
    struct ElementData {
        std::string ResName;  // empty: nothing
        int ResDir = 0;       // 0 to 3
    };
    struct BrickGirdData {
        ElementData FloorBrick;
        std::vector<ElementData> DecoList;
    };
    using GridPos = std::pair<int, int>;
    using Vec3 = engine::Vec3;

    VALUE(int, MapSizeX, 50)
    VALUE(int, MapSizeY, 50)
    // "x,y,brick,direction", then ",decoration,direction" for each decoration.
    VALUE(std::vector<std::string>, grids, {})
    std::shared_ptr<const BrickWorldResCollection> ResCollection;

    void Init();
    GridPos GetMapPos(Vec3 world) const;
    bool TryGetMapPos(Vec3 world, GridPos& at) const;  // false outside the map
    Vec3 GetWorldPos(int x, int y) const;
    Vec3 GetWorldSizeToLocal(Vec3 size) const;
    static engine::Quat DirToRotation(int direction);

    void ModifyBrick(int x, int y, const std::string& brick, int direction);
    void DelBrick(int x, int y);  // decorations keep their cell
    void RotateBrick(int x, int y, int direction);
    void Rebuild();
    void ClearWorldMesh();
    const std::map<GridPos, BrickGirdData>& cells() const { return mGridTab; }

    void onCreated() override { Init(); }

private:
    struct CreateGrid {
        engine::Handle<engine::Object> gridRoot, mBrick;
        std::string mColName, mResName;  // of the brick that was built
    };
    engine::Object& worldRoot();
    void build(GridPos at);
    void findCells();
    std::map<GridPos, BrickGirdData> mGridTab;
    std::map<GridPos, CreateGrid> mCreateTab;
    bool ready_ = false;
};

}  // namespace game
