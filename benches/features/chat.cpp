// One more line in an open chat window that holds a thousand.
#include "benches/measure.h"
#include "doors/social.h"
#include "sample/walks/support/play.h"
#include "social/chat/chat_service.h"

static const Bench chatBench("chat", [] {
    sample::Play play;
    play.signIn();
    game::Door::OpenWorldChat();
    play.seconds(1);
    // The message is built anew in each call, so its creation is part of the time reported.
    const auto say = [] {
        const char* text = R"([{"Text":"Is anybody going to the fair tonight?"}, {"Face":"@4"}])";
        game::Chats().AddWorldChat(
            std::make_shared<game::FriendChatInfo>(1010001, text, 1, 0, game::ChatType::world, 0));
    };
    for (int i = 0; i < 1000; ++i) say();
    // The timed calls add lines too: the last of the 51 comes after 1,050 others.
    report("chat_line_after_1000", medianMs(51, say), "ms");
});
