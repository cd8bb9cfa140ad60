// The player's kingdom and the stronghold war.
#pragma once
#include "doors/fwd.h"

namespace game::Door {

std::string KingdomName();  // empty without one
int KingdomTechLevel(int technology);
std::int64_t KingdomID();  // below 1: the player has none
void OpenKingdom();
void OpenKingdomJoin();
void OpenKingdomMarket();

// ---- for friends, chat, mail and rankings
bool MayInviteToKingdom();  // the player's post allows it
void KingdomInvite(std::int64_t player);
int GetKindomColorByID(std::int64_t kingdom);  // in the stronghold war

// ---- for the city
void VisitKingdom();     // the player's own, or those that he may join, as the server tells them now
void EnterStronghold();  // changes the stage
int KingdomLevel();
int KingdomMoney();

// ---- for the profile
engine::Subscription OnKingdomInviteSent(std::function<void()> then);

}  // namespace game::Door
