// The map of the expedition's level: its checkpoints, the roads between them, and who can get where.
#pragma once
#include <string>

#include "core/game_data.h"
#include "engine/base/math.h"
#include "modes/eternal/map/gird_line.h"

namespace game {

class ECityMapManager : public IGameData {
public:
    static inline ECityMapManager* Instance = nullptr;
    static constexpr int girdPixel = 60;  // of a road's picture; neighbours overlap by one
    ~ECityMapManager() override;
    void Init() override { Instance = this; }
    void Clear() override {}

    void CreatMap(int level, int leftset, int rightset);  // the left half of one variant, the right half of another
    void EndGame();                                       // no map, and nothing is finished or drawn

    const std::vector<GirdInfo*>& GetNowGirdInfo() const { return mListNowLevelGird; }
    const std::vector<IGirdLine>& GetGirdLine() const { return mListIGirdLine; }
    GirdInfo* GetGirdInfo(int configId);         // of any level
    GirdInfo* GetGirdInfo(GirdNode node) const;  // these two: of the current map
    GirdInfo* GetGirdInfoByRealID(int number) const;
    int GetFinishCount() const;
    int NowPassCount() const;  // of all levels

    // The checkpoints from one to the other, both included, by the fewest links. Only finished ones can be passed
    // through. Empty: there is no such way.
    std::vector<const GirdInfo*> FindRoute(GirdNode from, GirdNode to) const;
    std::vector<int> CanMoveTeam(const GirdInfo& target) const;  // the indexes of the teams that can get there
    // The cells on its way. That of a checkpoint between two links comes twice.
    std::vector<GirdNode> GetTeamDirPath(int team, GirdNode target) const;

    static engine::Vec3 TsvMapPos(GirdNode node);
    static std::string GetIconName(CheckpointType type);

private:
    std::vector<GirdInfo>& GetAllMapData();
    std::vector<const GirdInfo*> GetNextNodeList(const GirdInfo& from) const;
    void CreatLineByPoint(const GirdInfo& from, const GirdInfo& to);
    void pave(GirdNode cell, GirdNode toward);

    std::vector<GirdInfo> mListGirdInfo;  // filled once: the pointers into it stay good
    std::vector<GirdInfo*> mListNowLevelGird;
    std::vector<IGirdLine> mListIGirdLine;
};

}  // namespace game
