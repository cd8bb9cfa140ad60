/*
 * Sends the current steps to the server as text such as "1|103", and saves them on the device with
 * a flag that tells whether an answer is awaited. SendTutorialList starts the wait, Tick repeats
 * the message while it lasts, and AckTutorialList ends it. InitLocalList comes first and may take
 * up a wait that the save still records.
 */
#include "tutorial/tutorial_list_store.h"

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "net/network_manager.h"
#include "net/proto_buff_util.h"
#include "schema/tutorial.wire.h"
#include "tutorial/paths.h"
#include "tutorial/tutorial_manager.h"
#include "wire/number.h"

namespace game {

constexpr const char* tutorialSaveName = "tutorial";

void TutorialListStore::InitLocalList(const std::string& ofServer) {
    storeList = StringToList(ofServer);
    const auto saved = ProtoBuffUtil::PBDeSerialize<NFMsg::TutorialSaveData>(tutorialSaveName, true);
    // The saved list wins only if it is both unconfirmed and ahead; otherwise the server's stays.
    if (!saved || !saved->bWaitNet || TutorialManager::CompareList(saved->currIds, storeList) <= 0) return;
    storeList = saved->currIds;
    InternalSend();
}

void TutorialListStore::SendTutorialList(Steps steps) {
    storeList = std::move(steps);
    std::ranges::sort(storeList);
    // Sending comes first because it sets bWaitSeverAck, which the save must hold for the list to
    // be sent again after a restart.
    InternalSend();
    save();
}

void TutorialListStore::AckTutorialList(const std::string& ofServer) {
    Steps confirmed = StringToList(ofServer);
    // The order of steps doesn't matter: "3|1" confirms 1 and 3.
    std::ranges::sort(confirmed);
    std::ranges::sort(storeList);
    // On a difference the wait stays on, so Tick sends the local list again.
    if (confirmed != storeList)
        return engine::warn("tutorial list not Equal.\n local:", ListToString(storeList), "\n  server:", ofServer);
    bWaitSeverAck = false;
    save();
}

void TutorialListStore::Tick() {
    const bool overdue = bWaitSeverAck && engine::clock().realtime() - WaitMsgTime > WAIT_INTERVAL_TIME;
    // Without a connection the message stays overdue and goes out on the first Tick that has one.
    if (overdue && NetworkManager::Instance().Connected()) InternalSend();
}

void TutorialListStore::InternalSend() {
    bWaitSeverAck = true;
    WaitMsgTime = engine::clock().realtime();
    Send(NFMsg::GuideReq{.info = ListToString(storeList)});
}

void TutorialListStore::save() const {
    ProtoBuffUtil::PBSerialize(tutorialSaveName,
                               NFMsg::TutorialSaveData{.currIds = storeList, .bWaitNet = bWaitSeverAck}, true);
}

std::string TutorialListStore::ListToString(const Steps& steps) {
    std::string text;
    for (const int step : steps) text += engine::join(text.empty() ? "" : "|", step);
    return text;
}

TutorialListStore::Steps TutorialListStore::StringToList(std::string_view text) {
    Steps steps;
    if (text.find_first_not_of(" \t\r\n") == text.npos) return steps;
    for (const std::string& part : SplitAt(text, '|')) {
        // Empty parts are passed over in silence, other unreadable ones with an error; the
        // remaining steps still count.
        if (const auto step = wire::readNumber<int>(part))
            steps.push_back(*step);
        else if (!part.empty())
            engine::error("cant find tutoal id =", part);
    }
    return steps;
}

}  // namespace game
