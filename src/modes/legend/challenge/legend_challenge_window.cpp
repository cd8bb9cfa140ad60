#include "modes/legend/challenge/legend_challenge_window.h"

#include "core/generator_type.h"
#include "engine/base/clock.h"
#include "engine/text/literal.h"
#include "engine/ui/tween.h"
#include "modes/legend/challenge/legend_war_combat_end_window.h"
#include "modes/legend/legend_contest_manager.h"
#include "player/team_manager.h"
#include "ui/mode_widgets.h"
#include "ui/notice/pop_queue.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(LegendChallengeWindow)

static void stampMark(engine::ui::Node& mark, Vec3 from) {
    mark.setActive(true);
    mark.setLocalScale(from);
    engine::ui::Tween::scale(mark, 1, Vec3(1));
}

// Not in OnOpenWindow: the first time that runs a frame later, when outcomes may have come already.
void LegendChallengeWindow::OnSetWndParamList(const WndParam& param) {
    player = param.as<Param>();
    ownRank_ = LegendContestManager::Instance->Rank;
    isCurWins.clear();
    result_.reset();
}

void LegendChallengeWindow::OnRegisterEvent() {
    LegendContestManager& contest = *LegendContestManager::Instance;
    whileOpen += GameNotice::HoldNotices();
    whileOpen += contest.OnCombatRoundEnd.add([this](bool won) { isCurWins.push_back(won); });
    whileOpen += contest.OnCombatResult.add([this](const LegendResult& result) { result_ = result; });
    RegisterEvent(GeneratorType::ReConnectEnd, [this] { allowClose(true); });  // outcomes may have been lost
}

void LegendChallengeWindow::OnUnRegisterEvent() {
    stopRoutines();
    canClose = false;
}

void LegendChallengeWindow::OnOpenWindow() {
    showPlayers();
    allowClose(false);
    for (Node* hidden : {trSli.get(), trSprWin.get(), &labBattleRes->object()}) hidden->setActive(false);
    for (const auto& mark : sprX) mark->setActive(false);
    for (const auto& mark : sprX2) mark->setActive(false);
    stopRoutines();
    start(Battling2());
}

void LegendChallengeWindow::showPlayers() {
    labName->setText(engine::literal(TeamManager::Instance->name));
    labRank->setText(ownRank_);
    ShowHead(sprIcon, sprFrame, TeamManager::Instance->Head());
    labName2->setText(engine::literal(player.name));
    labRank2->setText(player.rank);
    ShowHead(sprIcon2, sprFrame2, player.head);
}

engine::Routine LegendChallengeWindow::Battling2() {
    co_await spin();
    std::size_t wins = 0, losses = 0;
    while (true) {
        co_await awaitOutcome();
        const bool won = isCurWins.front();
        isCurWins.pop_front();
        stampMark(won ? *sprX2[wins++] : *sprX[losses++], {2, 1.5f, 1});
        if (std::max(wins, losses) == Legend::winsNeeded) break;
        co_await engine::RealSeconds{1.5f};
    }
    labBattleRes->object().setActive(true);
    labBattleRes->setText(engine::join(wins, " : ", losses));
    engine::ui::setParent(trSprWin, wins > losses ? trWinPoint : trLosePoint);
    trSprWin->setLocalPosition(Vec3(0));
    stampMark(*trSprWin, {2, 2, 1});
    co_await engine::RealSeconds{2};
    allowClose(true);
}

engine::Routine LegendChallengeWindow::spin() {
    constexpr float degreesASecond = 10.285f / 0.02f;
    const double begun = engine::clock().realtime();
    for (float passed = 0; passed < spinTime; passed = engine::clock().realtime() - begun) {
        trCircle->setLocalEuler({0, 0, passed * degreesASecond});
        co_await engine::NextFrame{};
    }
    trCircle->setLocalEuler(Vec3(0));
}

engine::Routine LegendChallengeWindow::awaitOutcome() {
    constexpr float haste = 1.25f, most = 0.99f;  // the bar is nearly full before the time is up
    const double begun = engine::clock().realtime();
    trSli->setActive(true);
    for (float passed = 0; passed < fakeTotalTime || isCurWins.empty(); passed = engine::clock().realtime() - begun) {
        showProgress(std::min(passed * haste / fakeTotalTime, most));
        co_await engine::NextFrame{};
    }
    trSli->setActive(false);
}

void LegendChallengeWindow::showProgress(float share) {
    sli->setValue(share);
    labProgress->setText(engine::join(int(share * 100), "%"));
}

void LegendChallengeWindow::allowClose(bool allowed) {
    canClose = allowed;
    labContinue->setActive(allowed);
}

void LegendChallengeWindow::OnClickedClose() {
    if (!canClose) return;
    GameUtils::PlaySound("click");
    const std::optional<LegendResult> result = std::exchange(result_, std::nullopt);
    Close();  // first, so that the end window's toasts aren't held
    if (result) UIManager::Instance()->OpenWindowByParam<LegendWarCombatEndWindow>({result, player, true});
}

}  // namespace game
