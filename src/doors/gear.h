// Forging, runes and hero cards.
#pragma once
#include "doors/fwd.h"

namespace game::Door {

void ShowRune(const IItemInfo& rune);  // its tip: of the player's own rune, if there is one
void OpenRuneShop();
void OpenRuneCombin(const ItemPtr& drawing);
void OpenRuneSets();  // they are loaded
void OpenCardUpStar(int card);
void ToggleRuneKinds(const std::vector<int>& kinds,
                     std::function<void(const std::vector<int>&)>
                         chosen);  // the bag's filter by rune items: opens it, or hides it if it is open
void HideRuneKinds();              // slides it out, if it is open
void CloseRuneKinds();             // at once
void SelectRuneGift(std::function<void(const std::vector<int>& items)> chosen);  // one kind; told at every pick

}  // namespace game::Door
