/*
 * Turns a stage's table row into what the player sees and does before a fight: the texts of the
 * three star conditions, the first-clear reward and the formation window. Confirming a formation
 * there saves it through TeamManager's requests and then starts the stage through OriginManager.
 */
#include "modes/origin/origin_stage_rules.h"

#include "battle/play/control/combat_manager.h"
#include "content/language_manager.h"
#include "core/battle_type.h"
#include "engine/base/log.h"
#include "formation/window/array_window.h"
#include "model/item/reward_info.h"
#include "model/rows.h"
#include "modes/origin/origin_manager.h"
#include "player/fun_manager.h"
#include "player/player_requests.h"
#include "player/team_manager.h"
#include "schema/tables/lineup_rows.wire.h"

namespace game {

// An unknown condition type yields an empty text, which leaves the third label blank.
static std::string thirdCondition(const TreeRankData& stage) {
    using LanguageManager::GetLanguage;
    // These values must match starThreeType in the stage table.
    enum Kind { deaths = 1, rounds = 2, heroes = 3 };
    constexpr int withinRounds = 410103, noneLost = 410104, fewLost = 410105, fewHeroes = 410739;
    const int limit = stage.starThreeValue;
    switch (stage.starThreeType) {
        // A limit of 0 has its own text without a number; a limit of 2 is filled into the other
        // one.
        case deaths: return limit == 0 ? GetLanguage(noneLost) : GetLanguage(fewLost, limit);
        case rounds: return GetLanguage(withinRounds, limit);
        case heroes: return GetLanguage(fewHeroes, limit);
        default: return {};
    }
}

std::string OriginName() { return LanguageManager::GetCityUITypeName(int(CityUIType::qiyuan)); }

// Needs at least three labels. On failure the first is already written, while the other two keep
// their former texts.
bool ShowOriginConditions(const TreeRankData& stage, std::span<const Handle<ui::Label>> labels) {
    using LanguageManager::GetLanguage;
    constexpr int winText = 410737, lineupText = 410738;
    labels[0]->setText(GetLanguage(winText));
    const auto* lineup = row<LineupData>(stage.starTwoType);
    if (!lineup) {
        engine::error("lineup is null!!! ID = ", stage.starTwoType);
        return false;
    }
    // The lineup's name is itself a text id, so it is looked up first and then inserted with the
    // required value.
    labels[1]->setText(GetLanguage(lineupText, GetLanguage(lineup->nameLid), stage.starTwoValue));
    labels[2]->setText(thirdCondition(stage));
    return true;
}

std::vector<IconPtr> FirstClearReward(const TreeRankData& stage) {
    const RewardPtr reward = RewardInfo::NewRewardInfo(stage.reward);
    // A reward that can't be built gives an empty list instead of a null for the caller to handle.
    return reward ? reward->GetAwardItemList() : std::vector<IconPtr>();
}

void OpenOriginFormation(int stageId, bool afterBattle) {
    constexpr int challengeText = 52;
    // Captures by value, because the player confirms after this function has returned.
    const auto confirmed = [stageId, afterBattle](const FormationInfo& formation, int index) {
        // The battle still on the screen is cleared before the next one is requested.
        if (afterBattle) CombatManager::Instance->BattleClear();
        TeamManager::Instance->requests->SendFormation(formation);
        TeamManager::Instance->requests->SendFormationIndex(FormationType::origin, index);
        // Comes after both formation messages, so the formation is sent ahead of the request to
        // fight with it.
        OriginManager::Instance->OriginCombat(stageId, formation.mListPos);
    };
    // Needed only for the goal: without a row the window still opens, with an empty pair.
    const auto* stage = row<TreeRankData>(stageId);
    ArrayWindow::Open({.formationType = FormationType::origin,
                       .battleType = BattleType::tree,
                       .challengeLanId = challengeText,
                       .callbackOK = confirmed,
                       .braveId = -1,
                       .title = OriginName(),
                       .treeGoal = stage ? IntPair{stage->starTwoType, stage->starTwoValue} : IntPair{}});
}

}  // namespace game
