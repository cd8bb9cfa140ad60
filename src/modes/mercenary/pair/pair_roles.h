// What the pair's windows do by the player's role.
#pragma once
#include <string>

namespace game {

class MyWindow;

inline constexpr int textVanguard = 410136, textLogistics = 410137;
inline constexpr int textPairMoney = 410150;
inline constexpr const char* pairMoneyIcon = "ybzl-icon-hls";

bool IsVanguard();
void OpenPairCurrency(MyWindow& owner);
void OpenPairTeamAndCurrency(MyWindow& owner);
void AskToLeavePair();

// These tell the player why not.
bool CheckVanguard(), CheckLogistics();
bool CheckPairGold(int price), CheckPairMoney(int price);

}  // namespace game
