// Help for players who are stuck.
#include "content/language_manager.h"
#include "tests/ui/windows.h"
#include "ui/help/buy_report_window.h"
#include "ui/help/challenge_fail_text_ui.h"
#include "ui/notice/notice_window.h"

namespace game {
namespace {

using Help = Windows;

int marketLevel = 0, opened = 0;
const AdviceLink market{3, [] { return marketLevel; }, [] { ++opened; }};
const AdviceLink skills{AdviceLink::skills, [] { return 12; }, [] { ++opened; }};

TEST_F(Help, AdviceLeadsToFeaturesThatAreOpen) {
    constexpr int advice = 1, button = 2;  // any texts
    const struct {
        int type, level;
        std::string says;  // empty: no button
        int opens;
    } cases[] = {{3, 0, LanguageManager::GetLanguage(410050), 1},
                 {3, 7, LanguageManager::GetLanguage(252, 7), 0},
                 {AdviceLink::skills, 0, LanguageManager::GetLanguage(252, 12), 0},
                 {AdviceLink::none, 0, "", 0},
                 {99, 0, "", 0}};
    auto& line = *ui::openView("ChallengeFailTextUI", ui::root())->get<ChallengeFailTextUI>();
    for (const auto& one : cases) {
        marketLevel = one.level;
        opened = 0;
        line.SetText(advice, one.type, button);
        EXPECT_EQ(line.mTrBtn->active(), !one.says.empty()) << one.type;
        if (!one.says.empty()) {
            EXPECT_EQ(line.mLabBtn->text(), one.says);
        }
        line.OnClickBtn();
        EXPECT_EQ(opened, one.opens) << one.type;
    }
}

TEST_F(Help, OneReportAMinute) {
    std::vector<ProblemReport::Form> sent;
    ProblemReport::lastServer = [] { return ProblemReport::Server{4, "Local"}; };
    ProblemReport::post = [&](const std::string&, const ProblemReport::Form& form, const std::function<void()>& done) {
        sent.push_back(form);
        done();
    };
    auto* window = ui().OpenWindow<BuyReportWindow>();
    seconds(1);
    window->mInputInfo->setText(" \n");
    window->OnClickSubmit();
    EXPECT_TRUE(sent.empty()) << "nothing is said";
    window->mInputInfo->setText("it fell down");
    window->OnClickAdvise();
    seconds(20);
    window->OnClickSubmit();
    ASSERT_EQ(sent.size(), 1u);
    EXPECT_EQ(sent[0][1], std::pair(std::string("serverid"), std::string("4")));
    EXPECT_EQ(sent[0][3].second, "it\u3000fell\u3000down");
    seconds(41);
    window->OnClickSubmit();
    EXPECT_EQ(sent.size(), 2u);
    ProblemReport::lastServer = nullptr;
    ProblemReport::post = nullptr;
}

}  // namespace
}  // namespace game
