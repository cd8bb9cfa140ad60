// Advice after a defeat.
#include "account/notices/board_window.h"
#include "content/language_manager.h"
#include "kit/results/challenge_fail_text_ui.h"
#include "net/msg_manager.h"
#include "player/fun_manager.h"
#include "player/team_manager.h"
#include "schema/login.wire.h"
#include "tests/ui/windows.h"
#include "ui/notice/notice_window.h"

namespace game {
namespace {

struct KitAdvice : Windows {
    MsgManager server;
    TeamManager team;
    KitAdvice() {
        server.Init();
        team.Init();
    }
    ~KitAdvice() override {
        team.Clear();
        server.Clear();
    }
};

TEST_F(KitAdvice, LeadsToFeaturesThatAreOpen) {
    constexpr int advice = 1, button = 2;  // any texts
    const auto unlocks = [](FunType feature) {
        return LanguageManager::GetLanguage(252, FunManager::GetOpenLevel(feature));
    };
    team.SetLevel(1);
    const struct {
        AdviceLink link;
        std::string says;  // empty: no button
    } cases[] = {{AdviceLink::none, ""},
                 {AdviceLink::heroBook, LanguageManager::GetLanguage(button)},
                 {AdviceLink::board, LanguageManager::GetLanguage(410050)},
                 {AdviceLink::lineup, unlocks(FunType::lineup)},
                 {AdviceLink::arena, unlocks(FunType::arena)}};
    auto& line = *ui::openView("ChallengeFailTextUI", ui::root())->get<ChallengeFailTextUI>();
    for (const auto& one : cases) {
        line.SetText(advice, int(one.link), button);
        EXPECT_EQ(line.mTrBtn->active() ? line.mLabBtn->text() : "", one.says) << int(one.link);
    }
    line.OnClickBtn();
    EXPECT_TRUE(ui().IsOpen<NoticeWindow>()) << "the arena is locked";
    line.SetText(advice, int(AdviceLink::board), button);
    line.OnClickBtn();
    EXPECT_TRUE(ui().IsOpen<BoardWindow>());
}

}  // namespace
}  // namespace game
