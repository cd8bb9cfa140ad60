/*
 * The partner answer passed in is ignored; only an error is logged.
 */
#include "doors/profile.h"

#include "doors/unbuilt/unbuilt.h"

namespace game {

void Door::OpenPlayerPartner(const NFMsg::QueryPlayerPartnerAck&) { Unbuilt::Called(); }

}  // namespace game
