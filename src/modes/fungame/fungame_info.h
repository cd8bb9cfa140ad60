// What a player drafts for the FunGame arena, and its small rules. Heroes and skills come at their best.
#pragma once
#include <cstdint>
#include <string>

#include "model/fwd.h"
#include "schema/tables/fungame_rows.wire.h"

namespace game {

// None: there is no such one. A hero's id is its config id.
PartnerPtr NewFunGameHero(int config);
SkillPtr NewFunGameSkill(int config);

enum class FunGameInfoType { Partner = 1, Skill = 2 };

struct FunGameInfo {
    FunGameInfo(int config, FunGameInfoType type, int index, bool used = false);

    FunGameInfoType Type;
    int Index, Config;
    PartnerPtr mPartner;  // a hero
    std::vector<SkillPtr> PartnerSkillList;
    SkillPtr Skill;  // or a skill; none without a row
    bool use;        // it is switched on for fights
};
using FunGameInfoPtr = std::shared_ptr<FunGameInfo>;

struct FunGameStanding {
    int MyRank = 0, MyPoint = 0, WinCount = 0, TotalCombatCount = 0;
    std::string WinRate() const;
};

// Of points that lie in no tier: the first. Where tiers overlap, results take the last and lists the first.
const FunCompetitionRankData* LastFunGameTier(int points);
std::string FunGameTierIcon(int points);
bool IsInTier(const FunCompetitionRankData& tier, int points);

int PubRefreshPrice(int paidRefreshesLeft);
std::string WithCountLeft(const std::string& caption, int left, int ofADay);  // "Tavern (2/3)"

}  // namespace game
