// What the server says of the silent tower and of the heaven maps, and the requests of both. Nothing changes here
// before the server has answered. Its sources: tower/run_state, tower/run_rules, heaven/heaven_state.
#pragma once
#include <map>
#include <optional>
#include <set>

#include "core/asked.h"
#include "core/event_bus.h"
#include "core/game_data.h"
#include "model/hero/attribute_sets.h"
#include "modes/silent/tower/run_models.h"
#include "net/msg_listener.h"
#include "schema/silent_tower.wire.h"

namespace game {

struct HeavenData;
struct HeavenGridData;
struct SilentData;

class SilentManager final : public IGameData {
public:
    static inline SilentManager* Instance = nullptr;

    ~SilentManager() override;
    void Init() override;
    void Clear() override;
    void ResetData();  // when the player has seen how his run ended

    int LastEnteredPageType = 0;  // of SilentWindow

    // ======== the tower

    std::int64_t SilentID = 0;  // of the run; 0: there is none
    int NowFloor = 0;           // below 1: there is no run
    int StartFloor = 0;
    int DefaultFloor = 0;  // where the player last chose to start
    bool OpenMap = false;  // the stage shows the floor map when the player is back from a battle

    engine::Action<> actionQuerySilent, actionSilentStart, actionNextFloor, actionFristReward;
    engine::Action<std::int64_t, const SilentPartnerInfo&> actionPartnerChange;
    engine::Action<int, int> actionItemChange;             // item, how many are left
    engine::Action<const SilentMapInfo*> actionMapChange;  // none: the whole floor
    engine::Action<const SilentMapInfo&, const NFMsg::SilentEventAck&> actionEvent;
    engine::Action<const NFMsg::SilentUseItemAck&> actionUseItem;
    engine::Action<const NFMsg::SilentCombatResultAck&> actionSilentCombatEnd;  // of a fight that was skipped

    int NormalMaxFloor() const { return max_floor; }  // the best floor that was passed
    int MaxFloor() const { return std::max(max_floor, NowFloor); }
    int RewardFlag() const { return reward_flag; }  // the highest floor whose first reward was taken
    bool RewardWaits() const { return reward_flag < max_floor; }
    const std::vector<int>& SkillList() const { return mListSkill; }
    const std::vector<SilentMapInfo>& MapList() const { return mDicMapInfo; }
    const std::vector<SilentPartnerInfo>& GetSilentParnterList() const { return mDicPartner; }
    std::vector<PartnerPtr> GetPartnerList() const;  // without those whom the player doesn't have
    const SilentPartnerInfo* GetPartner(std::int64_t id) const;
    int GetItemCount(int item) const;
    const AttributeProtectSet& GetProperty() const { return mPropertySet; }  // all bonuses of the run together

    // ---- rules
    const SilentMapInfo* GetMapInfo(int x, int y) const;
    bool CanMove(const SilentMapInfo& cell) const;  // it may be opened, or has been
    bool CanCombat() const;                         // a living hero is placed
    bool ParnterNotPos() const;                     // a living hero isn't
    bool BossOpen() const, BossDone() const;
    bool MaySkip() const { return max_floor >= NowFloor || BossDone(); }
    bool HasNotDoneMap() const;
    int GetFinishMap() const;  // the cells that are done
    int FloorsClimbed() const { return NowFloor - StartFloor + 1; }
    const SilentData* MaxLevelData() const;  // the floor that says how much the shop allows
    const SilentData* GetShopData() const;   // the next one that allows more

    // ---- requests
    enum class Choice { enter = 0, first = 1, second = 2 };
    void QuerySilent();  // at most once in three seconds
    static void StartSilent(int floor, const std::vector<NFMsg::MsgFormationPos>& partner,
                            const std::map<int, int>& item);
    void ResumeSilent() const;
    static void UseItem(int item, std::int64_t partner = 0);
    static void SetPartner(std::int64_t partner, int hp, int pos);
    static void NextFloor(), End(), FirstReward();
    void SilentEvent(std::int64_t cell, Choice choice, bool combat = false) const;

    // ======== the heaven maps. A point or a reward is called map * 100 + n, with n from 1.

    std::map<int, NFMsg::MsgEndlessJourney> SkyMapInfos;  // as the last query told, with the points done since
    int CurHeavenMapID = 0;                               // entered last
    int LastChoosedHeavenMap = 0;
    int CurProcessHeavenMap = 0;   // the highest that the player has begun
    int LastMovedHeavenPoint = 0;  // the map is centred on it, up to its first drawing after the battle

    engine::Action<> OnQuerySilentSky, OnQueryHeavenMap;
    engine::Action<int, const std::vector<std::int64_t>&> OnDispatchEnd;  // point, heroes
    engine::Action<const NFMsg::MsgEndlessJourneyGird&> OnEndlessMoveEnd;
    engine::Action<> OnEndlessMapReward;
    engine::Action<const std::vector<int>&> OnAwardAllExplores;

    bool IsAdoptEligible(int mapid, int tarProcess) const;
    bool IsAdoptedRewardProcess(int rewardID) const { return AdoptedHeavenRewards.contains(rewardID); }
    bool CanReceiveCurProcess(int rewardID, int tarProcess) const;
    std::int64_t GetHeavenPointState(int point) const;
    bool HasHeavenPointDone(int point) const { return dicHeavenDonePoints.contains(point); }
    bool TouchesDonePoint(const HeavenGridData& point) const;
    const HeavenGridData* GetHeavenPoint(int map, int x, int y);  // none also outside the map
    static std::vector<PartnerPtr> GetHeavenExplorePartners(int point);
    void OnHeavenPointShown();  // the map was centred on LastMovedHeavenPoint

    bool ShowHeavenMapDot(int map) const;  // an exploration has ended, or a reward waits
    bool ShowMapReportDot(int map) const;  // within the map that was entered

    static void QueryEndlessJourney();
    static void ReqEndlessEnter(int map);
    static void ReqEndlessJourneyMove(int point, const std::vector<NFMsg::MsgFormationPos>& poss = {});
    void FightHeavenPoint(int point, const std::vector<NFMsg::MsgFormationPos>& poss);
    static void ReqSendEndlessJourney(int point, const std::vector<PartnerPtr>& partners, bool finishEarly = false);
    static void EndHeavenExploration(int point, const std::vector<PartnerPtr>& partners, bool early);
    static void ReqEndlessJourneyAwardAllExplores(int map);
    static void ReqEndlessMapReward(int rewardID);

private:
    void listenToTower(), resetTower();
    void OnQuerySilentAck(const NFMsg::QuerySilentAck& ack);
    void OnSilentAck(const NFMsg::SilentAck& ack);
    void OnSilentPartnerAck(const NFMsg::SilentPartnerAck& ack);
    void OnSilentItemAck(const NFMsg::SilentItemAck& ack);
    void OnSilentNextFloorAck(const NFMsg::SilentNextFloorAck& ack);
    void OnSilentEndAck(const NFMsg::SilentEndAck& ack);
    void OnSilentEventAck(const NFMsg::SilentEventAck& ack);
    void OnSilentCombatResultAck(const NFMsg::SilentCombatResultAck& ack);
    void OnSilentUseItemAck(const NFMsg::SilentUseItemAck& ack);
    void OnSilentMapAck(const NFMsg::SilentMapAck& ack);
    void OnSilentSkipCombatIDAck(const NFMsg::SilentSkipCombatIDAck& ack);
    void OnSilentRewardAck(const NFMsg::SilentRewardAck& ack);
    void setRewardFlag(int floor);
    void refreshTowerDot() const;
    void UpdateProperty();
    SilentPartnerInfo* findPartner(std::int64_t id);
    SilentPartnerInfo storePartner(const NFMsg::MsgFormationPos& msg);
    SilentMapInfo storeCell(const NFMsg::MsgSilentMapGrid& msg);
    void replacePartners(const std::vector<NFMsg::MsgFormationPos>& all);
    void replaceCells(const std::vector<NFMsg::MsgSilentMapGrid>& all);

    int max_floor = 0, reward_flag = 0;
    std::vector<SilentPartnerInfo> mDicPartner;  // these two in the order they came
    std::vector<SilentMapInfo> mDicMapInfo;
    std::map<int, int> mDicItem, mDicProperty;  // counts
    AttributeProtectSet mPropertySet;
    std::vector<int> mListSkill;
    Asked asked_;

    void listenToHeaven(), resetHeaven();
    void OnEndlessJourneyQueryAck(const NFMsg::EndlessJourneyQueryAck& ack);
    void OnEndlessJourneyEnterAck(const NFMsg::EndlessJourneyEnterAck& ack);
    void OnEndlessJourneyDispatchAck(const NFMsg::EndlessJourneyDispatchAck& ack);
    void OnSilentHeavenMapMoveAck(const NFMsg::EndlessJourneyMoveAck& ack);
    void OnEndlessMapRewardAck(const NFMsg::EndlessJourneyRewardAck& ack);
    void OnEndlessJourneyAwardAllExploresAck(const NFMsg::EndlessJourneyAwardAllExploresAck& ack);
    void showHeavenCombatEnd();
    void adoptRewards(int map, int mask);
    void finishPoint(const HeavenGridData& point);
    void CheckShowHeavenDot() const;

    std::map<int, std::map<std::pair<int, int>, const HeavenGridData*>> dicHeavenMapPoints;  // by map and place
    std::set<int> HeavenMapReportDots;                                                       // maps
    std::set<int> dicHeavenDonePoints, AdoptedHeavenRewards;
    std::map<int, std::int64_t> dicHeavenPointStates, dicExploringEndTimes;
    std::optional<int> heavenCombatRes;  // waits for the battle's end: the point that was won, or -1
    bool heavenBattleAhead_ = false;

    MsgListener messages_;
    EventListener mEventListener;
};

}  // namespace game
