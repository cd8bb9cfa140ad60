#include "player/rune_sets.h"

#include <algorithm>

#include "content/language_manager.h"
#include "engine/base/log.h"
#include "net/network_manager.h"
#include "player/rune_store.h"
#include "player/team_manager.h"

namespace game {

static constexpr int baseSets = 3, allSets = 10;

void RuneSets::Init() {
    messages_.Register(this, &RuneSets::OnQueryRuneSetsAck, &RuneSets::AckRuneSetOperate, &RuneSets::AckEquipRuneSet,
                       &RuneSets::AckRuneSetExtend, &RuneSets::AckRuneSetRename);
}
void RuneSets::Clear() {
    messages_.UnRegisterAll();
    runeSetList_.clear();
}

bool RuneSets::IsInRuneSet(std::int64_t rune) const {
    return std::ranges::any_of(
        runeSetList_, [rune](const NFMsg::MsgRuneSet& set) { return std::ranges::count(set.runes, rune) > 0; });
}
void RuneSets::QueryRuneSets() { Send(NFMsg::QueryRuneSetsReq{}); }
void RuneSets::ReqRuneSetOperate(std::int64_t rune, int setIndex, bool add) {
    NetworkManager::Instance().SendMsgToServer(
        NFMsg::RuneSetOperateReq{.isAdd = add ? 1 : 2, .index = setIndex, .id = rune});
}

void RuneSets::addBaseSets() {
    for (int index = 1; index <= baseSets; ++index)
        runeSetList_.push_back({.index = index, .setName = engine::join(LanguageManager::GetLanguage(65206), index)});
}
NFMsg::MsgRuneSet* RuneSets::find(int index) {
    if (runeSetList_.empty()) addBaseSets();
    const auto found = std::ranges::find(runeSetList_, index, &NFMsg::MsgRuneSet::index);
    return found == runeSetList_.end() ? nullptr : &*found;
}
void RuneSets::put(const NFMsg::MsgRuneSet& set) {
    if (NFMsg::MsgRuneSet* known = find(set.index))
        *known = set;
    else if (set.index > baseSets && set.index <= allSets)
        runeSetList_.push_back(set);
    std::ranges::stable_sort(runeSetList_, {}, &NFMsg::MsgRuneSet::index);
}

void RuneSets::OnQueryRuneSetsAck(const NFMsg::QueryRuneSetsAck& ack) {
    runeSetList_.clear();
    addBaseSets();
    for (const NFMsg::MsgRuneSet& set : ack.sets) put(set);
    for (const NFMsg::MsgRuneSet& set : runeSetList_)
        for (const std::int64_t rune : set.runes)
            if (!team.runes->GetRune(rune)) ReqRuneSetOperate(rune, set.index, false);
    actionQueryRuneSets(ack);
}
void RuneSets::AckRuneSetOperate(const NFMsg::RuneSetOperateAck& ack) {
    NFMsg::MsgRuneSet* set = find(ack.set->index);
    if (!set) return;
    set->runes = ack.set->runes;
    actionRuneOperate(NFMsg::MsgRuneSet(*set));
}
void RuneSets::AckEquipRuneSet(const NFMsg::EquipRuneSetAck& ack) {
    NFMsg::MsgRuneSet* set = find(ack.set->index);
    if (!set) return;
    *set = *ack.set;
    actionEquipRuneSet(ack);
}
void RuneSets::AckRuneSetExtend(const NFMsg::RuneSetExtendAck& ack) {
    for (const NFMsg::MsgRuneSet& set : ack.sets) put(set);
    actionRuneSetExtend();
}
void RuneSets::AckRuneSetRename(const NFMsg::RuneSetRenameAck& ack) {
    if (NFMsg::MsgRuneSet* set = find(ack.index)) set->setName = ack.setName;
    actionRuneSetRename(ack.index, ack.setName);
}

}  // namespace game
