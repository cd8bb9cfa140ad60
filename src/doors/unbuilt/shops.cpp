/*
 * The shops log an error when opened, except the card reward, which reports itself closed.
 */
#include "doors/shops.h"

#include "doors/unbuilt/unbuilt.h"

namespace game {

void Door::OpenPurchase() { Unbuilt::Called(); }
// Calls back at once, so the caller goes on; an empty function would throw std::bad_function_call.
void Door::OpenCardReward(const std::function<void()>& closed) { closed(); }
void Door::OpenTicketShop() { Unbuilt::Called(); }
void Door::OpenGift(int) { Unbuilt::Called(); }
void Door::OpenClothesShop(int) { Unbuilt::Called(); }
void Door::OpenTurntable() { Unbuilt::Called(); }
void Door::OpenFreeVp() { Unbuilt::Called(); }
void Door::OpenCdKey() { Unbuilt::Called(); }

}  // namespace game
