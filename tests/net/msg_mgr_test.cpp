/*
 * Feeds text messages, a name and then a payload, to the dispatcher and checks which handlers run
 * and what gets logged. One handler is a member function that receives a decoded message, the
 * others take the raw payload. The log capture and the dispatcher live through the whole test, so
 * each count covers all that was logged up to that point.
 */
#include "net/msg_mgr.h"

#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "schema/login.wire.h"
#include "schema/tasks.wire.h"

using namespace game;

namespace {

struct Tasks {
    int flag = 0;
    void OnWeekTaskRewardAck(const NFMsg::WeekTaskRewardAck& ack) { flag = ack.rewardFlag; }
};

TEST(MsgMgr, BringsMessagesToTheirHandlers) {
    engine::LogCapture log;
    MsgMgr messages;
    Tasks tasks;
    std::vector<std::string> payloads;
    const auto note = [&payloads](std::string_view payload) { payloads.emplace_back(payload); };
    messages.RegisterMsgHandler(&tasks, &Tasks::OnWeekTaskRewardAck);
    messages.RegisterMsgHandler<NFMsg::HeartAck>(note);
    // The second registration is logged as a repeat but still takes effect.
    messages.RegisterMsgHandler<NFMsg::HeartAck>(note);
    EXPECT_EQ(log.count("Register Repeat Msg = sHeart"), 1);

    messages.ProcessMsg("sWeekTaskReward CAU=");
    EXPECT_EQ(tasks.flag, 5);
    messages.ProcessMsg("sHeart");
    messages.ProcessMsg("sHeart  a b");
    // Two messages times two handlers give four entries, and both spaces after the name are
    // skipped.
    EXPECT_EQ(payloads, (std::vector<std::string>{"", "", "a b", "a b"}));

    messages.ProcessMsg("sWeekTaskReward CAU");  // cut short: logged with what it was
    EXPECT_EQ(log.count("sWeekTaskReward CAU"), 1);
    messages.ProcessMsg("sWeekTaskReward CA==");
    EXPECT_EQ(log.count("malformed payload: rewardFlag"), 1);
    for (int twice = 0; twice < 2; ++twice) messages.ProcessMsg("sMystery 1");
    EXPECT_EQ(log.count("sMystery"), 1);
    EXPECT_EQ(tasks.flag, 5);
    messages.ProcessMsg("sWeekTaskReward CgE1");  // the number as a text
    EXPECT_EQ(log.count("sWeekTaskReward: rewardFlag has another type here"), 1);
    messages.ProcessMsg("sWeekTaskReward " + std::string(3'000'000, '<'));
    EXPECT_LT(log.text().size(), 1000u);

    messages.UnregisterMsgHandler<NFMsg::HeartAck, NFMsg::WeekTaskRewardAck>();
    messages.ProcessMsg("sHeart 1");
    EXPECT_EQ(payloads.size(), 4u);

    messages.RegisterMsgHandler<NFMsg::PingAck>([&messages, last = std::string("last")](std::string_view) {
        // The handler removes itself while it runs; its captured string must outlive that call.
        messages.UnregisterMsgHandler<NFMsg::PingAck>();  // as when a message ends the session
        EXPECT_EQ(last, "last");
    });
    messages.ProcessMsg("sPing 1");
}

}  // namespace
