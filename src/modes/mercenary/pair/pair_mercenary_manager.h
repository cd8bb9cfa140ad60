// The run for two. The vanguard (xianfeng) buys, raises and places heroes with gold, and plays the battles; the
// logistics player (houqin) buys equipment and raises slots with money, and watches. The server decides everything.
// Its answers stand in pair_hall_answers, pair_hero_answers, pair_goods_answers and pair_level_answers.
#pragma once
#include "core/event_bus.h"
#include "core/game_data.h"
#include "net/msg_listener.h"
#include "player/team_info.h"
#include "schema/pair_run.wire.h"

namespace game {

struct PairMercenaryData;

enum class PmGameState { operationing = 0, ready = 1, giveup = 2 };
enum class PmHallState { none = 0, enter = 1, game = 2 };

// The hundreds of a player's state are the server's own.
inline PmGameState GameStateOf(const NFMsg::PmBattlePlayer* player) {
    return PmGameState(player ? player->state % 100 : 0);
}

class PairMercenaryManager final : public TeamInfo, public IGameData {
public:
    using Player = NFMsg::PmBattlePlayer;
    using PmHallPlayerJudgeHandle = std::function<bool(const NFMsg::PmHallPlayer&)>;
    using AbilityJudgeHandle = std::function<bool(const AbilityInfo&)>;
    using SkillJudgeHandle = std::function<bool(const SkillInfo&)>;

    static inline PairMercenaryManager* Instance = nullptr;
    ~PairMercenaryManager() override;
    void Init() override;
    void Clear() override;

    // ---- the hall
    const NFMsg::PmHallPlayer* GetHallPlayer(std::int64_t id) const { return mDicHallPlayer.find(id); }
    std::vector<NFMsg::PmHallPlayer> GetHallPlayerList(const PmHallPlayerJudgeHandle& judge = nullptr) const;
    void PmEnter(int enter);  // 0: leaves the hall, the pair or the run
    void InvitePlayer(std::int64_t player), InviteResult(int ok, std::int64_t inviter);
    engine::Action<bool> actionEnterHall;
    engine::Action<const NFMsg::PmHallPlayer*> actionHallPlayer;  // none: somebody has left

    // ---- the pair
    std::int64_t ID() const { return pmid; }  // 0: there is none
    const Player* Vanguard() const { return vPlayer ? &*vPlayer : nullptr; }
    const Player* Logistics() const { return lPlayer ? &*lPlayer : nullptr; }
    const Player* OwnPlayer() const;
    bool IsXianfeng() const { return OwnPlayer() && OwnPlayer() == Vanguard(); }
    PmGameState XianfengState() const { return GameStateOf(Vanguard()); }
    PmGameState HouqinState() const { return GameStateOf(Logistics()); }
    void PmReplace(), StartReady();  // swaps the roles; declares the player ready for the run
    void PmDialog(const std::string& text);
    engine::Action<> actionStartReady, actionBattlePlayerState, actionResetClearData;

    // ---- the run
    int Config() const { return config; }  // the difficulty, from 0
    const PairMercenaryData* Data() const;
    std::string GetPmName(const PairMercenaryData* data = nullptr) const;
    int Level() const { return GetTeamAttribute(AttributeName::level); }  // 0: it hasn't begun
    int MaxLevel() const;
    std::int64_t LevelTime() const { return levelTime; }  // server seconds at which the preparation began
    int Gold() const { return GetTeamAttribute(AttributeName::gold); }
    int Money() const { return GetTeamAttribute(AttributeName::money); }
    int HP() const { return GetTeamAttribute(AttributeName::hp); }
    int WinCount() const { return GetTeamAttribute(AttributeName::win_count); }
    bool IsUnderWay() const { return pmid > 0 && Level() > 0; }
    void BattleReady(), WaitNextLevel();
    void ClearCombatData();  // after its end; the pair stays unless one of them has given up
    engine::Action<AttributeName, int, int> actionAttributeChange;  // old, new
    engine::Action<> actionRoundChange;

    // ---- heroes, and the abilities and skills in their slots
    std::vector<IntPair> GetAllLineups() const { return TeamInfo::GetAllLineups(GetCombatPartners()); }
    std::vector<IntPair> GetFormationLineups() { return TeamInfo::GetFormationLineups(GetCombatPartners()); }
    LineupPtr GetLineupInfo(int id) override;
    std::vector<AbilityPtr> GetAllAbility(const AbilityJudgeHandle& judge = nullptr) const;
    std::vector<SkillPtr> GetAllSkill(const SkillJudgeHandle& judge = nullptr) const;
    SkillPtr GetSkillinfo(std::int64_t id) const { return mDicSkillInfo.get(id); }
    void BuyPartner();
    void FormationChange(std::int64_t hero, int cell);
    void QueryPartnerCareer(std::int64_t hero), PartnerLevelUp(std::int64_t hero, int career);
    void EquipAbility(std::int64_t hero, int slot, const AbilityInfo& ability);
    void EquipSkill(std::int64_t hero, int slot, const SkillInfo& skill);
    void LevelUpAbility(std::int64_t hero, int slot), LevelUpSkill(std::int64_t hero, int slot);
    void PmAbilitySell(std::int64_t ability);
    engine::Action<const AbilityInfo&> actionAbilityChange;
    engine::Action<const SkillInfo&> actionSkillChange;
    engine::Action<std::int64_t, const std::vector<int>&> actionQueryPartnerCareer;
    engine::Action<std::int64_t, std::int64_t> actionPartnerLevelUp;  // the hero, and the skill that it has gained

    // ---- equipment and the shop
    const std::vector<NFMsg::PmShopItem>& ShopItemList() const { return mListPmShopItem; }
    void PmPutEquip(std::int64_t hero, std::int64_t equip, int slot);
    void OneKeyPutEquip(std::int64_t hero, bool put);
    void PmEquipCombin(int recipe, const std::vector<std::int64_t>& equips);
    void PmEquipSell(std::int64_t equip);
    void BattleShopQuery(), BattleShopRefresh(), BattleShopBuy(int pos);
    engine::Action<> actionQueryShop;
    engine::Action<const NFMsg::PmShopItem&> actionShopItemChange;

private:
    void listenToHall(), listenToHeroes(), listenToGoods(), listenToLevels();
    // Answers that name their run count only for this one.
    template <class Ack, class Handler> void registerOfThisRun(Handler handler) {
        messages_.Register<Ack>([this, handler](const Ack& ack) {
            if (ack.pmid == pmid) handler(ack);
        });
    }
    void OnPmInfoAck(const NFMsg::PmInfoAck& ack);
    void OnPmStartReplaceAck(const NFMsg::PmStartReplaceAck& ack);
    void OnPmStartReadyAck(const NFMsg::PmStartReadyAck& ack);
    void OnPmBattlePlayerStateAck(const NFMsg::PmBattlePlayerStateAck& ack);
    void OnPmPartnerUpAck(const NFMsg::PmPartnerUpAck& ack);
    void OnPmEquipAck(const NFMsg::PmEquipAck& ack);
    void OnPmLevelAck(const NFMsg::PmLevelAck& ack);

    PartnerPtr AddPmPartner(const NFMsg::PmPartner& msg);
    void UpdateAbility(const NFMsg::PmAbility&msg), RemoveAbility(std::int64_t id), takeOffHero(AbilityInfo&ability);
    void UpdateSkill(const NFMsg::PmSkill& msg);
    void AddItem(const NFMsg::PmItem& msg);
    Player* playerOf(std::int64_t id);
    void say(const Player* speaker, int text, const std::string& about = {}) const;  // none: nothing is said
    void tellOfThePair();
    void CheckState();
    void ClearTeam(), clearPair(), clearRun();

    OrderedMap<std::int64_t, NFMsg::PmHallPlayer> mDicHallPlayer;
    OrderedMap<std::int64_t, AbilityPtr> mDicAbilityInfo;
    OrderedMap<std::int64_t, SkillPtr> mDicSkillInfo;
    std::vector<NFMsg::PmShopItem> mListPmShopItem;
    std::int64_t pmid = 0, levelTime = 0;
    int config = 0;
    std::optional<Player> vPlayer, lPlayer;
    bool isTold_ = false;  // of the run, since the last sign-in
    MsgListener messages_;
    EventListener mEventListener;
    engine::Subscription attributes_;
};

}  // namespace game
