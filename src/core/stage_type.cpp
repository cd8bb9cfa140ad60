/*
 * Keeps a pointer to the running stage and passes questions and change requests on to it, so that
 * callers need only the CurrentStage interface. Without a running stage the type is None and a
 * change request is dropped without a word. One table of names serves the conversion in both
 * directions.
 */
#include "core/stage_type.h"

#include <algorithm>
#include <iterator>

namespace game {

namespace {
// Indexed by the enum value, so the order must match StageType: "TownStage" stands at 4, "None" at
// 21 and "GoddessStage" after it at 22.
constexpr std::string_view names[] = {"LaunchStage",
                                      "CreateRoleStage",
                                      "CombatStage",
                                      "LoginStage",
                                      "TownStage",
                                      "MercenaryStage",
                                      "PubStage",
                                      "EternalStage",
                                      "PmStage",
                                      "ChristmasStage",
                                      "KingdomStage",
                                      "YuanDanStage",
                                      "JiaLanStage",
                                      "RoamStage",
                                      "CompetitionStage",
                                      "StrongholdStage",
                                      "SilentStage",
                                      "AdventureStage",
                                      "FunGameStage",
                                      "FunGamePubStage",
                                      "KingdomShikongStage",
                                      "None",
                                      "GoddessStage"};

// Not owned; it has to be replaced or set to null before that stage is destroyed.
CurrentStage* running = nullptr;
}  // namespace

const char* ToString(StageType type) {
    const auto index = std::size_t(type);
    // A negative value becomes a huge index in the cast and so gives "None" too. data() can serve
    // as a C string because the entries are made from literals.
    return index < std::size(names) ? names[index].data() : "None";
}
StageType ParseStageType(std::string_view className) {
    const auto found = std::find(std::begin(names), std::end(names), className);
    return found == std::end(names) ? StageType::None : StageType(found - std::begin(names));
}

CurrentStage* currentStage() { return running; }
void setCurrentStage(CurrentStage* stage) { running = stage; }
StageType GetCurStageType() { return running ? running->stageType() : StageType::None; }
void ChangeStage(StageType type, StageArgs args) {
    if (running) running->ChangeStage(type, std::move(args));
}

namespace GameUtils {
bool IsBlockingClick() { return (running && running->isChanging()) || LoadingProcess::IsProcessing(); }
}  // namespace GameUtils

}  // namespace game
