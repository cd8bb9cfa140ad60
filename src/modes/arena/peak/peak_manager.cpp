#include "modes/arena/peak/peak_manager.h"

#include "battle/play/control/battle_kinds.h"
#include "core/battle_type.h"
#include "core/game_time.h"
#include "model/hero/partner_info.h"
#include "model/rows.h"
#include "modes/arena/peak/peak_match_window.h"
#include "modes/arena/peak/peak_window.h"
#include "net/network_manager.h"
#include "player/team_manager.h"
#include "schema/tables/arena_rows.wire.h"
#include "schema/tables/item_rows.wire.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"

namespace game {

static const GameDataEntry<PeakManager> peakManagerEntry{"PeakManager"};
static const BattleKindEntry peakGameKind{BattleType::peak, [](BattleKind&) {}};  // only seen in replays

PeakManager::~PeakManager() {
    if (Instance == this) Instance = nullptr;
}

void PeakManager::Init() {
    using namespace NFMsg;
    Instance = this;
    messages_.Register(this, &PeakManager::OnLoadPeakAck);
    messages_.Register<LoadPeakRankAck>([this](const LoadPeakRankAck& ack) { setRanking(ack.playerList); });
    messages_.Register<QueryPeakLastRankAck>([this](const QueryPeakLastRankAck& ack) {
        lastIndex = ack.peak_index;
        setRanking(ack.playerList);
    });
    messages_.Register<PeakTopAck>([this](const PeakTopAck& ack) {
        top_ = {ack.peak_top_id, ack.peak_top_name, ack.peak_top_icon, ack.type};
    });
    messages_.Register<LoadPeakMatchAck>([](const LoadPeakMatchAck& ack) {
        if (UIManager::Instance()->IsOpen<PeakWindow>()) UIManager::Instance()->OpenWindowByParam<PeakMatchWindow>(ack);
    });
    messages_.Register<SetPeakFormationAck>([this](const SetPeakFormationAck& ack) {
        formation_.Stored() = ack.formation;
        actionFormationChange();
    });
    listenToFinalists();
    listenToPastSeasons();
}

void PeakManager::Clear() {
    season_.index = lastIndex = 0;
    formation_ = {};
    mChampionList.clear();
    messages_.UnRegisterAll();
}

// ---- the season

void PeakManager::QueryPeak() { Send(NFMsg::PeakReq{}); }
void PeakManager::QueryRank() { Send(NFMsg::QueryPeakLastRankReq{}); }

void PeakManager::OnLoadPeakAck(const NFMsg::LoadPeakAck& ack) {
    constexpr int notRunning = 3045;
    season_ = ack;
    SupportID = ack.support;
    mParnter = nullptr;
    TeamManager::Instance->SetPeakSign(ack.isSign);
    TeamManager::Instance->SetPeakCoin(ack.peak_coin);
    if (IsBetweenSeasons()) return GameNotice::ShowNotcie(notRunning);
    if (ShowsResults()) Send(NFMsg::QueryPeakRankReq{});
    formation_.Stored() = ack.formation;
    actionLoadPeak();
}

void PeakManager::setRanking(Players players) {
    mChampionList = std::move(players);
    std::ranges::stable_sort(mChampionList, {}, &NFMsg::MsgPeakPlayer::rank);
    actionLoadPeak();
}

PeakType PeakManager::NowPeakType() const {
    const std::int64_t now = GameTime::CurrentTime();
    const int ends[] = {season_.sign_start_time, season_.sign_end_time, season_.primary_time,
                        season_.knockout_time,   season_.regular_time,  season_.show_time};  // by phase
    for (const int& end : ends)
        if (now < end) return PeakType(&end - ends);
    return PeakType::None;
}

bool PeakManager::IsSign() const { return TeamManager::Instance->PeakSign() == 1; }

PartnerPtr PeakManager::PeakPartner() {
    if (mParnter) return mParnter;
    const int count = std::max(LoaderManager::Instance->GetConfigDataCount<PeakData>(), 1), turn = PeakIndex() % count;
    const auto* data = row<PeakData>(turn == 0 ? count : turn);
    if (!data) data = row<PeakData>(1);
    if (data) mParnter = PartnerInfo::NewPartnerInfo(0, data->partnerid);
    return mParnter;
}

std::vector<const RewardData*> PeakManager::GetAwardList(PeakType stage) {
    constexpr int mostAwards = 5;
    const int first = stage == PeakType::Qualify     ? 101
                      : stage == PeakType::Eliminate ? 201
                      : stage >= PeakType::Finals    ? 301
                                                     : 0;
    std::vector<const RewardData*> awards;
    for (int id = first; id < first + mostAwards; ++id) {
        const auto* award = row<PeakAwardData>(id);
        const auto* reward = award ? row<RewardData>(award->rewardID) : nullptr;
        if (!reward) break;
        awards.push_back(reward);
    }
    return awards;
}

// ---- the player's part

void PeakManager::QueryPeakMatch() { Send(NFMsg::QueryPeakMatchReq{}); }
void PeakManager::SetFormation(const std::vector<NFMsg::MsgFormationPos>& positions) {
    Send(NFMsg::SetPeakFormationReq{positions});
    formation_.Sent(positions);
}

std::optional<FormationInfo> PeakManager::GetFormation() const {
    if (!formation_->empty()) {
        FormationInfo own(*formation_);
        own.index = 1;
        return own;
    }
    if (auto saved = TeamManager::Instance->GetFormation(FormationType::peak)) return saved;
    return TeamManager::Instance->GetFormation(FormationType::arena_def_formation);
}

// ---- the finalists

void PeakManager::QuerySupport() { Send(NFMsg::QuerySupportReq{}); }
void PeakManager::SetSupport(std::int64_t playerId) {
    if (!IsUnderWay<NFMsg::SetSupportReq>()) Send(NFMsg::SetSupportReq{playerId});  // the first counts
}
void PeakManager::QuerySupportPlayer(std::int64_t playerId) { Send(NFMsg::SupportPlayerReq{playerId}); }
void PeakManager::QueryRankPlayer(std::int64_t playerId) { Send(NFMsg::PeakRankPlayerReq{playerId}); }

void PeakManager::listenToFinalists() {
    using namespace NFMsg;
    messages_.Register<LoadSupportAck>([this](const LoadSupportAck& ack) {
        SupportID = ack.support;
        actionQuerySupport(ack.playerList);
    });
    messages_.Register<SetSupportAck>([this](const SetSupportAck& ack) {
        SupportID = ack.playerId;
        actionSupport();
    });
    messages_.Register<SupportPlayerAck>(
        [this](const SupportPlayerAck& ack) { actionQuerySupportPlayer(ack.playerId, ack.partners); });
    messages_.Register<PeakRankPlayerAck>(
        [this](const PeakRankPlayerAck& ack) { actionQueryRankPlayer(ack.playerId, ack.partners); });
}

// ---- past seasons

void PeakManager::QueryPeakChampion() { Send(NFMsg::QueryPeakChampionReq{}); }
void PeakManager::QueryPeakChampionList(int id) { Send(NFMsg::PeakChampionListReq{id}); }
void PeakManager::QueryPeakHistory() { Send(NFMsg::PeakHistoryReq{}); }
void PeakManager::QueryPeakHistoryList(int index) { Send(NFMsg::QueryPeakHistoryMatchReq{index}); }

void PeakManager::listenToPastSeasons() {
    using namespace NFMsg;
    messages_.Register<PeakChampionAck>([this](const PeakChampionAck& ack) { actionQueryPeakChampion(ack.list); });
    messages_.Register<LoadPeakChampionListAck>(
        [this](const LoadPeakChampionListAck& ack) { actionQueryPeakChampionPlayer(ack); });
    messages_.Register<PeakHistoryAck>([this](const PeakHistoryAck& ack) { actionQueryPeakHistoryIndex(ack.list); });
    messages_.Register<QueryPeakHistoryMatchAck>(
        [this](const QueryPeakHistoryMatchAck& ack) { actionQueryPeakHistoryMatch(ack); });
}

}  // namespace game
