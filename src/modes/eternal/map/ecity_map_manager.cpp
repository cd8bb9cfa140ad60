#include "modes/eternal/map/ecity_map_manager.h"

#include <algorithm>
#include <deque>
#include <map>

#include "engine/base/log.h"
#include "model/rows.h"
#include "modes/eternal/eternal_manager.h"
#include "schema/tables/eternal_rows.wire.h"

namespace game {
namespace {

const GameDataEntry<ECityMapManager> mapManagerEntry{"ECityMapManager"};

// The cells of a link, in the order of travel. It bends at most once: it leaves its first checkpoint up or down, but
// it comes to the map's last one that way.
std::vector<GirdNode> GetLineByPoint(const GirdInfo& from, const GirdInfo& to) {
    const bool fromTheEnd = to.NextGirdID.empty();
    GirdNode cell = fromTheEnd ? to.Node : from.Node;
    const GirdNode goal = fromTheEnd ? from.Node : to.Node;
    std::vector<GirdNode> cells{cell};
    while (cell != goal) {
        if (cell.Col != goal.Col)
            cell.Col += cell.Col < goal.Col ? 1 : -1;
        else
            cell.Row += cell.Row < goal.Row ? 1 : -1;
        cells.push_back(cell);
    }
    if (fromTheEnd) std::ranges::reverse(cells);
    return cells;
}

}  // namespace

GirdInfo::GirdInfo(const EcityMapData& row)
    : ConfigID(row.id),
      checkpointType(CheckpointType(row.checkpointType)),
      regionLID(row.regionLID),
      NextGirdID(row.checkpointNextList) {
    if (row.PosList.size() >= 2) Node = {row.PosList[0], row.PosList[1]};
}

ECityMapManager::~ECityMapManager() {
    if (Instance == this) Instance = nullptr;
}

// ---- building

std::vector<GirdInfo>& ECityMapManager::GetAllMapData() {
    if (mListGirdInfo.empty())
        for (const EcityMapData& row : LoaderManager::Instance->GetAllConfigData<EcityMapData>())
            mListGirdInfo.emplace_back(row);
    return mListGirdInfo;
}

void ECityMapManager::CreatMap(int level, int leftset, int rightset) {
    mListNowLevelGird.clear();
    mListIGirdLine.clear();
    for (const auto& [half, set] : {std::pair(1, leftset), std::pair(2, rightset)})
        for (GirdInfo& gird : GetAllMapData())
            if (gird.Level() == level && gird.Set() == set && gird.regionLID == half)
                mListNowLevelGird.push_back(&gird);
    for (const GirdInfo* from : mListNowLevelGird)
        for (const GirdInfo* to : GetNextNodeList(*from)) CreatLineByPoint(*from, *to);
}

void ECityMapManager::CreatLineByPoint(const GirdInfo& from, const GirdInfo& to) {
    const std::vector<GirdNode> cells = GetLineByPoint(from, to);
    for (std::size_t i = 1; i < cells.size(); ++i) {
        pave(cells[i - 1], cells[i]);
        pave(cells[i], cells[i - 1]);
    }
}

void ECityMapManager::pave(GirdNode cell, GirdNode toward) {
    const auto known = std::ranges::find(mListIGirdLine, cell, &IGirdLine::Node);
    IGirdLine& piece = known != mListIGirdLine.end() ? *known : mListIGirdLine.emplace_back(IGirdLine{cell});
    if (toward.Col != cell.Col)
        piece.Join({toward.Col > cell.Col ? DirNode::Up : DirNode::Down});
    else
        piece.Join({toward.Row > cell.Row ? DirNode::Right : DirNode::Left});
}

void ECityMapManager::EndGame() {
    mListNowLevelGird.clear();
    mListIGirdLine.clear();
    for (GirdInfo& gird : mListGirdInfo) {
        gird.IsFinish = false;
        gird.RandomEvent = 0;
    }
}

// ---- checkpoints

GirdInfo* ECityMapManager::GetGirdInfo(int configId) {
    std::vector<GirdInfo>& all = GetAllMapData();
    const auto found = std::ranges::find(all, configId, &GirdInfo::ConfigID);
    return found == all.end() ? nullptr : &*found;
}

GirdInfo* ECityMapManager::GetGirdInfo(GirdNode node) const {
    const auto found = std::ranges::find(mListNowLevelGird, node, &GirdInfo::Node);
    return found == mListNowLevelGird.end() ? nullptr : *found;
}

GirdInfo* ECityMapManager::GetGirdInfoByRealID(int number) const {
    const auto found = std::ranges::find(mListNowLevelGird, number, &GirdInfo::RealID);
    return found == mListNowLevelGird.end() ? nullptr : *found;
}

std::vector<const GirdInfo*> ECityMapManager::GetNextNodeList(const GirdInfo& from) const {
    std::vector<const GirdInfo*> next;
    for (const int number : from.NextGirdID) {
        if (const GirdInfo* gird = GetGirdInfoByRealID(number))
            next.push_back(gird);
        else
            missingRow("EcityMapData", from.ConfigID - from.RealID() + number);
    }
    return next;
}

int ECityMapManager::GetFinishCount() const {
    return int(std::ranges::count_if(mListNowLevelGird, &GirdInfo::IsFinish));
}
int ECityMapManager::NowPassCount() const { return int(std::ranges::count_if(mListGirdInfo, &GirdInfo::IsFinish)); }

// ---- travel

std::vector<const GirdInfo*> ECityMapManager::FindRoute(GirdNode from, GirdNode to) const {
    const GirdInfo* start = GetGirdInfo(from);
    if (!start) return {};
    std::map<const GirdInfo*, const GirdInfo*> upnode{{start, nullptr}};
    for (std::deque<const GirdInfo*> queue{start}; !queue.empty(); queue.pop_front()) {
        for (const GirdInfo* next : GetNextNodeList(*queue.front())) {
            if (!upnode.emplace(next, queue.front()).second) continue;
            if (next->Node == to) {
                std::vector<const GirdInfo*> route;
                for (const GirdInfo* step = next; step; step = upnode[step]) route.insert(route.begin(), step);
                return route;
            }
            if (next->IsFinish) queue.push_back(next);
        }
    }
    return {};
}

std::vector<int> ECityMapManager::CanMoveTeam(const GirdInfo& target) const {
    std::vector<int> teams;
    for (const EternalTeamInfo* team : EternalManager::Instance->GetAllEternalTeamInfo())
        if (!FindRoute(team->mGirdNode, target.Node).empty()) teams.push_back(team->index);
    return teams;
}

std::vector<GirdNode> ECityMapManager::GetTeamDirPath(int team, GirdNode target) const {
    const auto route = FindRoute(EternalManager::Instance->GetTeamByIndex(team).mGirdNode, target);
    std::vector<GirdNode> path;
    for (std::size_t i = 1; i < route.size(); ++i)
        std::ranges::copy(GetLineByPoint(*route[i - 1], *route[i]), std::back_inserter(path));
    return path;
}

// ---- looks

engine::Vec3 ECityMapManager::TsvMapPos(GirdNode node) {
    return {float((girdPixel - 1) * node.Row), float((girdPixel - 1) * node.Col), 0};
}

std::string ECityMapManager::GetIconName(CheckpointType type) {
    constexpr const char* names[] = {"combatNormal", "addhp", "box",         "rebirth",
                                     "ram",          "start", "combatElite", "combatBoss"};
    const int value = int(type);
    return value >= 1 && value <= std::ssize(names) ? engine::join("Eternal-", names[value - 1])
                                                    : engine::join("Eternal-", value);
}

}  // namespace game
