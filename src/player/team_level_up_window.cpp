#include "player/team_level_up_window.h"

#include "engine/base/clock.h"
#include "model/rows.h"
#include "player/team_manager.h"
#include "schema/tables/player_rows.wire.h"
#include "ui/notice/pop_queue.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(TeamLevelUpWindow)

static const GameNotice::PopWindow<TeamLevelUpWindow> teamLevelUpPopUp{PopShowType::TeamUp, GameNotice::CanNotice};

void TeamLevelUpWindow::OnOpenWindow() {
    mUIEffect =
        GameUtils::ShowUIEffect(mUIEffect, GameUtils::GetUIEffect(mTrTitle, 100), "Prefabs/Effect/Ui/eff_UIReward");
    GameUtils::PlaySound("growsuccess");
    canClose = false;
    stime = 0;

    static const TeamExpData none{};
    const int level = TeamManager::Instance->Level();
    const auto* before = row<TeamExpData>(lastLevel);
    const auto* now = row<TeamExpData>(level);
    if (!before) before = &none;
    if (!now) now = &none;
    const int old[] = {lastLevel, before->partnerLevel, before->formationCount, now->rewardVp};
    const int fresh[] = {level, now->partnerLevel, now->formationCount};
    for (std::size_t i = 0; i < std::size(old); ++i) oldDatas[i]->setText(old[i]);
    for (std::size_t i = 0; i < std::size(fresh); ++i) {
        newDatas[i]->setText(fresh[i]);
        if (i > 0) newDatas[i]->setColor(fresh[i] > old[i] ? newDatas[0]->color() : oldDatas[0]->color());
    }
    GameUtils::PlaySound("levelup");
}

void TeamLevelUpWindow::OnUpdate() {
    constexpr float readable = 1.2f;  // seconds
    if (canClose) return;
    stime += engine::clock().deltaTime();
    canClose = stime >= readable;
}

void TeamLevelUpWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    if (canClose) Close();
}

}  // namespace game
