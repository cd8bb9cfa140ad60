#include "modes/goddess/goddess_map.h"

#include <algorithm>

#include "content/loader_manager.h"
#include "engine/base/log.h"

namespace game {
namespace {

using engine::Vec2;

constexpr Vec2 gridSize{180, 150};
constexpr float columnGap = 59.5f, rowGap = 30, roadStep = 30;

struct Columns {
    explicit Columns(const GoddessCells& cells) : cells(cells) { visit(*cells.front(), 0); }

    void visit(const GoddessMapData& cell, int column) {
        depths[cell.id] = column;
        reached.resize(std::max(reached.size(), std::size_t(column) + 1));
        reached[std::size_t(column)].push_back(&cell);
        for (const int id : cell.Relatives) {
            const auto next = std::ranges::find(cells, id, &GoddessMapData::id);
            if (next == cells.end()) return;
            if (!depths.contains(id)) visit(**next, column + 1);
        }
    }

    const GoddessCells& cells;
    std::map<int, int> depths;
    std::vector<GoddessCells> reached;  // by column
};

// `heights`: of the cells that it leads to, the highest first.
GoddessMapLineType jointOf(float y, const std::vector<float>& heights) {
    using enum GoddessMapLineType;
    const float top = heights.front(), bottom = heights.back();
    if (bottom < y && y < top) return heights.size() % 2 == 1 ? LineX : LineCorT2;
    if (bottom > y) return LineCor2;
    if (top < y) return LineCor3;
    return heights.size() == 1 ? LineHor : bottom == y ? LineCorT3 : LineCorT1;
}

void addRoads(std::vector<GoddessMapLineInfo>& lines, Vec2 from, std::vector<float> heights) {
    using enum GoddessMapLineType;
    if (heights.empty()) return;
    std::ranges::sort(heights, std::greater());
    const Vec2 joint(from.x + (gridSize.x + columnGap) / 2, from.y);
    for (const float height : heights) {
        const float way = height > from.y ? 1 : -1, distance = std::abs(height - from.y);
        float y = from.y;
        for (float gone = roadStep; gone < distance; gone += roadStep) {
            y = from.y + way * gone;
            lines.push_back({gone + roadStep < distance ? LineVer : way > 0 ? LineCor4 : LineCor1, {joint.x, y}});
        }
        lines.push_back({LineHor, {joint.x + columnGap, y}});
    }
    lines.push_back({jointOf(from.y, heights), joint});
    lines.push_back({LineHor, {joint.x - columnGap, from.y}});
}

}  // namespace

GoddessCells CellsOfFloor(int floor) {
    GoddessCells cells;
    for (const GoddessMapData& cell : LoaderManager::Instance->GetAllConfigData<GoddessMapData>())
        if (cell.id / 100 == floor) cells.push_back(&cell);
    return cells;
}

GoddessMapLayout::GoddessMapLayout(const GoddessCells& cells) {
    if (cells.empty()) return;
    const Columns columns(cells);
    const Vec2 pitch = gridSize + Vec2(columnGap, rowGap);
    const std::size_t fullest = std::ranges::max(columns.reached, {}, &GoddessCells::size).size();
    size = {pitch.x * float(columns.reached.size()) - gridSize.x / 2, pitch.y * float(fullest) - rowGap};

    std::map<int, int> placed;  // by column
    for (const GoddessMapData* cell : cells) {
        const auto depth = columns.depths.find(cell->id);
        if (depth == columns.depths.end()) {
            engine::error("no road leads to the goddess map's cell ", cell->id);
            continue;
        }
        const int column = depth->second;
        const float middle = float(columns.reached[std::size_t(column)].size() + 1) / 2;
        dicGridPos[cell->id] = {gridSize.x / 2 + pitch.x * float(column),
                                size.y / 2 + pitch.y * (middle - float(++placed[column]))};
    }

    for (const GoddessCells& column : columns.reached)
        for (const GoddessMapData* cell : column) {
            std::vector<float> heights;
            for (const int id : cell->Relatives)
                if (dicGridPos.contains(id) && columns.depths.at(id) > columns.depths.at(cell->id))
                    heights.push_back(dicGridPos[id].y);
            addRoads(lines, dicGridPos[cell->id], heights);
        }
}

Vec2 GoddessMapLayout::GetGridPos(int cell) const {
    const auto found = dicGridPos.find(cell);
    return found == dicGridPos.end() ? Vec2(0) : found->second;
}

}  // namespace game
