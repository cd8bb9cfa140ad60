#include "modes/tower/jialan_manager.h"

#include "battle/play/control/battle_kinds.h"
#include "battle/play/control/combat_manager.h"
#include "content/language_manager.h"
#include "content/loader_manager.h"
#include "core/battle_type.h"
#include "core/game_setting.h"
#include "core/generator_type.h"
#include "doors/tower.h"
#include "kit/rewards/treasure_window.h"
#include "kit/unlocks.h"
#include "model/hero/partner_info.h"
#include "model/item/reward_info.h"
#include "modes/tower/combat/jialan_end_window.h"
#include "net/network_manager.h"
#include "player/city_event.h"
#include "player/team_manager.h"
#include "social/ranks/rank_manager.h"
#include "ui/notice/pop_queue.h"
#include "ui/ui_manager.h"

namespace game {
namespace {

const GameDataEntry<JiaLanManager> towerEntry{"JiaLanManager"};

const BattleKindEntry towerKind{BattleType::jialan, [](BattleKind& kind) {
                                    kind.combatName = [](const CombatData&, bool) {
                                        constexpr int towerFloorText = 410316;
                                        return LanguageManager::GetLanguage(towerFloorText,
                                                                            JiaLanManager::Instance->NowLevelStr());
                                    };
                                }};

void tireOnly(const std::vector<std::int64_t>& heroes) {
    for (const PartnerPtr& hero : TeamManager::Instance->GetPartnerList())
        hero->SetJiaLanCanFight(std::ranges::count(heroes, hero->id) > 0);
}

}  // namespace

JiaLanManager::~JiaLanManager() {
    if (Instance == this) Instance = nullptr;
}

void JiaLanManager::Init() {
    using M = JiaLanManager;
    Instance = this;
    for (int index = 1; index <= formationCount; ++index) formations_.Stored().emplace_back().index = index;
    messages_.Register(this, &M::OnQueryAck, &M::OnCombatAck, &M::OnResetAck, &M::OnFormationAck);
    messages_.Register<NFMsg::JiaLanSweepAck>([this](const NFMsg::JiaLanSweepAck& ack) {
        actionSweep(ack.config);
        if (std::ranges::count(ack.config, NowLevel)) JiaLanQuery();  // which floor is next
    });
    listenToShop();
}

// The next sign-in makes a new one.
void JiaLanManager::Clear() { messages_.UnRegisterAll(); }

// ---- the way in

void JiaLanManager::OpenJiaLan(JiaLanPageType type) {
    NeedOpenPage = type;
    if (!CheckUnlocked(CityUIType::jialan)) return;
    IsCurrent() ? actionQueryJialan() : JiaLanQuery();
}

void JiaLanManager::JiaLanQuery() { Send(NFMsg::JiaLanQueryReq{}); }

void JiaLanManager::OnQueryAck(const NFMsg::JiaLanDataAck& ack) {
    TeamManager& team = *TeamManager::Instance;
    auto notices = GameNotice::HoldNotices();
    asked_.Now();
    maxlevel = ack.maxLevel;
    NowLevel = ack.nowLevel;
    combatflag = ack.combatflag;
    refreshtime = ack.refreshTime;
    FirstRewardLevel = ack.reward_level;
    team.SetJiaLanGold(ack.jialangold);
    tireOnly(ack.combatPartners);
    team.OperaNewMsg(CityEventType::JiaLan, CanSweep());
    StoreFormations(formations_.Stored(), ack.formations);
    actionFormationInfoUpdate();
    notices.end();
    actionQueryJialan();
}

// ---- floors

std::string JiaLanManager::GetLayerStr(int floor) {
    const int within = floor % floorsInLayer;
    return engine::join(floor / floorsInLayer + (within != 0), "-", within == 0 && floor > 0 ? floorsInLayer : within);
}

std::vector<JiaLanInfo> JiaLanManager::FloorsAround(int floor) {
    const JiaLanParamData& param = JiaLanParamData::Instance;
    const int count = FloorsOnPage();
    if (count < 1) return {};
    floor = std::max(floor, 1);
    const int start =
        param.maxGrid - floor < param.layerCount ? param.maxGrid - count + 1 : (floor - 1) / count * count + 1;
    std::vector<JiaLanInfo> floors;
    for (int level = start; level < start + count; ++level)
        if (const auto info = JiaLanInfo::NewJiaLanInfo(level)) floors.push_back(*info);
    return floors;
}

void JiaLanManager::Sweep() { Send(NFMsg::JiaLanSweepReq{}); }

int JiaLanManager::SweepLevel() const {
    const int within = maxlevel % floorsInLayer;
    return maxlevel - (within == 0 ? floorsInLayer : within);
}

int JiaLanManager::SweepNeedLevel() const {
    return JiaLanParamData::Instance.layerCount * ((NowLevel - 1) / floorsInLayer + 2) + 1;
}

// ---- the pyramid

std::vector<JiaLanSubInfo> JiaLanManager::GetJiaLanSubList(int level) const {
    std::vector<JiaLanSubInfo> subStages;
    for (const JiaLanSubData& data : LoaderManager::Instance->GetAllConfigData<JiaLanSubData>())
        if (const JiaLanSubInfo one{&data}; one.Level() == (level == 0 ? NowLevel : level)) subStages.push_back(one);
    return subStages;
}

std::string JiaLanManager::PassSubCountStr() const {
    const std::vector<JiaLanSubInfo> subStages = GetJiaLanSubList();
    return engine::join(std::ranges::count_if(subStages, &JiaLanSubInfo::IsFinished), "/", subStages.size());
}

void JiaLanManager::JiaLanCombat(int configid, const Positions& pos) { Send(NFMsg::JiaLanCombatReq{configid, pos}); }

void JiaLanManager::OnCombatAck(const NFMsg::JiaLanCombatAck& ack) {
    if (ack.iswin)
        for (const PartnerPtr& hero : OwnHeroes(ack.combatPartners)) {
            if (hero) hero->SetJiaLanCanFight(1);
        }
    else
        GameSetting::CombatJiaLanAuto = false;

    combatflag = ack.combatflag;
    if (ack.iswin && IsCombatOver())
        PassLevel();
    else
        NeedEnterCombatWindow = true;
    if (!IsCurrent()) JiaLanQuery();
    CombatManager::Instance->SetResultCallback(
        [ack] { UIManager::Instance()->OpenWindowByParam<JiaLanEndWindow>(ack, true); });
}

void JiaLanManager::PassLevel() {
    const auto add = [this](int rewardId) {
        if (const RewardPtr reward = RewardInfo::NewRewardInfo(rewardId))
            std::ranges::copy(reward->GetAwardItems(), std::back_inserter(ListItemInfo));
    };
    if (const auto floor = NowJiaLanInfo()) {
        ListItemInfo.clear();
        add(floor->RewardID());
        if (floor->Level() >= FirstRewardLevel) add(floor->FirstRewardID());
    }
    NeedEnterCombatWindow = false;
    ResetInfo();
    RankManager::Instance->ClearRankQueryData(ServerRankType::JiaLanRank);
}

void JiaLanManager::OpenJiaLanReward() {
    if (ListItemInfo.empty()) return;
    UIManager::Instance()->OpenWindowByParam<TreasureWindow>(
        {.itemList = std::exchange(ListItemInfo, {}), .isAutoShow = GameSetting::CombatJiaLanAuto});
}

void JiaLanManager::JiaLanReset() { Send(NFMsg::JiaLanResetReq{}); }

void JiaLanManager::OnResetAck(const NFMsg::JiaLanResetAck&) {
    tireOnly({});
    combatflag = 0;
    actionCombatReset();
}

// ---- formations

std::optional<FormationInfo> JiaLanManager::GetFormationByIndex(int idx) const {
    return FindFormation(*formations_, idx);
}

void JiaLanManager::SendFormation(const FormationInfo& info) {
    std::vector<FormationInfo> all = *formations_;
    StoreFormation(all, info);
    Send(NFMsg::JiaLanFormationSetReq{.formation = MessagesOf(all)});
    formations_.Sent(std::move(all));
}

void JiaLanManager::OnFormationAck(const NFMsg::JiaLanFormationAck&) {
    if (formations_.Accept()) actionFormationInfoUpdate();
}

void JiaLanManager::ResetInitFormationIndex(int subStage, const std::vector<std::int64_t>& partners) {
    const auto fought = [&](const NFMsg::MsgFormationPos& one) {
        return std::ranges::count(partners, one.partnerid) > 0;
    };
    const auto found = std::ranges::find_if(
        *formations_, [&](const FormationInfo& one) { return std::ranges::any_of(one.mListPos, fought); });
    if (found != formations_->end())
        InitFormationIndex = found->index;
    else if (InitFormationIndex == 0)
        InitFormationIndex = HelpUtils::PyramidRow(subStage);
}

// ---- the shop

void JiaLanManager::QueryShop() { Send(NFMsg::QueryJiaLanShopReq{}); }
void JiaLanManager::ShopBuy(int config, int count) { Send(NFMsg::JiaLanShopBuyReq{config, count}); }

void JiaLanManager::listenToShop() {
    messages_.Register<NFMsg::JiaLanShopAck>([this](const NFMsg::JiaLanShopAck& ack) {
        ShopList.Load(ack.shopitems,
                      [](const NFMsg::MsgShopItem& one) { return MakeGoods<JiaLanShopInfo, JiaLanShopData>(one); });
        actionLoadShop();
    });
    messages_.Register<NFMsg::JiaLanShopBuyAck>([this](const NFMsg::JiaLanShopBuyAck& ack) {
        ShopList.SetLeft(ack.shoppos, ack.leftcount);
        actionLoadShop();
    });
}

const JiaLanData* JiaLanManager::MaxLevelData() const {
    const JiaLanData* highest = nullptr;
    for (const JiaLanData& floor : LoaderManager::Instance->GetAllConfigData<JiaLanData>())
        if (floor.id <= maxlevel && floor.buyCount > 0 && (!highest || floor.id > highest->id)) highest = &floor;
    return highest ? highest : row<JiaLanData>(maxlevel);
}

const JiaLanData* JiaLanManager::GetShopData() const {
    constexpr int lastFloor = 999;
    const JiaLanData* now = MaxLevelData();
    if (!now || maxlevel >= lastFloor) return nullptr;
    const JiaLanData* next = row<JiaLanData>(maxlevel + 1);
    while (next && next->buyCount <= now->buyCount)
        next = next->id < lastFloor ? row<JiaLanData>(next->id + 1) : nullptr;
    return next;
}

// ---- doors

std::string Door::JiaLanLayerName(int layers) { return JiaLanManager::GetLayerStr(layers); }

}  // namespace game
