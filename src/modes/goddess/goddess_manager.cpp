#include "modes/goddess/goddess_manager.h"

#include "battle/play/control/battle_kinds.h"
#include "battle/play/control/combat_manager.h"
#include "content/loader_manager.h"
#include "core/battle_type.h"
#include "core/generator_type.h"
#include "doors/goddess.h"
#include "kit/entrances.h"
#include "model/hero/partner_info.h"
#include "model/item/item_info.h"
#include "model/item/reward_info.h"
#include "modes/goddess/goddess_window.h"
#include "modes/goddess/war/goddess_combat_end_window.h"
#include "modes/goddess/war/goddess_map_cells.h"
#include "net/network_manager.h"
#include "player/prizes.h"
#include "player/team_manager.h"
#include "schema/tables/client_rows.wire.h"
#include "ui/await_answer.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"

namespace game {
namespace {

const GameDataEntry<GoddessManager> goddessEntry{"GoddessManager"};

std::string watchedMobName(const std::string& otherwise) {
    const GoddessCombatData* mob = GoddessManager::Instance->war.activeCombatData;
    return mob ? GoddessMobName(mob->id) : otherwise;
}

const BattleKindEntry goddessKind{BattleType::goddess_war, [](BattleKind& kind) {
                                      kind.opponentName = watchedMobName;
                                      kind.opponentNameInStatistics = [](const std::string& name, bool ofHistory) {
                                          return ofHistory ? name : watchedMobName(name);
                                      };
                                  }};

// Of all floors up to this one, each kind once.
std::vector<IconPtr> sweptItems(int lastFloor) {
    std::vector<IntPair> counts;
    for (const GoddessData& floor : LoaderManager::Instance->GetAllConfigData<GoddessData>()) {
        const RewardPtr reward = floor.id <= lastFloor ? RewardInfo::NewRewardInfo(floor.rewardID) : nullptr;
        for (const ItemInfoPtr& item : reward ? reward->GetAwardItems() : std::vector<ItemInfoPtr>()) {
            const auto known = std::ranges::find(counts, item->ConfigId(), &IntPair::first);
            (known == counts.end() ? counts.emplace_back(item->ConfigId(), 0) : *known).second += item->Count();
        }
    }
    std::vector<IconPtr> items;
    for (const auto& [config, count] : counts) items.push_back(ItemInfo::NewItemInfo(config, count));
    return items;
}

}  // namespace

GoddessManager::~GoddessManager() {
    if (Instance == this) Instance = nullptr;
}

void GoddessManager::Init() {
    Instance = this;
    listenToFloors();
    listenToWar();
    listenToTeams();
    listenToShop();
    mEventListener.RegisterEvent(GeneratorType::ReConnectEnd, [] {
        if (GetCurStageType() == StageType::GoddessStage) TeamManager::Instance->ChangeStage(StageType::TownStage);
    });
}

// The next sign-in makes a new one.
void GoddessManager::Clear() {
    messages_.UnRegisterAll();
    mEventListener.UnRegisterAll();
}

// ---- floors

void GoddessManager::QueryGoddess() { Send(NFMsg::GoddessQueryReq{}); }
void GoddessManager::GoddessSweep() { Send(NFMsg::GoddessSweepReq{}); }

void GoddessManager::listenToFloors() {
    messages_.Register<NFMsg::GoddessQueryAck>([this](const NFMsg::GoddessQueryAck& ack) {
        war.UpdateStack();
        war.floorsAsked.Now();
        if (ack.warid != 0) war.Floor = ack.floor;  // else a new war may have been asked for since
        war.WarID = ack.warid;
        MaxFloor = ack.curFloor;
        HistoryMaxFloor = ack.maxFloor;
        RefreshTime = ack.refresh_time;
        TeamManager::Instance->SetGoddessPoint(ack.goddess_point);
        onGoddessQueryAck();
    });
    messages_.Register(this, &GoddessManager::OnSweepAck);
}

void GoddessManager::OnSweepAck(const NFMsg::GoddessSweepAck& ack) {
    war.Floor = MaxFloor = ack.floor;
    ShowPrize(Prizes{.items = sweptItems(ack.floor)});
    onGoddessSweepAck();
}

// ---- the war

void GoddessManager::GoddessStartWar(int floor) {
    war.Floor = floor;
    Send(NFMsg::GoddessStartWarReq{.configid = floor});
}

void GoddessManager::GoddessWarContinue() {
    if (war.WarID != 0) Send(NFMsg::GoddessWarReq{.warid = war.WarID});
}

void GoddessManager::GoddessTurnOver() {
    war.activeCombatData = nullptr;  // the server may have refused the last attack
    if (war.WarID != 0) Send(NFMsg::GoddessTurnOverReq{.warid = war.WarID});
}

void GoddessManager::GoddessGiveUp() {
    if (war.WarID != 0) Send(NFMsg::GoddessGiveUpReq{.warid = war.WarID});
}

template <class Ack> void GoddessManager::queue(const Ack& event) {
    war.acts.emplace_back(event);
    onMapEvent();
}

void GoddessManager::listenToWar() {
    using namespace NFMsg;
    using M = GoddessManager;
    messages_.Register<GoddessStartWarAck>([this](const GoddessStartWarAck& ack) {
        war.UpdateStack();
        war.Start(ack.warid);
        onGoddessStartWarAck();
    });
    messages_.Register<GoddessWarAck>([this](const GoddessWarAck& ack) {
        war.UpdateStack();
        war.Continue(ack);
        onGoddessWarContinueAck();
    });
    messages_.Register<GoddessTurnOverAck>([this](const GoddessTurnOverAck& ack) {
        war.CurRound = ack.curRound;
        onGoddessTurnOverAck();
    });
    messages_.Register<GoddessGiveUpAck>([this](const GoddessGiveUpAck&) { war.ClearDatas(); });
    messages_.Register<GoddessCombatAck>([](const GoddessCombatAck&) {});  // the fight's end tells the same
    messages_.Register(this, &M::queue<GoddessMobAddAck>, &M::queue<GoddessMobMoveAck>, &M::queue<GoddessMobAttackAck>,
                       &M::queue<GoddessWarOverAck>, &M::OnCombatStartAck, &M::OnCombatEndAck);
}

void GoddessManager::OnCombatStartAck(const NFMsg::GoddessCombatStartAck& ack) {
    if (war.activeCombatData) return;  // the player watches this one: it isn't for the map
    const GoddessTeam* team = war.GetTeamByIndex(ack.team);
    if (!team || team->TeamHp < 1)
        return engine::error("CombatStart Failed, team[", ack.team, team ? "] hp is 0" : "] is not exist");
    war.RememberHp(ack.team, team->Formation());
    queue(ack);
}

void GoddessManager::OnCombatEndAck(const NFMsg::GoddessCombatEndAck& ack) {
    war.RecordLosses(ack.team->configID);
    if (war.activeCombatData) {
        if (!CombatManager::Instance->IsInCombat) return war.ApplyFight(ack);
        return CombatManager::Instance->SetResultCallback([ack] {
            UIManager::Instance()->OpenWindowByParam<GoddessCombatEndWindow>(GoddessFightReport(Instance->war, ack));
            Instance->war.ApplyFight(ack);
        });
    }
    if (war.acts.empty())  // the map doesn't know of this fight
        return CombatManager::Instance->SetResultCallback(
            [] { TeamManager::Instance->ChangeStage(StageType::TownStage); });
    queue(ack);
    onGoddessCombatEndAck(ack);
}

// ---- teams

Positions GoddessManager::TeamFormation(const GoddessTeam& team) const {
    const auto sent = teamsSent_->find(team.Index());
    return sent == teamsSent_->end() ? team.Formation() : sent->second;
}

void GoddessManager::GoddessSaveTeam(int index, const Positions& positions) {
    Send(NFMsg::GoddessFormationReq{war.WarID, index, positions});
    std::map<int, Positions> sent = *teamsSent_;
    sent[index] = positions;
    teamsSent_.Sent(std::move(sent));
}

void GoddessManager::GoddessSetTeam(int index, int cell, const Positions& positions) {
    if (war.WarID != 0) Send(NFMsg::GoddessSetTeamReq{war.WarID, index, cell, positions});
}

void GoddessManager::GoddessCombat(int index, std::int64_t mob, const Positions& heroes) {
    if (!war.GetTeamByIndex(index) || !war.GetMob(mob)) return;
    war.activeCombatData = war.GetMob(mob)->CombatData;
    war.ForgetSnapshots();
    war.RememberHp(index, heroes);
    Send(NFMsg::GoddessCombatReq{war.WarID, index, mob});
}

void GoddessManager::listenToTeams() {
    using namespace NFMsg;
    messages_.Register<LoadGoddessTeamAck>([this](const LoadGoddessTeamAck& ack) { war.LoadTeams(ack.teams); });
    messages_.Register<LoadGoddessPartnerAck>([](const LoadGoddessPartnerAck& ack) {
        for (const MsgGoddessPartner& one : ack.partners)
            if (const PartnerPtr hero = TeamManager::Instance->GetPartner(one.id)) hero->UpdateGoddess(one);
    });
    messages_.Register<GoddessFormationAck>([this](const GoddessFormationAck& ack) {
        const auto team = war.dicMapTeam.find(ack.formation_index);
        if (team == war.dicMapTeam.end()) return;
        for (auto& [index, other] : war.dicMapTeam)
            if (index != ack.formation_index) other.Release(ack.formation);
        team->second.SetFormation(ack.formation);
        team->second.RefreshTeamHP();
    });
    messages_.Register<GoddessSetTeamAck>([this](const GoddessSetTeamAck& ack) {
        if (war.WarID == 0) return;
        war.SetTeam(*ack.team);
        onGoddessSetTeamAck();
    });
}

// ---- the shop

void GoddessManager::GoddessShop() { Send(NFMsg::GoddessShopReq{}); }
void GoddessManager::ShopBuy(int config, int count) {
    Send(NFMsg::GoddessShopBuyReq{.shopPos = config, .count = count});
}

void GoddessManager::listenToShop() {
    messages_.Register<NFMsg::GoddessShopAck>([this](const NFMsg::GoddessShopAck& ack) {
        ShopList.Load(ack.shopitems,
                      [](const NFMsg::MsgShopItem& one) { return MakeGoods<GoddessShopInfo, GoddessShopData>(one); });
        onGoddessShopAck();
    });
    messages_.Register<NFMsg::GoddessShopBuyAck>([this](const NFMsg::GoddessShopBuyAck& ack) {
        ShopList.SetLeft(ack.shoppos, ack.leftcount);
        onGoddessShopBuyAck();
    });
}

const GoddessData* GoddessManager::MaxLevelData() const {
    const int best = std::max(1, HistoryMaxFloor);
    const GoddessData* highest = nullptr;
    for (const GoddessData& floor : LoaderManager::Instance->GetAllConfigData<GoddessData>())
        if (floor.id <= best && floor.buyCount > 0 && (!highest || floor.id > highest->id)) highest = &floor;
    return highest ? highest : row<GoddessData>(best);
}

const GoddessData* GoddessManager::GetShopData() const {
    const GoddessData* now = MaxLevelData();
    const GoddessData* next = now ? row<GoddessData>(MaxFloor + 1) : nullptr;
    while (next && next->buyCount <= now->buyCount) next = row<GoddessData>(next->id + 1);
    return next;
}

// ---- doors

void Door::OpenGoddess() {
    AwaitAnswer(GoddessManager::Instance->onGoddessQueryAck,
                [] { UIManager::Instance()->OpenWindow<GoddessWindow>(true); });
    GoddessManager::Instance->QueryGoddess();
}
static void enterFromTheCity() {
    constexpr int notUnlockedYet = 42, maxLevelWithoutGoddess = 80;
    if (GameParamData::Instance.maxLevel == maxLevelWithoutGoddess) return GameNotice::ShowNotcie(notUnlockedYet);
    Door::OpenGoddess();
}
static const Entrance goddessEntrance{CityUIType::goddess, enterFromTheCity};

}  // namespace game
