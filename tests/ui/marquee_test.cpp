// Announcements that pass over the screen.
#include "tests/ui/windows.h"
#include "ui/notice/boss_text_window.h"
#include "ui/notice/system_chat_notice_window.h"

namespace game {
namespace {

using Marquee = Windows;

// Three copies of the text follow each other through the panel and the window closes by itself
// behind the last one. The call only asks for this; a frame has to run before the window and its
// labels can be read.
TEST_F(Marquee, AnnouncementsScrollAsOftenAsTheySay) {
    GameNotice::ShowScrollText("Hello", 3);
    client.frames();
    auto* window = ui().FindWindow<ScrollTextWindow>();
    std::vector<ui::Label*> labels;
    window->mTrStr->collect(labels);
    ASSERT_EQ(labels.size(), 3u);
    // A step is the text's width plus a gap of 100. The last copy has left after the panel's width
    // and three steps, at 50 units a second: a way of 1000 takes 20 s, which is 200 frames of 100
    // ms. The window is looked at two frames before that and two after.
    const float step = float(window->mLabText->width()) + 100, half = window->mPanel->width() / 2;
    EXPECT_EQ(labels[2]->object().localPosition().x, 2 * step);
    const double way = 2 * half + 3 * step;
    client.frames(int(way / 50 * 10) - 2, 100);
    EXPECT_TRUE(window->HasOpen());
    client.frames(4, 100);
    EXPECT_FALSE(window->HasOpen());
    // Each repetition has a label of its own, so the count is cut to 100.
    GameNotice::ShowScrollText("Hello", 1 << 30);
    labels.clear();
    window->mTrStr->collect(labels);
    EXPECT_EQ(labels.size(), 100u);
}

TEST_F(Marquee, BossesWaitForEachOther) {
    GameNotice::ShowBossText("one", 1);
    GameNotice::ShowBossText("two", 1);
    client.frames();
    auto* window = ui().FindWindow<BossTextWindow>();
    EXPECT_EQ(window->mLabText->text(), "one");
    // The bound of 1000 frames lets a text that never changes fail the test instead of hanging it.
    for (int i = 0; i < 1000 && window->mLabText->text() == "one"; ++i) client.frames(1, 100);
    EXPECT_EQ(window->mLabText->text(), "two");
    EXPECT_TRUE(window->HasOpen());
    client.frames(1000, 100);
    EXPECT_FALSE(window->HasOpen());
}

TEST_F(Marquee, TheTickerChangesEveryThreeSeconds) {
    GameNotice::ShowSystemNotcie("a");
    GameNotice::ShowSystemNotcie("b");
    auto* window = ui().FindWindow<SystemChatNoticeWindow>();
    seconds(2.5);
    EXPECT_EQ(window->mLabTextA->text(), "a");
    EXPECT_TRUE(window->mTraBJ->active());
    // 3.3 s in, the change is under way and both labels are moving; a second later B rests at 0
    // and A is switched off.
    seconds(0.8);
    EXPECT_GT(window->mLabTextA->object().localPosition().y, 5) << "rises out";
    EXPECT_LT(window->mLabTextB->object().localPosition().y, -5) << "rises in";
    seconds(1);
    EXPECT_EQ(window->mLabTextB->text(), "b");
    EXPECT_EQ(window->mLabTextB->object().localPosition().y, 0);
    EXPECT_FALSE(window->mLabTextA->object().active());
    seconds(5);
    EXPECT_FALSE(window->mTraBJ->active());
}

}  // namespace
}  // namespace game
