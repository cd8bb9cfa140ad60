// The past fights of ladder and competition, as the web services tell them.
#pragma once
#include "sample/server/battle/battles.h"
#include "sample/server/rivals.h"
#include "sample/server/social/cards.h"
#include "sample/server/web.h"
#include "schema/shares_util.h"

namespace sample {

class Player;

// The asking player of a web request.
Player& playerOf(const WebRequest& request);

// "key|heroes|statistics"
std::string fightDetails(std::int64_t key, const std::vector<NFMsg::MsgFormationPartner>& heroes,
                         const NFMsg::KorSettlementAck& statistics);

template <class Record> struct FightLog {
    struct Entry {
        std::int64_t key;
        const Rival* other;
        Record record;
        NFMsg::KorSettlementAck statistics;
    };
    std::vector<Entry> entries;
    bool hasPast = false;  // fights from before this server, which are made up when he first looks

    void add(const Rival& other, Record record, const Outcome& outcome) {
        entries.push_back(
            {recordKey(int(entries.size()) + 1, other.id), &other, std::move(record), outcome.statistics});
    }

    Entry* find(const std::string& key) {
        for (Entry& one : entries)
            if (std::to_string(one.key) == key) return &one;
        return nullptr;
    }

    std::string list() const {
        std::string text;
        for (const Entry& one : entries) {
            text += (text.empty() ? "" : "&") + std::to_string(one.key) + "|" + game::SharesUtil::Serialize(one.record);
            if constexpr (requires { one.record.flag; }) text += "|" + std::to_string(one.record.flag);
        }
        return text.empty() ? "0" : text;
    }

    std::string details(const std::string& key) {
        const Entry* one = find(key);
        return one ? fightDetails(one->key, one->other->team, one->statistics) : "0";
    }
};

}  // namespace sample
