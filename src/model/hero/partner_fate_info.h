// A bond (fate) between heroes. Its level raises every hero that it names.
#pragma once
#include <string>

#include "model/fwd.h"
#include "model/hero/attribute_sets.h"

namespace NFMsg {
struct MsgPartnerFate;
}

namespace game {

struct PartnerFateData;
struct PartnerFateRankData;

class PartnerFateInfo {
public:
    static FatePtr NewPartnerFateInfo(int configID);  // none: there is no such bond
    static FatePtr NewPartnerFateInfo(const NFMsg::MsgPartnerFate& msg);
    explicit PartnerFateInfo(const PartnerFateData& data) : mPartnerFateData(&data) {}

    int level = 0;
    int PropertyLevel = 0;  // the one that gives stats; 0: not raised

    int ConfigID() const;
    std::string Name() const, Des() const;
    const std::vector<int>& Partners() const;                 // config ids
    const PartnerFateRankData* GetRankData(int level) const;  // from level 1
    AttributeView GetAttributeSet(int level = -1) const;      // -1: as it is
    int GetScore() const;
    bool IsMaxLevel() const { return PropertyLevel > 5; }
    int HasPartnerCount() const;                                       // of the player
    int WorkNeedCount(const std::vector<PartnerPtr>& partners) const;  // still missing among them
    bool CanWork(const std::vector<PartnerPtr>& partners) const { return WorkNeedCount(partners) == 0; }
    static int GetLevelUpNeedItem(const PartnerFateRankData& rank);  // the count of its first item

private:
    const PartnerFateData* mPartnerFateData;
};

}  // namespace game
