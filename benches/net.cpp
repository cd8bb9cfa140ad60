// From the bytes of the game server to handlers with decoded records, and back out.
#include <chrono>
#include <ctime>
#include <thread>

#include "benches/measure.h"
#include "net/msg_mgr.h"
#include "net/network_manager.h"
#include "schema/chat.wire.h"
#include "schema/hero.wire.h"
#include "schema/login.wire.h"
#include "tests/net/peer.h"
#include "wire/frame.h"

using namespace game;

namespace {

// The id gives each hero an identity that needs more than 32 bits, while the remainder keeps to 50
// configurations: hero(53) has configID 1003.
NFMsg::MsgPartner hero(int id) {
    return {.id = 7'000'000'000 + id,
            .configID = 1000 + id % 50,
            .level = 3060,
            .exp = 51234,
            .star = 5,
            .ability = {{id, 2001, 5}, {id, 2002, 4}, {id, 2003, 1}},
            .partnercards = {{0, 6001}, {1, 6002}}};
}

// What arrives all day: attributes, chat lines, a hero now and then.
std::vector<std::string> typicalMessages() {
    std::vector<std::string> all;
    // Twenty rounds give 20 attributes, 5 chat lines (at 0, 4, 8, 12, 16) and 4 heroes (at 0, 5,
    // 10, 15), 29 messages in all.
    for (int i = 0; i < 20; ++i) {
        all.push_back(wire::Serialize(NFMsg::UserAttrAck{.id = 7'000'000'000, .attr = 1, .value = 100'000 + i}));
        if (i % 4 == 0)
            all.push_back(wire::Serialize(NFMsg::WorldChatLoadMsgAck{.id = 7'000'000'001,
                                                                     .name = "Somebody",
                                                                     .icon = 100012,
                                                                     .level = 60,
                                                                     .msg = "Who joins the dungeon?"}));
        if (i % 5 == 0) all.push_back(wire::Serialize(NFMsg::PartnerAck{.partner = hero(i)}));
    }
    return all;
}

// Of this thread alone, so that other work on the machine doesn't count.
double cpuMs() {
    timespec now;
    // Only the difference of two readings means something. Time spent asleep adds nothing to it,
    // nor does the work of other threads.
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
    return double(now.tv_sec) * 1e3 + double(now.tv_nsec) / 1e6;
}

}  // namespace

int main() {
    std::size_t handled = 0;
    MsgMgr& messages = MsgMgr::Instance();
    // Each handler reads a decoded field and adds 0 or 1, so handled counts messages whose content
    // arrived. The lambdas hold it by reference.
    messages.RegisterMsgHandler<NFMsg::UserAttrAck>([&](const NFMsg::UserAttrAck& ack) { handled += ack.value > 0; });
    messages.RegisterMsgHandler<NFMsg::WorldChatLoadMsgAck>(
        [&](const NFMsg::WorldChatLoadMsgAck& ack) { handled += !ack.msg.empty(); });
    messages.RegisterMsgHandler<NFMsg::PartnerAck>(
        [&](const NFMsg::PartnerAck& ack) { handled += ack.partner->id > 0; });

    std::vector<std::string> frames;
    // Encoded before the measurement, which thus covers only reading and dispatching.
    for (const std::string& message : typicalMessages()) frames.push_back(*wire::serverFrame(message));
    const double ms = medianMs(301, [&] {
        std::string text;
        for (const std::string_view frame : frames) {
            // The header's two bytes are cut off, and its value is computed from the size instead:
            // a frame of 102 bytes gives (102 - 2) * 2 = 200.
            wire::readServerBody(static_cast<std::uint16_t>((frame.size() - 2) * 2), frame.substr(2), text);
            messages.ProcessMsg(text);
        }
    });
    // Messages per millisecond, times 1000: 29 of them in 0.1 ms make 290000 per second.
    report("messages_dispatched", double(frames.size()) / ms * 1000, "per_second");

    Peer server;
    NetworkManager network;
    // The client starts to connect before this thread turns to accept. The loop below then waits
    // until the client's side knows of the connection too.
    network.ConncetToServer("127.0.0.1", server.port);
    server.accept();
    while (!network.Connected()) std::this_thread::yield();
    std::size_t bytes = 0, sent = 0;
    // The count of the first part is dropped, so that handled can be compared with sent. The last
    // frame carries bytes to 3000000 or just past it.
    for (handled = 0; bytes < 3'000'000; ++sent) {
        const std::string frame = *wire::serverFrame(wire::Serialize(NFMsg::PartnerAck{.partner = hero(int(sent))}));
        server.write(frame);
        bytes += frame.size();
    }
    std::this_thread::sleep_for(std::chrono::milliseconds(300));  // until all of it waits for the main thread
    const double before = cpuMs();
    network.Update();
    report("player_load_3MB", cpuMs() - before, "ms");
    // Each hero has a positive id and adds one, so equality means that the single Update handled
    // them all. Otherwise the figure covers only a part, and the program ends with 1.
    const bool complete = handled == sent;

    // Nobody reads at the other end.
    const NFMsg::WorldChatSendMsgReq line{.msg = std::string(10'000, 'x')};
    std::vector<double> times;
    // With one run the median is that run's own time, so each of the 3000 sends is kept by itself.
    for (int i = 0; i < 3000; ++i) times.push_back(medianMs(1, [&] { network.SendMsgToServer(line); }));
    std::sort(times.begin(), times.end());
    // After sorting, 30 of the 3000 times lie from this place on, and this is the least of them.
    report("send_to_stalled_server_slowest_hundredth", times[2970], "ms");
    return complete ? 0 : 1;
}
