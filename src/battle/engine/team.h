// A side of a battle. Its buffs concern all its fighters.
#pragma once
#include "battle/engine/player.h"

namespace Korvane {

class KorTeam final : public KorBuffUser {
public:
    KorTeam(Arena& a, KorCombat& c);

    int64_t teamID = 0;
    bool isLeft = false;
    List<KorPlayer*> player;
    List<const KorSkillData*> skills;  // the side's own cards
    OwnStats teamPropertySet{stats};
    int32_t delayTime = 0;   // above 0 the side waits for the ready handshake
    Soldiers soldiers;       // on the grid, dead ones too
    Soldiers utilsSoldiers;  // taken off the grid

    void StartCombat();
    bool IsReady() const;
    bool IsFinish() const;
    bool IsIgnoreReady() const;
    void SetPlayerReady(bool on);
    void SetPlayerFinish(bool on);
    KorPlayer* FindPlayer(int64_t id) const;
    KorSoldier* FindSoldier(int64_t id) const;
    KorTeam* enemy() const;
    // Of its fighters, in their order.
    template <class Test> Soldiers select(Test test) const {
        Soldiers list = noSoldiers();
        for (KorSoldier* s : soldiers)
            if (test(s)) list.add(s);
        return list;
    }
    Soldiers living() const;
    Soldiers findable() const;
    Soldiers findable(CareerRace race) const;
    // Each as it is when its turn comes; who joins meanwhile is reached too.
    template <class Visit> void eachLiving(Visit visit) const {
        for (int32_t i = 0; i < soldiers.size(); ++i)
            if (!soldiers[i]->IsDie()) visit(soldiers[i]);
    }
    KorSoldier* FindRadomSoldier(bool careerFirst, CareerRace race);
    Soldiers FindSoldierByCareer(CareerRace career);  // the fastest first
    int32_t GetTeamSpeed();
    KorSoldier* GetADamageSoldier() const;  // stands for the side in a record

    // The side's share of a fighter's stat; for nobody that of the side itself.
    int32_t GetProperty(KorSoldier* s, PropertyType type) {
        int32_t own = teamPropertySet.GetAttributeValue(type);
        return stats.asked.has(type) ? wrapAdd(own, shareOfBuffs(s, type)) : own;
    }
    // Its buffs that give a fighter stats.
    template <class Visit> void eachGiver(const KorSoldier* s, Visit visit) {
        findGivers();
        for (KorBuffImpact* b : givers)
            if (isFor(b, s)) visit(b);
    }
    int32_t BuffMaxRoundEX(KorBuffImpact& buff) const;
    bool ProhibitXiaoHuiCard() const;

    // Whether any of its fighters has ever had an ability.
    bool knows(AbilityType type) const { return known.has(type); }
    void learn(AbilityType type) { known.add(type); }

    // How many fighters have each career and race, for the line-up bonus.
    struct Lineup {
        CareerRace id;
        int32_t count;
    };
    List<Lineup> GetLineups();

    Cards GetFirstUseSkill();
    Cards GetRoundSkill(List<KorAttrChange>& changes);
    Cards FindSkills(SkillType type);
    Cards GetCombatSkill(int32_t count, KorBaseInfo& info);
    void AddCombatSkill(KorSkillImpact* skill, KorBaseInfo& info, bool ignoreCanUse);
    void AddMp(int32_t value, List<KorAttrChange>& changes);

    // ---- Hooks: its fighters that can be found, then its buffs

    void OnGetSkill(KorSkillImpact* skill, KorPlayer* player, KorBaseInfo& info, KorDamage& wd);
    void OnTeamGetSkill(CardGain& g);
    void OnAfterGetSkill(Rounds& rounds);
    void OnSoldierUseNature(KorSoldier* attacker, SkillNature nature, KorBaseInfo& info);  // every fighter
    void OnSetMapGrid(TerrainChange& c);                                                   // fighters only

    KorBuffImpact* GetBuffImp(const KorBuffData& buff, KorSoldier* creater) override;
    void OnBuffChange(BuffChange& c) override;  // fighters only

    template <auto hook, class... Args> void tellBuffs(Args&&... args) { buffImps.tell<hook>(*guard, args...); }

private:
    Soldiers noSoldiers() const;
    void gatherSoldiers();
    void arrange();
    template <class Draw> Cards joined(Draw draw);
    template <class Tell> void eachFindable(Tell tell);

    int32_t shareOfBuffs(KorSoldier* s, PropertyType type);
    void findGivers();
    static bool isFor(const KorBuffImpact* buff, const KorSoldier* s);

    Runaway* guard;
    List<KorBuffImpact*> givers;  // its buffs that give stats
    Flags<AbilityType, abilityTypeCount> known;
};

}  // namespace Korvane
