// The numbers and names that all of the expedition's windows speak of.
#pragma once
#include <string>

#include "model/fwd.h"

namespace game::Eternal {

inline constexpr int fullHp = 10000;
inline constexpr int chapters = 5;  // levels in a difficulty; they are numbered on across the difficulties
inline constexpr int healingItem = 1520, revivalItem = 1521, transferItem = 1522, skipItem = 1523, keyItem = 1524,
                     tradeItem = 1525;
inline constexpr int goldItem = 70, stoneItem = 74, waterItem = 75;

constexpr float HpShare(int rate) { return float(rate) / fullHp; }
constexpr int ChapterOf(int level) { return level < 1 ? 0 : (level - 1) % chapters + 1; }

bool IsFallen(const PartnerInfo& hero);
bool IsWounded(const PartnerInfo& hero);  // but alive

std::string DifficultyName(int difficulty);
std::string TeamName(int index);
std::string TeamEmblem(int index);  // a sprite
void ShowRules();
void ShowGain(int item, int count);  // a toast

}  // namespace game::Eternal
