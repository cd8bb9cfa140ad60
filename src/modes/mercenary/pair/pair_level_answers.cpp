// A pair's levels, from their beginning to their result, and the end of the run.
#include "battle/play/control/combat_manager.h"
#include "core/stage_type.h"
#include "modes/mercenary/pair/pair_mercenary_manager.h"
#include "modes/mercenary/pair/results/pm_end_window.h"
#include "modes/mercenary/pair/results/pm_result_window.h"
#include "ui/ui_manager.h"

namespace game {

static bool isBattleShown() { return GetCurStageType() == StageType::CombatStage; }

static void afterTheBattle(std::function<void()> show) {
    if (isBattleShown())
        CombatManager::Instance->SetResultCallback(std::move(show));
    else
        show();
}

void PairMercenaryManager::listenToLevels() {
    using namespace NFMsg;
    messages_.Register(this, &PairMercenaryManager::OnPmLevelAck);
    registerOfThisRun<PmAttrAck>(
        [this](const PmAttrAck& ack) { SetTeamAttribute(AttributeName(ack.attr), ack.value); });
    messages_.Register<PmMobRewardAck>([](const PmMobRewardAck& ack) {
        if (CombatManager::Instance) CombatManager::Instance->SetPmMobReward(ack.mobs);
    });
    messages_.Register<PmResultAck>([](const PmResultAck& ack) {
        afterTheBattle([param = PmResultWindow::Param{ack, !isBattleShown()}] {
            UIManager::Instance()->OpenWindowByParam<PmResultWindow>(param, true);
        });
    });
    registerOfThisRun<PmEndAck>([](const PmEndAck& ack) {
        afterTheBattle([ack] { UIManager::Instance()->OpenWindowByParam<PmEndWindow>(ack); });
    });
}

void PairMercenaryManager::OnPmLevelAck(const NFMsg::PmLevelAck& ack) {
    SetTeamAttribute(AttributeName::level, ack.level);
    levelTime = ack.levelTime;
    SetTeamAttribute(AttributeName::gold, ack.gold);
    SetTeamAttribute(AttributeName::money, ack.stone);
    SetTeamAttribute(AttributeName::hp, ack.hp);
    SetTeamAttribute(AttributeName::win_count, ack.winCount);
    for (const Player& told : ack.player)
        if (auto& player = vPlayer && vPlayer->id == told.id ? vPlayer : lPlayer) player->state = told.state;
    actionCaller.CallAction(actionRoundChange);
}

}  // namespace game
