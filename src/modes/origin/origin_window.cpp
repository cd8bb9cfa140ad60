/*
 * Opens the origin tree's window once its data has arrived, and supplies that window's title,
 * music and ranking page. The door queries OriginManager and waits for its signal before anything
 * is shown. The ranking page reads its rows from RankManager's boards, so they hold what the last
 * answer left there.
 */
#include "modes/origin/origin_window.h"

#include "content/audio_source_manager.h"
#include "content/language_manager.h"
#include "doors/origin.h"
#include "kit/currency/currency_window.h"
#include "kit/entrances.h"
#include "modes/origin/origin_manager.h"
#include "modes/origin/origin_stage_rules.h"
#include "social/ranks/rank_manager.h"
#include "ui/await_answer.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(OriginWindow)
DEFINE_VIEW(OriginRankPage)

void Door::OpenOrigin() {
    // The wait is set up before the query goes out, so that the answer can't come before anyone
    // listens.
    AwaitAnswer(OriginManager::Instance->actionQueryOrigin,
                [] { UIManager::Instance()->OpenWindow<OriginWindow>(true); });
    OriginManager::Instance->QueryOrigin();
}
// Two ways in, by city building and by link, lead to the same door; the link's entry also names
// its FunType.
static const Entrance treeEntrances[] = {{CityUIType::qiyuan, Door::OpenOrigin},
                                         {LinkType::Origin, Door::OpenOrigin, FunType::qiyuan}};

void OriginWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::FullScreen);
    MyPageWindow::OnInitWindow();
}

void OriginWindow::OnOperateRelatedWindow() { CurrencyWindow::OpenFor(*this, CurrencyType::GoldAndMoney); }

void OriginWindow::OnRegisterEvent() { AudioSourceManager::Instance->PlayBGM("bgm_start"); }

// Stops the same track that OnRegisterEvent started; change the name in both places.
void OriginWindow::OnUnRegisterEvent() {
    MyPageWindow::OnUnRegisterEvent();
    AudioSourceManager::Instance->StopBGM("bgm_start");
}

// The title follows the page: the ranking has its own text, and any other page shows the mode's
// name.
void OriginWindow::OnRefreshPage() {
    constexpr int rankingText = 120;
    const bool ranking = GetCurrPage() == OriginPageType::OriginRank;
    labLeftTop->setText(ranking ? LanguageManager::GetLanguage(rankingText) : OriginName());
}

void OriginWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->CloseWindow(this, true);
}

// ---- the ranking

ServerRankType OriginRankPage::Type() const { return ServerRankType::Origin; }
void OriginRankPage::Query() { RankManager::Instance->QueryOriginRank(); }
void OriginRankPage::AskDetails(const RankRow& row) { RankManager::Instance->QueryServiceRank(row.id, 1); }

// Builds new rows on each call from the stored board, in the board's order; an empty board gives
// an empty list. The score is passed as text.
std::vector<RankRow> OriginRankPage::Rows() const {
    std::vector<RankRow> rows;
    for (const NFMsg::MsgServiceRank& one : RankManager::Instance->Boards().origin.rankInfo)
        rows.push_back({one.id, one.head, one.name, 0, std::to_string(one.score), one.upvote});
    return rows;
}

}  // namespace game
