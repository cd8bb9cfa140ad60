// The kingdom that the player belongs to. Its other members are rivals.
//     if (!isMember(*session.player) || !payKingdomMoney(session, price)) return;
#pragma once
#include "core/attribute_name.h"
#include "modes/kingdom/society/kingdom_texts.h"
#include "sample/server/session.h"
#include "schema/kingdom.wire.h"

namespace sample {

struct Rival;

struct Kingdom {                                   // player.of<Kingdom>()
    NFMsg::KingdomAck record;                      // its id is 0 while he has none
    std::vector<NFMsg::MsgKingdomMember> members;  // the player too
    std::vector<NFMsg::MsgKingdomAccept> applicants;
};

struct KingdomTechnologies {
    std::map<int, int> levels;  // by technology: a hundred times the career of its heroes, and a number
};

bool isMember(Player& player);
// He founds one, and the client isn't told. For walks, before signIn(): makeKing(player(), server().clock).
void makeKing(Player& player, const Clock& clock, const std::string& name = "Oak",
              const std::string& notice = "Welcome!");
const std::vector<NFMsg::MsgKingdomJoin>& otherKingdoms();               // made up; the best first
NFMsg::MsgKingdomJoin kingdomOf(Session& session, std::int64_t player);  // id and name; 0: he has none

NFMsg::MsgKingdomMember memberOf(const Rival& player, int post, const Clock& clock);
std::vector<NFMsg::MsgKingdomMember> membersOf(const NFMsg::MsgKingdomJoin& other, const Clock& clock);
NFMsg::QueyKingdomJoinAck detailsOf(const NFMsg::MsgKingdomJoin& other);
void joinAsKnight(Player& player, const Clock& clock, const NFMsg::MsgKingdomJoin& other);
void tellPost(Session& session);

// The client hears of these: kingdom_money, kingdom_glory or level.
void addToKingdom(Session& session, game::AttributeName name, int amount);
bool payKingdomMoney(Session& session, int price);

void logEvent(Session& session, game::KingdomRecord kind, std::vector<std::string> parameters);

}  // namespace sample
