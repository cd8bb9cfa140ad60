// The items that the tavern is paid with.
#pragma once

namespace game {

void ShowOneItem(int item);        // what it is, and where to get it
void TellOfLackingItem(int item);  // the same, with a notice

}  // namespace game
