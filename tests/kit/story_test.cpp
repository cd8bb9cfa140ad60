#include "content/loader_manager.h"
#include "kit/story/dialog_window.h"
#include "model/player_store.h"
#include "schema/tables/client_rows.wire.h"
#include "tests/player/store.h"
#include "tests/ui/windows.h"

namespace game {
namespace {

struct Reader final : IPlayerStore {
    int seen = 0;
    std::string PlayerName() const override { return "Test"; }
    void StorySeen(int line) override { seen = line; }
};

TEST_F(Windows, StoriesAreTypedLineByLine) {
    Reader reader;
    setPlayerStore(&reader);
    const StoryDialogData* line = nullptr;  // one that goes on
    for (const auto& one : LoaderManager::Instance->GetAllConfigData<StoryDialogData>())
        if (one.nextid > 0 && !line) line = &one;
    ASSERT_TRUE(line);
    std::string told;
    DialogWindow::Param param{.dialogID = line->id};
    param.callback = [&](bool begins, int, int) { told += begins ? "begins " : "over "; };
    param.actionOnClose = [&] { told += "closed "; };
    GameNotice::ShowPopShowWnd(PopShowType::Dialog, param);
    seconds(0.1);
    auto* window = ui().FindWindow<DialogWindow>();
    const std::string text = window->mLabInfo->text();
    EXPECT_FALSE(window->mNextIndicator->active()) << "still typing";
    window->OnClickNext();
    EXPECT_TRUE(window->mNextIndicator->active());
    EXPECT_EQ(window->mLabInfo->text(), text);
    window->OnClickNext();
    EXPECT_NE(window->mLabInfo->text(), text);
    window->OnClickSkip();
    EXPECT_EQ(told, "begins over closed ");
    EXPECT_GT(reader.seen, 0);
    EXPECT_TRUE(reader.seen < 6 || reader.seen > 30);
    setPlayerStore(nullptr);
}

TEST_F(Store, AStoryThatWasSeenLeadsToTheNext) {
    const StoryDialogData line = *LoaderManager::Instance->GetAllConfigData<StoryDialogData>().begin();
    const DialogWindow::Param last{.dialogID = line.id};
    ui().OpenWindowByParam<DialogWindow>(
        {.dialogID = line.id, .actionOnClose = [&] { ui().OpenWindowByParam<DialogWindow>(last); }});
    client.frames(2);
    auto* window = ui().FindWindow<DialogWindow>();
    window->OnClickSkip();
    EXPECT_TRUE(window->HasOpen());
    EXPECT_EQ(window->openState, GuiOpenState::Opened);
    EXPECT_GT(team.AdventureStory(), 0);
    EXPECT_EQ(team.LastAdventureStory(), team.AdventureStory());
    window->OnClickSkip();
    EXPECT_FALSE(window->HasOpen());
}

}  // namespace
}  // namespace game
