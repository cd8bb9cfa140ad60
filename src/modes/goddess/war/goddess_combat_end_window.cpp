#include "modes/goddess/war/goddess_combat_end_window.h"

#include "content/language_manager.h"
#include "engine/base/clock.h"
#include "kit/heroes/fill_grid.h"
#include "modes/goddess/goddess_manager.h"
#include "player/team_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(GoddessCombatEndWindow)
DEFINE_VIEW(GoddessCombatProcessWindow)

GoddessFightReport::GoddessFightReport(GoddessWar& war, const NFMsg::GoddessCombatEndAck& end)
    : isWin(end.mob->HP < 1), isdef(end.team->map_pos > 0), watched(war.activeCombatData), tireAfter(end.team->pilao) {
    const GoddessTeam* team = war.GetTeamByIndex(end.team->configID);
    if (!team) return;
    teamName = team->Name();
    tireBefore = team->Tire();
    const GoddessTeam::HpChanges changes = team->PeekHpHistory();
    for (const NFMsg::MsgFormationPos& one : end.team->formation)
        if (changes.contains(one.partnerid)) heroes.emplace_back(one.partnerid, changes.at(one.partnerid));
}

// ---- the end of a fight

void GoddessCombatEndWindow::OnInitWindow() {
    BattleEndWindow::OnInitWindow();
    SetUIFlag(UIFlagType::FullScreen, false);  // the map goes on below it
}

void GoddessCombatEndWindow::OnOpenWindow() {
    using LanguageManager::GetLanguage;
    constexpr int defenceText = 410250, attackText = 52, heldText = 61, wonText = 410042, lostText = 34;
    ShowOutcome(report_.isWin);
    mLabTitle->setText(GetLanguage(report_.isdef ? defenceText : attackText) + GetLanguage(!report_.isWin  ? lostText
                                                                                           : report_.isdef ? heldText
                                                                                                           : wonText));
    mWdLeftBottom->setActive(report_.watched);  // the statistics
    sprLineTire->setSprite(report_.isWin ? "js-zd1" : "js-zd2");
    labTeamName->setText(report_.teamName);
    labTirePre->setText(report_.tireBefore);
    sprArrow->setActive(report_.tireAfter != report_.tireBefore);
    labTireAfter->setText(report_.tireAfter != report_.tireBefore ? std::to_string(report_.tireAfter) : "");

    FillGrid(*gridHpUI, *hpUI, hpUIs, report_.heroes.size(), [this](EternalAddHpItemUI& row, std::size_t i) {
        const auto& [hero, hp] = report_.heroes[i];
        row.SetInfo(hero, hp.before, hp.after, true);
        timers_.StartTimer(0.5f, TimeMode::Once, [&row] { row.StartAddHpAni(); });
    });
}

void GoddessCombatEndWindow::OnCloseWindow() {
    if (const auto then = std::exchange(report_.actClose, {})) then();
}

void GoddessCombatEndWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    report_.watched ? TeamManager::Instance->ChangeStage(StageType::GoddessStage) : Close();
}

// ---- waiting for it

static constexpr float almostDone = 0.97f;

void GoddessCombatProcessWindow::OnRegisterEvent() {
    whileOpen += GoddessManager::Instance->onGoddessCombatEndAck.add([this](const NFMsg::GoddessCombatEndAck&) {
        process = std::max(process, almostDone);
        over = true;
    });
}

void GoddessCombatProcessWindow::OnOpenWindow() {
    process = 0;
    over = false;
}

void GoddessCombatProcessWindow::OnUpdate() {
    const float time = engine::clock().deltaTime();
    process = std::min(process + time * 0.033f * (param_.quick ? 7 : 1), over || param_.quick ? 1 : almostDone);
    sprCircle->setLocalEuler({0, 0, angle += time * 100});
    sliProcess->setValue(process);
    labProcess->setText(engine::join(int(process * 100), "%"));
    if (process < 1) return;
    if (const auto then = std::exchange(param_.act, {})) then();
    Close();
}

}  // namespace game
