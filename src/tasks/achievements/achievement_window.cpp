#include "tasks/achievements/achievement_window.h"

#include "content/language_manager.h"
#include "doors/tasks.h"
#include "kit/entrances.h"
#include "kit/unlocks.h"
#include "player/fun_manager.h"
#include "player/team_manager.h"
#include "social/ranks/rank_manager.h"
#include "social/ranks/views/service_rows.h"
#include "tasks/achievements/achievement_manager.h"
#include "ui/await_answer.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(AchievementWindow)
DEFINE_VIEW(AchieveRankPage)

void Door::OpenAchievements() {
    AwaitAnswer(AchievementManager::Instance->actionLoadAchievement,
                [] { UIManager::Instance()->OpenWindow<AchievementWindow>(true); });
    AchievementManager::Instance->QueryAllAchieve();
}

void AchievementWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::FullScreen);
    MyPageWindow::OnInitWindow();
}

void AchievementWindow::OnRefreshPage() {
    constexpr int achievements = 100000846, ranking = 120;
    labLeftTop->setText(
        LanguageManager::GetLanguage(GetCurrPage() == AchievementPageType::AchieveData ? achievements : ranking));
}

void AchievementWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->CloseWindow(this, true);
}

// ---- the ranking

static constexpr int allServers = 1;

ServerRankType AchieveRankPage::Type() const { return ServerRankType::Achieve; }
std::vector<RankRow> AchieveRankPage::Rows() const {
    return ServiceRows(RankManager::Instance->Boards().achieve.rankInfo);
}
void AchieveRankPage::Query() { RankManager::Instance->QueryAchieveRank(cross); }
bool AchieveRankPage::IsAsked() const { return RankManager::Instance->Boards().achieve.cross == cross; }
void AchieveRankPage::AskDetails(const RankRow& row) { RankManager::Instance->QueryServiceRank(row.id, allServers); }

void AchieveRankPage::OnInitPage() {
    CardRankPage::OnInitPage();
    for (std::size_t i = 0; i < mListCross.size(); ++i) {
        mListCross[i]->SetInfo("ybzl-ms1", "ybzl-ms2", {}, {});
        TouchListener::of(mListCross[i]->object()).click = [this, i](Node&) { OnClickCross(int(i)); };
    }
}

void AchieveRankPage::OnOpenPage() {
    if (TeamManager::IsNewServer()) cross = 0;
    for (const auto& button : mListCross) button->object().setActive(!TeamManager::IsNewServer());
    CardRankPage::OnOpenPage();
}

void AchieveRankPage::OnBoardShown() {
    for (std::size_t i = 0; i < mListCross.size(); ++i) mListCross[i]->RefreshSelect(int(i) == cross);
}

void AchieveRankPage::OnClickCross(int wanted) {
    GameUtils::PlaySound("page");
    if (wanted == cross || (wanted == allServers && !CheckUnlocked(FunType::NewBieLevel))) return;
    cross = wanted;
    Query();
}

}  // namespace game
