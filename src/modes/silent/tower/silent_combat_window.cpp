#include "modes/silent/tower/silent_combat_window.h"

#include "core/stage_type.h"
#include "doors/social.h"
#include "kit/runs/mercenary_skill_window.h"
#include "modes/silent/silent_manager.h"
#include "modes/silent/tower/silent_map_window.h"
#include "player/team_manager.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(SilentCombatWindow)

static Positions placedClimbers() {
    Positions placed;
    for (const SilentPartnerInfo& hero : SilentManager::Instance->GetSilentParnterList())
        if (hero.Fights() && hero.Partner) placed.push_back({.pos = hero.pos, .partnerid = hero.id});
    return placed;
}

static bool mayFight(std::int64_t id) {
    constexpr int hasFallen = 3235;
    const SilentPartnerInfo* hero = SilentManager::Instance->GetPartner(id);
    if (hero && !hero->Alive()) GameNotice::ShowNotcie(hasFallen);
    return hero && hero->Alive();
}

void SilentCombatWindow::OnRegisterEvent() {
    SilentRunWindow::OnRegisterEvent();
    SilentManager& tower = *SilentManager::Instance;
    mFormationUI->stored = placedClimbers;
    mFormationUI->mayDrop = [](std::int64_t id, int cell) { return cell == FormationSet::offGrid || mayFight(id); };
    whileOpen += mFormationUI->OnFormationChange.add([&tower](std::int64_t id, int cell) {
        if (const SilentPartnerInfo* hero = tower.GetPartner(id)) SilentManager::SetPartner(id, hero->HP, cell);
    });
    whileOpen += tower.actionPartnerChange.add(
        [this](std::int64_t id, const SilentPartnerInfo& hero) { mFormationUI->SetPartnerPos(id, hero.pos); });
    whileOpen += tower.actionUseItem.add([this](const NFMsg::SilentUseItemAck&) { RefreshFormation(); });
}

void SilentCombatWindow::OnOpenWindow() {
    SilentRunWindow::OnOpenWindow();
    RefreshFormation();
    actorLoadEnd = true;
}

void SilentCombatWindow::RefreshFormation() { mFormationUI->Show(placedClimbers()); }

void SilentCombatWindow::OnBossOpened() {
    UIManager::Instance()->OpenWindowByParam<SilentMapWindow>({.showBoss = true}, true);
}

void SilentCombatWindow::OnClickChallange() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->OpenWindow<SilentMapWindow>(true);
}

void SilentCombatWindow::OnClickSkill() {
    GameUtils::PlaySound("click");
    MercenarySkillWindow::OpenWith(SilentManager::Instance->SkillList());
}

void SilentCombatWindow::OnClickChat() {
    GameUtils::PlaySound("click");
    Door::OpenWorldChat();
}

// The run stays on the server.
void SilentCombatWindow::OnClickTown() {
    GameUtils::PlaySound("click");
    if (GetCurStageType() == StageType::TownStage) return UIManager::Instance()->CloseWindow(this, true);
    TeamManager::Instance->ChangeStage(StageType::TownStage);
}

void SilentCombatWindow::OnClickEnd() {
    constexpr int endTheRun = 3272;
    GameUtils::PlaySound("click");
    GameNotice::ShowConfrimWindow(endTheRun, SilentManager::End);
}

}  // namespace game
