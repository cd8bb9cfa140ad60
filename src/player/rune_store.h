// All runes of the player, in the bag and on heroes.
#pragma once
#include <cstdint>
#include <functional>
#include <vector>

#include "core/game_data.h"
#include "model/item/rune_suit.h"
#include "net/msg_listener.h"
#include "player/listed_anew.h"
#include "player/ordered_map.h"

namespace NFMsg {
struct LoadRuneAck;
struct MsgRewardItem;
struct MsgRune;
struct RuneAck;
struct RuneCombinAck;
struct RuneResetAck;
struct RuneSellAck;
}  // namespace NFMsg

namespace game {

class TeamManager;

class RuneStore final : public IGameData {
public:
    using RuneJudgeHandle = std::function<bool(const RuneItemInfo&)>;
    explicit RuneStore(TeamManager& team) : team(team) {}

    engine::Action<const RunePtr&, bool> actionRuneUpdate;  // true: new, false: changed or gone
    engine::Action<const RunePtr&, bool> actionRuneReset;   // true: new stats were rolled, false: they were accepted
    engine::Action<const RunePtr&> actionRuneCombin;
    engine::Action<const std::vector<NFMsg::MsgRewardItem>&> actionRuneSell;  // what the runes gave

    // ---- in the order in which they came
    RunePtr GetRune(std::int64_t id) const { return mDicRune.get(id); }
    RunePtr GetRune(const RuneJudgeHandle& judge) const;  // the first one
    std::vector<RunePtr> GetRuneList(const RuneJudgeHandle& judge = nullptr) const;
    int GetRuneCount(const RuneJudgeHandle& judge = nullptr) const { return int(GetRuneList(judge).size()); }

    // ---- on a hero
    const std::vector<RunePtr>& GetRunesByPartner(std::int64_t partner) const;
    RunePtr GetRuneByPartner(std::int64_t partner, int type) const;  // in that slot
    struct Suit {
        int item = 0, count = 0;  // config id; none: 0
    };
    Suit GetRuneSuitByPartner(std::int64_t partner) const;  // what it wears most of
    // See GetRuneSuitLevel. With a kind: of its runes alone.
    RuneSuitLevel GetPartnerRuneSuitLevel(std::int64_t partner, int addtype = 0, int addQuality = 0,
                                          int addConfig = 0) const;

    static ItemInfoPtr GetRuneDecomposedItemInfo(const RuneItemInfo& rune);  // what it gives when taken apart

    // ---- requests
    void RuneEquip(std::int64_t rune, std::int64_t partner, bool on);
    void RuneExchange(std::int64_t partner1, std::int64_t partner2);  // all that they wear
    void RuneSell(std::vector<std::int64_t>& runes);                  // those in a saved set stay, and leave the list
    void RuneLock(std::int64_t rune);
    void RuneCombin(int recipe, int type);
    void RuneReset(std::int64_t rune);
    void RuneReplace(std::int64_t rune);  // accepts the rolled stats

    void Init() override;
    void Clear() override;

private:
    RunePtr AddRune(const NFMsg::MsgRune& msg, bool announce = true);
    void RemoveRune(const NFMsg::MsgRune& msg);
    void dropWhatIsGone();
    void wear(const RunePtr& rune), takeOff(const RunePtr& rune);
    void OnLoadRuneAck(const NFMsg::LoadRuneAck& ack);
    void OnRuneAck(const NFMsg::RuneAck& ack);
    void OnRuneResetAck(const NFMsg::RuneResetAck& ack);
    void OnRuneCombinAck(const NFMsg::RuneCombinAck& ack);
    void OnRuneSellAck(const NFMsg::RuneSellAck& ack);

    TeamManager& team;
    OrderedMap<std::int64_t, RunePtr> mDicRune;
    std::unordered_map<std::int64_t, std::vector<RunePtr>> worn_;  // by hero, who asks at every change
    ListedAnew listed_;
    MsgListener messages_;
    engine::Subscription signIns_;
};

}  // namespace game
