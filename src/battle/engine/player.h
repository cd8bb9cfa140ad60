// A member of a side: its fighters, its hand of cards, its MP.
#pragma once
#include <string_view>

#include "battle/engine/soldier.h"

namespace Korvane {

class KorPlayer {
public:
    KorPlayer(Arena& a, KorTeam& side);

    int64_t playerID = 0;  // below 1: the computer
    std::string_view name;
    int32_t headID = 0;
    bool offline = false;  // the computer plays for it
    Soldiers soldiers;     // dead ones stay
    Soldiers substitutes;  // prepared, not on the grid
    KorTeam* winTeam;
    Cards skillImps;      // the hand
    Cards teamSkillImps;  // cards of the side that it may draw
    int32_t mp = 0;
    bool isReady = false;   // for the battle, and for the next round
    bool isFinish = false;  // with its card turn
    bool aoto = false;      // automatic play

    KorCombat& combat() const;
    bool IsAoto() const { return playerID < 1 || aoto || offline; }
    bool IsIgnoreReady() const { return playerID < 1 || offline; }

    // ---- Drawing (player_draw.cpp)

    void take(KorSkillImpact* skill);  // into the hand, stamped with the round; no record
    Cards GetFirstSkill();
    Cards GetRoundSkill(List<KorAttrChange>& changes);
    Cards GetNextSkill(int32_t count, bool needCareer = false, CareerRace career = CareerRace::None);
    Cards AddNextSkill(int32_t count, KorDamage& wd, bool needCareer = false, CareerRace career = CareerRace::None);
    Cards GetCombatSkill(int32_t count, KorBaseInfo& info);
    KorSkillImpact* GetNextSoldierSkillByID(KorSoldier* s, int32_t config);
    void AddNextSoldierSkillByID(KorSoldier* s, int32_t config, KorBaseInfo& info);
    Cards AddRandomHuDunSkill(int32_t count);  // shield cards
    Cards GetRandomInCDSkill(int32_t count, bool needCareer, const List<CareerRace>& careers);

    // ---- Cards made and lost (player_cards.cpp)

    KorSkillImpact* AddSkillImpactBySkill(int32_t config, KorBaseInfo& info, int32_t level = 1,
                                          std::initializer_list<KorSkillFlag> = {});
    KorSkillImpact* AddSkillImpactBySkill(const KorSkillData& data, KorBaseInfo& info,
                                          std::initializer_list<KorSkillFlag> = {});
    // The same without the hand: of a fighter, or of the side for nobody.
    KorSkillImpact* GetSkillImpact(const KorSkillData& data, KorSoldier* s, std::initializer_list<KorSkillFlag> = {});
    KorSkillImpact* GetSkillImpact(int32_t config, KorSoldier* s, std::initializer_list<KorSkillFlag> = {});
    KorSkillImpact* FindSkill(int64_t id) const;       // in the hand
    KorSkillImpact* FindSkill(SkillType type) const;   // among its fighters' own cards
    Cards FindSkills(SkillType type) const;            // in the hand
    bool SoldierHasBuff(KorSkillImpact* skill) const;  // one of its fighters owns the card
    bool RemoveSkill(KorSkillImpact* skill, KorBaseInfo& info);
    KorDamage* SetSkillFlag(KorSkillImpact* skill, KorSkillFlag flag, bool on, KorBaseInfo& info);
    void MoJingOnGetSkill(KorSkillImpact* skill, List<KorAttrChange>& changes);
    void OnExitRound(KorRoundInfo& info);

    // ---- MP and the computer's counts (player.cpp)

    void AddMp(int32_t value, List<KorAttrChange>& changes);
    int32_t GetExtraMP(int32_t round);
    int32_t GetExtraSkillImpact(int32_t round);
    void OnInitAI();
    int32_t GetAICareerRate(CareerRace career) const;
    KorSoldier* GetSkillLevelHighestSoldier(AbilityType type);

private:
    struct CareerCount {
        CareerRace career;
        int32_t count;
    };

    void OnSkillRoundGetSkill(const Cards& drawn, Cards& more);
    void OnEnemyGetChengJieSkillImpact(Cards& drawn, int32_t round);
    KorSkillImpact* take(KorSkillImpact* made, KorBaseInfo& info);
    template <class OfSoldier, class OfSide> Cards candidates(OfSoldier ofSoldier, OfSide ofSide);
    void pick(Cards& from, int32_t count, Cards& picked, bool topFirst);
    static void resetPrices(const Cards& drawn);

    List<CareerCount> mDicCareerCount;
};

}  // namespace Korvane
