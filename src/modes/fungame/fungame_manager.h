// The FunGame arena: an event of five days, in which players fight each other with heroes and skills that they draft
// for it.
#pragma once
#include "core/asked.h"
#include "core/game_data.h"
#include "engine/base/signal.h"
#include "model/formation/formation_set.h"
#include "modes/fungame/fungame_info.h"
#include "net/msg_listener.h"
#include "net/saved.h"
#include "player/city_event.h"
#include "schema/fungame.wire.h"

namespace game {

using FunGamePlayer = NFMsg::MsgFunGamePlayer;

class FunGameManager final : public IGameData {
public:
    static inline FunGameManager* Instance = nullptr;
    ~FunGameManager() override;
    void Init() override;
    void Clear() override;

    // ---- the event
    void FunGameQuery();  // at most once in five seconds; between, it tells at once of what is known
    void FunGameSign();
    engine::Action<> actionFunGameQuery, actionFunGameSign;
    bool IsSign = false;
    std::int64_t StartTime = 0, EndTime = 0, TodayOpenTime = 0;
    FunGameStanding standing;
    std::int64_t StartDay() const;  // from 0
    bool IsEnd() const { return StartDay() > 4; }
    bool ChallengesAreOpen() const;

    // ---- heroes
    void PartnerShopQuery();  // tells of an offer that is held at once
    void PartnerShopRefresh();
    void PartnerShopBuy(int config);
    engine::Action<int> actionShopUpdate;   // the hero that was recruited, or 0
    std::vector<int> mListShop;             // 0: recruited
    int ShopCount = 0, ShopMoneyCount = 0;  // refreshes left: free, and paid
    bool HasRecruitedFromOffer() const;
    std::vector<FunGameInfoPtr> GetPartnerList() const;  // those of the defence first
    FunGameInfoPtr GetFPartner(std::int64_t config) const;
    PartnerPtr GetPartner(std::int64_t config) const;
    bool IsUsed(const FunGameInfo& entry) const;

    // ---- skills
    void TrainQuery();  // tells of an offer that is held at once
    void TrainSelect(int config);
    void FunGameUseSkill(int config, bool use, int index);
    engine::Action<int> actionTrainUpdate;  // the skill that was picked, or 0
    engine::Action<int /*index*/, bool> actionUsedUpdate;
    std::vector<int> mListTrain;
    int TrainCount = 0;
    std::vector<FunGameInfoPtr> GetSkillList() const;  // those in use first

    // ---- formations
    void SetArray(const Positions& positions, bool isAttack);
    engine::Action<bool /*attack*/> actionFormationUpdate;
    const Positions& Formation(bool attack) const { return attack ? *attack_ : *defence_; }
    int MaxFormationCount() const;

    // ---- challenges
    void ChallengeQuery();  // tells of a list that is held at once
    void ChallengeRefresh();
    void ChallengePlayer(std::int64_t player);
    engine::Action<> actionChallengeUpdate;
    engine::Action<const NFMsg::FunGameCombatEndAck&> actionCombatEnd;  // of a fight that was skipped
    std::vector<FunGamePlayer> mListChallengePlayer;
    int TodayChallengeCount = 0, ChallengeRefreshCount = 0;
    bool combatflag = false;  // a fight was watched: the list of opponents is to come back

private:
    template <class Ack> void readStanding(const Ack& ack);
    void addPartner(int config, int index);
    void OnFunGameAck(const NFMsg::FunGameAck& ack);
    void OnFunGameSignAck(const NFMsg::FunGameSignAck& ack);
    void OnFunGameSignStageAck(const NFMsg::FunGameSignStageAck& ack);
    void OnFunGameArrayAck(const NFMsg::FunGameArrayAck& ack);
    void OnFunGameShopQueryAck(const NFMsg::FunGameShopQueryAck& ack);
    void OnFunGameShopBuyAck(const NFMsg::FunGameShopBuyAck& ack);
    void OnFunGameTrainQueryAck(const NFMsg::FunGameTrainQueryAck& ack);
    void OnFunGameTrainSelectAck(const NFMsg::FunGameTrainSelectAck& ack);
    void OnFunGameUseAck(const NFMsg::FunGameUseAck& ack);
    void OnFunGamePlayerQueryAck(const NFMsg::FunGamePlayerQueryAck& ack);
    void OnFunGameAddChallengeCountAck(const NFMsg::FunGameAddChallengeCountAck& ack);
    void OnFunGameCombatEndAck(const NFMsg::FunGameCombatEndAck& ack);
    void setDot(CityEventType dot, bool reason) const;
    void setTrainCount(int left);
    void checkDefenceDot() const;

    std::vector<FunGameInfoPtr> mListParnter, mListSkill;
    Asked asked_, shopAsked_, trainAsked_, opponentsAsked_;
    Saved<Positions> defence_, attack_;
    MsgListener messages_;
};

}  // namespace game
