// A round's battle: what the run adds to it, and how its result is reported.
#include <algorithm>

#include "battle/engine/api.h"
#include "battle/play/control/battle_kinds.h"
#include "battle/play/control/battle_result.h"
#include "battle/play/control/combat_manager.h"
#include "core/battle_type.h"
#include "engine/base/log.h"
#include "model/hero/partner_info.h"
#include "model/skill/skill_info.h"
#include "modes/mercenary/run/mercenary_manager.h"
#include "net/network_manager.h"
#include "player/team_manager.h"

namespace game {

namespace {

class MercenaryBattleResult final : public BattleResultLocal {
    void OnReqBattleResult(const Korvane::KorCombat& combat) override {
        if (!report_) {
            report_ = reportOf(combat);
            MercenaryManager::Instance->UpdatePartnerKill(CombatManager::Instance->CombatSoldierKillingResult);
        }
        NetworkManager::Instance().ImportantSend(*report_);
    }

    static NFMsg::MercenaryRoundResultReq reportOf(const Korvane::KorCombat& combat) {
        const CombatManager& battle = *CombatManager::Instance;
        NFMsg::MercenaryRoundResultReq report{.mercenaryId = MercenaryManager::Instance->mercenaryID,
                                              .count = combat.combatRound,
                                              .win = combat.winTeamID == TeamManager::Instance->id,
                                              .turnout = combat.winResult == Korvane::KorResult::turnout,
                                              .verification = battle.GetVerification(),
                                              .round = MercenaryManager::Instance->Round()};
        for (const auto& [fighter, kills] : battle.CombatSoldierKillingResult)
            report.property.push_back({fighter, kills});
        return report;
    }

    std::optional<NFMsg::MercenaryRoundResultReq> report_;  // one that gets no answer is repeated as it was
};

SkillPtr cardOfRun(std::int64_t actorId, int config) {
    const MercenaryManager& run = *MercenaryManager::Instance;
    const PartnerPtr hero = run.GetPartner(actorId);
    if (SkillPtr card = hero ? hero->GetSkillInfo(config) : CombatManager::Instance->GetMobSkill(actorId, config))
        return card;
    if (actorId != 0 || !std::ranges::count(run.TeamSkillList, config))
        engine::error("not find skill inst configid:", config, "  actor:", actorId);
    return SkillInfo::NewSkillInfo(config, 1);
}

const BattleKindEntry mercenaryKind{BattleType::mercenary, [](BattleKind& kind) {
                                        static constexpr auto& run = MercenaryManager::Instance;
                                        kind.result = MakeResult<MercenaryBattleResult>;
                                        kind.combatName = [](const CombatData&, bool last) {
                                            const bool movedOn = last && run->mercenaryID != 0;  // not when it is over
                                            return engine::join(run->GetMercenaryName(), "-", run->Round() - movedOn);
                                        };
                                        kind.card = cardOfRun;
                                        kind.canSurrender = [] { return !run->IsFirstDifficulty(); };
                                        kind.team = [] { return run; };
                                        kind.teamCards = [] { return run->TeamSkillList; };
                                        kind.mobProperties = [] { return run->GetEndlessMobProperty(); };
                                        kind.mobRounds = [] { return run->Round(); };
                                        kind.killCount = [](std::int64_t hero) {
                                            return run->GetPartnerKillCount(hero);
                                        };
                                    }};

}  // namespace

}  // namespace game
