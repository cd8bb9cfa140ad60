#include "modes/arena/peak/home/peak_stage_view.h"

#include "content/language_manager.h"
#include "doors/arena.h"
#include "kit/dates.h"
#include "modes/arena/peak/peak_games.h"
#include "player/fun_manager.h"
#include "schema/tables/item_rows.wire.h"
#include "ui/motion/slide.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {

using LanguageManager::GetLanguage;

DEFINE_VIEW(PeakStageView)

void PeakStageView::Show(PeakType phase) {
    const bool signingUp = phase == PeakType::Ready;
    mTrDes->setActive(signingUp);
    mTrReward->setActive(!signingUp);
    showTimeline(phase);
    signingUp ? showSignUp() : showAwards(phase);
}

void PeakStageView::showTimeline(PeakType phase) {
    constexpr float firstRow = 200, rowHeight = 57;
    const PeakManager& peak = *PeakManager::Instance;
    const NFMsg::LoadPeakAck& season = peak.Season();
    const int begins[] = {season.sign_end_time, season.primary_time, season.knockout_time, season.regular_time};
    const int firstShown = phase != PeakType::Ready && peak.SkipQualify() ? 1 : 0;
    const int running = int(phase) - int(PeakType::Qualify);
    for (int stage = 0; stage < 3; ++stage) {
        const auto i = std::size_t(stage);
        mTrMatchTimeList.at(i)->setActive(stage >= firstShown);
        PlaceY(mTrMatchTimeList.at(i), firstRow - rowHeight * float(stage - firstShown));
        mLabMatchTimeList.at(i)->setText(PeakDays(begins[i], begins[i + 1], " - "));
        mLabMatchTimeList.at(i)->setGrey(stage < running);
        mSprMatchTimeBkList.at(i)->setSprite(stage > running ? "dfs-zt1" : stage == running ? "dfs-zt2" : "dfs-zt3");
    }
}

void PeakStageView::showSignUp() {
    constexpr int period = 183, signedUp = 184, notSignedUp = 196;
    const PeakManager& peak = *PeakManager::Instance;
    const NFMsg::LoadPeakAck& season = peak.Season();
    mLabDes->setText(GetLanguage(period, PeakDays(season.sign_start_time, season.sign_end_time, "-")));
    mLabDes2->setText(peak.IsSign() ? GetLanguage(signedUp, DateText(season.sign_end_time)) : GetLanguage(notSignedUp));
    mTrBtnToArena->setActive(!peak.IsSign());
}

void PeakStageView::showAwards(PeakType phase) {
    constexpr int rewardsOf = 195, phaseNames = 190;
    mLabRewardDes->setText(GetLanguage(rewardsOf, GetLanguage(phaseNames + int(phase))));
    // Where nobody had to qualify, all who are knocked out get the first qualifying award on top.
    const auto qualifying = PeakManager::GetAwardList(PeakType::Qualify), awards = PeakManager::GetAwardList(phase);
    const bool onTop = phase == PeakType::Eliminate && PeakManager::Instance->SkipQualify() && !qualifying.empty();
    for (std::size_t i = 0; i < mLabRewardList.size(); ++i) {
        mLabRewardList[i]->object().setActive(i < awards.size());
        if (i < awards.size()) mLabRewardList[i]->setText(awards[i]->money + (onTop ? qualifying.front()->money : 0));
    }
}

void PeakStageView::OnClickArena() {
    constexpr int notOpenYet = 67;
    GameUtils::PlaySound("click");
    if (FunManager::IsOpen(CityUIType::arena)) return Door::OpenArena();
    GameNotice::ShowConfrimWindow(notOpenYet);
}

}  // namespace game
