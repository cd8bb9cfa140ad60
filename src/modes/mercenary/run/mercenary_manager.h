// The mercenary run that the player has under way: a roster of its own, with the run's counters, shop and team skills.
// The server decides every change. Its sources: mercenary_manager (the model), mercenary_requests, mercenary_answers
// (those that change the model) and mercenary_outcomes (those that open windows).
#pragma once
#include <map>

#include "core/event_bus.h"
#include "core/game_data.h"
#include "net/msg_listener.h"
#include "player/team_info.h"
#include "schema/mercenary.wire.h"
#include "schema/tables/mercenary_rows.wire.h"

namespace game {

class MercenaryLoadingWatcher;
struct PartnerData;

// What an endless run may carry in its bag.
namespace EndlessItem {
inline constexpr int victory = 1541, coin = 1542, hp = 1543, equipment = 1544;
}

class MercenaryManager final : public TeamInfo, public IGameData {
public:
    static inline MercenaryManager* Instance = nullptr;
    static constexpr int maxHeroes = 10;
    void Init() override;
    void Clear() override;

    engine::Action<AttributeName, int, int> actionAttributeChange;       // old, new: of every write
    engine::Action<bool, const std::vector<int>&> actionPartnerRefresh;  // the shop: locked, its slots
    engine::Action<bool> actionShopLock;
    engine::Action<int, bool> actionPartnerShopBuyResult;  // slot, bought
    engine::Action<const NFMsg::MercenaryEventRewardAck&> actionMercenaryEventReward;
    engine::Action<int> actionMercenarySkillRate;  // learning a team skill failed: the new chance
    engine::Action<> actionResetClearData;         // a reconnection begins
    engine::Action<> actionReconnected;            // it has ended: heroes and equipment may be other objects now

    // ---- which run it is. The lobby's query names one before it is loaded.
    std::int64_t mercenaryID = 0;
    int configID = 0;                              // its difficulty
    int LastConfig = 0;                            // the same, of a run that is loaded
    const MercenaryData* mercenaryData = nullptr;  // none: no run is known
    bool IsEndless = false;
    int EndlessProgressLevel = 0, EndlessHard = 0;
    const MercenaryData& Rules() const;                        // that row, or one of zeroes
    bool IsFirstDifficulty() const { return Rules().id < 2; }  // it teaches, and offers less
    static std::string NameOfDifficulty(const MercenaryData& row);
    std::string GetMercenaryName(const MercenaryData* row = nullptr, bool endless = false) const;  // none: of this run

    // ---- its counters
    int Exp() const { return GetTeamAttribute(AttributeName::exp); }
    int MercenaryCoin() const { return GetTeamAttribute(AttributeName::mercenary_coin); }
    int Level() const { return GetTeamAttribute(AttributeName::level); }
    int PartnerCap() const { return GetTeamAttribute(AttributeName::partner_cap); }
    int EquipCap() const { return GetTeamAttribute(AttributeName::equip_cap); }
    int WinCount() const { return GetTeamAttribute(AttributeName::win_count); }  // below 0: rounds lost in a row
    int Round() const { return GetTeamAttribute(AttributeName::round); }
    int Hp() const { return GetTeamAttribute(AttributeName::hp); }
    int MaxExp() const, MaxFormationNum() const, MaxRound() const, MaxLevel() const;
    bool IsBossRound() const { return Round() % 5 == 0; }
    int lastMercenaryCoin = 0;  // what the next interest is paid on
    int subHp = 0;              // the latest loss

    // ---- heroes and bag
    std::vector<IntPair> GetFormationLineups(), GetAllLineups() const;  // of those on the grid
    LineupPtr GetLineupInfo(int id) override;
    int TopPartnerLevel() const { return IsEndless ? 4 : 3; }
    bool IsPartnerMaxLevel(int level) const { return level >= TopPartnerLevel(); }
    int GetPartnerKillCount(std::int64_t hero) const;
    void UpdatePartnerKill(const std::map<std::int64_t, int>& kills);
    bool IsEquipBagFull() const, IsContractBagFull() const;
    std::vector<int> TeamSkillList;
    bool TeamSort = true;  // the list of heroes sorts itself once

    // ---- the shop
    std::vector<const PartnerData*> ShopPartnerList() const;                 // none: that slot is sold
    const std::vector<int>& ShopOffers() const { return mListShopPartner; }  // their ids; 0: sold
    int HirePrice(const PartnerData& hero) const;
    bool shopLock = false;
    std::vector<int> ShopCanBuyList;  // the tutorial allows only these slots; empty: all

    // ---- bonds chosen for the run, and what runs have unlocked
    bool HasSelectFate() const { return !mListSelectFate.empty(); }
    bool ShowSelectFate(int heroConfig) const;
    std::vector<FatePtr> GetSelectFate(int heroConfig) const;  // 0: all of them
    void ResetUnlockSkill(std::vector<int> ids) { mListUnlockSkill = std::move(ids); }
    void ResetUnlockEquip(std::vector<int> ids) { mListUnlockEquip = std::move(ids); }
    bool IsUnlockSkill(int id) const, IsUnlockEquip(int id) const;

    // ---- the endless run
    int EndlessAtk = 2, EndlessHp = 2, EndlessDef = 2;  // the enemies' strengths that the lobby has set
    const std::vector<int>& GetEndlessMobProperty() const { return mListEndlessHardData; }
    bool isComeBack = false;  // the lobby's reward bar is to move from preVal to tarVal
    float preVal = 0, tarVal = 0;
    int lastChallengePoint = 0;

    // ---- requests
    void StartMercenary(int difficulty, const std::vector<FatePtr>& fates = {});
    void StartMercenary(const std::map<int, int>& items, int atk, int hp, int def);  // endless
    void SweepMercenary(), MercenaryEnd(), AddExp(), AddCap(int page);
    void QueryShop(), RefreshShop(), LockShop(), BuyShop(int slot);
    void StartRound(bool skip), EventChoice(int choice, std::int64_t hero = 0);
    void PartnerLevelUp(const PartnerInfo& hero), MercenaryFormationChange(std::int64_t hero, int cell);
    void MercenaryPartnerDrop(std::int64_t hero, bool deleteItem);
    void MercenaryItemRemove(std::int64_t item), MercenaryEquipRemove(std::int64_t equip);
    void MercenaryPutEquip(std::int64_t equip, std::int64_t hero, int slot),
        OneKeyPutEquip(std::int64_t hero, bool put);
    void MercenaryEquipLevelUp(int recipe, const std::vector<std::int64_t>& equips);
    void EndlessReward(int reward, int paid), EndlessUseItem(int item, int count = 1),
        EndlessProgressReward(int career);

    // ---- the way into the run's stage
    std::shared_ptr<MercenaryLoadingWatcher> GetMercenaryLoadingProcess();
    void ClearLoadingProcess();
    void ShowWaiting();  // what came while the player was elsewhere

private:
    void ClearData();
    void StartMercenary(const NFMsg::MercenaryAck& run);
    void loadRoster(const NFMsg::MercenaryAck& run), loadEndlessStrengths(int digits);
    void AddMercenaryPartner(NFMsg::MsgPartner hero);
    void OnAttributeChange(AttributeName name, int old, int now);
    void OnRunNamed(const NFMsg::QueryMercemaryAck& ack);
    void SetReconnect(), SetReconnectEnd();

    template <class Ack> void onAnyRun(std::function<void(const Ack&)> handler) { messages_.Register<Ack>(handler); }
    // Of the answers that are only taken from the run that is loaded.
    template <class Ack, class Handler> void onOwnRun(Handler handler) {
        messages_.Register<Ack>([this, handler](const Ack& ack) {
            if (ack.mercenaryId == mercenaryID) handler(ack);
        });
    }
    void listenToRun(), listenToShop(), listenToBag(), listenToOutcomes();
    void OnMercenaryPartnerAttrAck(const NFMsg::MercenaryPartnerAttrAck& ack);
    void OnMercenaryRoundResultAck(const NFMsg::MercenaryRoundResultAck& ack);
    void OnMercenaryCombatEndAck(const NFMsg::MercenaryCombatEndAck& ack);
    void moveRewardBar(int gained);
    void showInRun(std::function<void()> show);

    std::vector<int> mListShopPartner;
    std::map<std::int64_t, int> mDicPartnerProperty;  // kills, by hero
    std::vector<int> mListUnlockSkill, mListUnlockEquip, mListSelectFate;
    std::vector<int> mListEndlessHardData;  // rows of stats for every enemy
    std::shared_ptr<MercenaryLoadingWatcher> mLoadingProcess;
    std::function<void()> waiting_;
    bool skipCombat = false;
    bool bRecconnect = false, signingIn_ = true;
    MsgListener messages_;
    EventListener mEventListener;
    engine::Subscriptions subscriptions_;
};

}  // namespace game
