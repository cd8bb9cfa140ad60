// The one fixture of game_tests: the real application, signed in on the local server as player01, standing in the city.
//     namespace { struct MailTest : Game {}; }
//     TEST_F(MailTest, ShowsANewMail) {
//         receive(NFMsg::NewMailAck{...});
//         tap("MainWindow/mail");
//         EXPECT_EQ(window<MailWindow>().mLabCount->text(), "1");
//     }
// All that it can do: sample/walks/support/play.h. The log is caught: log(), check().
#pragma once
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "sample/walks/support/play.h"

// For tests that set the server up first, and then call signIn().
struct GameAtStart : testing::Test, sample::Play {
    void TearDown() override {
        if (HasFailure()) std::cerr << "The log:\n" << log().text();
    }
};

struct Game : GameAtStart {
    Game() { signIn(); }
};
