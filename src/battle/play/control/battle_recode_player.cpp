#include "battle/play/control/battle_recode_player.h"

#include "content/cells.h"
#include "engine/base/log.h"

namespace game {

BattleRecodePlayer::BattleRecodePlayer(std::string_view text) {
    for (const std::string_view record : split(text, '#'))
        if (const auto fields = split(record, ' '); fields.size() >= 2)  // a third one is a check value
            mRecords.push_back({std::string(fields[0]), std::string(fields[1])});
}

void BattleRecodePlayer::BeginBattle() {
    if (mRecords.empty()) return engine::error("replay data not find");
    mRecordeIndex = 1;
    DispatchMessage(mRecords.front());
}

void BattleRecodePlayer::BattleToEnd() {
    for (; !IsAtEnd(); ++mRecordeIndex) DispatchMessage(mRecords[mRecordeIndex]);
}

void BattleRecodePlayer::DispatchMessage(const Record& record) const {
    const auto handler = mDicMsgHandler.find(record.id);
    if (handler == mDicMsgHandler.end()) return;
    try {
        handler->second(record.payload);
    } catch (const std::exception& failure) {
        engine::error(record.id, ":", record.payload);
        engine::error(failure.what());
    }
}

}  // namespace game
