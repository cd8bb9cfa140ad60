// A roster: heroes, the equipment they can wear, and the attributes of who owns them. The player's store is one; the
// kingdom and the mercenary runs have rosters of their own.
#pragma once
#include <map>

#include "model/hero/attribute_event.h"
#include "model/hero/attribute_sets.h"
#include "model/hero/stat_kinds.h"
#include "player/bag_info.h"

namespace NFMsg {
struct MsgEquip;
struct MsgPartner;
}  // namespace NFMsg

namespace game {

enum class PartnerPlace;
struct ModelData;

class TeamInfo : public BagInfo {
public:
    using PartnerJudgeHandle = std::function<bool(const PartnerInfo&)>;
    using EquipJudgeHandle = std::function<bool(const EquipItemInfo&)>;

    engine::Action<PartnerInfo&, AttributeName, int, int> actionPartnerAttributeChange;  // old, new
    engine::Action<PartnerInfo&, AttributeName, std::int64_t, std::int64_t> actionPartnerLongAttributeChange;
    engine::Action<PartnerInfo&, PropertyType, int, int> actionPartnerPropertyChange;
    engine::Action<PartnerInfo&, int> actionPartnerEquipChange;   // slot; 0: a piece got better
    engine::Action<const PartnerPtr&, bool> actionPartnerChange;  // true: new, false: gone
    engine::Action<const EquipPtr&, bool> actionEquipUpdate;      // true: new, false: moved or gone
    engine::Action<AbilityInfo&, bool> actionPartnerAbilityChange;
    engine::Action<> onGrowRewardUpdated;

    int GetTeamAttribute(AttributeName name) const { return mAttributeEvent.GetAttribute(name); }
    void SetTeamAttribute(AttributeName name, int value) { mAttributeEvent.SetAttribute(name, value); }

    // ---- heroes, in the order they came
    PartnerPtr GetPartner(std::int64_t id) const;
    PartnerPtr GetPartnerByConfigID(int configId) const;  // the first one
    int GetPartnerCount() const { return int(mDicPartnerInfo.size()); }
    std::vector<PartnerPtr> GetPartnerList(const PartnerJudgeHandle& judge = nullptr) const;
    PartnerPtr AddPartner(const NFMsg::MsgPartner& msg, PartnerPlace place);  // none: there is no such hero
    bool RemovePartner(std::int64_t id);                                      // says false, whatever happened
    static const ModelData* GetModelDataByPartnerInfo(const PartnerInfo* hero);

    // Rewards for its growth that a hero has taken, a bit each.
    std::map<std::int64_t, int> dicReceiveStarStates, dicReceiveLvStates;

    // ---- in formation
    std::map<int, PartnerPtr> GeFormationTab() const;   // by cell
    std::vector<PartnerPtr> GetCombatPartners() const;  // all that stand on a cell
    std::vector<PartnerPtr> GetCombatPartners(const FormationInfo& formation) const;
    virtual LineupPtr GetLineupInfo(int) { return {}; }
    // The lineups that these models reach, with the number of heroes that each grade needs.
    std::vector<IntPair> GetFormationLineups(const std::vector<ModelPtr>& models);
    std::vector<IntPair> GetFormationLineups(const std::vector<PartnerPtr>& heroes);
    // How many of them each lineup counts, whether or not that is enough.
    static std::vector<IntPair> GetAllLineups(const std::vector<PartnerPtr>& heroes);

    // ---- equipment
    EquipPtr GetEquip(std::int64_t id) const { return mDicEquip.get(id); }
    EquipPtr GetBagEquipByConfigID(int configId) const;  // the first one that nobody wears
    std::vector<EquipPtr> GetBagEquips() const;          // that nobody wears
    std::vector<EquipPtr> GetAllEquips() const { return GetEquips(); }
    std::vector<EquipPtr> GetEquips(const EquipJudgeHandle& judge = nullptr) const;
    EquipPtr AddEquip(const NFMsg::MsgEquip& msg);                   // none: there is no such item
    void PutEquip(std::int64_t id, std::int64_t partner, int slot);  // below 1: into the bag
    EquipPtr RemoveEquip(std::int64_t id);

    // ---- stats that all of them get
    void PropertyChange();  // every hero works out its stats anew
    const AttributeProtectSet& TeamAttributeSet() const { return mTeamAttributeSet; }

protected:
    TeamInfo() = default;
    ~TeamInfo() = default;

    // What a hero tells. Rosters that do more with it pass it on to these.
    virtual void OnPartnerAttributeChange(PartnerInfo& hero, AttributeName name, int old, int now);
    virtual void OnPartnerLongAttributeChange(PartnerInfo& hero, AttributeName name, std::int64_t old,
                                              std::int64_t now);
    virtual void OnPartnerEquipChange(PartnerInfo& hero, int slot);
    virtual void OnPartnerPropertyChange(PartnerInfo& hero, PropertyType kind, int old, int now);
    virtual void OnPartnerAbilityChange(AbilityInfo& ability, bool added);
    virtual void OnPropertyChange() { mTeamAttributeSet.Clear(); }

    void Adopt(const PartnerPtr& hero);  // one that it hasn't yet
    void ClearRoster();                  // heroes, equipment and items; nobody hears of it

    AttributeEvent mAttributeEvent;

private:
    struct Member {
        PartnerPtr hero;
        engine::Subscriptions changes;
    };
    void listenTo(Member& member);
    void takeOff(const EquipPtr& item);

    AttributeProtectSet mTeamAttributeSet;
    OrderedMap<std::int64_t, Member> mDicPartnerInfo;
    OrderedMap<std::int64_t, EquipPtr> mDicEquip;
};

}  // namespace game
