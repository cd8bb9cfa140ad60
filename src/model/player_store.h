// What windows ask of the player's store, which is built on top of them. It answers for itself:
//     class TeamManager : public IPlayerStore { ... };        setPlayerStore(this);
// Until it is there, nothing is owned.
#pragma once
#include "model/item/icon_info.h"

namespace game {

class IPlayerStore {
public:
    virtual std::string PlayerName() const { return {}; }  // to be shown

    virtual ItemPtr NewItemInfo(int configId, int count) const;  // none: there is no such item
    virtual int GetItemCountByConfigID(int configId) const;
    // An owned package from which this material can be chosen, or none.
    virtual ItemPtr GetOptionalItemByMat(const IItemInfo& material) const;
    virtual int CountInPackage(const IItemInfo& material) const;  // what each of these gives of it
    virtual void UseItem(const IItemInfo& item, int count);
    // What the rune gives when it is taken apart; none when the store no longer holds it.
    virtual ItemPtr GetRuneDecomposedItemInfo(std::int64_t runeId) const;

    virtual void StorySeen(int line);  // the last line of a story dialog

protected:
    ~IPlayerStore() = default;
};

IPlayerStore& playerStore();
void setPlayerStore(IPlayerStore* store);  // none: it has ended

}  // namespace game
