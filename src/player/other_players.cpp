#include "player/other_players.h"

#include <algorithm>

#include "doors/formation.h"
#include "doors/profile.h"
#include "model/hero/partner_info.h"
#include "net/network_manager.h"
#include "schema/player.wire.h"

namespace game {

void OtherPlayers::Init() {
    messages_.Register(this, &OtherPlayers::OnQueryPlayerFormatnionAck, &OtherPlayers::OnQueryPlayerPartnerAck);
}
void OtherPlayers::Clear() {
    messages_.UnRegisterAll();
    chatFormationPartners.clear();
}

void OtherPlayers::QueryPlayerFormatnion(std::int64_t player, int index) {
    NetworkManager::Instance().SendMsgToServer(NFMsg::QueryPlayerFormatnionReq{.player = player, .idx = index});
}
void OtherPlayers::QueryPlayerArenaDefFormation(std::int64_t player) {
    NetworkManager::Instance().SendMsgToServer(NFMsg::QueryPlayerArenaDefFormationReq{.player = player});
}
void OtherPlayers::QueryPlayerPartner(std::int64_t player, int partnerConfig) {
    NetworkManager::Instance().SendMsgToServer(
        NFMsg::QueryPlayerPartnerReq{.player = player, .partner = partnerConfig});
}

PartnerPtr OtherPlayers::GetPlayerPartner(std::int64_t id) const {
    const auto found = std::ranges::find(chatFormationPartners, id, [](const PartnerPtr& hero) { return hero->id; });
    return found == chatFormationPartners.end() ? nullptr : *found;
}

void OtherPlayers::OnQueryPlayerFormatnionAck(const NFMsg::QueryPlayerFormatnionAck& ack) {
    Door::OpenPlayerFormation(ack);
}
void OtherPlayers::OnQueryPlayerPartnerAck(const NFMsg::QueryPlayerPartnerAck& ack) { Door::OpenPlayerPartner(ack); }

}  // namespace game
