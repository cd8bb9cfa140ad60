#include "modes/arena/peak/peak_match_window.h"

#include "content/joined_words.h"
#include "content/language_manager.h"
#include "core/game_time.h"
#include "core/outside_links.h"
#include "core/text_format.h"
#include "engine/text/literal.h"
#include "modes/arena/peak/peak_games.h"
#include "modes/arena/peak/peak_manager.h"
#include "start/outside/share_window.h"
#include "ui/mode_widgets.h"
#include "ui/widget_helpers.h"

namespace game {

using LanguageManager::GetLanguage;

DEFINE_VIEW(PeakMatchTip)
DEFINE_VIEW(PeakMatchWindow)

// Its last matches stay to be seen when the season is over.
static PeakType phaseShown() {
    const PeakManager& peak = *PeakManager::Instance;
    return peak.ShowsResults() ? PeakType::Finals : peak.NowPeakType();
}

static int bracketSlotOf(const NFMsg::MsgPeakMatch& match) { return match.index % 100; }

// ---- PeakMatchTip

void PeakMatchTip::SetInfo(const NFMsg::MsgPeakMatch& match, std::int64_t day) {
    constexpr int supporters = 206;
    const bool finals = phaseShown() == PeakType::Finals;
    msg = match;
    slot_ = bracketSlotOf(match);
    object().setActive(true);
    mLabPlayerName1->setText(engine::literal(match.playerName1));
    mLabPlayerName2->setText(engine::literal(match.playerName2));
    ShowHead(mLabPlayerIcon1, mLabPlayerIconFrame1, match.playerIcon1);
    ShowHead(mLabPlayerIcon2, mLabPlayerIconFrame2, match.playerIcon2);
    mLabPlayerSupport1->setText(finals ? engine::join(GetLanguage(supporters), match.playerSupport1) : "");
    mLabPlayerSupport2->setText(finals ? engine::join(GetLanguage(supporters), match.playerSupport2) : "");
    showGames(day);
    showCountdown();
}

void PeakMatchTip::showGames(std::int64_t day) {
    using enum PeakScore::Game;
    constexpr int notNeeded = 207, notPlayedYet = 208;
    constexpr int firstGameAt = 17 * GameTime::hourSecond, betweenGames = GameTime::hourSecond / 2;
    const PeakScore score(msg.score);
    mLabScore->setText(score.Text());
    cd = 0;
    for (std::size_t i = 0; i < PeakScore::gameCount; ++i) {
        const PeakScore::Game game = score.games[i];
        if (game == Unknown) continue;
        mTrMatchList.at(i)->setActive(game != Unplayed);
        mLabWinnerList.at(i)->setText(
            game == Unplayed ? "" : engine::literal(game == First ? msg.playerName1 : msg.playerName2));
        mLabWaitList.at(i)->setText(game != Unplayed ? "" : GetLanguage(score.IsDecided() ? notNeeded : notPlayedYet));
        if (game != Unplayed || score.IsDecided() || cd != 0) continue;
        cd = day - day % GameTime::daySecond + firstGameAt + int(i) * betweenGames;
        ui::setParent(&mLabTime->object(), &mLabWinnerList.at(i)->object());
        mLabTime->object().setLocalPosition({195, 0, 0});
    }
}

void PeakMatchTip::showCountdown() {
    constexpr int days = 410207;
    const std::int64_t left = cd - GameTime::CurrentTime();
    mLabTime->object().setActive(left >= 1);
    if (left >= GameTime::daySecond)
        mLabTime->setText(GetLanguage(days, left / GameTime::daySecond));
    else if (left >= 1)
        mLabTime->setText(Utils::GetNormalCDString(int(left)));
}

void PeakMatchTip::OnClickVideo(Node& button) {
    GameUtils::PlaySound("click");
    PlayPeakGame(msg.videoId, std::size_t(TouchListener::of(button).param<int>()));
}

void PeakMatchTip::OnClickBack() {
    GameUtils::PlaySound("click");
    slot_ = 0;
    object().setActive(false);
}

// ---- PeakMatchWindow

void PeakMatchWindow::OnInitWindow() {
    trShareBtn->setActive(GameUtils::ShowShareBtn());
    mBracket->actionClickScore = [this](int slot) { OnClickMatch(slot); };
}

void PeakMatchWindow::OnSetWndParamList(const WndParam& param) {
    msg = param.as<Param>();
    std::ranges::stable_sort(msg.matchs, {}, &NFMsg::MsgPeakMatch::index);
}

void PeakMatchWindow::OnOpenWindow() {
    constexpr int phaseNames = 190, group = 197;
    const PeakManager& peak = *PeakManager::Instance;
    const PeakType phase = phaseShown();
    const std::string stage = GetLanguage(phaseNames + int(phase));
    mLabName->setText(GameUtils::JoinWords(
        GameUtils::JoinWords(PeakSeasonTitle(peak.PeakIndex()), "-"),
        phase == PeakType::Finals ? stage : GameUtils::JoinWords(stage, engine::join(msg.index, GetLanguage(group)))));
    mPeakMatchTip->object().setActive(false);

    std::vector<BracketMatch> matches;
    for (const NFMsg::MsgPeakMatch& one : msg.matchs) {
        const PeakScore score(one.score);
        matches.push_back({bracketSlotOf(one),
                           {one.playerName1, one.playerIcon1, score.first},
                           {one.playerName2, one.playerIcon2, score.second}});
    }
    mBracket->Show(matches);
    if (mPeakMatchTip->Slot() != 0) OnClickMatch(mPeakMatchTip->Slot());
}

void PeakMatchWindow::OnClickMatch(int slot) {
    constexpr int lastOfFirstRound = 8, lastQuarterFinal = 12;
    if (slot == BracketMatch::finalSlot) {
        if (msg.matchs.size() == BracketMatch::finalSlot) mPeakMatchTip->SetInfo(msg.matchs.back(), msg.combat_time4);
        return;
    }
    const auto match = std::ranges::find(msg.matchs, slot, bracketSlotOf);
    if (match == msg.matchs.end()) return;
    mPeakMatchTip->SetInfo(*match, slot <= lastOfFirstRound   ? msg.combat_time1
                                   : slot <= lastQuarterFinal ? msg.combat_time2
                                                              : msg.combat_time3);
}

void PeakMatchWindow::OnClickShare() {
    GameUtils::PlaySound("click");
    GameNotice::ShowShare(false);
}

void PeakMatchWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
