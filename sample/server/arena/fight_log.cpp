#include "sample/server/arena/fight_log.h"

#include "sample/server/local_server.h"
#include "wire/number.h"

namespace sample {

Player& playerOf(const WebRequest& request) {
    return request.server.player(wire::readNumber<std::int64_t>(request["account"]).value_or(0));
}

// The ladder's hero record has other names than the competition's, and the same bytes.
std::string fightDetails(std::int64_t key, const std::vector<NFMsg::MsgFormationPartner>& heroes,
                         const NFMsg::KorSettlementAck& statistics) {
    std::string list;
    for (const NFMsg::MsgFormationPartner& hero : heroes) wire::appendRow(list, hero.wireType, &hero);
    return std::to_string(key) + "|" + wire::toBase64(list) + "|" + game::SharesUtil::Serialize(statistics);
}

}  // namespace sample
