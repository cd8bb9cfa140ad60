// Help for players who are stuck.
#include "content/language_manager.h"
#include "tests/ui/windows.h"
#include "ui/help/buy_report_window.h"
#include "ui/notice/notice_window.h"

namespace game {
namespace {

using Help = Windows;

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
