// One hero, called a partner: the player's own, one of another player, of a mode, or one that is only shown.
//     PartnerPtr hero = PartnerInfo::NewPartnerInfo(0, 1001);       // none: there is no such hero
#pragma once
#include "core/deferred_actions.h"
#include "model/hero/actor_info.h"

namespace NFMsg {
struct MsgFriendPartner;
struct MsgGoddessPartner;
struct MsgMercenaryParnter;
struct MsgPartner;
struct PmAbilityGird;
struct PmPartner;
struct PmSkillGird;
struct ReceivePartnerGrowRewardAck;
}  // namespace NFMsg

namespace game {

struct MercenaryData;
struct PartnerData;

enum class PartnerPlace { normal = 0, mercenary = 1, pair_mercenary = 2, fungame = 3 };  // whose copy it is
enum class PartnerGrowRewardPageType { level = 0, star = 1 };

class PartnerInfo final : public ActorInfo, public std::enable_shared_from_this<PartnerInfo> {
public:
    static constexpr int awakeSlots = 12;
    static constexpr int expItems[] = {15, 16, 17};  // feed them to any hero

    static PartnerPtr NewPartnerInfo(std::int64_t id, int configId, PartnerPlace place = PartnerPlace::normal);
    static PartnerPtr NewPartnerInfo(const NFMsg::MsgPartner& msg, PartnerPlace place = PartnerPlace::normal);
    static PartnerPtr NewPartnerInfo(const NFMsg::MsgFriendPartner& msg, PartnerPlace place = PartnerPlace::normal);
    static PartnerPtr NewPartnerInfo(const NFMsg::PmPartner& msg, PartnerPlace place = PartnerPlace::pair_mercenary);
    static PartnerPtr NewPartnerInfo(const NFMsg::MsgMercenaryParnter& msg);  // as it was at the end of a run
    static PartnerPtr NewConfigPartner(int configID, int star);               // with the abilities of its row
    PartnerPtr GrownTo(int level, int progress) const;  // the same hero with nothing on: for its basic stats

    void UpdateMsg(const NFMsg::MsgPartner& msg);
    void UpdateMsg(const NFMsg::PmPartner& msg);
    void UpdateGoddess(const NFMsg::MsgGoddessPartner& msg);
    void UpdateRewardStates(const NFMsg::ReceivePartnerGrowRewardAck& msg);

    engine::Action<PartnerInfo&, int> actionPartnerEquipChange;  // slot

    // ---- what it is
    const PartnerData& Data() const { return *mPartnerData; }
    int ConfigID() const override;
    int Quality() const, ChangeModel() const, Contract() const, ExploreHP() const, StoryID() const;
    bool Ignore() const;
    int CanQiyuan() const;  // the tavern's wish (qiyuan): 0 no, 1 yes, 2 recommended
    std::string TextureName() const, QualityIcon() const, UpQualityIcon() const;  // of its advancement; empty at first
    const std::vector<int>&InitAbility() const, &FateList() const, &StarProperty() const, &InitEquips() const,
        &ClothesList() const;
    bool HasClothes() const { return !ClothesList().empty(); }
    PartnerPlace Place() const { return mPartnerPlace; }

    std::string playerName;  // whose it is; empty: the player's own
    bool canUse = true;      // of another player's
    std::string FriendName() const { return playerName; }
    bool IsFriend() const { return !playerName.empty(); }

    // ---- attributes
    int Level() const override { return GetPartnerAttribute(AttributeName::level) % 1000; }  // thousands: advancement
#define ATTRIBUTE(Name, attribute)                                             \
    int Name() const { return GetPartnerAttribute(AttributeName::attribute); } \
    void Set##Name(int value) { SetPartnerAttribute(AttributeName::attribute, value); }
    ATTRIBUTE(Exp, exp)
    ATTRIBUTE(Star, star)
    ATTRIBUTE(PartnerProgress, up_level)  // advancement steps taken, 0 to 3
    ATTRIBUTE(AwakeFlag, awake_flag)      // bit i: awakening slot i
    ATTRIBUTE(Cloth, partner_cloth)       // its look; below 1: the usual one
    ATTRIBUTE(Explore, explore_team_count)
    ATTRIBUTE(EternalTeamIdx, eternal_team_idx)
    ATTRIBUTE(EternalRoom, eternal_room_pos)
    ATTRIBUTE(EternalReviveProgress, eternal_revive_progress)
    ATTRIBUTE(KingdomHP, kingdom_hp)
    ATTRIBUTE(KingdomPilao, kingdom_pilao)  // weariness
    ATTRIBUTE(JiaLanCanFight, jialan_canfight)
    ATTRIBUTE(PartnerHeadInArray, partnerhead_formation)
    ATTRIBUTE(StrongholdFlag, stronghold_flag)
    ATTRIBUTE(EndlessJourneyPos, endless_journey_pos)
    ATTRIBUTE(GoddessFlag, goddess_flag)
    ATTRIBUTE(GoddessHp, goddess_hp)
#undef ATTRIBUTE
    bool IsNew() const { return GetPartnerAttribute(AttributeName::is_new) > 0; }
    void SetIsNew(bool isNew) { SetPartnerAttribute(AttributeName::is_new, isNew); }
    int ExploreCount() const { return Explore() % 100; }
    int ExploreTeam() const { return Explore() / 100; }
    int EternalHpRate() const { return std::max(0, GetPartnerAttribute(AttributeName::eternal_hp_rate)); }
    void SetEternalHpRate(int value) { SetPartnerAttribute(AttributeName::eternal_hp_rate, value); }
    // Places from 0, -1: none; stored from 1, so that an absent attribute is none.
    int VortalWarFormationDef() const { return GetPartnerAttribute(AttributeName::vortalwar_partner_array_def) - 1; }
    void SetVortalWarFormationDef(int cell) {
        SetPartnerAttribute(AttributeName::vortalwar_partner_array_def, cell + 1);
    }
    int VortalWarFormationAttack() const {
        return GetPartnerAttribute(AttributeName::vortalwar_partner_array_attack) - 1;
    }
    void SetVortalWarFormationAttack(int cell) {
        SetPartnerAttribute(AttributeName::vortalwar_partner_array_attack, cell + 1);
    }
    std::int64_t KingdomTeam() const { return GetPartnerLongAttribute(AttributeName::kingdom_team); }
    void SetKingdomTeam(std::int64_t team) { SetPartnerLongAttribute(AttributeName::kingdom_team, team); }
    std::int64_t GoddessTeam() const { return GetPartnerLongAttribute(AttributeName::goddess_formation); }
    void SetGoddessTeam(std::int64_t team) { SetPartnerLongAttribute(AttributeName::goddess_formation, team); }

    // ---- stats
    void UpdatePropertyChange() override;
    void UpdateEquipProperty();        // after its equipment or runes changed
    int GetScore() const;              // power
    AttributeView GetGorwSet() const;  // hundredths gained per level

    // ---- equipment, slots 1 to 6
    EquipPtr GetEquip(int slot) const;
    const std::map<int, EquipPtr>& GetEquips() const { return mDicEquip; }
    void SetEquip(const EquipPtr& item, int slot);  // none: takes off what is there
    void RemoveEquip(const EquipPtr& item, int slot);

    // ---- abilities and skills
    std::vector<SkillPtr> GetSkillInfoList(bool includeAwake = false) const override;
    SkillPtr GetSkillInfo(int config) const;
    std::vector<AbilityPtr> GetShowAbilityInfo(bool isChanged, bool showProgress) const;
    std::vector<int> GetAbilityConfigs(bool change) const;
    int GetConfigAbilityPos(const AbilityInfo& ability) const;  // -1: not of its row
    std::vector<AbilityPtr> GetEquipAbilitys() const, GetRuneAbilitys() const;
    int ProgressAbility() const;         // what the next advancement grants; 0: nothing
    int CurrentProgressAbility() const;  // what the last one granted
    bool HasExAability() const override;
    AbilityPtr AddProAbility() const override;
    std::vector<FatePtr> GetFates() const;
    bool HasFate(int fateId) const;
    int AttackRange() const override;
    int MoveRange() const override;
    int SubAttackRange() const { return InitAttackRange(); }
    int SubMoveRange() const { return InitMoveRange(); }
    int ChangeAttackRange() const;  // transformed

    // ---- card grid: 4 groups of 3; a full group grants an ability
    const std::map<int, int>& PartnerCard() const { return mPartnerCard; }  // item config id by grid, 0 to 11
    void SetPartnerCard(int grid, int card);                                // 0: takes it out
    IntPair GetCardAbility(int group) const;                                // id and level; 0: none
    std::vector<IntPair> GetCardAbilitys() const;
    int GetCardID(int group, int position) const;  // the hero whose cards fit there, or -1
    std::vector<int> GetCards(int group, int position) const;
    std::string GetCardIcon(int group, int position) const;
    bool GetCardCanUp() const, GetCardCanUpByGrid(int grid) const;

    // ---- progress: may it take this step now?
    int MaxLevel() const;  // at this advancement
    bool IsMaxLevel() const { return Level() >= MaxLevel(); }
    bool isMaxProgressAndStar() const;
    bool CanProgress() const;  // an advancement is due
    bool CanJJ() const;        // and paid for (jinjie: to advance)
    bool CanStarUp() const, GetLevelCanUp() const, CanAbilityUp() const, CanFateUp() const;
    bool CanAddEquip(int slot) const, CanCombin(const EquipItemInfo&item) const;
    int GetNormalLevelUpNeedExp(int level = -1) const;  // -1: from its own
    int GetLevelUpNeedExp() const;                      // in the mercenary run
    const std::vector<IntPair>& ProgressCost() const;   // items of the next advancement
    int GetDropMercenaryCoin(const MercenaryData& run) const;

    bool IsAwaken(int index) const { return AwakeFlag() >> index & 1; }
    // checkCost: whether to ask for gold and items; false afterwards when it is an item that is missing.
    bool CanAwakeByIndex(int index, bool& checkCost, bool checkOrder) const;

    int LvRewardStates = 0, StarRewardStates = 0;  // rewards for its growth that were taken, a bit each
    int LvRewardCount() const, StarRewardCount() const;
    RewardPtr GetLvReward(int index) const, GetStarReward(int index) const;
    bool CanGetGrowReward() const, CanGetGrowRewardByType(PartnerGrowRewardPageType type) const;
    bool CanGetCertainGrowReward(PartnerGrowRewardPageType type, int index) const;

    // ---- levels in the pair mercenary run, by place
    const std::map<int, int>& AbilityGrid() const { return mDicAbilityGrid; }
    const std::map<int, int>& SkillGrid() const { return mDicSkillGrid; }
    int GetPmAbilityLevel(int index) const, GetPmSkillLevel(int index) const;
    void UpdatePmAbilityGird(const NFMsg::PmAbilityGird& msg);
    void UpdatePmSkillGird(const NFMsg::PmSkillGird& msg);

    PartnerInfo(std::int64_t id, const PartnerData& data, PartnerPlace place);  // for the factories

protected:
    void OnInit() override;
    void OnAttributeChange(AttributeName name, int old, int now) override;
    void OnPropertyChange(PropertySetType form, ActorPropertySet& sets) const override;

private:
    int clothModel(int cloth) const;
    void OpenAwake(int awakeConfigId);
    bool inEndlessRun() const;
    int byQuality(const std::vector<int>& list, const char* table, int id) const;  // the entry for its quality
    void OnUpdateShowProperty();

    PartnerPlace mPartnerPlace;
    bool mInitFinsh = true;  // false while a record is applied: the stats wait for its end
    const PartnerData* mPartnerData;
    Korvane::AttributeProtectSet mLastAttributeSet;  // the stats as announced last
    FrameAction mAttributeFrameAction;
    std::map<int, EquipPtr> mDicEquip;
    std::map<int, int> mDicAbilityGrid, mDicSkillGrid, mPartnerCard;
    mutable std::vector<IntPair> mProgressCost[3];
};

}  // namespace game
