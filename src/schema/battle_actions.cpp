/*
 * Turns the actions of a battle step into pairs of texts and back. Writing emits a pair for each
 * filled box of an action; reading takes two texts at a time and picks the box by the kind.
 * Reading recurses, since a decoded record brings texts of its own. The acknowledgements start it
 * from `decoded`, and one malformed text at any depth makes the result false.
 */
#include "schema/battle_actions.h"

#include <algorithm>
#include <charconv>

#include "wire/base64.h"

namespace NFMsg {
namespace {

// These numbers travel as text, and the reader's range check needs them to run without gaps.
enum ActionType { Move = 0, Attack = 1, Ability = 2, Create = 3 };

template <class Action>
void write(ActionType type, const wire::Box<Action>& action, std::vector<std::string>& actionStrs) {
    if (!action) return;
    actionStrs.push_back(std::to_string(type));
    actionStrs.push_back(wire::toBase64(wire::encode(*action)));
}

template <class Action> bool read(const std::string& text, wire::Box<Action>& action) {
    std::string bytes;
    return wire::fromBase64(text, bytes) && wire::decode(action.edit(), bytes) &&
           DeserializeMsgAction(action->actionStrs, action.edit().actions);
}

bool readSteps(std::vector<MsgKorRoundInfo>& infos) {
    return std::all_of(infos.begin(), infos.end(),
                       [](MsgKorRoundInfo& info) { return DeserializeMsgAction(info.actionStrs, info.actions); });
}

}  // namespace

void SerializeMsgActiong(const std::vector<BattleAction>& actions, std::vector<std::string>& actionStrs) {
    for (const BattleAction& action : actions) {
        write(Move, action.move, actionStrs);
        write(Attack, action.attack, actionStrs);
        write(Ability, action.ability, actionStrs);
        write(Create, action.create, actionStrs);
    }
}

bool DeserializeMsgAction(const std::vector<std::string>& actionStrs, std::vector<BattleAction>& actions) {
    actions.clear();
    for (std::size_t i = 0; i < actionStrs.size(); i += 2) {
        const std::string& kind = actionStrs[i];
        std::int32_t type;
        auto [end, error] = std::from_chars(kind.data(), kind.data() + kind.size(), type);
        // The number must fill the whole text: "2" is read, "2x" and an empty text fail.
        if (error != std::errc() || end != kind.data() + kind.size()) return false;
        // Skipped before the check for a missing record, so a lone kind 7 at the end passes while
        // a lone 2 fails.
        if (type < Move || type > Create) continue;
        if (i + 1 == actionStrs.size()) return false;
        const std::string& record = actionStrs[i + 1];
        // Appended before it is read, so after a failure the list still holds the earlier actions
        // and this partial one.
        BattleAction& action = actions.emplace_back();
        if (!(type == Move      ? read(record, action.move)
              : type == Attack  ? read(record, action.attack)
              : type == Ability ? read(record, action.ability)
                                : read(record, action.create)))
            return false;
    }
    return true;
}

bool KorCombatRoundAck::decoded() { return readSteps(infos); }
bool KorSkillRoundAck::decoded() { return readSteps(infos); }
bool KorUseSkillAck::decoded() { return readSteps(infos); }

}  // namespace NFMsg
