#include "modes/arena/peak/peak_history_page.h"

#include "content/language_manager.h"
#include "engine/text/literal.h"
#include "kit/arena/bracket_view.h"
#include "kit/dates.h"
#include "modes/arena/peak/peak_games.h"
#include "modes/arena/peak/peak_manager.h"
#include "player/team_manager.h"
#include "ui/items/icon_grid.h"
#include "ui/mode_widgets.h"
#include "ui/motion/slide.h"
#include "ui/widget_helpers.h"

namespace game {

using LanguageManager::GetLanguage;

DEFINE_VIEW(PeakHistoryUI)
DEFINE_VIEW(PeakHistoryIndexUI)
DEFINE_VIEW(PeakHistoryPage)

static constexpr float ownMatchesHidden = 900, seasonListClosed = 400;

// ---- cells

void PeakHistoryUI::OnShow(const PeakMatchPtr& match) {
    constexpr int stageNames = 191, knockedOut = 241, champion = 242, won = 33;
    const TeamManager& team = *TeamManager::Instance;
    ShowHead(mSprIcon1, mSprIconFrame1, team.Head());
    ShowHead(mSprIcon2, mSprIconFrame2, match->EnemyIcon);
    mLabName1->setText(engine::literal(team.name));
    mLabName2->setText(engine::literal(match->EnemyName));
    mLabTime->setText(DateTimeText(match->time));
    mSprBk->setSprite(funcSelect && funcSelect(match) ? "jjc-jld2" : "jjc-jld1");

    const int number = int(match->index), stage = number % 1000000 / 100000, slot = number % 100;
    const int round = slot <= 8 ? 237 : slot <= 12 ? 238 : slot <= 14 ? 239 : 240;
    mLabIndex->setText(GetLanguage(stageNames + stage) + " - " + GetLanguage(round));

    const PeakScore score(match->score);
    const bool lost = score.second >= BracketMatch::winsNeeded;
    mLabScore->setText(score.Text());
    mLabFail->object().setActive(lost);
    mLabFail->setText(GetLanguage(knockedOut));
    mLabWin->object().setActive(score.IsDecided() && !lost);
    mLabWin->setText(GetLanguage(slot == BracketMatch::finalSlot ? champion : won));
}

void PeakHistoryUI::OnClickHistory() {
    GameUtils::PlaySound("ui_toggle");
    if (actionClickHistory) actionClickHistory(PeakMatchPtr(Data()));
}

void PeakHistoryIndexUI::SetIndex(int season, bool shown) {
    index = season;
    const std::string title = GetLanguage(176, season);
    mLabTitle->setText(shown ? title : "[62bed2]" + title + "[-]");
}

void PeakHistoryIndexUI::OnClickIndex() {
    if (actionOnClick && index > 0) actionOnClick(index);
}

// ---- the page's life

void PeakHistoryPage::OnInitPage() {
    PlaceX(mTrLeft, -ownMatchesHidden);
    PlaceX(mTrRight, ownMatchesHidden);
    PlaceY(mTrList, seasonListClosed);
    mScroll->WireCells<PeakHistoryUI>([this](PeakHistoryUI& cell) {
        cell.actionClickHistory = [this](const PeakMatchPtr& match) { OnClickMatch(*match); };
        cell.funcSelect = [this](const PeakMatchPtr& match) { return match->time == msg->time; };
    });
}

void PeakHistoryPage::OnRegisterEvent() {
    PeakManager& peak = *PeakManager::Instance;
    whileOpen += peak.actionQueryPeakHistoryIndex.add([this, &peak](int seasons) {
        seasons_ = seasons;
        peak.QueryPeakHistoryList(season_ > 0 ? season_ : seasons);
    });
    whileOpen += peak.actionQueryPeakHistoryMatch.add([this](const auto& ack) { OnQueryPeakHistoryMatch(ack); });
}

void PeakHistoryPage::OnOpenPage() { PeakManager::Instance->QueryPeakHistory(); }

void PeakHistoryPage::OnClosePage() {
    seasons_ = id = 0;
    SlideX(mTrLeft, -ownMatchesHidden);
    SlideX(mTrRight, ownMatchesHidden);
    showSeasons(false);
}

// ---- matches and games

void PeakHistoryPage::OnQueryPeakHistoryMatch(const NFMsg::QueryPeakHistoryMatchAck& ack) {
    id = ack.id;
    mLbTitle->setText(PeakSeasonTitle(id));
    mLabMyRank->setText(ack.myRank < 1 ? "---" : std::to_string(ack.myRank));
    std::vector<PeakMatchPtr> matches;
    for (const NFMsg::MsgPeakHistoryMatch& one : ack.list)
        matches.push_back(std::make_shared<const NFMsg::MsgPeakHistoryMatch>(one));
    std::ranges::stable_sort(matches, std::greater(), &NFMsg::MsgPeakHistoryMatch::time);
    mScroll->ShowList(matches);
    mTrNoFights->setActive(matches.empty());
    if (msg->time)
        OnClickMatch(*msg);
    else if (!matches.empty())
        OnClickMatch(*matches.front());
    SlideX(mTrLeft, 0);
}

void PeakHistoryPage::OnClickMatch(const NFMsg::MsgPeakHistoryMatch& match) {
    using enum PeakScore::Game;
    msg = match;
    mScroll->RefreshCurrent(true);
    const PeakScore score(match.score);
    for (std::size_t i = 0; i < PeakScore::gameCount; ++i) {
        const PeakScore::Game game = score.games[i];
        if (game == Unknown) continue;
        mTrMatchList.at(i)->setActive(game != Unplayed);
        mLabWinnerList.at(i)->setText(engine::literal(game == First ? TeamManager::Instance->name : match.EnemyName));
        mTrWinList.at(i)->setActive(game == First);
        mTrFailList.at(i)->setActive(game == Second);
    }
    SlideX(mTrRight, 0);
}

void PeakHistoryPage::OnClickVideo(Node& button) {
    GameUtils::PlaySound("click");
    PlayPeakGame(msg->videoId, std::size_t(TouchListener::of(button).param<int>()));
}

// ---- the drop-down list

void PeakHistoryPage::showSeasons(bool open) {
    constexpr int entryHeight = 40, margins = 56, openAndEmpty = 319, mostListed = 1000, mostInView = 11;
    listOpen_ = open;
    if (!open) return SlideY(mTrList, seasonListClosed);
    const int count = std::clamp(seasons_, 0, mostListed);
    GameUtils::RefreshCells<PeakHistoryIndexUI>(*this, mIndexGrid, std::size_t(count), mIndexUIList, 1,
                                                [this](PeakHistoryIndexUI& entry, std::size_t i) {
                                                    const int season = seasons_ - int(i);
                                                    entry.actionOnClick = [this](int tapped) { OnClickPup(tapped); };
                                                    entry.SetIndex(season, season == id);
                                                });
    const int height = entryHeight * std::min(count, mostInView);
    PlaceY(&mIndexGrid->object(), float(height));
    if (auto* view = mIndexScroll->object().get<engine::ui::Panel>()) {
        const engine::Vec4 region = view->baseClipRegion();
        view->setBaseClipRegion({region.x, float(height + entryHeight) / 2, region.z, float(height)});
    }
    mIndexScroll->reset();
    mSprIndexBk->setSize(mSprIndexBk->width(), height + margins);
    SlideY(mTrList, float(openAndEmpty - height));
}

void PeakHistoryPage::OnClickShowPop() {
    GameUtils::PlaySound("click");
    showSeasons(!listOpen_);
}

void PeakHistoryPage::OnClickPup(int season) {
    GameUtils::PlaySound("click");
    if (season == id) return;
    season_ = season;
    PeakManager::Instance->QueryPeakHistoryList(season);
    showSeasons(false);
}

}  // namespace game
