// Opens, refreshes and closes every registered window and page, and checks each view against its layout. New ones are
// found by themselves.
#include "engine/render/renderer.h"
#include "start/game_data_manager.h"
#include "start/main_game.h"
#include "tests/ui/windows.h"
#include "ui/my_page.h"

namespace game {
namespace {

struct EveryWindow : Windows {
    EveryWindow() {
        MainGame::Create().setEnabled(false);  // all it brings, but it doesn't start to play
        GameDataManager::Instance().InitGameData();
    }
    ~EveryWindow() override { GameDataManager::Instance().ClearGameData(); }

    // What the hooks of a view threw, whoever caught it.
    engine::LogCapture log;
    void expectNoFailure(const std::string& view, const std::string& doing) {
        const std::string text = log.text();
        for (std::size_t at = read_, end; (end = text.find('\n', at)) != text.npos; at = end + 1) {
            const std::string_view line = std::string_view(text).substr(at, end - at);
            for (const char* caught : {"::on", " failed: ", "callback: ", "animation "})
                if (line.starts_with("error: ") && line.find(caught) != line.npos)
                    ADD_FAILURE() << view << ", " << doing << ": " << line;
        }
        read_ = text.size();
    }
    template <class Call> void attempt(const std::string& view, const std::string& doing, Call call) {
        try {
            call();
            client.frames(3);
        } catch (const std::exception& failure) {
            ADD_FAILURE() << view << ", " << doing << ": " << failure.what();
        }
        expectNoFailure(view, doing);
    }
    static bool isWindow(const std::string& view) {
        return is<MyWindow>(view) && view != "MyWindow" && view != "PageWindowBase";
    }
    template <class T> static bool is(const std::string& view) {
        const std::unique_ptr<engine::Component> one(engine::ClassEntry::find(view)->make());
        return dynamic_cast<T*>(one.get()) != nullptr;
    }

private:
    std::size_t read_ = 0;
};

TEST_F(EveryWindow, OpensRefreshesAndCloses) {
    int count = 0;
    for (const auto& [width, height] : {std::pair(1280, 720), std::pair(2340, 1080)}) {
        engine::renderer().resize(width, height);
        for (const std::string& view : ui::viewClasses()) {
            if (!isWindow(view)) continue;
            ++count;
            MyWindow* window = nullptr;
            attempt(view, "first open", [&] { window = ui().Open(view); });
            if (!window) {
                ADD_FAILURE() << view << " can't be made";
                continue;
            }
            attempt(view, "refresh", [&] { engine::ui::screen().resized(); });
            attempt(view, "close", [&] { ui().CloseWindow(window); });
            attempt(view, "open again", [&] { ui().Open(view); });
            attempt(view, "end", [&] { ui().DestoryWnds(); });
        }
        for (const std::string& view : ui::viewClasses()) {
            if (!is<MyPage>(view) || view == "MyPage") continue;
            ++count;
            engine::Object* node = ui::openView(view, ui::root());
            auto* page = node ? node->get<MyPage>() : nullptr;
            ASSERT_TRUE(page) << view;
            attempt(view, "open", [&] { page->InitPage(), page->OpenPage(); });
            attempt(view, "close", [&] { page->ClosePage(); });
            engine::destroy(node);
            client.frames();
        }
    }
    EXPECT_GT(count, 20);
}

TEST_F(EveryWindow, HasANodeForEachOfItsMembers) {
    for (const std::string& view : ui::viewClasses())
        for (const std::string& problem : ui::checkView(view)) ADD_FAILURE() << view << ": " << problem;
}

}  // namespace
}  // namespace game
