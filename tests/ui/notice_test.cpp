// Floating notices, questions, and the queue of pop-ups.
#include "engine/ui/input.h"
#include "schema/tables/client_rows.wire.h"
#include "tests/ui/windows.h"
#include "ui/notice/confirm_window.h"
#include "ui/notice/notice_window.h"
#include "ui/notice/weekly_confirm_window.h"

namespace game {
namespace {

// Global because the windows are created by the interface and can't reach the fixture. It outlives
// a test, so whoever reads it clears it first.
std::string shownPops;
// Notes its number at each opening, so the string gives the order in which pop-ups were shown.
template <int N> struct PopTest : MyWindow {
    void OnOpenWindow() override { shownPops += std::to_string(N); }
};
struct LowPopWindow : PopTest<1> {
    VIEW(LowPopWindow)
};
struct HighPopWindow : PopTest<2> {
    VIEW(HighPopWindow)
};
struct QuietWindow : MyWindow, NoToasts {
    VIEW(QuietWindow)
};
// Carries the flag by which a window counts as hiding those below it.
struct CoveringWindow : MyWindow {
    VIEW(CoveringWindow)
    void OnInitWindow() override { SetUIFlag(UIFlagType::CloseCamera); }
};
// These objects tie a window to a kind of pop-up and to the condition under which it may show.
// They are constructed before the tests run and nothing refers to them by name. The low one may
// appear only in the town.
const GameNotice::PopWindow<LowPopWindow> low{PopShowType::EventAdd, GameNotice::InStage<StageType::TownStage>};
const GameNotice::PopWindow<HighPopWindow> high{PopShowType::PartnerGet, GameNotice::CanNotice};

struct Notices : Windows {
    std::string story;
    // Makes an answer that adds its word to the story, so the story shows which answers were
    // given, how often and in what order. The text is copied, as the answer may be called long
    // after this returns.
    GameNotice::Answer says(std::string what) {
        return [this, what] { story += what + " "; };
    }
    // Looks the window up anew for each use, because an answer may close it; null means that no
    // question is open.
    ConfirmWindow* confirm() { return ui().IsOpen<ConfirmWindow>() ? ui().FindWindow<ConfirmWindow>() : nullptr; }
    std::vector<NoticeNodeUI*> lines() {  // on the screen, newest first
        std::vector<NoticeNodeUI*> all;
        ui().FindWindow<NoticeWindow>()->mTrNotice->collect(all);
        // The newest line stands at 0 and older ones have risen above it, so ascending height is
        // newest first.
        std::ranges::sort(all, {}, [](NoticeNodeUI* one) { return one->object().localPosition().y; });
        return all;
    }
};

TEST_F(Notices, LinesRiseAndTheOldestMakeRoom) {
    // Twelve are asked for before a frame runs and the oldest waiting one, n0, is dropped. After
    // 1.2 s n1 to n5 are on the screen and the rest still wait.
    for (int i = 0; i < 12; ++i) GameNotice::ShowStringConfirmWindow(GameNoticeType::notice, "n" + std::to_string(i));
    client.frames(2, 10);
    ASSERT_EQ(lines().size(), 1u);
    EXPECT_EQ(lines()[0]->mLabInfo->text(), "n1") << "eleven wait at most";
    seconds(1.2);
    EXPECT_EQ(lines().size(), 5u);
    EXPECT_EQ(lines()[0]->mLabInfo->text(), "n5");
    EXPECT_EQ(lines()[0]->object().localPosition().y, 0);
    // The line above the newest keeps a fixed distance of 40 plus half its own height, so lines of
    // different height don't overlap.
    EXPECT_EQ(lines()[1]->object().localPosition().y, 40 + lines()[1]->mSprBk->height() / 2);
    EXPECT_EQ(lines()[2]->mLabInfo->alpha(), 1) << "it is read before it fades";
    seconds(5);
    EXPECT_FALSE(ui().IsOpen<NoticeWindow>());

    // Others show one at a time in the middle: a second of rest, three to fade.
    for (const char* text : {"a", "a", "b", "b"}) GameNotice::ShowStringConfirmWindow(GameNoticeType::popnotice, text);
    // Each text takes 4 s, so b stands there at 4.5 s and all is over by 8.5 s. Four texts instead
    // of two would need 16 s.
    NoticeWindow* window = ui().FindWindow<NoticeWindow>();
    seconds(0.5);
    EXPECT_EQ(window->mPanelPop->alpha(), 1);
    seconds(4);
    EXPECT_EQ(window->mLabPopInfo->text(), "b");
    seconds(4);
    EXPECT_FALSE(window->HasOpen()) << "equal texts came once";
}

TEST_F(Notices, TheRowDecidesHowAQuestionLooks) {
    // With two buttons the one for yes stands at 100, beside the other; alone it moves to the
    // middle.
    const struct {
        GameNoticeType type;
        bool ok, cancel;
        float okPlace;
    } cases[] = {{GameNoticeType::choose, true, true, 100}, {GameNoticeType::comfirm, true, false, 0}};
    for (const auto& one : cases) {
        // The numbers in braces are replaced by the arguments in the list, counted from 0.
        GameNotice::ShowStringConfirmWindow(one.type, "{0} of {1}", {}, {}, {"1", "2"});
        ASSERT_TRUE(confirm());
        EXPECT_EQ(confirm()->mLabInfo->text(), "[623A2E]1 of 2[-]");
        EXPECT_EQ(confirm()->mTrOk->active(), one.ok);
        EXPECT_EQ(confirm()->mTrCancel->active(), one.cancel);
        EXPECT_EQ(confirm()->mTrOk->localPosition().x, one.okPlace);
        confirm()->OnClose();
    }
    engine::LogCapture log;
    // An id without a row gives false and one line in the log. The call that follows with an
    // unknown id must not get in the way of the next notice.
    EXPECT_FALSE(GameNotice::ShowConfrimWindow(-5));
    EXPECT_EQ(log.count("ConfirmNotice Can not find Language ID: -5"), 1);
    GameNotice::ShowNotcie(-5);
    GameNotice::ShowNotcie(2);  // a row of the one-button kind
    EXPECT_TRUE(confirm());
}

TEST_F(Notices, EveryQuestionIsAnswered) {
    const auto ask = [this](const std::string& text) {
        GameNotice::ShowStringConfirmWindow(GameNoticeType::choose, text, says(text), says("no-" + text));
    };
    ask("logout");
    ask("trade");
    // The repeated question replaces its twin and comes to the top, above trade. Of the two, only
    // the later one is answered, so logout stands in the story once.
    ask("logout");  // again: in place of the first
    client.frames();
    EXPECT_EQ(confirm()->mLabInfo->text(), "[623A2E]logout[-]");
    ASSERT_TRUE(ui::tap(confirm()->mTrOk));
    // Answering the upper question uncovers the one beneath in the same window; the window closes
    // only with the last.
    ASSERT_TRUE(confirm());
    EXPECT_EQ(confirm()->mLabInfo->text(), "[623A2E]trade[-]");
    ASSERT_TRUE(ui::tap(confirm()->mTrCancel));
    EXPECT_EQ(story, "logout no-trade ");
    EXPECT_FALSE(confirm());
}

TEST_F(Notices, QuestionsCountDownAndLapse) {
    // The row is filled by hand so that its time can be chosen.
    GameNoticeData row;
    row.id = 77;
    row.type = int(GameNoticeType::choose);
    row.time = 5;
    row.cancelStr = "No";
    ui().OpenWindow<ConfirmWindow>()->ShowConfirm(row, "?", says("ok"), says("cancel"));
    // The count is written on the cancel button, but when it runs out the answer given is ok.
    // After 1.5 s there are 3.5 s left, shown as 3; at 5.1 s the question has answered itself.
    EXPECT_EQ(confirm()->mLabCancel->text(), "No (5)");
    seconds(1.5);
    EXPECT_EQ(confirm()->mLabCancel->text(), "No (3)");
    seconds(3.6);
    EXPECT_EQ(story, "ok ");
    EXPECT_FALSE(confirm());

    row.time = 0;
    ui().OpenWindow<ConfirmWindow>()->ShowConfirm(row, "?", says("ok"), says("cancel"));
    seconds(0.2);
    // Withdrawn 0.2 s after it opened, the question stays until it has been up for a second: still
    // there at 0.9 s, gone at 1.1 s. Neither answer is called, and a notice appears in its stead.
    confirm()->Lapse(77, 1027);
    seconds(0.7);
    EXPECT_TRUE(confirm()) << "it must be readable for a second";
    seconds(0.2);
    EXPECT_FALSE(confirm());
    EXPECT_TRUE(ui().IsOpen<NoticeWindow>());
    EXPECT_EQ(story, "ok ") << "nobody answered";
}

// An invitation lies above another question, and is withdrawn under the finger.
TEST_F(Notices, QuestionsThatComeToLightAreReadFirst) {
    // The pause takes each question past its first second, so that a withdrawal afterwards acts at
    // once.
    const auto ask = [this](int id, const std::string& text) {
        GameNoticeData row;
        row.id = id;
        row.type = int(GameNoticeType::choose);
        ui().OpenWindow<ConfirmWindow>()->ShowConfirm(row, text, says(text));
        seconds(2);
    };
    // The finger goes down and up at the button's place with no frame between. A failed ASSERT
    // leaves only this lambda, not the test.
    const auto accept = [this] {
        engine::Vec2 at;
        ASSERT_TRUE(ui::reach(confirm()->mTrOk, at));
        ui::touchDown(0, at.x, at.y);
        ui::touchUp(0, at.x, at.y);
    };
    ask(1, "remove");
    ask(2, "join");
    confirm()->Lapse(2, 0);
    seconds(0.2);
    ASSERT_EQ(confirm()->mLabInfo->text(), "[623A2E]remove[-]");
    // The question has come to light less than 0.2 s ago, so this touch, meant for the one above
    // it, is ignored. Time counts from the uncovering, not from the asking, which was over 2 s
    // ago. At 0.8 s the same touch is taken.
    accept();
    EXPECT_EQ(story, "");
    seconds(0.6);
    accept();
    EXPECT_EQ(story, "remove ");
}

TEST_F(Notices, WeeklyQuestionsCanBeSwitchedOff) {
    GameTime::SetCurrentServerTime(0);  // a Thursday
    // Opens the question and ticks its box. One tap must leave the box ticked, so it has to start
    // empty each time, also after a round that was cancelled.
    const auto ask = [this] {
        GameNotice::ShowWeeklyConfirmWindow(
            {.content = "buy?", .type = WeeklyConfirmType::MarketBuy, .onOK = says("ok"), .title = "Market"});
        client.frames();
        auto* window = ui().FindWindow<WeeklyConfirmWindow>();
        EXPECT_TRUE(ui::tap(&window->toggle->object()));
        EXPECT_TRUE(window->toggle->value());
        return window;
    };
    ask()->OnClickCancel();
    EXPECT_FALSE(GameSetting::GetForbidWeeklyConfirm(WeeklyConfirmType::MarketBuy)) << "only a yes lasts";
    auto* window = ask();
    EXPECT_EQ(window->labTitle->text(), "Market");
    // The choice is stored only together with the yes, and for this kind of question alone.
    window->OnClickOk();
    EXPECT_TRUE(GameSetting::GetForbidWeeklyConfirm(WeeklyConfirmType::MarketBuy));
    EXPECT_FALSE(GameSetting::GetForbidWeeklyConfirm(WeeklyConfirmType::PubBuy));
    EXPECT_EQ(story, "ok ");
    EXPECT_FALSE(window->HasOpen());
}

TEST_F(Notices, PopUpsWaitForEachOtherAndForTheirScene) {
    using GameNotice::ShowPopShowWnd;
    // The first frame lets a pending window open, the last one lets the next in the queue follow.
    const auto closeShown = [this] {
        client.frames();
        for (MyWindow* window : ui().OpenWindows()) window->Close();
        client.frames();
    };
    shownPops.clear();
    // The first request is taken up before the third arrives, so 1 opens although the other kind
    // ranks higher. Rank decides only among those that wait, which brings 2 next.
    ShowPopShowWnd(PopShowType::EventAdd);
    ShowPopShowWnd(PopShowType::EventAdd);
    ShowPopShowWnd(PopShowType::PartnerGet);
    client.frames();
    ShowPopShowWnd();  // the city's main window asks whenever it opens
    client.frames();
    EXPECT_EQ(shownPops, "1") << "one at a time";
    closeShown();
    EXPECT_EQ(shownPops, "12") << "the highest kind first";
    // Away from the town the condition of the low window fails, so closing the high one opens
    // nothing more.
    stage.type = StageType::RoamStage;
    closeShown();
    EXPECT_EQ(shownPops, "12");
    stage.type = StageType::TownStage;

    // Holds add up: ending one of two changes nothing, and the waiting pop-up opens only after the
    // last has ended. Requests made meanwhile are kept.
    engine::Subscription held = GameNotice::HoldNotices(), another = GameNotice::HoldNotices();
    ShowPopShowWnd();
    ShowPopShowWnd(PopShowType::PartnerGet);
    client.frames();
    another.end();
    EXPECT_EQ(shownPops, "12") << "held";
    held.end();
    client.frames();
    EXPECT_EQ(shownPops, "122");
    // Its window ends without a close, as at a change of scene: the next one isn't blocked for good.
    ui().DistoryWindow<HighPopWindow>();
    ShowPopShowWnd();
    client.frames();
    EXPECT_TRUE(ui().IsOpen<HighPopWindow>()) << "and what wasn't closed comes back";
}

TEST_F(Notices, OnlyAWindowThatIsSeenKeepsTheToastsAway) {
    ui().OpenWindow<QuietWindow>();
    EXPECT_TRUE(GameNotice::StopItemNotice());
    // The quiet window is still open but covered, so it no longer keeps anything away; closing the
    // cover brings its effect back.
    ui().OpenWindow<CoveringWindow>();
    EXPECT_FALSE(GameNotice::StopItemNotice());
    ui().CloseWindow<CoveringWindow>();
    EXPECT_TRUE(GameNotice::StopItemNotice());
    const auto another = GameNotice::HoldToasts();
    ui().CloseWindow<QuietWindow>();
    // A hold stops item notices as well, but ToastsKeptAway stays false: it doesn't count holds.
    EXPECT_TRUE(GameNotice::StopItemNotice() && !GameNotice::ToastsKeptAway());
}

TEST_F(Notices, InvitationsWaitUntilTheyAreAnsweredOrWithdrawn) {
    const auto invite = [this](std::int64_t id, const std::string& name) {
        GameNotice::ShowPopShowWnd(PopShowType::PmInvite,
                                   GameNotice::PmInvite{id, name, says(name), says("no-" + name)});
    };
    // Ann's invitation opens and the other two wait behind it.
    invite(1, "Ann");
    invite(2, "Ben");
    invite(3, "Cy");
    // Withdrawing an invitation that was never shown calls neither of its answers; Ben isn't heard
    // of again.
    GameNotice::ClearPmConfirm(2);  // still waits
    EXPECT_EQ(story, "");
    GameNotice::ShowStringConfirmWindow(GameNoticeType::choose, "quit?", says("quit"));
    // Withdrawing one that was shown counts as a no, even from beneath another question. Cy's then
    // opens on top, so the two yeses that follow answer Cy first and quit second.
    GameNotice::ClearPmConfirm(1);  // lies under another question
    EXPECT_EQ(story, "no-Ann ");
    EXPECT_NE(confirm()->mLabInfo->text().find("Cy"), std::string::npos) << "the next one";
    confirm()->OnOk();
    ASSERT_TRUE(confirm());
    confirm()->OnOk();
    EXPECT_EQ(story, "no-Ann Cy quit ");
    EXPECT_FALSE(confirm());
    invite(4, "Dee");
    // Closing everything doesn't answer the invitation. It is kept, opens again at the next
    // request, and closing it by hand is what counts as a no.
    ui().CloseAllWnd();  // a new scene begins
    GameNotice::ShowPopShowWnd();
    ASSERT_TRUE(confirm());
    confirm()->OnClose();
    EXPECT_EQ(story, "no-Ann Cy quit no-Dee ");
    EXPECT_FALSE(confirm());
}

TEST_F(Notices, GainsBecomeToasts) {
    using enum AttributeName;
    // A toast needs a gain, a stage that suits the attribute and, for vp, a large enough amount: 9
    // is too little, 10 is enough. The queue is cleared before each case, so its size is 0 or 1.
    const struct {
        AttributeName attribute;
        int old, now;
        StageType stage;
        bool toast;
    } cases[] = {{gold, 5, 9, StageType::TownStage, true},
                 {gold, 9, 5, StageType::TownStage, false},
                 {gold, 5, 9, StageType::CombatStage, false},
                 {vp, 0, 9, StageType::TownStage, false},
                 {vp, 0, 10, StageType::PubStage, true},
                 {vp, 0, 10, StageType::RoamStage, false},
                 {will, 0, 1, StageType::SilentStage, true},
                 {honor, 0, 1, StageType::CombatStage, false},
                 {silent_gold, 0, 1, StageType::SilentStage, false}};
    for (const auto& one : cases) {
        GameNotice::Clear();
        stage.type = one.stage;
        GameNotice::OnTeamPropertyChange(one.attribute, one.old, one.now);
        EXPECT_EQ(GameNotice::achieveInfoQueue.size(), one.toast ? 1u : 0u) << ToString(one.attribute);
    }
    stage.type = StageType::CombatStage;
    // A new level makes no toast but a pop-up, which is kept waiting during combat.
    GameNotice::OnTeamPropertyChange(level, 4, 5);
    GameNotice::OnTeamPropertyChange(level, 5, 6);
    EXPECT_TRUE(GameNotice::HasPopShow(PopShowType::TeamUp));
    GameNotice::Clear();

    stage.type = StageType::TownStage;
    const auto held = GameNotice::HoldToasts();
    // While toasts are held they gather in the queue, which takes 25. The 26th pushes out the
    // oldest, n0.
    for (int i = 0; i < 26; ++i) GameNotice::ShowAchieve({"icon", "n" + std::to_string(i), 1});
    EXPECT_EQ(GameNotice::achieveInfoQueue.size(), 25u);
    EXPECT_EQ(GameNotice::achieveInfoQueue.front().name, "n1");
}

TEST_F(Notices, StatChangesCountInShownUnits) {
    // Critical is shown as a percentage, 100 to the point, and each value is cut to whole points
    // before they are compared. 1050 to 1100 is 10 to 11 and gives +1, while 1000 to 1099 stays at
    // 10 and says nothing. Only growth has a sound, and an unknown property is passed over.
    const struct {
        const char* property;
        int old, now;
        const char *text, *sound;
    } cases[] = {{"Critical", 1050, 1100, "   [00ff00]+1%[-]", "growsuccess"},
                 {"Critical", 1000, 1099, "", ""},
                 {"MaxHp", 100, 40, "   [ff8070]-60[-]", ""},
                 {"Nothing", 0, 9, "", ""}};
    for (const auto& one : cases) {
        GameNotice::ClearAttrbuteNotice();
        GameNotice::OnPartnerPropertyChange(one.property, one.old, one.now);
        const auto& queue = GameNotice::attributeNoticeQueue;
        // An empty expected text stands for no notice at all.
        ASSERT_EQ(queue.empty(), !*one.text) << one.property << one.now;
        if (queue.empty()) continue;
        EXPECT_TRUE(queue.front().text.ends_with(one.text)) << queue.front().text;
        EXPECT_EQ(queue.front().sound, one.sound);
    }
}

}  // namespace
}  // namespace game
