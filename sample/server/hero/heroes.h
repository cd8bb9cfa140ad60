// A player's heroes, for the answers that change them.
#pragma once
#include "core/attribute_name.h"
#include "sample/server/stock.h"
#include "schema/hero.wire.h"

namespace sample {

// Of the veteran's heroes, and of all that a player gains.
constexpr std::int64_t heroId(int config) { return 1000000 + config; }
int careerOf(int config);
NFMsg::MsgPartner makeHero(std::int64_t id, int config, int level, int star);  // with its first abilities

class Heroes {
public:
    explicit Heroes(Session& session) : stock(session), session(session) {}

    NFMsg::MsgPartner* find(std::int64_t id);
    NFMsg::MsgPartner* ofKind(int config);
    void give(int config, int star = 1);                // of one that he has, ten contracts
    int levelCap(const NFMsg::MsgPartner& hero) const;  // of its advancement
    void tell(const NFMsg::MsgPartner& hero, game::AttributeName name, int value);
    void gainExp(NFMsg::MsgPartner& hero, int exp);                   // it rises as far as it may
    void setAbility(NFMsg::MsgPartner& hero, int config, int level);  // it may be new; config 0: none
    std::vector<NFMsg::MsgEquip*> worn(std::int64_t hero);

    Stock stock;

private:
    Session& session;
};

struct Bonds {
    std::vector<NFMsg::MsgPartnerFate> all;
};

}  // namespace sample
