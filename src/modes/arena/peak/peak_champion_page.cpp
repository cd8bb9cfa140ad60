#include "modes/arena/peak/peak_champion_page.h"

#include "content/language_manager.h"
#include "engine/text/literal.h"
#include "kit/dates.h"
#include "modes/arena/peak/peak_manager.h"
#include "player/team_manager.h"
#include "social/ranks/views/rank_board.h"
#include "ui/mode_widgets.h"
#include "ui/motion/slide.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(PeakChampionUI)
DEFINE_VIEW(PeakPlayerUI)
DEFINE_VIEW(PeakChampionPage)

static constexpr float championsHidden = 900;

// ---- cells

void PeakChampionUI::OnShow(const NFMsg::MsgPeakChampion& season) {
    mLabIndex->setText(LanguageManager::GetLanguage(176, season.idx));
    mLabTime->setText(DateText(season.peakTime));
    ShowHead(mSprIcon1, nullptr, season.fristIcon);
    ShowHead(mSprIcon2, nullptr, season.secondIcon);
    mLabName1->setText(engine::literal(season.fristName));
    mLabName2->setText(engine::literal(season.secondName));
    mSprBk->setSprite(funcSelect && funcSelect(season.id) ? "ybzl-phd2" : "ybzl-phd1");
}

void PeakChampionUI::OnClickChampion() {
    GameUtils::PlaySound("click");
    if (actionClickChampion) actionClickChampion(Data().id);
}

void PeakPlayerUI::OnShow(const NFMsg::MsgPeakHistoryPlayer& player) {
    ShowPlace(mSprRank, mLabRank, player.rank);
    ShowHead(mSprIcon, mSprIconFrame, player.icon);
    mLabName->setText(engine::literal(player.name));
    mSprBk->setSprite(player.name == TeamManager::Instance->name ? "dfs-dz-ckxqd3" : "dfs-dz-ckxqd1");
}

// ---- the page

void PeakChampionPage::OnInitPage() {
    PlaceX(mTrLeft, -championsHidden);
    PlaceX(mTrRight, championsHidden);
    mScroll1->WireCells<PeakChampionUI>([this](PeakChampionUI& cell) {
        cell.actionClickChampion = [this](int id) { OnClickChampion(id); };
        cell.funcSelect = [this](int id) { return id == historyId; };
    });
}

void PeakChampionPage::OnRegisterEvent() {
    PeakManager& peak = *PeakManager::Instance;
    whileOpen += peak.actionQueryPeakChampion.add([this](const auto& seasons) { OnQueryPeakChampion(seasons); });
    whileOpen += peak.actionQueryPeakChampionPlayer.add([this](const auto& ack) { OnQueryPeakChampionPlayer(ack); });
}

void PeakChampionPage::OnOpenPage() { PeakManager::Instance->QueryPeakChampion(); }

void PeakChampionPage::OnClosePage() {
    historyId = 0;
    SlideX(mTrLeft, -championsHidden);
    SlideX(mTrRight, championsHidden);
}

void PeakChampionPage::OnQueryPeakChampion(std::vector<NFMsg::MsgPeakChampion> seasons) {
    std::ranges::stable_sort(seasons, std::greater(), &NFMsg::MsgPeakChampion::id);
    mScroll1->ShowList(seasons);
    if (historyId == 0 && !seasons.empty()) OnClickChampion(seasons.front().id);
    SlideX(mTrLeft, 0);
}

void PeakChampionPage::OnClickChampion(int id) {
    historyId = id;
    PeakManager::Instance->QueryPeakChampionList(id);
}

void PeakChampionPage::OnQueryPeakChampionPlayer(const NFMsg::LoadPeakChampionListAck& standings) {
    if (standings.id != historyId) return;  // he has chosen another season meanwhile
    mScroll1->RefreshCurrent(true);
    mScroll2->ShowList(standings.list);
    SlideX(mTrRight, 0);
}

}  // namespace game
