// The rules of the modes, as their own pages and the hub explain them.
#pragma once
#include <string>

namespace game {

std::string ArenaRulesText(), CompetitionRulesText();
void ShowArenaRules(), ShowCompetitionRules(), ShowPeakRules();

}  // namespace game
