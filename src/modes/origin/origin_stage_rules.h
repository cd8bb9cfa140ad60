// What the origin tree's page and its result window do alike with a stage.
#pragma once
#include <span>

#include "model/item/icon_info.h"
#include "ui/view_base.h"

namespace game {

struct TreeRankData;

std::string OriginName();

// The three conditions of its stars. False, with an error: the second one names no lineup.
bool ShowOriginConditions(const TreeRankData& stage, std::span<const Handle<ui::Label>> labels);
std::vector<IconPtr> FirstClearReward(const TreeRankData& stage);

// The formation window, with the stage's goal. `afterBattle`: another battle is still on the screen.
void OpenOriginFormation(int stageId, bool afterBattle);

}  // namespace game
