#include "model/item/rune_suit.h"

#include <algorithm>
#include <functional>

#include "model/item/rune_item_info.h"
#include "model/rows.h"
#include "model/skill/ability_info.h"
#include "schema/tables/gear_rows.wire.h"

namespace game {

RuneSuitLevel GetRuneSuitLevel(const std::vector<RunePtr>& runes, int addtype, int addQuality, int addConfig) {
    std::vector<int> levels;
    const auto add = [&levels](int quality) {
        const auto* data = row<RuneQualityData>(quality);
        if (data && data->activeLevel > 0) levels.push_back(data->activeLevel);
    };
    bool replaced = false;
    for (const RunePtr& rune : runes) {
        const bool replaces = addtype && rune->ItemType == addtype;
        add(replaces ? addQuality : rune->Quality());
        replaced |= replaces;
    }
    if (addtype && addConfig && !replaced) add(addQuality);
    std::sort(levels.begin(), levels.end(), std::greater());
    return {levels.size() < 3 ? 0 : levels[2], levels.size() < 6 ? 0 : levels[5], int(levels.size())};
}

// Calls use(kind, level) for every kind among them that makes suits, in the order in which the kinds come.
template <class Use> static void eachSuit(const std::vector<RunePtr>& worn, Use use) {
    std::vector<int> seen;
    for (const RunePtr& first : worn) {
        const RuneData* kind = first->mRuneData;
        if (!kind || kind->suitAbilityList.size() < 2 || std::ranges::count(seen, kind->id)) continue;
        seen.push_back(kind->id);
        std::vector<RunePtr> same;
        std::ranges::copy_if(worn, std::back_inserter(same),
                             [kind](const RunePtr& rune) { return rune->mRuneData == kind; });
        if (same.size() >= 3) use(*kind, GetRuneSuitLevel(same));
    }
}

std::vector<AbilityPtr> GetRuneSuit(const std::vector<RunePtr>& worn) {
    std::vector<AbilityPtr> all;
    eachSuit(worn, [&all](const RuneData& kind, RuneSuitLevel suit) {
        const int levels[] = {suit.level1, suit.level2};
        for (std::size_t i = 0; i < 2; ++i)
            if (levels[i] > 0)
                if (AbilityPtr made = AbilityInfo::NewAbilityInfo(kind.suitAbilityList[i], levels[i]))
                    all.push_back(std::move(made));
    });
    return all;
}

int GetRuneScore(const std::vector<RunePtr>& worn) {
    int score = 0;
    for (const RunePtr& rune : worn) score += rune->Score;
    eachSuit(worn, [&score](const RuneData&, RuneSuitLevel suit) {
        const auto add = [&score](int level, int pieces) {
            const auto* data = level > 0 ? row<RuneQualityData>(level + 1) : nullptr;
            if (data) score += pieces * data->score;
        };
        add(suit.level1, 3);
        add(suit.level2, 6);
    });
    return score;
}

}  // namespace game
