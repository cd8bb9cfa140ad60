#include "modes/arena/peak/home/peak_match_page.h"

#include "content/language_manager.h"
#include "core/game_time.h"
#include "engine/text/literal.h"
#include "figures/preview_utils.h"
#include "modes/arena/arena_manager.h"
#include "modes/arena/peak/peak_formation.h"
#include "modes/arena/peak/peak_games.h"
#include "modes/arena/rules_texts.h"
#include "player/team_manager.h"
#include "social/friends/friend_manager.h"
#include "social/ranks/rank_manager.h"
#include "ui/mode_widgets.h"
#include "ui/motion/slide.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {

using LanguageManager::GetLanguage;

DEFINE_VIEW(PeakMatchPage)

static constexpr float peakHomeHidden = 900;

// ---- its life

void PeakMatchPage::OnInitPage() {
    for (Node* panel : {mTrLeft.get(), mTrRank.get()}) PlaceX(panel, -peakHomeHidden);
    for (Node* panel : {mTrRight.get(), mTrPlayerTeam.get()}) PlaceX(panel, peakHomeHidden);
    mPlayers->actionClickPlayer = [this](std::int64_t player) {
        askForCard(player, PeakManager::Instance->ShowsResults());
    };
}

void PeakMatchPage::OnRegisterEvent() {
    PeakManager& peak = *PeakManager::Instance;
    PreviewUtils::Instance().WindowActiveLight(*this, true);
    whileOpen += peak.actionLoadPeak.add([this] { OnLoadPeak(); });
    whileOpen += peak.actionQuerySupport.add([this](const PeakManager::Players& finalists) {
        mPlayers->ShowFinalists(finalists);
        showList(List::Finalists);
    });
    whileOpen += peak.actionSupport.add([this] {
        mPlayers->CountOwnSupport();
        GameUtils::setGrey(mTrSupport, true);
        showCommands();
    });
    whileOpen += peak.actionQuerySupportPlayer.add([this](std::int64_t id, const auto&) { showPlayer(id, false); });
    whileOpen += peak.actionQueryRankPlayer.add([this](std::int64_t id, const auto&) { showPlayer(id, true); });
    whileOpen += RankManager::Instance->actionQueryServiceRank.add(
        [this](std::int64_t id, const NFMsg::QueryServiceRankAck& card) {
            mRankTipsUI->RefreshPlayer(card);
            showPlayer(id, queryRank);
        });
}

void PeakMatchPage::OnUnRegisterEvent() {
    PreviewUtils::Instance().WindowActiveLight(*this, false);
    if (mShowcase) mShowcase->Recycle();
    if (mRankTipsUI) mRankTipsUI->Recycle();
}

void PeakMatchPage::OnOpenPage() {
    const List before = list_;
    const std::int64_t player = card_;
    showHome();
    if (GameTime::CurrentTime() >= ArenaManager::Instance->peak_time) PeakManager::Instance->QueryPeak();
    OnLoadPeak();
    if (before == List::Ranking) showRanking();
    if (before == List::Finalists) PeakManager::Instance->QuerySupport();
    if (player != 0) askForCard(player, PeakManager::Instance->ShowsResults());
}

void PeakMatchPage::OnClosePage() {
    choose(0);
    for (Node* panel : {mTrLeft.get(), mTrRank.get()}) SlideX(panel, -peakHomeHidden);
    for (Node* panel : {mTrRight.get(), mTrPlayerTeam.get()}) SlideX(panel, peakHomeHidden);
}

// ---- the season

void PeakMatchPage::OnLoadPeak() {
    constexpr int shopOpen = 181, closed = 410177;
    PeakManager& peak = *PeakManager::Instance;
    const PeakType phase = peak.NowPeakType();
    if (std::exchange(phase_, phase) != phase) showHome();  // what lies over it belongs to the phase before
    mShowcase->Show(peak.PeakPartner());
    mLabBuyTime->setText(GetLanguage(
        shopOpen, phase == PeakType::None ? GetLanguage(closed)
                                          : PeakDays(peak.Season().regular_time, peak.Season().show_time, "-")));
    mTrChampionRank->setActive(peak.ShowsResults());
    mStages->object().setActive(!peak.ShowsResults());
    peak.ShowsResults() ? showChampions() : mStages->Show(phase);
    showCommands();
}

void PeakMatchPage::showChampions() {
    const PeakManager::Players& best = PeakManager::Instance->ChampionList();
    for (std::size_t i = 0; i < std::min(best.size(), mSprChampionIconList.size()); ++i) {
        mLabChampionNameList.at(i)->setText(engine::literal(best[i].name));
        ShowHead(mSprChampionIconList[i], nullptr, best[i].icon);
    }
    if (!mTrLeave->active()) mPlayers->ShowRanking(best, false);
}

static constexpr int textSupport = 186;

std::vector<PeakMatchPage::Command> PeakMatchPage::commandsOf(PeakType phase) {
    const auto bracket = [] { PeakManager::Instance->QueryPeakMatch(); };
    const Command rules{189, ShowPeakRules}, ownMatches{185, bracket}, allMatches{188, bracket},
        formation{187, OpenPeakFormation}, supports{textSupport, [] { PeakManager::Instance->QuerySupport(); }};
    const PeakManager& peak = *PeakManager::Instance;
    switch (phase) {
        case PeakType::Ready: return {rules};
        case PeakType::Qualify:
        case PeakType::Eliminate:
            return peak.IsEliminate() ? std::vector{ownMatches, formation} : std::vector<Command>();
        case PeakType::Finals:
            return peak.IsPlayer() ? std::vector{ownMatches, supports, formation} : std::vector{allMatches, supports};
        default: return {};
    }
}

void PeakMatchPage::showCommands() {
    const PeakManager& peak = *PeakManager::Instance;
    constexpr float middle = 340, apart = 180, toCorner = 80;
    commands_ = commandsOf(peak.NowPeakType());
    for (std::size_t i = 0; i < mTrBtnList.size(); ++i) {
        mTrBtnList[i]->setActive(i < commands_.size());
        if (i >= commands_.size()) continue;
        const float x = middle + apart * (float(i) - float(commands_.size() - 1) / 2);
        PlaceX(mTrBtnList[i], x);
        if (commands_[i].caption == textSupport) PlaceX(mTrSupportFlag, x + toCorner);
        mLabBtnList.at(i)->setText(GetLanguage(commands_[i].caption));
    }
    mTrSupportFlag->setActive(peak.SupportID == 0 && peak.NowPeakType() == PeakType::Finals);
}

void PeakMatchPage::OnClickAction(Node& button) {
    const auto index = std::size_t(TouchListener::of(button).param<int>());
    if (index >= commands_.size()) return;
    GameUtils::PlaySound(commands_[index].caption == textSupport ? "page" : "click");
    commands_[index].run();
}

void PeakMatchPage::OnClickDetails() {
    GameUtils::PlaySound("click");
    ShowPeakRules();
}

// ---- its players

void PeakMatchPage::showHome() {
    list_ = List::None;
    card_ = 0;
    choose(0);
    mTrLeave->setActive(true);
    SlideX(mTrLeft, 0);
    SlideX(mTrRight, 0);
    SlideX(mTrRank, -peakHomeHidden);
    SlideX(mTrPlayerTeam, peakHomeHidden);
}

void PeakMatchPage::showList(List which) {
    list_ = which;
    mTrLeave->setActive(false);
    SlideX(mTrRank, 0);
    SlideX(mTrLeft, -peakHomeHidden);
    SlideX(mTrRight, peakHomeHidden);
}

void PeakMatchPage::choose(std::int64_t player) {
    const PeakManager::Players& best = PeakManager::Instance->ChampionList();
    const auto place = std::size_t(std::ranges::find(best, player, &NFMsg::MsgPeakPlayer::playerId) - best.begin());
    const bool hasSlot = player != 0 && place < std::min(best.size(), mGoChampionList.size());
    mPlayers->Choose(player);
    mTrRankSelect->setActive(hasSlot);
    if (!hasSlot) return;
    ui::setParent(mTrRankSelect, mGoChampionList[place]);
    mTrRankSelect->setLocalPosition({-35, 26, 0});
}

void PeakMatchPage::askForCard(std::int64_t player, bool ofRanking) {
    if (player == mPlayers->Chosen()) return;
    queryRank = ofRanking;
    RankManager::Instance->QueryPlayerTip(player);
}

void PeakMatchPage::showPlayer(std::int64_t player, bool ofRanking) {
    card_ = player;
    choose(player);
    mTrSupport->setActive(!ofRanking);
    GameUtils::setGrey(mTrSupport, PeakManager::Instance->SupportID > 0);
    mTrAddFriend->setActive(ofRanking && player != TeamManager::Instance->id);
    if (!ofRanking) showList(List::Finalists);
    SlideX(mTrRight, peakHomeHidden);
    SlideX(mTrPlayerTeam, 0);
}

void PeakMatchPage::showRanking() {
    mPlayers->ShowRanking(PeakManager::Instance->ChampionList(), true);
    showList(List::Ranking);
}

void PeakMatchPage::OnClickShowPlyaer(Node& slot) {
    GameUtils::PlaySound("page");
    const PeakManager::Players& best = PeakManager::Instance->ChampionList();
    const auto place = std::size_t(TouchListener::of(slot).param<int>());
    if (place < best.size()) askForCard(best[place].playerId, true);  // else the ranking is still on its way
}

void PeakMatchPage::OnClickFinalRank() {
    GameUtils::PlaySound("page");
    showRanking();
}

void PeakMatchPage::OnClickSupportPlayer() {
    constexpr int onlyOne = 3046;
    GameUtils::PlaySound("click");
    if (PeakManager::Instance->SupportID > 0) return GameNotice::ShowNotcie(onlyOne);
    if (mPlayers->Chosen() != 0) PeakManager::Instance->SetSupport(mPlayers->Chosen());
}

void PeakMatchPage::OnClickAddPlayer() {
    GameUtils::PlaySound("click");
    FriendManager::Instance->SendFriendInviteReq(mPlayers->Chosen());
}

void PeakMatchPage::OnClickCloseSupport() {
    GameUtils::PlaySound("page");
    showHome();
}

}  // namespace game
