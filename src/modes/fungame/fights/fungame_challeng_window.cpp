#include "modes/fungame/fights/fungame_challeng_window.h"

#include "content/language_manager.h"
#include "core/game_setting.h"
#include "engine/text/literal.h"
#include "engine/ui/unseen.h"
#include "modes/fungame/fights/fungame_array_window.h"
#include "net/network_manager.h"
#include "schema/fungame.wire.h"
#include "social/ranks/rank_manager.h"
#include "ui/mode_widgets.h"
#include "ui/motion/slide.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(FunGamePlayerUI)
DEFINE_VIEW(FunGameChallengWindow)

// ---- an opponent

void FunGamePlayerUI::SetPlayer(const FunGamePlayer& player) {
    mPlayer = player;
    mLabName->setText(engine::literal(player.name));
    ShowHead(mSrpHead, mSprHeadFrame, player.icon);
    mLabPoint->setText(player.point);
    mTrFlag->setActive(player.hasChallenge);
    mTrBtn->setActive(!player.hasChallenge);
}

void FunGamePlayerUI::OnClickChallenge() {
    constexpr int noChallengeLeft = 3034;
    GameUtils::PlaySound("click");
    if (mPlayer.hasChallenge) return;
    if (FunGameManager::Instance->TodayChallengeCount < 1) return GameNotice::ShowNotcie(noChallengeLeft);
    const auto fight = [opponent = mPlayer.id](const Positions& positions) {
        FunGameManager::Instance->SetArray(positions, true);
        FunGameManager::Instance->ChallengePlayer(opponent);
    };
    UIManager::Instance()->OpenWindowByParam<FunGameArrayWindow>({true, fight});
}

void FunGamePlayerUI::OnClickPlayer() {
    GameUtils::PlaySound("click");
    if (actionClickQuery) actionClickQuery(mPlayer.id);
}

// ---- the window

void FunGameChallengWindow::OnInitWindow() {
    for (const auto& cell : mListPlayerUI)
        cell->actionClickQuery = [this](std::int64_t opponent) {
            opponent == player ? showDetailsOf(0) : RankManager::Instance->FunGamePlayerRank(opponent);
        };
}

void FunGameChallengWindow::OnRegisterEvent() {
    FunGameManager& arena = *FunGameManager::Instance;
    whileOpen += arena.actionFunGameQuery.add([this] { OnChallengeUpdate(); });
    whileOpen += arena.actionChallengeUpdate.add([this] {
        OnChallengeUpdate();
        engine::ui::standsForAnother(*mTrRefresh);  // who taps on hasn't seen them yet
    });
    whileOpen += arena.actionCombatEnd.add([this](const NFMsg::FunGameCombatEndAck&) { OnChallengeUpdate(); });
    whileOpen += RankManager::Instance->actionQueryFunGameRank.add([this](std::int64_t id, const std::string& name,
                                                                          const std::vector<int>& heroes,
                                                                          const std::vector<int>& skills) {
        mTeam->Show(name, heroes, skills);
        showDetailsOf(id);
    });
}

void FunGameChallengWindow::OnOpenWindow() {
    if (player == 0) PlaceX(mTrRight, 900);
    if (player != 0) RankManager::Instance->FunGamePlayerRank(player);
    FunGameManager::Instance->ChallengeQuery();
    OnChallengeUpdate();
    mSprSkip->setActive(GameSetting::SkipFunGameombat);
}

void FunGameChallengWindow::OnChallengeUpdate() {
    constexpr int refreshText = 86, challengesLeftText = 410783;
    FunGameManager& arena = *FunGameManager::Instance;
    const int refreshes = FunCompetitionParamData::Instance.rematchCount;
    mLabRefresh->setText(
        WithCountLeft(LanguageManager::GetLanguage(refreshText), refreshes - arena.ChallengeRefreshCount, refreshes));
    mLabChallengeCount->setText(
        engine::join(LanguageManager::GetLanguage(challengesLeftText), arena.TodayChallengeCount));
    const std::vector<FunGamePlayer>& opponents = arena.mListChallengePlayer;
    mTrNobody->setActive(opponents.empty() && !IsUnderWay<NFMsg::FunGamePlayerQueryReq>());
    if (player != 0 && std::ranges::count(opponents, player, &FunGamePlayer::id) == 0) showDetailsOf(0);
    for (std::size_t i = 0; i < mListPlayerUI.size(); ++i) {
        mListPlayerUI[i]->object().setActive(i < opponents.size());
        if (i < opponents.size()) mListPlayerUI[i]->SetPlayer(opponents[i]);
    }
}

void FunGameChallengWindow::showDetailsOf(std::int64_t opponent) {
    player = opponent;
    SlideX(mTrRight, opponent != 0 ? 0 : 950);
}

void FunGameChallengWindow::OnClickSkip() {
    GameUtils::PlaySound("click");
    GameSetting::SkipFunGameombat = !GameSetting::SkipFunGameombat;
    mSprSkip->setActive(GameSetting::SkipFunGameombat);
}

void FunGameChallengWindow::OnClickRefresh() {
    constexpr int noRefreshLeft = 3019;
    GameUtils::PlaySound("click");
    if (FunGameManager::Instance->ChallengeRefreshCount >= FunCompetitionParamData::Instance.rematchCount)
        return GameNotice::ShowNotcie(noRefreshLeft);
    FunGameManager::Instance->ChallengeRefresh();
}

void FunGameChallengWindow::OnClickCloseRight() {
    GameUtils::PlaySound("click");
    showDetailsOf(0);
}

void FunGameChallengWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
