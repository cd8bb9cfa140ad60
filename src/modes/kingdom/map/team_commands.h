// Sends the selected team somewhere: the checks and questions before a move or a fight, and the auto path that leads
// to a far target road by road. The map window owns one; the questions that are open keep it alive.
#pragma once
#include <deque>

#include "engine/base/signal.h"
#include "modes/kingdom/map/map_things.h"

namespace game {

class TeamCommands : public std::enable_shared_from_this<TeamCommands> {
public:
    engine::Action<> actionClosePanels;
    engine::Action<bool> actionAutoPath;  // it begins or ends
    engine::Action<int> actionMobsAhead;  // their position: the way goes on when their details have come

    void MoveTo(int pos);
    void OnKingdomEmptyConfirm(int pos, bool confirmed);  // the answer to the question about a point with a reward
    void ChallengeMob(const MapMobPtr& mob);
    static bool Skips(const KingdomMapMobInfo& mob);  // a fight against it wouldn't be shown

    void SetAotoMove(int target);  // 0 ends it
    void TryUpdateAutoMove();      // the next step comes in a moment
    void OnFoodUpdate();           // the selected team has more
    void Update();
    void Suspend() { mAotoTargetPos = 0; }  // the map keeps the target
    void Resume();

private:
    MapTeamPtr readyTeam();  // none: the player has been told why, if there is anything to tell
    void OnCheckTeamHp(const KingdomMapTeamInfo& team);
    bool lacksFood(int needed) const;
    std::function<void()> stopWalking();  // for a question's "no": the auto path would wait for ever
    void eatFirst(int needed, std::function<void()> then);
    void MoveWithComfirmFood(int pos);
    void ChallgeWithComfirmFood(const MapMobPtr& mob);
    void UpdateAutoMove();

    int mAotoTargetPos = 0;
    std::deque<int> mAotoPath;
    double mAotoSpaceTime = -1;  // real time at which a step is due
    int eatingFor_ = 0;          // the food that the next move or fight takes
};

}  // namespace game
