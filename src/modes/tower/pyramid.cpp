#include "modes/tower/pyramid.h"

#include <array>
#include <bit>

namespace game::HelpUtils {
namespace {

using Masks = std::array<int, topSubStage>;
constexpr Masks jiaLanConnect{0, 0, 0, 0, 3, 6, 12, 48, 96, 384};           // one of these has to be won first
constexpr Masks jiaLanLevel{15, 15, 15, 15, 112, 112, 112, 384, 384, 512};  // its row

bool inPyramid(int level) { return level >= 1 && level <= topSubStage; }
int maskOf(const Masks& masks, int level) { return inPyramid(level) ? masks[std::size_t(level - 1)] : 0; }

}  // namespace

int GetBitCount(int v) { return v > 0 ? std::popcount(unsigned(v)) : 0; }

bool JiaLanCanCombat(int flag, int level) {
    const int below = maskOf(jiaLanConnect, level);
    return inPyramid(level) && (below == 0 || (flag & below) != 0);
}

bool JiaLanHasCombat(int flag, int level) { return inPyramid(level) && (flag >> (level - 1) & 1) != 0; }
bool JiaLanIsIgnore(int flag, int level) { return (flag & maskOf(jiaLanLevel, level)) != 0; }
int JiaLanSetCombat(int flag, int level) { return flag | maskOf(jiaLanLevel, level); }

int PyramidRow(int level) {
    int row = 1;
    for (int next = 2; next <= level && inPyramid(next); ++next)
        row += maskOf(jiaLanLevel, next) != maskOf(jiaLanLevel, next - 1);
    return row;
}

std::vector<int> SubStagesAfter(int level) {
    std::vector<int> opened;
    for (int next = 1; next <= topSubStage; ++next) {
        const int below = maskOf(jiaLanConnect, next);
        if (level == topSubStage ? below == 0 : JiaLanHasCombat(below, level)) opened.push_back(next);
    }
    return opened;
}

}  // namespace game::HelpUtils
