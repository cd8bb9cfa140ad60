#include "battle/play/control/battle_kinds.h"
#include "battle/play/control/battle_state_ctr.h"
#include "battle/play/control/combat_manager.h"
#include "battle/play/screen/battle_window.h"
#include "content/language_manager.h"
#include "core/game_setting.h"
#include "doors/social.h"
#include "doors/tutorial.h"
#include "engine/assets/settings.h"
#include "engine/base/clock.h"
#include "kit/stats/property_tips_window.h"
#include "player/team_manager.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {
namespace {

constexpr const char *BATTLE_SPEED_SETTING = "BATTLE_SPEED_SETTING", *BATTLE_AUTO_SETTING = "BATTLE_AUTO_SETTING";
constexpr int tutorialOfSurrender = 106, tutorialOfChat = 120, tutorialOfAuto = 310, levelOfAuto = 10;

std::string autoKey() { return engine::join(BATTLE_AUTO_SETTING, TeamManager::Instance->id); }

bool CanSurrender(const BattleKind& kind) { return Door::IsTutorialEnd(tutorialOfSurrender) && kind.canSurrender(); }

}  // namespace

// ---- which are shown

void BattleWindow::hideButtons() {
    showBtns = false;
    showBtnsTime = 0;
    for (Node* button : btnList) button->setActive(false);
    for (Node* node : {&roundBtn->object(), mTrSkill.get(), mTrChat.get(), &mpLabel->object()}) node->setActive(false);
    labReplay->object().setActive(CombatManager::Instance->IsRePlay());
}

void BattleWindow::InitBtns() {
    if (std::exchange(showBtns, true)) return;
    const BattleKind& kind = CombatManager::Instance->Kind();
    const bool plays = !CombatManager::Instance->IsRePlay();
    for (Node* node : {&roundBtn->object(), mTrSkill.get(), &mpLabel->object()}) node->setActive(plays);
    mTrChat->setActive(Door::IsTutorialEnd(tutorialOfChat));

    const bool shown[] = {CanSurrender(kind), plays && kind.autoButton, true};
    float x = 38;
    for (std::size_t i = 0; i < std::min(btnList.size(), std::size(shown)); ++i) {
        btnList[i]->setActive(shown[i]);
        if (!shown[i]) continue;
        btnList[i]->setLocalPosition({x, btnList[i]->localPosition().y, 0});
        x += 65;
    }
    SetTimeScale(BattleSpeedFaster());
}

// ---- auto battle. Its face follows only what the battle confirms.

bool BattleWindow::IsBattleAuto() { return engine::settings().getInt(autoKey()) == 1; }

void BattleWindow::RestoreAutoBattle() { CombatManager::Instance->SetAotoCombat(IsBattleAuto()); }

void BattleWindow::ResetAutoBattle(bool autoInRecord) {
    CombatManager& combat = *CombatManager::Instance;
    switch (combat.Kind().autoAtStart) {
        case BattleKind::AutoStart::Stored:
            if (Door::IsTutorialEnd(tutorialOfAuto) && autoInRecord != IsBattleAuto()) return RestoreAutoBattle();
            return ChangeAutoBattle(autoInRecord);
        case BattleKind::AutoStart::Off: {
            const bool chosen = combat.StateCtr()->IsAutoBattle();  // by the player, in this battle
            return autoInRecord == chosen ? ChangeAutoBattle(chosen) : combat.SetAotoCombat(chosen);
        }
        case BattleKind::AutoStart::BySetting:
            if (GameSetting::ChallengeCombatAuto) return combat.SetAotoCombat(true);
            if (!std::exchange(setCompetitionAuto, true)) ChangeAutoBattle(false);
    }
}

void BattleWindow::ChangeAutoBattle(bool isAuto) {
    bAutoBattle = isAuto;
    if (CombatManager::Instance->Kind().storesAuto) engine::settings().setInt(autoKey(), isAuto);
    RefreshRoundBtn();
}

void BattleWindow::RefreshRoundBtn() {
    constexpr int watching = 410167, automatic = 257, manual = 256;
    const bool viewer = CombatManager::Instance->IsViewer();
    autoBtn->setSprite(viewer || bAutoBattle ? "zd-zd" : "zd-sd");
    roundBtnLabel->setText(LanguageManager::GetLanguage(viewer ? watching : bAutoBattle ? automatic : manual));
}

void BattleWindow::SwitchAutoBattle() {
    GameUtils::PlaySound("click");
    if (!Door::IsTutorialEnd(tutorialOfAuto) && TeamManager::Instance->Level() < levelOfAuto)
        return GameNotice::ShowNotcie(3050);
    if (!CombatManager::Instance->RefuseViewer()) CombatManager::Instance->SetAotoCombat(!bAutoBattle);
}

// ---- speed

int BattleWindow::BattleSpeedFaster() {
    return engine::settings().getInt(BATTLE_SPEED_SETTING, int(BattleSpeed::Speed2));
}

void BattleWindow::SetTimeScale(int speed) {
    engine::settings().setInt(BATTLE_SPEED_SETTING, speed);
    const int step = speed == int(BattleSpeed::Speed2) || speed == int(BattleSpeed::Speed3) ? speed : 0;
    engine::clock().timeScale = float(1 << step);
    timeScaleBtn->setSprite(engine::join("zd-sd", step + 1));
}

void BattleWindow::OnClickTimeScale() {
    GameUtils::PlaySound("click");
    const int speed = BattleSpeedFaster();
    SetTimeScale(speed == int(BattleSpeed::Normal) || speed == int(BattleSpeed::Speed2) ? speed + 1 : 0);
}

// ---- the others

void BattleWindow::OnClickSurrender() {
    constexpr int leaveTheReplay = 3059;
    GameUtils::PlaySound("click");
    if (CombatManager::Instance->IsRePlay())
        GameNotice::ShowConfrimWindow(leaveTheReplay, [] { CombatManager::Instance->RePlayExit(); });
    else if (const int question = CombatManager::Instance->Kind().surrenderNotice)
        GameNotice::ShowConfrimWindow(question, [] { CombatManager::Instance->GiveUp(); });
}

void BattleWindow::OnClickEnd() {
    GameUtils::PlaySound("click");
    if (!CombatManager::Instance->RefuseViewer()) CombatManager::Instance->SetUseSkillFinish(false);
}

void BattleWindow::OnClickTips() {
    GameUtils::PlaySound("click");
    GameNotice::ShowNotcie(3067);
}

void BattleWindow::OnClickChat() {
    GameUtils::PlaySound("click");
    Door::OpenWorldChat();
}

void BattleWindow::OnClickAttrTips() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->OpenRelatedWindowByParam<PropertyTipsWindow>(this, {PropertyTipsType::combat});
}

void BattleWindow::OnClickSkill() {
    GameUtils::PlaySound("click");
    CombatManager::Instance->QueryAllSkillInfo(TeamManager::Instance->id);
}

}  // namespace game
