// The campaign's levels and chapters: a design row each, and what the server has told of it.
#pragma once
#include <map>
#include <set>

#include "doors/fwd.h"
#include "model/fwd.h"

namespace game {

struct AdventureChapterData;
struct AdventureData;
struct CombatData;

enum class AdventureMode { normal = 1, diff = 2, hell = 3 };

// A level's id is mode * 10000 + chapter * 100 + number. Five levels make a point of the map, four points a chapter.
namespace LevelId {
inline constexpr int levelsOfPoint = 5, pointsOfChapter = 4;
constexpr int Of(AdventureMode mode, int chapter, int number) { return int(mode) * 10000 + chapter * 100 + number; }
constexpr int FirstOfPoint(AdventureMode mode, int chapter, int point) {
    return Of(mode, chapter, (point - 1) * levelsOfPoint + 1);
}
constexpr int LastOfPoint(AdventureMode mode, int chapter, int point) {
    return Of(mode, chapter, point * levelsOfPoint);
}
constexpr AdventureMode Mode(int id) { return AdventureMode(id / 10000); }
constexpr int Chapter(int id) { return id % 10000 / 100; }
constexpr int Number(int id) { return id % 100; }
constexpr int Point(int id) { return (Number(id) + levelsOfPoint - 1) / levelsOfPoint; }
constexpr bool EndsPoint(int id) { return id % levelsOfPoint == 0; }
std::string Code(int id);  // "2-5": the point, and the place within it
}  // namespace LevelId

std::string ModeCaption(AdventureMode mode);  // as titles and locks name it

class AdventureInfo;
class AdventureChapterInfo;
using AdventurePtr = std::shared_ptr<AdventureInfo>;
using ChapterPtr = std::shared_ptr<AdventureChapterInfo>;

class AdventureInfo {
public:
    static AdventurePtr NewAdventureInfo(int config);  // none, with a line in the log: there is no such level
    explicit AdventureInfo(const AdventureData& data) : mData(&data) {}

    int dayCount = 0;  // fights of today
    int star = 0;      // 0: not passed

    int ConfigID() const, DayLimit() const, CostVp() const, GoldReward() const, FirstRewardID() const;
    AdventureMode Mode() const { return LevelId::Mode(ConfigID()); }
    int ChapterID() const { return LevelId::Chapter(ConfigID()); }
    int NeedLevel() const;  // of the player
    const CombatData* Combat() const;
    std::string Name() const;

    int Exp() const, Gold() const, FirstRewardExp() const, FirstRewardGold() const;
    std::vector<ItemInfoPtr> showFirstRewardItems() const;
    std::vector<ItemInfoPtr> showRewardItems() const;  // all that can drop, without counts

private:
    std::vector<RewardPtr> usualRewards() const;

    const AdventureData* mData;
};

class AdventureChapterInfo {
public:
    static ChapterPtr NewAdventureInfo(int config);  // none, with a line in the log: there is no such chapter
    explicit AdventureChapterInfo(const AdventureChapterData& data) : mData(&data) {}

    int ConfigID() const, MaxCount() const, NeedLevel() const;
    int OpenAdventure(AdventureMode mode) const;  // the level that has to be passed first; 0 in the normal mode
    std::string Name() const;

    bool HasQuery(AdventureMode mode) const { return mHashQuery.contains(mode); }  // its levels have come
    void SetQuery(AdventureMode mode) { mHashQuery.insert(mode); }
    void UpdateMsg(AdventureMode mode, int stars) { mDicQueryStar[mode] = stars; }

    std::vector<AdventurePtr> GetAdventures(AdventureMode mode) const;  // up to the first one that is locked
    std::vector<AdventurePtr> GetAdventures(AdventureMode mode, int point) const;
    bool HasOpen(AdventureMode mode) const;
    bool HasOpen(AdventureMode mode, int point) const;
    bool HasPass(AdventureMode mode, int point) const;
    int GetPassStar(AdventureMode mode) const;
    ItemInfoPtr GetBossItem(AdventureMode mode, int point) const;  // the best of its last level; may be none

private:
    const AdventureChapterData* mData;
    std::map<AdventureMode, int> mDicQueryStar;
    std::set<AdventureMode> mHashQuery;
};

}  // namespace game
