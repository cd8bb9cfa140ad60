#include "modes/legend/legend_contest_manager.h"

#include <algorithm>

#include "account/web_loader.h"
#include "engine/base/log.h"
#include "kit/heroes/team_view.h"
#include "model/item/item_info.h"
#include "model/item/reward_info.h"
#include "model/rows.h"
#include "modes/legend/challenge/legend_challenge_window.h"
#include "net/network_manager.h"
#include "player/city_event.h"
#include "player/team_manager.h"
#include "schema/tables/contest_rows.wire.h"
#include "ui/await_answer.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "wire/number.h"

namespace game {

static const GameDataEntry<LegendContestManager> legendEntry{"LegendContestManager"};

static LegendFormations formationsByNumber(const std::vector<NFMsg::MsgLegendWarPosFormation>& list) {
    LegendFormations formations;
    for (const NFMsg::MsgLegendWarPosFormation& one : list)
        if (one.index >= 1 && one.index <= Legend::teams)
            formations[std::size_t(one.index - 1)] = one.formation;
        else
            engine::error("a Legend contest formation has the number ", one.index);
    return formations;
}

LegendContestManager::~LegendContestManager() {
    if (Instance == this) Instance = nullptr;
}

void LegendContestManager::Init() {
    using Self = LegendContestManager;
    Instance = this;
    signedIn_ = std::make_shared<int>();
    messages_.Register(this, &Self::AckLegendContest, &Self::AckRefresh, &Self::AckPlayerFormation,
                       &Self::AckChangeFormationOrder, &Self::AckChallenge, &Self::AckSaveFormation,
                       &Self::AckLegendCheckDefFormation, &Self::AckLegendWarCombat, &Self::AckLegendWarCombatResult,
                       &Self::AckQueryLegendFinalGroup, &Self::AckLegendFinalBet, &Self::AckLegendContestFinal,
                       &Self::AckQueryLegendFinalGroupHistory, &Self::AckQueryLegendBetGroups);
}

// The next sign-in has a manager of its own.
void LegendContestManager::Clear() {
    messages_.UnRegisterAll();
    signedIn_.reset();
}

// ---- the player's standing

void LegendContestManager::QueryLegendContest() { Send(NFMsg::QueryLegendWarReq{}); }

void LegendContestManager::AckLegendContest(const NFMsg::QueryLegendWarAck& ack) {
    FreeRefreshTimes = ack.refresh_count;
    PaidRefreshTimes = ack.paid_refresh_count;
    ChallengeTimes = ack.combat_count;
    Point = ack.score;
    Rank = ack.rank;
    CurPartnerLimit = ack.curLimit;
    IsFinal = false;
    IsCombating = ack.isFinal;
    players_ = ack.teams;
    teams_.Stored().defence = formationsByNumber(ack.def_list);
    LegendFormations& attack = teams_.Stored().attack;
    for (std::size_t i = 0; i < attack.size(); ++i)
        attack[i] = i < ack.atk_list.size() ? ack.atk_list[i].formation : Positions();
    pushDot();
    OnRefreshCombat();
}

void LegendContestManager::AckLegendContestFinal(const NFMsg::QueryLegendWarFinalAck& ack) {
    Point = ack.score;
    Rank = ack.rank;
    IsFinal = true;
    CurPartnerLimit = ack.curLimit;
    MyGroupNum = ack.myGroup / 100;
    Session = ack.session;
    ShowBetDot = ack.show_bet_dot;
    NextRoundTime = ack.nextRoundTime;
    teams_.Stored() = {.defence = formationsByNumber(ack.def_list)};
    pushDot();
    OnRefreshCombat();
}

void LegendContestManager::AckLegendCheckDefFormation(const NFMsg::LegendCheckDefFormationAck& ack) {
    CurPartnerLimit = ack.curLimit;
    OnDefNotSet();
}

bool LegendContestManager::ShowDot() const {
    return IsFinal ? ShowBetDot : IsDefenceShort() || ChallengeTimes < LegendParamData::Instance.challengeCount;
}

void LegendContestManager::pushDot() const {
    TeamManager::Instance->OperaNewMsg(CityEventType::LegendContest, ShowDot());
}

// ---- opponents

std::vector<LegendPlayer> LegendContestManager::GetPlayers() const {
    std::vector<LegendPlayer> players = players_;
    std::ranges::stable_sort(players, {}, &LegendPlayer::rank);
    return players;
}

const LegendPlayer* LegendContestManager::GetPlayer(std::int64_t id) const {
    const auto found = std::ranges::find(players_, id, &LegendPlayer::id);
    return found == players_.end() ? nullptr : &*found;
}

void LegendContestManager::ReqRefresh() {
    constexpr int noRefreshesLeft = 3019, notEnoughMoney = 3199;
    const LegendParamData& limits = LegendParamData::Instance;
    if (FreeRefreshTimes >= limits.freeRefreshCount) {
        if (PaidRefreshTimes >= limits.paidRefreshCount) return GameNotice::ShowNotcie(noRefreshesLeft);
        if (TeamManager::Instance->Money() < GetCurRefreshCost()) return GameNotice::ShowNotcie(notEnoughMoney);
    }
    Send(NFMsg::LegendWarRefreshReq{});
}

int LegendContestManager::GetCurRefreshCost() const {
    const auto prices = split(LegendParamData::Instance.paidRefreshPrice, ',');
    const auto next = std::size_t(std::max(PaidRefreshTimes, 0));
    int cost = 0;
    if (!prices.empty() && wire::readNumber(prices[std::min(next, prices.size() - 1)], cost)) return cost;
    engine::error("ERROR: paid refresh cost is not number(int)");
    return 0;
}

void LegendContestManager::AckRefresh(const NFMsg::LegendWarRefreshAck& ack) {
    FreeRefreshTimes = ack.refresh_count;
    PaidRefreshTimes = ack.paid_refresh_count;
    players_ = ack.teams;
    OnRefreshPlayers();
}

void LegendContestManager::ReqPlayerFormation(std::int64_t id) {
    if (IsFinal) return;
    if (!GetPlayerPartners(id, 1).empty()) return OnRefreshPlayerFormation();
    Send(NFMsg::LegendWarFormationQueryReq{.pid = id});
}

void LegendContestManager::AckPlayerFormation(const NFMsg::LegendWarFormationQueryAck& ack) {
    std::map<int, Team>& teams = dicPlayerFormations[ack.pid];
    teams.clear();
    for (const NFMsg::MsgLegendWarFormation& team : ack.teams) teams[team.idx] = team.partners;
    OnRefreshPlayerFormation();
}

LegendContestManager::Team LegendContestManager::GetPlayerPartners(std::int64_t id, int index) const {
    const auto player = dicPlayerFormations.find(id);
    return player != dicPlayerFormations.end() && player->second.contains(index) ? player->second.at(index) : Team();
}

// ---- the player's teams

LegendContestManager::Team LegendContestManager::GetMyMsgPartners(const Positions& positions) {
    Team team;
    for (const NFMsg::MsgFormationPos& place : positions) {
        const PartnerPtr hero = TeamManager::Instance->GetPartner(place.partnerid);
        team.push_back(hero ? AsTeamMember(*hero) : NFMsg::MsgFormationPartner{});
    }
    return team;
}

bool LegendContestManager::IsDefenceShort() const {
    return std::ranges::any_of(teams_->defence,
                               [this](const Positions& team) { return std::ssize(team) < CurPartnerLimit; });
}

bool LegendContestManager::save(bool isDef, const LegendFormations& formations) {
    constexpr int tooManyHeroes = 3198, teamIsEmpty = 3353;
    NFMsg::LegendWarFormationSaveReq request{.isDef = isDef};
    int lastEmpty = 0;
    for (int number = 1; const Positions& team : formations) {
        if (std::ssize(team) > CurPartnerLimit) {
            GameNotice::ShowNotcie(tooManyHeroes);
            return false;
        }
        if (team.empty()) lastEmpty = number;
        request.formations.push_back({.index = number++, .formation = team});
    }
    if (lastEmpty != 0) {
        GameNotice::ShowNotcie(teamIsEmpty, lastEmpty);
        return false;
    }
    challenged_.reset();
    Send(request);
    Teams saved = *teams_;
    saved.Of(saved.defenceSaved = isDef) = formations;
    teams_.Sent(std::move(saved));
    return true;
}

void LegendContestManager::ReqSaveFormation(std::int64_t pid, const LegendFormations& formations) {
    if (!save(pid == 0, formations) || pid == 0) return;
    const LegendPlayer* opponent = GetPlayer(pid);
    challenged_ = opponent ? *opponent : LegendPlayer{.id = pid};
}

bool LegendContestManager::ReqSaveFormationOrder(bool isDef, const LegendFormations& formations) {
    return save(isDef, formations);
}

void LegendContestManager::AckSaveFormation(const NFMsg::LegendWarFormationSaveAck&) {
    if (!teams_.Accept()) return engine::error("Legend contest formations were stored that nobody has saved");
    const bool isDef = teams_.Stored().defenceSaved;
    pushDot();
    OnFormationInfoUpdate(isDef);
}

void LegendContestManager::ReqChangeFormationOrder(bool isDef, const std::vector<int>& newIndexes) {
    if (newIndexes.size() < Legend::teams) return;
    Send(NFMsg::LegendWarOrderReq{.isDef = isDef, .i1 = newIndexes[0], .i2 = newIndexes[1], .i3 = newIndexes[2]});
}

void LegendContestManager::AckChangeFormationOrder(const NFMsg::LegendWarOrderAck& ack) {
    teams_.Stored().Of(ack.isDef) = formationsByNumber(ack.formation);
    OnFormationInfoUpdate(ack.isDef);
}

// ---- the challenge

int LegendContestManager::WinGetJJJF() {
    const RewardPtr reward = RewardInfo::NewRewardInfo(LegendParamData::Instance.winReward);
    const std::vector<ItemInfoPtr> items = reward ? reward->GetAwardItems() : std::vector<ItemInfoPtr>();
    return items.size() > 1 ? items[1]->Count() : 0;
}

void LegendContestManager::Challenge() {
    const LegendPlayer opponent = std::exchange(challenged_, std::nullopt).value_or(LegendPlayer{});
    AwaitAnswer(OnChallengeBegins,
                [opponent] { UIManager::Instance()->OpenWindowByParam<LegendChallengeWindow>(opponent); });
    Send(NFMsg::LegendWarChallengeReq{.id = opponent.id});
}

void LegendContestManager::AckChallenge(const NFMsg::LegendWarChallengeAck&) { OnChallengeBegins(); }

void LegendContestManager::AckLegendWarCombat(const NFMsg::LegendWarCombatAck& ack) { OnCombatRoundEnd(ack.iswin); }

void LegendContestManager::AckLegendWarCombatResult(const NFMsg::LegendWarCombatResultAck& ack) {
    if (Point == 0 && Rank == 0) return;  // the contest hasn't been asked for
    const LegendResult result{ack, std::exchange(Rank, ack.rank), std::exchange(Point, ack.point)};
    IsCombating = false;
    ChallengeTimes = std::min(LegendParamData::Instance.challengeCount, ChallengeTimes + 1);
    pushDot();
    OnCombatResult(result);
}

// ---- the finals

std::vector<RewardPtr> LegendContestManager::GetMyGroupReward() const {
    constexpr int lastOwnRewards = 4;  // all later groups share them
    std::vector<RewardPtr> rewards;
    if (MyGroupNum <= 0) return rewards;
    int id = std::min(MyGroupNum, lastOwnRewards) * 100;
    while (const auto* place = row<LegendFinalRewardData>(++id))
        rewards.push_back(RewardInfo::NewRewardInfo(place->rewardID));
    return rewards;
}

void LegendContestManager::ReqQueryLegendFinalGroup(int gIndex) {
    Send(NFMsg::QueryLegendFinalGroupReq{.gIndex = gIndex});
}

void LegendContestManager::AckQueryLegendFinalGroup(const NFMsg::QueryLegendFinalGroupAck& ack) {
    std::ranges::stable_sort(dicGroups[ack.groupIndex] = ack.groups, {}, &NFMsg::MsgLegendFinalGroup::index);
    OnQueryFinalGroup(ack.groupIndex);
}

std::vector<NFMsg::MsgLegendFinalGroup> LegendContestManager::GetFinalGroups(int index) const {
    return dicGroups.contains(index) ? dicGroups.at(index) : std::vector<NFMsg::MsgLegendFinalGroup>();
}

void LegendContestManager::ReqQueryLegendFinalGroupHistory(const std::string& vidID) {
    const auto tell = [this, signedIn = std::weak_ptr(signedIn_)](WWWFormResult result, const engine::HttpRequest&,
                                                                  const std::string& reply) {
        if (result != WWWFormResult::success || signedIn.expired()) return;
        for (const LegendSeries& match : Legend::MatchesOfReply(reply)) OnQueryFinalVSGroupHistory(match);
    };
    // The service spells its first field so.
    WebLoader::Instance->DownLoadPlatform("xq7/xq7_legend_war_final.php?", 0,
                                          {{"accout", std::to_string(TeamManager::Instance->id)}, {"record", vidID}},
                                          tell);
}

void LegendContestManager::AckQueryLegendFinalGroupHistory(const NFMsg::QueryLegendFinalGroupHistoryAck& ack) {
    OnQueryFinalVSGroupHistory(LegendSeries{
        {.myicon = ack.iconP1, .myname = ack.nameP1, .othericon = ack.iconP2, .othername = ack.nameP2, .isAtker = 1},
        Legend::GetDatas(ack.datas, true)});
}

// ---- bets

void LegendContestManager::QueryLegendBetGroups() { Send(NFMsg::QueryLegendBetGroupsReq{}); }

void LegendContestManager::AckQueryLegendBetGroups(const NFMsg::QueryLegendBetGroupsAck& ack) {
    betGroups = ack.groups;
    OnQueryBetGroups();
}

void LegendContestManager::ReqLegendFinalBet(std::int64_t playerID) {
    Send(NFMsg::LegendFinalBetReq{.pid = playerID});
    bet_.Sent(playerID);
}

void LegendContestManager::AckLegendFinalBet(const NFMsg::LegendFinalBetAck& ack) {
    constexpr int tooLate = 1, secondBet = 2, bettingIsClosed = 3354, hasBetAlready = 3355;
    if (ack.fail_code == tooLate) return GameNotice::ShowNotcie(bettingIsClosed);
    if (ack.fail_code == secondBet) return GameNotice::ShowNotcie(hasBetAlready);
    if (!bet_.Accept()) return engine::error("a Legend contest bet was taken that nobody has placed");
    const std::int64_t player = bet_.Stored();

    ShowBetDot = false;
    for (NFMsg::MsgLegendBetGroup& match : betGroups) {
        if (match.idP1 == player || match.idP2 == player) {
            match.state = match.idP1 == player ? betOnFirst : betOnSecond;
            ++(match.idP1 == player ? match.supportP1 : match.supportP2);
        }
        ShowBetDot |= Legend::GetBetState(match.state) == betOpen;
    }
    pushDot();
    OnBetted(player);
}

}  // namespace game
