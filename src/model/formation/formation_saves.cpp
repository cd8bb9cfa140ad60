/*
 * Tracks formation saves that were sent and not yet answered. Add puts a change at the back of the
 * queue and builds the full list to send, with pending changes laid over the stored ones.
 * Confirmed takes from the front, so answers must come in the order of the requests.
 */
#include "model/formation/formation_saves.h"

#include <algorithm>

#include "core/generator_type.h"
#include "wire/message.h"

namespace game {

FormationSaves::FormationSaves() {
    events_.RegisterEvent(GeneratorType::ReConnectEnd, [this] { Clear(); });  // whatever was lost stays lost
}

const FormationInfo& FormationSaves::newest(const FormationInfo& stored) const {
    // Searched from the back, since one index may wait in several versions and the last one
    // counts.
    const auto found = std::ranges::find(sent_.rbegin(), sent_.rend(), stored.index, &FormationInfo::index);
    return found == sent_.rend() ? stored : *found;
}

std::vector<NFMsg::MsgFormation> FormationSaves::Add(const std::vector<FormationInfo>& stored,
                                                     const FormationInfo& changed) {
    const auto text = [](const FormationInfo& one) { return wire::Serialize(one.GetMsg()); };
    // The same save again while it is on its way is one request, and gets one answer.
    const bool again = !sent_.empty() && text(newest(changed)) == text(changed) && &newest(changed) != &changed;
    if (!again) sent_.push_back(changed);
    std::vector<NFMsg::MsgFormation> all;
    for (const FormationInfo& one : stored) all.push_back(newest(one).GetMsg());
    return all;
}

std::optional<NFMsg::MsgFormation> FormationSaves::Confirmed() {
    if (sent_.empty()) return std::nullopt;
    const NFMsg::MsgFormation oldest = sent_.front().GetMsg();
    sent_.pop_front();
    return oldest;
}

}  // namespace game
