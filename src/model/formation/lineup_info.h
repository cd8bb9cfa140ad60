// A lineup: the bonus of a team for its heroes of one career or race. Their number sets the grade, from 0; what a grade
// gives depends on the lineup's level.
#pragma once
#include <string>

#include "model/fwd.h"
#include "model/hero/attribute_sets.h"

namespace NFMsg {
struct MsgLineup;
}

namespace game {

struct BuffData;
struct LineupData;
struct LineupPropertyData;
struct LineupRows;

class LineupInfo {
public:
    static LineupPtr NewLineupInfo(int configId, int level);  // none: there is no such lineup
    static LineupPtr NewLineupInfo(const NFMsg::MsgLineup& msg);
    explicit LineupInfo(const LineupData& data, int level);

    const LineupData& Data() const { return *mLineupData; }
    LineupRows Rows() const;
    int ConfigID() const, MaxLevel() const, propertyCount() const;  // grades
    std::string Name() const, Des() const, Icon() const;
    bool IsOnly() const;  // for exactly one such hero
    bool IsShow() const;

    int Level() const { return mLevel; }
    void SetLevel(int level);
    int UpLevel() const { return mLevel - 5; }  // the levels from 6 on add buffs
    bool IsMaxLevel() const { return mLevel >= MaxLevel(); }

    // ---- for the next level; 0 and nothing when this one has no row
    int NeedGold() const, NeedTotalLevel() const, NeedPlayerLevel() const;
    const std::vector<IntPair>& NeedItem() const;

    // ---- grades
    int GetNeedCount(int index) const;  // heroes
    int GetNeedIndex(int count) const;  // the grade that needs exactly so many
    int GetGrade(int count, int& linecount, bool ignoreOnlyDevil = false) const;
    int GetBuffIDSetByGrade(int grade) const;
    AttributeView GetPropertySetByGrade(int grade) const;
    AttributeView GetUpPropertySetByGrade(int upLevel, int grade) const;
    const LineupPropertyData* GetUpLineupData(int upLevel) const;
    int GetUpDesLid(int upLevel) const;

    // levelup: with what the next level adds.
    std::string GetPropertyDes(int grade, bool levelup, std::string_view color, std::string_view defaultColor) const;
    std::string GetUpPropertyDes(int upLevel, bool levelup, std::string_view color, std::string_view defaultColor,
                                 int grade) const;

private:
    std::string fill(int textId, const BuffData* buff, const BuffData* next, int grade, std::string_view color,
                     std::string_view defaultColor) const;
    const LineupData* mLineupData;
    const LineupPropertyData* mPropertyData = nullptr;  // of its level
    int mLevel = 0;
};

}  // namespace game
