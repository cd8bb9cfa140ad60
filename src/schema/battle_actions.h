// The actions that a battle step or another action set off travel as pairs of texts:
// the action's kind in decimal, then its record in Base64.
#pragma once
#include "schema/battle.wire.h"

namespace NFMsg {

// Appends one pair for each action. Give the record the same actions as its `actions`.
void SerializeMsgActiong(const std::vector<BattleAction>& actions, std::vector<std::string>& actionStrs);
// Reads the pairs with all that is nested in them; pairs of other kinds are skipped. False when a text is malformed.
bool DeserializeMsgAction(const std::vector<std::string>& actionStrs, std::vector<BattleAction>& actions);

}  // namespace NFMsg
