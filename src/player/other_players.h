// A look at the formation or at a hero of another player. The answer opens the window that shows it.
#pragma once
#include <cstdint>
#include <vector>

#include "core/game_data.h"
#include "model/fwd.h"
#include "net/msg_listener.h"

namespace NFMsg {
struct QueryPlayerFormatnionAck;
struct QueryPlayerPartnerAck;
}  // namespace NFMsg

namespace game {

class OtherPlayers final : public IGameData {
public:
    void QueryPlayerFormatnion(std::int64_t player, int index);
    void QueryPlayerArenaDefFormation(std::int64_t player);
    void QueryPlayerPartner(std::int64_t player, int partnerConfig);

    std::vector<PartnerPtr> chatFormationPartners;       // of the formation that is shown; filled by its window
    PartnerPtr GetPlayerPartner(std::int64_t id) const;  // one of them

    void Init() override;
    void Clear() override;

private:
    using FormationAck = NFMsg::QueryPlayerFormatnionAck;
    using PartnerAck = NFMsg::QueryPlayerPartnerAck;
    void awaitFormation(std::int64_t player);
    engine::Action<const FormationAck&> formationCame_;
    engine::Action<const PartnerAck&> partnerCame_;
    MsgListener messages_;
};

}  // namespace game
