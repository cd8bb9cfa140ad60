#include "modes/eternal/map/checkpoint_steps.h"

#include "content/language_manager.h"
#include "model/hero/partner_info.h"
#include "modes/eternal/eternal_array_rules.h"
#include "modes/eternal/eternal_manager.h"
#include "modes/eternal/map/ecity_map_manager.h"
#include "modes/eternal/map/ecity_select_window.h"
#include "modes/eternal/map/eternal_select_partner_window.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"

namespace game::Eternal {
namespace {

constexpr int realFight = 1;  // the other ways are paid for

void ask(ECitySelect question, const GirdInfo& checkpoint, std::function<void(int option)> then) {
    UIManager::Instance()->OpenWindowByParam<EcitySelectWindow>(
        {[then](int option, int) { then(option); }, question, checkpoint});
}

// A team with free places is offered the formation window first.
void fight(EternalStep step, int way) {
    using LanguageManager::GetLanguage;
    EternalManager& eternal = *EternalManager::Instance;
    const int team = step.teamex != 0 ? step.teamex : step.teamid;
    const auto send = [step, way] { EternalManager::Instance->SendEnterCombat(step, way); };
    const bool full = std::ssize(eternal.GetFormationPartner(team)) >= EternalTeamInfo::maxHeroes;
    if (way != realFight || full || eternal.GetFreePartner(team).empty()) return send();
    GameNotice::ShowConfrimFriendWindow({GetLanguage(9), GetLanguage(410031), GetLanguage(410030)}, send, {},
                                        [team, send] { EternalArrayRules::Open(team, send); });
}

void revive(EternalStep step) {
    if (EternalManager::Instance->GetDiePartnerList().empty()) return EternalManager::Instance->SendReBirth(step, -1);
    UIManager::Instance()->OpenWindowByParam<EternalSelectPartnerWindow>(
        {[step](const PartnerInfo& hero) { EternalManager::Instance->SendReBirth(step, hero.id); }});
}

void OnEnterEvent(const GirdInfo& checkpoint, int team, int teamex) {
    EternalManager& eternal = *EternalManager::Instance;
    const EternalStep step{checkpoint.ConfigID, team, teamex};
    eternal.SetTeamLastPartnerHp();
    switch (checkpoint.checkpointType) {
        case CheckpointType::combatNormal:
        case CheckpointType::combatElite:
            return ask(ECitySelect::FANGSHI, checkpoint, [step](int way) { fight(step, way); });
        case CheckpointType::combatBoss: return fight(step, realFight);
        case CheckpointType::addhp: return eternal.SendAddHp(step);
        case CheckpointType::box: return eternal.SendOpenBox(step);
        case CheckpointType::rebirth: return revive(step);
        case CheckpointType::ram:
            if (checkpoint.RandomEvent == 0) return;
            return ask(ECitySelect(checkpoint.RandomEvent + 1), checkpoint,
                       [step, event = checkpoint.RandomEvent](int option) {
                           // A sign-in forgets it, and the result tells of it.
                           ECityMapManager::Instance->GetGirdInfo(step.girdid)->RandomEvent = event;
                           EternalManager::Instance->SendRandom(step, option);
                       });
        case CheckpointType::start: return;
    }
}

}  // namespace

void Approach(const GirdInfo& checkpoint) {
    constexpr int noticeOutOfReach = 50;
    const std::vector<int> teams = ECityMapManager::Instance->CanMoveTeam(checkpoint);
    if (teams.empty()) return GameNotice::ShowNotcie(noticeOutOfReach);
    if (checkpoint.checkpointType == CheckpointType::ram && checkpoint.RandomEvent == 0)
        return EternalManager::Instance->QueryRandomEvent(checkpoint.ConfigID, teams.front());
    if (checkpoint.checkpointType == CheckpointType::rebirth) return OnEnterEvent(checkpoint, teams.front(), 0);
    ChooseTeam(checkpoint);
}

void ChooseTeam(const GirdInfo& checkpoint) {
    UIManager::Instance()->OpenWindowByParam<EcitySelectWindow>(
        {[checkpoint](int team, int teamex) { OnEnterEvent(checkpoint, team, teamex); }, ECitySelect::XIAODUI,
         checkpoint, ECityMapManager::Instance->CanMoveTeam(checkpoint)});
}

}  // namespace game::Eternal
