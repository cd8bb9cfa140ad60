// Plays a replay text: a battle's messages as the server sent them, joined by "#".
#pragma once
#include <functional>
#include <map>
#include <stdexcept>
#include <string>
#include <vector>

#include "wire/message.h"

namespace game {

class BattleRecodePlayer {
public:
    explicit BattleRecodePlayer(std::string_view text);

    // Records that have no handler are passed over.
    template <class Ack> void RegisterMsgHandler(std::function<void(const Ack&)> handler) {
        mDicMsgHandler[Ack::wireType.id] = [handler = std::move(handler)](std::string_view payload) {
            Ack ack;
            if (!wire::Deserialize(ack, payload)) throw std::invalid_argument("the record can't be read");
            handler(ack);
        };
    }

    void BeginBattle();  // delivers the first record, which opens the battle
    void BattleToEnd();  // and all the others
    bool IsAtEnd() const { return mRecordeIndex >= mRecords.size(); }

private:
    struct Record {
        std::string id, payload;
    };
    void DispatchMessage(const Record& record) const;

    std::map<std::string, std::function<void(std::string_view)>> mDicMsgHandler;
    std::vector<Record> mRecords;
    std::size_t mRecordeIndex = 0;  // the next one
};

}  // namespace game
