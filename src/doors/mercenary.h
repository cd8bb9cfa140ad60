// The mercenary run.
#pragma once
#include <optional>
#include "core/attribute_name.h"

#include "doors/fwd.h"

namespace game {

class MyWindow;
class TeamInfo;
struct ModelData;
struct PartnerData;

// An entry of a list of cards.
struct MercenarySkill {
    SkillPtr Skill;
    const PartnerData* Partner = nullptr;  // who holds it; none for a monster or the side
    const ModelData* Model = nullptr;      // none for the side
    int CD = 0;                            // rounds until it is ready
};

}  // namespace game

namespace game {
struct ChatPreview;
}

namespace game::Door {

// A side's cards that aren't in its hand, in any battle. They close with its window.
void OpenCardsInBattle(MyWindow* battle, std::vector<MercenarySkill> cards);
bool HasMercenaryRun();  // one is under way
bool IsMercenaryRunEndless();
LoadingWatcher GetMercenaryLoadingProcess();
int MercenaryAttribute(AttributeName name);  // a balance of the run
engine::Subscription OnMercenaryAttributeChange(std::function<void()> then);
std::string MercenaryName(int difficulty);
void ShowWonFate(int fate);              // the window of a bond that was won outside a run
int MercenaryLineupReached(int lineup);  // the heroes that the run team's grade of it needs; 0: none

// ---- for friends, chat, mail and rankings
void ShowPmText(std::int64_t player, const ChatPreview& line);  // it flies across the battle

// ---- for the city
void StartFirstMercenaryRun();  // the tutorial's: difficulty 1, no bonds
int MercenaryRunDifficulty();   // the id of the run that is under way

// ---- for the tasks
std::string MercenaryEndlessName();
// ---- for the tutorial
struct RunStanding {
    int difficulty = 0, level = 0, round = 0;  // difficulty 0: no run is under way
    bool canBuyLevel = false;                  // one purchase of experience can be paid, and brings the next level
};
std::optional<RunStanding> MercenaryStanding();              // none before the sign-in
const TeamInfo* MercenaryTeam();                             // the run's heroes and bag; none before the sign-in
void MercenaryFormationChange(std::int64_t hero, int cell);  // -1: off the grid
void LimitMercenaryShop(const std::vector<int>& positions);  // only these can be bought; none: all

}  // namespace game::Door
