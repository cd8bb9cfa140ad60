// The scenes of the game, and what the modules below the stages may ask of the one that runs.
#pragma once
#include <functional>
#include <memory>
#include <string_view>

#include "core/loading_process.h"

namespace game {

// The names are those of the stage classes.
enum class StageType {
    LaunchStage = 0,
    CreateRoleStage = 1,  // has no class
    CombatStage = 2,
    LoginStage = 3,
    TownStage = 4,
    MercenaryStage = 5,
    PubStage = 6,
    EternalStage = 7,
    PmStage = 8,
    ChristmasStage = 9,
    KingdomStage = 10,
    YuanDanStage = 11,
    JiaLanStage = 12,
    RoamStage = 13,
    CompetitionStage = 14,
    StrongholdStage = 15,
    SilentStage = 16,
    AdventureStage = 17,
    FunGameStage = 18,
    FunGamePubStage = 19,
    KingdomShikongStage = 20,
    None = 21,
    GoddessStage = 22,
};
const char* ToString(StageType type);
StageType ParseStageType(std::string_view className);  // None when it is no stage

// What a stage is told when it is made; each derives its own.
struct StageParam {
    virtual ~StageParam() = default;
};
using StageArgs = std::shared_ptr<StageParam>;

class CurrentStage {
public:
    virtual StageType stageType() const = 0;
    virtual StageType nextStage() const = 0;  // of the change that goes on, or None
    virtual bool isChanging() const = 0;      // a change was asked for and hasn't begun
    virtual void ChangeStage(StageType type, StageArgs args) = 0;

protected:
    ~CurrentStage() = default;
};
CurrentStage* currentStage();  // none before the start
void setCurrentStage(CurrentStage* stage);
StageType GetCurStageType();  // None without a stage
void ChangeStage(StageType type, StageArgs args = {});

namespace GameUtils {
// Windows don't close on a click while the stage changes or something loads.
bool IsBlockingClick();
}  // namespace GameUtils

}  // namespace game
