#include "modes/seasonal/winter/christmas_manager.h"

#include "battle/play/control/battle_kinds.h"
#include "battle/play/control/combat_manager.h"
#include "core/battle_type.h"
#include "doors/seasonal.h"
#include "engine/base/log.h"
#include "modes/seasonal/event_shop_infos.h"
#include "modes/seasonal/winter/christmas_end_window.h"
#include "net/network_manager.h"
#include "player/team_manager.h"
#include "ui/await_answer.h"
#include "ui/ui_manager.h"

namespace game {
namespace {

const GameDataEntry<ChristmasManager> christmasEntry{"ChristmasManager"};
const BattleKindEntry christmasKind{BattleType::christmas, [](BattleKind&) {}};  // a plain battle of the server

}  // namespace

ChristmasManager::~ChristmasManager() {
    if (Instance == this) Instance = nullptr;
}

void ChristmasManager::Init() {
    using Own = ChristmasManager;
    Instance = this;
    messages_.Register(this, &Own::OnChristmasAck, &Own::OnServerAck, &Own::OnStateAck, &Own::OnPlayerStateAck,
                       &Own::OnMatchAck, &Own::OnMatchTimeAck, &Own::OnCombatEndAck, &Own::OnLoadShopAck,
                       &Own::OnShopBuyAck);
}

void ChristmasManager::Clear() {
    messages_.UnRegisterAll();
    state = 0;
    teamId = 0;
    period = {};
    ShopList.Clear();
}

void ChristmasManager::OnServerAck(const NFMsg::ChristmasServerAck& ack) {
    state = ack.state;
    period = {ack.start_time, ack.end_time};
}

void ChristmasManager::OnStateAck(const NFMsg::ChristmasStateAck& ack) {
    state = ack.state;
    actionStageUpdate();
}

void ChristmasManager::ChristmasSummon() { Send(NFMsg::ChristmasSummonReq{}); }

// ---- the player's record

void ChristmasManager::SendQueryChristmas() { Send(NFMsg::ChristmasReq{}); }

void ChristmasManager::OnChristmasAck(const NFMsg::ChristmasAck& ack) {
    ChristmasCount = ack.combat_count;
    ChristmasWinCount = ack.win_count;
    ChristmasHighWins = ack.hight_wins;
    ChristmasNowWins = ack.now_wins;
    playerState = ChristmasState::None;
    combatCD = ack.combat_cd;
    TeamManager::Instance->SetChristmasForamtion(ack.formation);
    TeamManager::Instance->SetChristmasPoint(ack.point);
    ChristmasTodayPoint = ack.today_point;
    actionLoadChristmas();
}

std::string ChristmasManager::ChristmasWinRate() const {
    if (ChristmasCount < 1) return "---";
    const float share = float(ChristmasWinCount) / float(ChristmasCount);
    const auto hundredths = std::int64_t(std::max(share, 0.f) * 10000);
    return engine::join(hundredths / 100, ".", hundredths / 10 % 10, hundredths % 10, "%");
}

int ChristmasManager::PointsFor(bool won) const {
    const ChristmasParamData& param = ChristmasParamData::Instance;
    return std::min(won ? param.christmasWinPoint : param.christmasLosePoint,
                    param.christmasdayPoint - ChristmasTodayPoint);
}

// ---- matching

// Who has an opponent when matching closes still fights him.
ChristmasState ChristmasManager::State() const {
    constexpr int startsWithin = 10;  // seconds
    const bool paired = playerState >= ChristmasState::Ready && GameTime::CurrentTime() < combatTime + startsWithin;
    if (state == 0 && !paired) return ChristmasState::None;
    return playerState == ChristmasState::None ? ChristmasState::Wait : playerState;
}

bool ChristmasManager::CanQuit() const { return GetCurStageType() != StageType::ChristmasStage || !IsMatching(); }

void ChristmasManager::SendChristmasMatch(int start) { Send(NFMsg::ChristmasMatchReq{.start = start}); }
void ChristmasManager::SendChristmasReady() { Send(NFMsg::ChristmasReadyReq{.teamid = teamId}); }

void ChristmasManager::OnPlayerStateAck(const NFMsg::ChristmasPlayerStateAck& ack) {
    if (ack.id == TeamManager::Instance->id)
        playerState = ChristmasState(ack.state);
    else if (matchPlayer && matchPlayer->id == ack.id)
        matchPlayer->state = ack.state;
    actionLoadChristmas();
}

void ChristmasManager::OnMatchAck(const NFMsg::ChristmasMatchAck& ack) {
    teamId = ack.id;
    playerState = ChristmasState(ack.state);
    matchPlayer = ack.player1 ? std::optional(*ack.player1) : std::nullopt;
    combatTime = ack.combat_time - 1;
    actionLoadChristmas();
}

void ChristmasManager::OnMatchTimeAck(const NFMsg::ChristmasMatchTimeAck& ack) {
    combatTime = ack.combat_time - 1;
    actionLoadChristmas();
}

void ChristmasManager::OnCombatEndAck(const NFMsg::ChristmasCombatEndAck& ack) {
    if (!CombatManager::Instance) return;
    if (!CombatManager::Instance->IsInCombat) return endMatch();
    CombatManager::Instance->SetResultCallback([ack] {
        const auto closed = [] {
            if (Instance) Instance->endMatch();
        };
        UIManager::Instance()->OpenWindowByParam<ChristmasEndWindow>({ack, closed}, true);
    });
}

void ChristmasManager::endMatch() {
    playerState = ChristmasState::Wait;
    matchPlayer.reset();
    SendQueryChristmas();
}

// ---- the shop

void ChristmasManager::QueryShop() { Send(NFMsg::QueryChristmasShopReq{}); }
void ChristmasManager::ShopBuy(int config) { Send(NFMsg::ChristmasShopBuyReq{.shopPos = config}); }

void ChristmasManager::OnLoadShopAck(const NFMsg::LoadChristmasShopAck& ack) {
    ShopList.Load(ack.shopitems, ChristmasShopInfo::NewChristmasShopInfo);
    actionLoadShop();
}

void ChristmasManager::OnShopBuyAck(const NFMsg::ChristmasShopBuyAck& ack) {
    ShopList.SetLeft(ack.shoppos, ack.leftcount);
    actionLoadShop();
}

// ---- doors

static ChristmasManager* winter() { return ChristmasManager::Instance; }

int Door::ChristmasState() { return winter() ? int(winter()->State()) : 0; }
bool Door::IsInChristmasMatch() { return winter() && winter()->IsMatching(); }
bool Door::CanQuitChristmas() { return !winter() || winter()->CanQuit(); }
bool Door::CanClickArrayPartner() { return !winter() || winter()->CanClickArrayPartner(); }
bool Door::IsChristmasTime() { return winter() && winter()->period.Runs(); }

void Door::OpenChristmas() {
    AwaitAnswer(winter()->actionLoadChristmas, [] { TeamManager::Instance->ChangeStage(StageType::ChristmasStage); });
    winter()->SendQueryChristmas();
}

}  // namespace game
