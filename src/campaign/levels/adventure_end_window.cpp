#include "campaign/levels/adventure_end_window.h"

#include "battle/play/control/combat_manager.h"
#include "battle/play/results/result_widgets.h"
#include "campaign/levels/adventure_manager.h"
#include "campaign/levels/level_fight.h"
#include "content/language_manager.h"
#include "core/battle_type.h"
#include "doors/campaign.h"
#include "kit/currency/currency_window.h"
#include "model/formation/formation_info.h"
#include "model/item/item_info.h"
#include "player/team_manager.h"
#include "schema/tables/battle_rows.wire.h"
#include "start/stage/stage.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(AdventureEndWindow)

void Door::OpenAdventureEnd(const NFMsg::AdventureCombatResultAck& ack) {
    UIManager::Instance()->OpenWindowByParam<AdventureEndWindow>(ack, true);
}

void AdventureEndWindow::OnOperateRelatedWindow() { CurrencyWindow::OpenFor(*this, CurrencyType::OnlyVP); }

void AdventureEndWindow::OnOpenWindow() {
    constexpr int campaignAdvice = 2;
    mTrCombatFlag->setName(combatFlag());
    ShowOutcome(msg.win);
    if (msg.win)
        showVictory();
    else
        ShowAdvice(campaignAdvice);

    const AdventurePtr level = AdventureManager::Instance->FindAdventureInfo(msg.adventureId);
    mTrArray->setActive(!msg.win);
    mTrAgain->setActive(level && level->dayCount < level->DayLimit());
    mTrNext->setActive(msg.win && !AdventureManager::IsFinalAdventure(msg.adventureId) &&
                       !LevelId::EndsPoint(msg.adventureId));
}

std::string AdventureEndWindow::combatFlag() const {
    static const std::map<BattleType, const char*> named = {
        {BattleType::adventure, "adventure"}, {BattleType::mercenary, "mercenary"}, {BattleType::brave, "brave"}};
    const CombatManager& battle = *CombatManager::Instance;
    if (!battle.Combat() || !named.contains(battle.battleType)) return "title";
    return engine::join(named.at(battle.battleType), battle.BattleID(), msg.win ? "-1" : "-0");
}

void AdventureEndWindow::showVictory() {
    if (const CombatData* combat = CombatManager::Instance->Combat()) showConditions(*combat);
    ShowStars(mSprStars, mLabStars, mTrStars, msg.star);
    mLabExp->setText(msg.teamexp);
    mLabGold->setText(msg.gold);
    ShowExpHeroes(mGridPartner, *mPartnerUI, OwnHeroes(msg.partners), msg.exp);

    std::vector<ItemPtr> items;
    for (const NFMsg::MsgRewardItem& won : msg.items) {
        const ItemInfoPtr item = ItemInfo::NewItemInfo(won);
        if (!item) continue;
        item->count = 1;
        items.push_back(item);
    }
    mTrReward->setActive(!items.empty());
    GameUtils::RefreshFinalItemUI(*this, mGrid, items, finalItemList, 0.95f);
    FitPanel(500, 0);
}

void AdventureEndWindow::showConditions(const CombatData& combat) {
    using LanguageManager::GetLanguage;
    constexpr int withinRounds = 410103, noneLost = 410104, fewLost = 410105, noneBorrowed = 410614;
    mLabStars[1]->setText(msg.ishelp            ? GetLanguage(noneBorrowed)
                          : combat.starDieCount ? GetLanguage(fewLost, combat.starDieCount)
                                                : GetLanguage(noneLost));
    mLabStars[2]->setText(GetLanguage(withinRounds, combat.starTurn));
}

void AdventureEndWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    if (GameUtils::IsBlockingClick()) return;
    if (Stage::curstage()->lastOtherStage == StageType::TownStage)
        TeamManager::Instance->ChangeStage(StageType::TownStage);
    else
        Door::OpenCampaign();
}

void AdventureEndWindow::OnClickArray() {
    GameUtils::PlaySound("click");
    if (const AdventurePtr level = AdventureManager::Instance->FindAdventureInfo(msg.adventureId))
        OpenFormationFor({level});
}

void AdventureEndWindow::OnClickAgain() {
    GameUtils::PlaySound("click");
    const AdventurePtr level = AdventureManager::Instance->FindAdventureInfo(msg.adventureId);
    if (!level || !CheckMayFight(*level)) return;
    const TeamManager& team = *TeamManager::Instance;
    const std::optional<FormationInfo> formation = team.GetFormation(FormationType::adventure);
    if (formation && std::ssize(formation->mListPos) >= std::min(team.MaxFormationCount(), team.GetPartnerCount()))
        AdventureManager::Instance->StartCombat(level->ConfigID(), formation->index);
    else
        OpenFormationFor({level});
}

void AdventureEndWindow::OnClickNext() {
    GameUtils::PlaySound("click");
    const AdventurePtr level = AdventureManager::Instance->FindAdventureInfo(msg.adventureId + 1);
    if (level && CheckMayFight(*level)) OpenFormationFor({level});
}

}  // namespace game
