// Saves on their way to a server that takes all formations of a mode at once, and confirms one save after the other.
#pragma once
#include <deque>

#include "core/event_bus.h"
#include "model/formation/formation_info.h"

namespace game {

class FormationSaves {
public:
    FormationSaves();
    // All that goes out with this one: the stored ones, and the saves that aren't confirmed yet.
    std::vector<NFMsg::MsgFormation> Add(const std::vector<FormationInfo>& stored, const FormationInfo& changed);
    std::optional<NFMsg::MsgFormation> Confirmed();  // the oldest; none: nothing was sent
    void Clear() { sent_.clear(); }

private:
    const FormationInfo& newest(const FormationInfo& stored) const;

    std::deque<FormationInfo> sent_;  // the oldest first
    EventListener events_;
};

}  // namespace game
