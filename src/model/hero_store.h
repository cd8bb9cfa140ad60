// What heroes ask of the player whose they are, beyond what windows ask. The player's store answers for itself:
//     class TeamManager : public IHeroStore { ... };        setHeroStore(this);
// Until it is there, nothing is owned.
#pragma once
#include <cstdint>
#include <vector>

#include "model/fwd.h"
#include "model/player_store.h"

namespace game {

class IHeroStore : public IPlayerStore {
public:
    virtual int Level() const { return 0; }
    virtual int Gold() const { return 0; }
    virtual int MercenaryLevel() const { return 0; }

    virtual PartnerPtr GetPartner(std::int64_t) { return {}; }
    virtual PartnerPtr GetPartnerByConfigID(int) { return {}; }  // the first one of this kind
    virtual int GetParnterCloth(int) { return 0; }               // the look that the player's hero of this kind wears

    // Made when they are first asked for. None: there is no such one.
    virtual FatePtr GetPartnerFate(int configID);
    virtual SkillPtr GetSkillInfo(int configID);

    // Asked for at every change of every hero: best kept by who wears them.
    virtual std::vector<RunePtr> GetRunesByPartner(std::int64_t) { return {}; }

    // In the bag, of those that picture a hero of this kind.
    virtual std::vector<ItemInfoPtr> GetPartnerCards(int) { return {}; }
    virtual bool CanCombinItem(int, int) { return false; }    // config id, count
    virtual bool IsPartnerCardOpen() const { return false; }  // the feature
    ItemPtr NewItemInfo(int configId, int count) const override;

protected:
    ~IHeroStore() = default;
};

IHeroStore& heroStore();
void setHeroStore(IHeroStore* store);  // for windows too; none: it has ended

}  // namespace game
