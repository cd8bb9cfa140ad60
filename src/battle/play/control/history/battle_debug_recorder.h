// Keeps the messages of the running battle, so that a playback that is stuck can print them as a replay text.
#pragma once
#include <string>

#include "wire/message.h"

namespace game {

class BattleDebugRecorder {
public:
    static BattleDebugRecorder& Inst();

    template <class Ack> void DoLog(const Ack& ack) { logs += wire::Serialize(ack) + '#'; }
    // With a snapshot, which makes all before it needless.
    template <class Ack> void Restart(const Ack& snapshot) {
        logs.clear();
        DoLog(snapshot);
    }
    void DebugPrint(std::string_view reason = {}) const;  // one error line

    // Turns a dump whose payloads are JSON, without blanks, into a replay text. Other records are left out.
    static std::string Json2Msg(std::string_view text);

private:
    std::string logs;
};

}  // namespace game
