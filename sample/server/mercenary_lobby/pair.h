// The run for two, with a rival as the partner. Its sources: pair_hall, pair_team and pair_levels.
#pragma once
#include "sample/server/session.h"
#include "schema/pair_run.wire.h"

namespace sample {

struct PairRecord {
    NFMsg::PmInfoAck told;  // as the client gets it, the player first; id 0: he has no partner
    std::vector<NFMsg::PmAbility> abilities;
    std::vector<NFMsg::PmSkill> skills;
    std::vector<NFMsg::MsgEquip> equips;
    std::vector<NFMsg::PmShopItem> shop;
    NFMsg::PmEndAck summary;  // as far as the run has come
    bool fought = false;      // this level
    std::int64_t nextId = 1;
    std::size_t offersMade = 0;
    int waitingWork = 0;  // an invitation, or the start
};

// Each change is told to the client. What can't be done or paid is left undone.
class Pair {
public:
    static constexpr int slots = 3, preparing = 100, ready = 101, gaveUp = 102;
    explicit Pair(Session& session) : session(session), record(session.player->of<PairRecord>()), told(record.told) {}
    bool underWay() const { return told.id != 0 && told.level > 0; }
    bool playerIsVanguard() const { return told.xianfenger == session.player->id; }
    void setState(NFMsg::PmBattlePlayer& player, int state);
    void partnerSays(const std::string& line);
    void addGold(int amount), addStone(int amount);
    bool payGold(int price), payStone(int price);

    NFMsg::PmPartner* hero(std::int64_t id);
    NFMsg::PmPartner* buyHero();
    std::vector<int> careersOf(const NFMsg::PmPartner& hero) const;
    void raise(NFMsg::PmPartner&hero, int career), place(NFMsg::PmPartner&hero, int cell);
    void giveAbility(int config);

    NFMsg::MsgEquip* equip(std::int64_t id);
    void giveEquip(int config), removeEquip(std::int64_t id), restock(), buyOffer(int pos);
    void putEquip(NFMsg::MsgEquip&piece, std::int64_t wearer, int slot), fillSlots(std::int64_t wearer);

    void beginLevel();
    void forgetRun();  // the pair stays

    Session& session;
    PairRecord& record;
    NFMsg::PmInfoAck& told;
};

// For the requests of a run that is under way.
template <class Request> struct PairAnswer final : AnswerTo<Request> {
    explicit PairAnswer(void (*answer)(Pair&, const Request&)) : answer(answer) {}
    void give(Session& session, const Request& request) const override {
        if (Pair pair(session); pair.underWay() && request.pmid == pair.told.id) answer(pair, request);
    }
    void (*const answer)(Pair&, const Request&);
};

}  // namespace sample
