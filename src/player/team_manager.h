// Everything the server says about the player who is signed in. Windows read it here, and hear of every change:
//     whileOpen += TeamManager::Instance->actionTeamPropertyChange.add([this](AttributeName, int, int) { Refresh(); });
// What only few windows need has a class and a header of its own: TeamManager::Instance->runes->GetRuneList().
#pragma once
#include <optional>
#include <set>
#include <string>

#include "core/event_bus.h"
#include "core/game_data.h"
#include "core/stage_type.h"
#include "engine/base/math.h"
#include "net/saved.h"
#include "player/team_info.h"

namespace NFMsg {
struct ArenaCombatResultAck;
struct LoadUserEndAck;
struct MsgFormation;
struct MsgLineup;
struct MsgRewardItem;
struct MsgSkill;
struct PartnerDivertAck;
}  // namespace NFMsg

namespace game {

class BattlePass;
class EndlessState;
class ExploreState;
class GiftInfo;
class OtherPlayers;
class PartnerReturns;
class PlayerGifts;
class PlayerLooks;
class PlayerRequests;
class PlayerServices;
class RuneSets;
class RuneStore;
class UpTasks;
class WeekQuiz;
enum class BattleType;
enum class CityEventType;
enum class FormationType;
struct CityEvent;
struct TeamExpData;
struct WindowMemory;
using GiftPtr = std::shared_ptr<GiftInfo>;

// Bits of the attribute `flag`: privileges, and what can be done once.
enum class TeamFlag {
    buyMercenary = 1,
    buyMonth = 2,
    selectPartner = 4,
    buyPartner = 8,
    isTeacher = 16,
    pubChange = 32,
    weekFreeGift = 64,
    weekMoneyGift = 128,
    noviceTask = 256,
    newbieReward = 512,
    weekQuestion = 1024,
    buyMercenaryCard = 2048,
    weekShare = 4096,
    battlePass = 8192,
    bind_game_jialan = 16384,
};

class TeamManager final : public TeamInfo, public IGameData {
public:
    // The cleared store of the last sign-in stays until the next one.
    static inline TeamManager* Instance = nullptr;

    TeamManager();
    ~TeamManager() override;
    void Init() override;
    void Clear() override;

    const std::unique_ptr<PlayerRequests> requests;  // for heroes, items, equipment, formations, looks...
    const std::unique_ptr<RuneStore> runes;
    const std::unique_ptr<RuneSets> runeSets;
    const std::unique_ptr<PlayerLooks> looks;       // avatars, frames, skins, the name card
    const std::unique_ptr<PartnerReturns> returns;  // what a dismissed hero gives back, what items are made of
    const std::unique_ptr<OtherPlayers> otherPlayers;
    const std::unique_ptr<ExploreState> explore;  // heroes on expeditions
    const std::unique_ptr<EndlessState> endless;  // mercenary runs and the endless road
    const std::unique_ptr<WeekQuiz> quiz;
    const std::unique_ptr<UpTasks> upTasks;  // growth tasks
    const std::unique_ptr<BattlePass> battlePass;
    const std::unique_ptr<PlayerGifts> gifts;
    const std::unique_ptr<PlayerServices> services;  // upvotes, partner games, rewards of the city's figures...
    const std::unique_ptr<WindowMemory> memory;      // what windows leave for each other

    // ---- the player
    std::int64_t id = 0;  // its last four digits are the server's
    std::string name;
    int AreaID = 0;
    std::int64_t OpenServerTime = 0;
    std::string IDStr() const { return std::to_string(id / 10000); }
    std::string ServerIDStr() const { return std::to_string(id % 10000); }
    static bool IsNewServer() { return false; }
    static std::string GetServerName(int serverId);

    engine::Action<AttributeName, int, int>
        actionTeamPropertyChange;  // old, new: of every write, also of an equal value
    // The same for managers that work with it: before any window hears of it, and while the player is loaded anew.
    engine::Action<AttributeName, int, int> actionAttributeWritten;
    engine::Action<const std::string&> actionStrName;
    engine::Action<bool> actionResetClearData;  // true: the connection is back and all comes anew, false: it is here
    engine::Action<const std::vector<NFMsg::MsgRewardItem>&> actionUseGift;
    engine::Action<const std::string&, bool> actionGuide;  // the tutorial's progress; true: at the sign-in

    // ---- attributes: Gold() and SetGold(1)
#define TEAM_ATTRIBUTE(Name, attribute)                                     \
    int Name() const { return GetTeamAttribute(AttributeName::attribute); } \
    void Set##Name(int value) { SetTeamAttribute(AttributeName::attribute, value); }
    // clang-format off
    TEAM_ATTRIBUTE(Gold, gold)
    TEAM_ATTRIBUTE(Money, money)  // the premium currency
    TEAM_ATTRIBUTE(Exp, exp)
    TEAM_ATTRIBUTE(Gcoin, g_coin)
    TEAM_ATTRIBUTE(Honor, honor)
    TEAM_ATTRIBUTE(Vp, vp)  // stamina
    TEAM_ATTRIBUTE(MonthCard, moon_card)
    TEAM_ATTRIBUTE(PeakCoin, peak_coin)
    TEAM_ATTRIBUTE(FriendCoin, pair_mercenary_gold)
    TEAM_ATTRIBUTE(CardPoint, card_point)
    TEAM_ATTRIBUTE(SoulPoint, soul_point)
    TEAM_ATTRIBUTE(ChristmasPoint, christmas_point)
    TEAM_ATTRIBUTE(KingdomGold, kingdom_gold)
    TEAM_ATTRIBUTE(KingdomPrestige, kingdom_prestige)
    TEAM_ATTRIBUTE(JiaLanGold, jialan_gold)
    TEAM_ATTRIBUTE(Legend, legend_coin)
    TEAM_ATTRIBUTE(CopyGold, copy_gold)
    TEAM_ATTRIBUTE(FestivalGold, festival_gold)
    TEAM_ATTRIBUTE(Ticket, ticket)
    TEAM_ATTRIBUTE(SilentWill, will)
    TEAM_ATTRIBUTE(SilentGold, silent_gold)
    TEAM_ATTRIBUTE(RunePoint, rune_point)
    TEAM_ATTRIBUTE(FatePoint, fatePoint)
    TEAM_ATTRIBUTE(GoddessPoint, goddess_point)
    TEAM_ATTRIBUTE(MercenaryTime, mercenary_time)
    TEAM_ATTRIBUTE(Head, head)  // avatar frame * 100000 + avatar
    TEAM_ATTRIBUTE(ArenaRank, arena_rank)
    TEAM_ATTRIBUTE(ArenaWincount, arena_wincount)
    TEAM_ATTRIBUTE(ArenaDaycount, arena_daycount)  // fights of today
    TEAM_ATTRIBUTE(ArenaRefreshCount, arena_refresh_count)
    TEAM_ATTRIBUTE(ArenaRefreshTime, arena_refresh_time)
    TEAM_ATTRIBUTE(ArenaChallengeCD, arena_challenge_cd)
    TEAM_ATTRIBUTE(ArenaMoneyRefreshCount, arena_money_count)
    TEAM_ATTRIBUTE(MarketRefreshCount, market_refresh_count)
    TEAM_ATTRIBUTE(MarketRefreshTime, market_refresh_time)
    TEAM_ATTRIBUTE(MarketPosCount, market_pos_count)
    TEAM_ATTRIBUTE(MarketFreeCount, market_free_count)
    TEAM_ATTRIBUTE(AdventureStory, adventure_story)
    TEAM_ATTRIBUTE(AdventureReward, adventure_reward)  // star rewards taken, by campaign mode
    TEAM_ATTRIBUTE(AdventureDiffReward, adventure_diff_reward)
    TEAM_ATTRIBUTE(AdventureHellReward, adventure_hell_reward)
    TEAM_ATTRIBUTE(AdventureGold, adventure_gold)
    TEAM_ATTRIBUTE(SignCount, sign_count)
    TEAM_ATTRIBUTE(EternalCount, eternal_count)
    TEAM_ATTRIBUTE(EternalMaxLevel, eternal_max_level)
    TEAM_ATTRIBUTE(EternalMaxLevel2, eternal_max_level2)
    TEAM_ATTRIBUTE(EternalMaxLevel3, eternal_max_level3)
    TEAM_ATTRIBUTE(EternalMaxLevel4, eternal_max_level4)
    TEAM_ATTRIBUTE(EternalMaxLevel5, eternal_max_level5)
    TEAM_ATTRIBUTE(EternalMaxPass, eternal_max_pass)
    TEAM_ATTRIBUTE(EternalReTime, eternal_refresh_time)
    TEAM_ATTRIBUTE(FirstRechargeFlag, first_rechage_flag)
    TEAM_ATTRIBUTE(dayAdCount, day_ad_count)
    TEAM_ATTRIBUTE(MercenaryAdsFlag, ad_mercenary_flag)
    TEAM_ATTRIBUTE(EndlessCount, mercenary_week_count)
    TEAM_ATTRIBUTE(MercenaryWeekLimit, mercenary_week_limit)
    TEAM_ATTRIBUTE(PairMercenaryTime, pair_mercenary_time)
    TEAM_ATTRIBUTE(PairMercenaryLevel, pair_mercenary_level)
    TEAM_ATTRIBUTE(PeakSign, peak_sign)
    TEAM_ATTRIBUTE(ExploreRefreshCount, explore_refresh_count)
    TEAM_ATTRIBUTE(SevenGiftFlag, seven_gift_flag)
    TEAM_ATTRIBUTE(SevenGiftCount, seven_gift_count)
    TEAM_ATTRIBUTE(ExchangeCardCount, exchange_card_count)
    TEAM_ATTRIBUTE(KingdomPost, kingdom_post)
    TEAM_ATTRIBUTE(KingdomTaxesGoldCount, kingdom_taxes_gold_count)
    TEAM_ATTRIBUTE(KingdomTaxesMoneyCount, kingdom_taxes_money_count)
    TEAM_ATTRIBUTE(KingdomCD, kingdom_cd)
    TEAM_ATTRIBUTE(YuanDanPoint, yuandan_point)
    TEAM_ATTRIBUTE(PartnerSelectCount, partner_select_count)
    TEAM_ATTRIBUTE(FestivalGift, festival_gift)
    TEAM_ATTRIBUTE(FestivalCostMoney, festival_cost_money)
    TEAM_ATTRIBUTE(SeasonCard, season_card_time)
    TEAM_ATTRIBUTE(LevelGiftFlag, level_reward_flag)
    TEAM_ATTRIBUTE(LotteryCount, week_lottery_count)
    TEAM_ATTRIBUTE(OriginFormationIndex, origin_formation_index)
    TEAM_ATTRIBUTE(CompetitionForamtion, competition_formation)
    TEAM_ATTRIBUTE(ChristmasForamtion, christmas_formation)
    TEAM_ATTRIBUTE(SkillCard, skill_card_now)  // the look of the battle cards
    TEAM_ATTRIBUTE(Title, title)
    TEAM_ATTRIBUTE(AdsCard, ads_card)
    TEAM_ATTRIBUTE(MainCityFlag, maincity_flag)
    TEAM_ATTRIBUTE(TotalTitle, total_title)
    TEAM_ATTRIBUTE(StrongholdPoint, stronghold_point)
    TEAM_ATTRIBUTE(RecommendGameFlag, bind_recommend_game)
#undef TEAM_ATTRIBUTE
#define TEAM_SWITCH(Name, attribute) \
    bool Name() const { return GetTeamAttribute(AttributeName::attribute) == 1; }
    TEAM_SWITCH(SignFlag, sign_flag)  // signed in today
    TEAM_SWITCH(MonthCardFlag, moon_card_flag)
    TEAM_SWITCH(SeasonCardFlag, season_card_flag)
    TEAM_SWITCH(FirstPubFlag, pub_refresh_free)  // today's free refresh of the tavern is taken
    TEAM_SWITCH(CanbuyNewbieGift, newbie_gift_flag)
    TEAM_SWITCH(KingdomMapReward, kingdom_map_reward)
    TEAM_SWITCH(AdventureGoldFlag, adventure_gold_flag)
#undef TEAM_SWITCH
    // clang-format on

    int Level() const;
    void SetLevel(int value);
    int MaxLevel() const, MaxExp() const, MaxFormationCount() const, MaxVp() const;
    int MercenaryLevel() const { return std::min(GetTeamAttribute(AttributeName::mercenary_level), 8); }
    int EndlessLevel() const { return std::max(GetTeamAttribute(AttributeName::mercenary_endless_level) - 1, 0); }
    int ExploreRate() const;  // percent
    int MainCity() const { return std::max(GetTeamAttribute(AttributeName::maincity_type), 1); }
    int HeavenFormationIndex() const { return std::max(GetTeamAttribute(AttributeName::endless_journey_formation), 1); }
    int ArrayPosCount() const { return GetTeamAttribute(AttributeName::array_pos_count); }
    void SetArrayPosCount(int count);  // the list of formations grows with it
    int ZnqPoint() const { return GetItemCountByConfigID(99); }
    std::string HeadIcon() const, HeadIconFrame() const;  // sprites
    int LastAdventureStory();                             // the last line of a story that was seen
    void SetLastAdventureStory(int line) { lastAdventureStory = line; }

    bool HasTeamFlag(TeamFlag flag) const { return (GetTeamAttribute(AttributeName::flag) & int(flag)) > 0; }
    bool HasCombatSkillFlag(int card) const;
    bool IsGameBind(int bindFlag) const;
    bool FestivalGiftFlag(int config) const;
    bool EndlessRewardFlag(int reward) const, EndlessMoneyRewardFlag(int reward) const;  // taken
    bool HasMainCityFlag(int look) const;
    bool HasChatTitle(int title) const;
    // Of the rewards for growth in `states`: can this one still be taken?
    static bool IsAdoptable(int states, int index, int offset);
    static int getRewardIndex(int old, int now);  // the first bit that changed, bit 0 as 32; 0: none

    // ---- free stamina, offered at three times of the day
    bool FreeVP = false;      // it can be taken now
    int FreeVPTime = 0;       // which one
    bool FreeVpFlag() const;  // this one is taken
    int FreeVpCount() const;
    engine::Action<> actionFreeVPUpdate;
    void OnVpNoticficstion();  // the device will remind the player when all of it is back

    // ---- the campaign, by mode: 1 normal, 2 hard, else hell
    int GetPassAdventure(int mode) const;  // mode * 10000 + chapter * 100 + stage
    int GetChapterProcess(int mode) const {
        return GetPassAdventure(mode) % (mode == 1 ? 10000 : mode == 2 ? 20000 : 30000) / 100;
    }
    int GetAdventureProcess(int mode) const { return GetPassAdventure(mode) % 100; }

    // ---- red dots
    void OperaNewMsg(CityEventType type, bool show);
    bool GetDotShow(CityEventType type) const;
    engine::Action<> actionRedDot;
    void CheckAdventureDot(), CheckMercenaryReward(), CheckMercenaryNotice(), RefreshBattlePassRedDot();

    // ---- city events: shown in the city's bar, new ones after their pop-up
    void SetCityEvent(CityEventType type, int config, int time, bool show);
    void NewCityEvent(const CityEvent& event);  // its pop-up is over
    void RemoveCityEvent(CityEventType type, int config);
    bool IsActivityOpen(CityEventType type) const;
    std::vector<CityEvent>& GetAllEvent() { return mEventList; }
    // Queues the pop-up of the first one that waits; false: none does. Its window is opened with the CityEvent, and
    // hands it to NewCityEvent when it closes.
    bool CheckNewEvent();
    bool HasNewEvent() const { return !mWaitEventList.empty(); }
    engine::Action<> actionQueryEvent;
    engine::Action<int> actionVortalWarTime;  // when it ends
    void CheckNewbieTask(bool show);
    void SetUpTaskCityEvent(bool show);

    // ---- bonds, lineups and skills. One that the server hasn't told of is made when it is first asked for; none:
    // there is no such one.
    FatePtr GetPartnerFate(int configId);
    std::vector<FatePtr> GetPartnerFateList(const std::function<bool(const PartnerFateInfo&)>& judge = nullptr);
    int FateCount() const { return int(mDicPartnerFate.size()); }
    int RaisedFateCount() const;  // of a level above 0
    LineupPtr GetLineupInfo(int configId) override;
    std::vector<LineupPtr> GetAllLineupInfo(const std::function<bool(const LineupInfo&)>& judge = nullptr);
    void AddLineupInfo(const NFMsg::MsgLineup& msg);
    SkillPtr GetSkillInfo(int configId);
    void AddSkillInfo(const NFMsg::MsgSkill& msg);
    void UpdateSkillInfo(const NFMsg::MsgSkill& msg);  // of one that is known
    std::vector<SkillPtr> GetAllSkill(const std::function<bool(const SkillInfo&)>& judge = nullptr);
    engine::Action<const FatePtr&, int> actionPartnerFateUpdate;  // its property level before
    engine::Action<const LineupPtr&> actionLineupInfoUpdate;
    engine::Action<const SkillPtr&> actionSkillUpdate;

    // ---- saved formations, numbered from 1
    std::optional<FormationInfo> GetFormationByIndex(int index) const;
    int GetFormationIndex(FormationType type) const;  // the one that the player chose for it
    std::optional<FormationInfo> GetFormation(FormationType type) const;
    const std::vector<FormationInfo>& GetAllFormationInfo() const { return *formations_; }
    void SaveFormation(const FormationInfo& formation);
    void ChooseFormation(FormationType type, int index);
    void UpdateFormationInfo(const NFMsg::MsgFormation& msg);
    engine::Action<const FormationInfo&> actionFormationInfoUpdate;

    // ---- heroes
    bool IsNewPartner(int configId) const;  // the first one of its kind has a mark
    void HideNewPartner(int configId);
    static std::vector<const ModelData*> GetAllModelIsCareerRaces(int career, int race);  // 0: any

    // ---- gift packs
    GiftPtr GetGiftInfo(int configId);
    GiftPtr AddGiftInfo(int configId, int count);         // purchases left
    std::vector<GiftPtr> GetAllGift();                    // those to show
    engine::Action<const GiftPtr&> actionGiftInfoUpdate;  // none: all of them
    engine::Action<const std::vector<ItemInfoPtr>&> actionGetGiftItem;

    // ---- what the server answers to windows that wait for it
    engine::Action<int> actionPCUpStar;                      // the card
    engine::Action<int, int, std::int64_t> actionPCReplace;  // grid, card, hero
    engine::Action<int> actionPCConvert;                     // grid
    engine::Action<int, int> actionPCResolve;                // card points, gold
    engine::Action<int> actionPartnerResolve;                // soul points
    engine::Action<const NFMsg::PartnerDivertAck&> actionPartnerDivert;
    engine::Action<const NFMsg::ArenaCombatResultAck&> actionArenaCombatResult;  // of every arena battle
    engine::Action<const NFMsg::ArenaCombatResultAck&> actionArenaCombatEnd;     // of one that wasn't watched

    // ---- the scenes
    bool IsKicked = false;                         // the server ended this sign-in: no way back to it
    std::string recordUIName;                      // the windows that were open in the city
    std::optional<engine::Quat> townCameraRotate;  // and where it looked
    // How features change the scene: what the player leaves behind is kept, and the server hears of it.
    void ChangeStage(StageType target, StageArgs args = {});
    engine::Action<StageType> actionChangeStage;
    engine::Action<> actionGotoLogin;  // the player has to sign in anew
    void ReturnLastStageBeforeCombat(BattleType type);

private:
    const TeamExpData* levelRow() const;
    void OnTeamPropertyChange(AttributeName name, int old, int now);
    void addFormations(int count);
    bool canTakeEndlessReward() const;
    void tellNotices();

    void OnLoadUserEnd(const NFMsg::LoadUserEndAck& ack, bool reconnected);

    const std::unique_ptr<IGameData> answers_, models_;
    const std::vector<IGameData*> parts_;
    EventListener mEventListener;
    engine::Subscriptions server_;
    std::set<AttributeName> unheard_;  // changed while he was loaded anew
    int lastAdventureStory = 0;
    std::set<CityEventType> mDicDot;  // those that show
    std::vector<CityEvent> mEventList, mWaitEventList;
    OrderedMap<int, FatePtr> mDicPartnerFate;
    std::map<int, LineupPtr> mDicLineupInfo;
    std::map<int, SkillPtr> mDicSkillInfo;
    std::map<int, GiftPtr> mDicGiftInfo;
    Saved<std::vector<FormationInfo>> formations_;
    Saved<std::map<FormationType, int>> chosenFormations_;  // only those on their way
};

}  // namespace game
