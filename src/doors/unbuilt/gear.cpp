#include "doors/gear.h"

#include "doors/unbuilt/unbuilt.h"

namespace game {

void Door::ShowRune(const IItemInfo&) { Unbuilt::Called(); }
void Door::OpenRuneShop() { Unbuilt::Called(); }
void Door::OpenRuneCombin(const ItemPtr&) { Unbuilt::Called(); }
void Door::OpenRuneSets(const NFMsg::QueryRuneSetsAck&) { Unbuilt::Called(); }
void Door::OpenCardUpStar(int) { Unbuilt::Called(); }
void Door::ToggleRuneKinds(const std::vector<int>&, std::function<void(const std::vector<int>&)>) { Unbuilt::Called(); }
void Door::HideRuneKinds() {}
void Door::CloseRuneKinds() {}
void Door::SelectRuneGift(std::function<void(const std::vector<int>&)>) { Unbuilt::Called(); }

}  // namespace game
