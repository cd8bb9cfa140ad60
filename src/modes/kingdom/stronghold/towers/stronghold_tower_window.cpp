#include "modes/kingdom/stronghold/towers/stronghold_tower_window.h"

#include "content/language_manager.h"
#include "core/battle_type.h"
#include "formation/window/array_window.h"
#include "modes/kingdom/stronghold/stronghold_looks.h"
#include "modes/kingdom/stronghold/stronghold_manager.h"
#include "modes/kingdom/stronghold/towers/stronghold_attack_rules.h"
#include "modes/kingdom/stronghold/towers/stronghold_formation_window.h"
#include "schema/tables/kingdom_rows.wire.h"
#include "ui/items/icon_grid.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {
namespace {

constexpr int challengeText = 52;

// The tower may have been won, or the fights may have ended, while the player chose.
int attackRefusal(int tower) {
    constexpr int beatenAlready = 3248, notNow = 3254;
    if (!StrongholdWar().CanCombat()) return notNow;
    const StrongholdTowerInfo* target = StrongholdWar().field.GetTower(tower);
    return target && StrongholdWar().IsEnemyTower(*target) ? 0 : beatenAlready;
}

void chooseAttackers(std::int64_t defender, int tower, int unbeaten) {
    const auto attack = [=](const FormationInfo& formation, int) {
        constexpr int overBudget = 3249;
        StrongholdManager& war = StrongholdWar();
        if (std::ssize(formation.mListPos) > war.HeroesLeft()) return GameNotice::ShowNotcie(overBudget);
        const int refusal = attackRefusal(tower);
        refusal ? GameNotice::ShowNotcie(refusal) : war.AttackTower(defender, formation.mListPos, tower, unbeaten);
        UIManager::Instance()->CloseWindow<ArrayWindow>();
        if (!refusal) war.recordUIName = UIManager::Instance()->RecordCurrentNode("StrongholdUI");
    };
    ArrayWindow::Open({.battleType = BattleType::stronghold,
                       .challengeLanId = challengeText,
                       .canSaveIndex = true,
                       .callbackOK = attack,
                       .rules = std::make_shared<StrongholdAttackRules>()});
}

}  // namespace

DEFINE_VIEW(StrongholdTowerWindow)

const StrongholdTowerInfo* StrongholdTowerWindow::tower() const { return StrongholdWar().field.GetTower(config_); }

const NFMsg::StrongholdTower* StrongholdTowerWindow::defenderAt(std::size_t place) const {
    const auto& defenders = tower()->formationList;
    return place < defenders.size() ? &defenders[place] : nullptr;
}

void StrongholdTowerWindow::OnRegisterEvent() {
    whileOpen += StrongholdWar().actionQueryTower.add([this](int config) { OnQueryTower(config); });
    whileOpen += StrongholdWar().actionTowerUpdate.add([this](int config, int, int now) {
        if (config == config_ && now != 0) StrongholdWar().QueryTower(config_);  // others may stand there by now
    });
}

void StrongholdTowerWindow::OnOpenWindow() {
    if (!tower()) return;
    StrongholdWar().QueryTower(config_);
    Refresh();
}

void StrongholdTowerWindow::OnQueryTower(int config) {
    if (config != config_) return;
    const StrongholdManager& war = StrongholdWar();
    const StrongholdTowerInfo* now = tower();
    const bool outOfReach =
        now && war.IsEnemyTower(*now) && (!war.field.CanAttackTower(config, false) || now->formationList.empty());
    !now || outOfReach ? Close() : Refresh();
}

void StrongholdTowerWindow::Refresh() {
    const auto& defenders = tower()->formationList;
    attack = StrongholdWar().IsEnemyTower(*tower());
    const NFMsg::StrongholdTower* same = chosen_.In(defenders, &NFMsg::StrongholdTower::id);
    index = same ? std::size_t(same - defenders.data()) : defenders.size();
    RefreshUI();
}

void StrongholdTowerWindow::RefreshUI() {
    constexpr int placeText = 410566, withdrawText = 410567;
    const StrongholdField& field = StrongholdWar().field;
    const int colour = field.BelongKingdomColor(*tower());
    ShowNumberPlate(*mSprIndex, *mLabIndex, config_, field.BelongKingdom(*tower()));
    GameUtils::RefreshCells<TowerFormationUI>(
        *this, mGrid, std::size_t(StrongholdParamData::Instance.TeamMaxNum), mFormationList, 1,
        [&](TowerFormationUI& cell, std::size_t place) {
            cell.SetTowerFormation(defenderAt(place), colour, place == index);
        },
        [this](TowerFormationUI& cell) {
            cell.actionClickFormation = [this, place = mFormationList.size()] { OnClickFormation(place); };
        });
    mDefender->Show(defenderAt(index));
    mLabBtn->setText(LanguageManager::GetLanguage(attack              ? challengeText
                                                  : defenderAt(index) ? withdrawText
                                                                      : placeText));
}

void StrongholdTowerWindow::OnClickFormation(std::size_t place) {
    if (!tower()) return;
    chosen_ = defenderAt(place) ? defenderAt(place)->id : 0;
    if (std::exchange(index, place) != place) RefreshUI();
    if (!defenderAt(place) && !attack && !StrongholdWar().DefenceRefusal(*tower())) chooseDefender();
}

void StrongholdTowerWindow::chooseDefender() {
    UIManager::Instance()->OpenWindowByParam<StrongholdFormationWindow>(
        {config_, [self = Handle(this)](std::int64_t placed) {
             if (self) self->chosen_ = placed;
         }});
}

void StrongholdTowerWindow::OnClickOK() {
    GameUtils::PlaySound("click");
    if (!tower()) return;
    if (attack) return askToAttack(*tower());
    if (const int refusal = StrongholdWar().DefenceRefusal(*tower())) return GameNotice::ShowNotcie(refusal);
    const NFMsg::StrongholdTower* chosen = defenderAt(index);
    chosen ? StrongholdWar().RemoveFormation(chosen->id, config_) : chooseDefender();
}

void StrongholdTowerWindow::askToAttack(const StrongholdTowerInfo& enemy) {
    constexpr int beatenAlready = 3248, noHeroesLeft = 3250, notNow = 3254, isFighting = 3261;
    const StrongholdManager& war = StrongholdWar();
    const NFMsg::StrongholdTower* chosen = defenderAt(index);
    if (!war.CanCombat()) return GameNotice::ShowNotcie(notNow);
    if (!chosen) return;
    if (!StrongholdField::CanAttackFlag(chosen->attack_flag, war.field.SelfKingdomConfig))
        return GameNotice::ShowNotcie(beatenAlready);
    if (war.HeroesLeft() <= 0) return GameNotice::ShowNotcie(noHeroesLeft);
    const auto goOn = [defender = chosen->id, config = config_, unbeaten = enemy.DefendersLeft()] {
        chooseAttackers(defender, config, unbeaten);
    };
    if (!chosen->combat) return goOn();
    GameNotice::ShowConfrimWindow(isFighting, goOn);
}

void StrongholdTowerWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
