#include "campaign/levels/level_fight.h"

#include "battle/engine/combat.h"
#include "battle/play/control/battle_kinds.h"
#include "battle/play/control/battle_result.h"
#include "battle/play/control/combat_manager.h"
#include "campaign/levels/adventure_helper.h"
#include "campaign/levels/adventure_manager.h"
#include "core/battle_type.h"
#include "formation/window/array_window.h"
#include "net/network_manager.h"
#include "player/player_requests.h"
#include "player/team_manager.h"
#include "schema/campaign.wire.h"
#include "schema/tables/battle_rows.wire.h"
#include "ui/notice/currency_shortage.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

class AdventureBattleResult final : public BattleResultLocal {
    void OnReqBattleResult(const Korvane::KorCombat& combat) override {
        NetworkManager::Instance().ImportantSend(
            NFMsg::AdventureResultReq{.id = CombatManager::Instance->CombatID,
                                      .win = IsWin(combat),
                                      .turn = combat.combatRound,
                                      .dier = fallenHeroes(combat),
                                      .verification = CombatManager::Instance->GetVerification()});
    }

    static std::vector<std::int64_t> fallenHeroes(const Korvane::KorCombat& combat) {
        std::vector<std::int64_t> fallen;
        if (const Korvane::KorTeam* side = combat.FindTeam(TeamManager::Instance->id))
            for (const Korvane::KorSoldier* one : side->soldiers)
                if (one->IsDie() && one->soldierType == Korvane::SoldierType::partner && !one->IsClone())
                    fallen.push_back(one->soldierID);
        return fallen;
    }
};

void describeCampaignFight(BattleKind& kind) {
    kind.result = MakeResult<AdventureBattleResult>;
    kind.combatName = [](const CombatData& combat, bool) -> std::optional<std::string> {
        const AdventurePtr level = AdventureManager::Instance->FindAdventureInfo(combat.battleID);
        return level ? std::optional(level->Name()) : std::nullopt;
    };
}
const BattleKindEntry campaignFightKind{BattleType::adventure, describeCampaignFight};

std::optional<std::int64_t> borrowedHero(const FormationInfo& formation) {
    for (const NFMsg::MsgFormationPos& place : formation.mListPos)
        if (!TeamManager::Instance->GetPartner(place.partnerid)) return place.partnerid;
    return std::nullopt;
}

void saveIfOwn(const FormationInfo& formation) {
    if (!borrowedHero(formation)) TeamManager::Instance->requests->SendFormation(formation);
}

void askForFight(const LevelFight& fight, const FormationInfo& formation, int index) {
    if (fight.checksDayLimit && !CheckDayLimit(*fight.level)) return;
    AdventureManager& campaign = *AdventureManager::Instance;
    if (const auto borrowed = borrowedHero(formation))
        return campaign.StartCombat(fight.level->ConfigID(), index, &formation.mListPos, *borrowed);
    saveIfOwn(formation);
    if (fight.returnTo) AdventureHelper::Instance().mChapterInfoStar = fight.returnTo;
    campaign.StartCombat(fight.level->ConfigID(), index);
}

}  // namespace

bool CheckDayLimit(const AdventureInfo& level) {
    constexpr int noFightsLeft = 3034;
    if (level.dayCount < level.DayLimit()) return true;
    GameNotice::ShowNotcie(noFightsLeft);
    return false;
}

bool CheckStamina(const AdventureInfo& level) {
    if (TeamManager::Instance->Vp() >= level.CostVp()) return true;
    GameUtils::OnCurrencyNotEnough(AttributeName::vp);
    return false;
}

void OpenFormationFor(LevelFight fight) {
    const auto confirmed = [fight](const FormationInfo& formation, int index) { askForFight(fight, formation, index); };
    ArrayWindow::Open({.challengeLanId = challengeCaption,
                       .canSaveIndex = true,
                       .callbackOK = confirmed,
                       .callbackSet = saveIfOwn,
                       .braveId = -1});
}

void StartWithCampaignTeam(const NFMsg::MsgCombat& combat) {
    const std::optional<FormationInfo> formation = TeamManager::Instance->GetFormation(FormationType::adventure);
    if (!formation) return;
    UIManager::Instance()->CloseWindow<ArrayWindow>();
    CombatManager::Instance->StartCombat(combat, formation->GetPartners());
}

}  // namespace game
