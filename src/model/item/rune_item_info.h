// A rune of the player or of another one. What a hero's runes give together: rune_suit.h.
#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "model/fwd.h"
#include "schema/tables/cells.wire.h"

namespace NFMsg {
struct MsgRune;
}

namespace game {

struct BagItemData;
struct RuneData;

class RuneItemInfo {
public:
    static RunePtr NewRuneItemInfo(const NFMsg::MsgRune& msg);  // none: there is no such rune
    void UpdateMsg(const NFMsg::MsgRune& msg);

    std::int64_t ID = 0, PartnerID = 0;  // who wears it; below 1: nobody
    int ItemType = 0;                    // the slot it fits, 1 to 6
    int Score = 0;
    bool IsLock = false;

    const BagItemData& ItemData() const { return *mItemData; }
    const RuneData* mRuneData = nullptr;    // its kind; none when that has no row
    int ItemConfig() const, Value() const;  // runes of one kind have one Value
    int Quality() const { return quality < 2 ? 1 : quality; }
    std::string Icon() const, IconFrame() const, QualityIcon() const, Name() const;
    const std::vector<IntPair>& PropertyList() const { return propertyList; }            // stats; one may come twice
    const std::vector<IntPair>& ResetPropertyList() const { return resetPropertyList; }  // rolled, not yet accepted
    bool isReset() const { return !resetPropertyList.empty(); }
    std::vector<IntPair> ResetCostList() const;
    int ResetCostGold() const;

private:
    const BagItemData* mItemData = nullptr;
    int quality = 0;
    std::vector<IntPair> propertyList, resetPropertyList;
};

}  // namespace game
