#include "player/other_players.h"

#include <algorithm>

#include "doors/formation.h"
#include "doors/profile.h"
#include "model/hero/partner_info.h"
#include "net/network_manager.h"
#include "schema/formation.wire.h"
#include "schema/hero.wire.h"
#include "schema/player.wire.h"
#include "ui/await_answer.h"

namespace game {

void OtherPlayers::Init() {
    messages_.Register<FormationAck>([this](const FormationAck& ack) { formationCame_(ack); });
    messages_.Register<PartnerAck>([this](const PartnerAck& ack) { partnerCame_(ack); });
}
void OtherPlayers::Clear() {
    messages_.UnRegisterAll();
    chatFormationPartners.clear();
}

void OtherPlayers::awaitFormation(std::int64_t player) {
    AwaitAnswer(formationCame_, Door::OpenPlayerFormation,
                [player](const FormationAck& ack) { return ack.id == player || ack.id == 0; });
}

void OtherPlayers::QueryPlayerFormatnion(std::int64_t player, int index) {
    awaitFormation(player);
    NetworkManager::Instance().SendMsgToServer(NFMsg::QueryPlayerFormatnionReq{.player = player, .idx = index});
}
void OtherPlayers::QueryPlayerArenaDefFormation(std::int64_t player) {
    awaitFormation(player);
    NetworkManager::Instance().SendMsgToServer(NFMsg::QueryPlayerArenaDefFormationReq{.player = player});
}
void OtherPlayers::QueryPlayerPartner(std::int64_t player, int partnerConfig) {
    AwaitAnswer(partnerCame_, Door::OpenPlayerPartner,
                [partnerConfig](const PartnerAck& ack) { return ack.config == partnerConfig || ack.id == 0; });
    NetworkManager::Instance().SendMsgToServer(
        NFMsg::QueryPlayerPartnerReq{.player = player, .partner = partnerConfig});
}

PartnerPtr OtherPlayers::GetPlayerPartner(std::int64_t id) const {
    const auto found = std::ranges::find(chatFormationPartners, id, [](const PartnerPtr& hero) { return hero->id; });
    return found == chatFormationPartners.end() ? nullptr : *found;
}

}  // namespace game
