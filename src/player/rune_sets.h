// Named sets of runes that a hero puts on at once. Three are there from the start, more can be bought.
#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "core/game_data.h"
#include "net/msg_listener.h"
#include "schema/gear.wire.h"

namespace game {

class TeamManager;

class RuneSets final : public IGameData {
public:
    explicit RuneSets(TeamManager& team) : team(team) {}

    const std::vector<NFMsg::MsgRuneSet>& runeSetList() const { return runeSetList_; }  // by index, from 1
    bool IsInRuneSet(std::int64_t rune) const;
    void QueryRuneSets();
    void ReqRuneSetOperate(std::int64_t rune, int setIndex, bool add);

    engine::Action<const NFMsg::QueryRuneSetsAck&> actionQueryRuneSets;
    engine::Action<const NFMsg::MsgRuneSet&> actionRuneOperate;
    engine::Action<const NFMsg::EquipRuneSetAck&> actionEquipRuneSet;
    engine::Action<> actionRuneSetExtend;
    engine::Action<int, const std::string&> actionRuneSetRename;

    void Init() override;
    void Clear() override;

private:
    void OnQueryRuneSetsAck(const NFMsg::QueryRuneSetsAck& ack);
    void AckRuneSetOperate(const NFMsg::RuneSetOperateAck& ack);
    void AckEquipRuneSet(const NFMsg::EquipRuneSetAck& ack);
    void AckRuneSetExtend(const NFMsg::RuneSetExtendAck& ack);
    void AckRuneSetRename(const NFMsg::RuneSetRenameAck& ack);
    void addBaseSets();
    NFMsg::MsgRuneSet* find(int index);
    void put(const NFMsg::MsgRuneSet& set);  // in place of the one with its index

    TeamManager& team;
    std::vector<NFMsg::MsgRuneSet> runeSetList_;
    MsgListener messages_;
};

}  // namespace game
