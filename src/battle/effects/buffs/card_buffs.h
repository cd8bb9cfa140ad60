// Buffs on a side's cards and MP: what it draws, what comes back, what it costs.
#pragma once
#include "battle/effects/buffs/attribute_buffs.h"

namespace Korvane {

// What two dead sons leave their master: a free card in every turn.
struct DoubleSonBuffImpact : KorBuffImpact {
    KorSoldier* master = nullptr;

    void OnSkillRoundGetSkill(const Cards& drawn, Cards& more) override;
};

// Punishment: others pay MP for each destroyed card, as long as one of those who punish lives.
struct ChengJieSixBuffImpact : KorBuffImpact {
    Soldiers targets;  // who punishes

    void OnInit() override { targets = Soldiers(combat().memory()); }
    void OnPlayerUseSkillXiaoHui(CardLoss& loss) override;
    void OnCombatSoldierDie(Death& d) override { endIfAlone(d.info); }

private:
    bool endIfAlone(KorBaseInfo& info);
};

// When all enemies are poisoned its card comes back, dearer each time.
struct PoisonKillBuffImpact : KorBuffImpact {
    KorSkillImpact* skill = nullptr;

    void actionSoldierAddBuff(BuffChange& c) override;
    void OnExitRound(KorRoundInfo&) override { run(intParam) = 0; }
};

// In the first round a draw also names the cards that are dealt then, whether they are in the hand or not.
inline Cards notInHand(const KorPlayer& player, Cards drawn) {
    drawn.removeIf([&](KorSkillImpact* card) { return player.skillImps.has(card); });
    return drawn;
}

}  // namespace Korvane
