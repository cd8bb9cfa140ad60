// A bag: stacks of items by the server's ids. The player has one, and so have the modes that pay in items of their own.
#pragma once
#include <cstdint>
#include <functional>
#include <vector>

#include "core/deferred_actions.h"
#include "model/fwd.h"
#include "player/ordered_map.h"

namespace NFMsg {
struct MsgItem;
}

namespace game {

enum class BagItemType;
struct PcardItemInfo;

class BagInfo {
public:
    using ItemInfoJudgeHandle = std::function<bool(const ItemInfo&)>;

    // Every change of a store goes through it; while the player's data is loaded anew nobody hears of them.
    ActionCallFilter actionCaller;
    // The count of a new stack, the difference for a known one, -1 for one that is gone.
    engine::Action<const ItemInfoPtr&, int> actionItemUpdate;

    bool ActionMute() const { return actionCaller.Mute; }
    void SetActionMute(bool mute) { actionCaller.Mute = mute; }

    ItemInfoPtr GetItem(std::int64_t id) const { return mDicItem.get(id); }
    ItemInfoPtr GetItemByConfigID(int configId) const;  // the first one
    int GetItemCountByConfigID(int configId) const;
    std::vector<ItemInfoPtr> GetItemList(const ItemInfoJudgeHandle& judge = nullptr) const;
    std::vector<ItemInfoPtr> GetItemList(BagItemType tab) const;
    std::vector<ItemInfoPtr> GetItemList(int partnerConfig) const;  // cards of that hero, the best first
    // The cards of one kind of hero that this hero could wear: in the bag, or taken from the player's other heroes.
    std::vector<PcardItemInfo> GetPCardItemInfo(std::int64_t partner, int partnerConfig) const;

    ItemInfoPtr AddItem(const NFMsg::MsgItem& msg);  // none: there is no such item
    void UpdateItemNum(std::int64_t id, int count);
    ItemInfoPtr RemoveItem(std::int64_t id);

protected:
    ~BagInfo() = default;

private:
    OrderedMap<std::int64_t, ItemInfoPtr> mDicItem;
    std::unordered_map<int, std::vector<ItemInfoPtr>> byConfig_;  // the same stacks: windows count items all the time
};

}  // namespace game
