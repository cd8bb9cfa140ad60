#include "player/player_services.h"

#include <algorithm>
#include <limits>

#include "core/game_setting.h"
#include "core/new_day.h"
#include "doors/tutorial.h"
#include "model/hero/partner_info.h"
#include "net/network_manager.h"
#include "player/bits.h"
#include "player/prizes.h"
#include "player/team_manager.h"
#include "schema/gifts.wire.h"
#include "schema/hero.wire.h"
#include "schema/login.wire.h"
#include "schema/player.wire.h"
#include "schema/tables/contract_rows.wire.h"
#include "schema/tavern.wire.h"
#include "ui/notice/pop_queue.h"

namespace game {

void PlayerServices::Init() {
    messages_.Register(this, &PlayerServices::OnUpvotePlayerAck, &PlayerServices::OnUpvoteAck,
                       &PlayerServices::OnAnniversaryGameAck, &PlayerServices::OnBindGamesAck,
                       &PlayerServices::OnCheckVersionAck, &PlayerServices::AckReceivePartnerGrowReward,
                       &PlayerServices::OnNameCardPartnerAck);
    events_.RegisterEvent(newServerDay, [this] { mListUpvotePlayer.clear(); });
}
void PlayerServices::Clear() {
    events_.UnRegisterAll();
    messages_.UnRegisterAll();
    mListUpvotePlayer.clear();
}

// ---- upvotes

bool PlayerServices::HasUpvote(std::int64_t player) const { return std::ranges::count(mListUpvotePlayer, player) > 0; }
void PlayerServices::UpvotePlayer(std::int64_t player) {
    constexpr int aDay = 3;
    if (HasUpvote(player)) return;
    if (Upvote() >= aDay) return GameNotice::ShowNotcie(3313);
    Send(NFMsg::UpvoteReq{.player = player});
}
void PlayerServices::OnUpvotePlayerAck(const NFMsg::UpvotePlayerAck& ack) { mListUpvotePlayer = ack.playerid; }
void PlayerServices::OnUpvoteAck(const NFMsg::UpvoteAck& ack) {
    if (!HasUpvote(ack.playerid)) mListUpvotePlayer.push_back(ack.playerid);
    actionPlayerUpvote(ack.playerid, ack.upvote_count);
}

// ---- partner games

void PlayerServices::BindGames(const RecommendData& game, int playerId, int serverId) {
    constexpr int hasServers = 3, alreadyBound = 3370, wrongId = 16;
    if (team.IsGameBind(game.bindFlag)) return GameNotice::ShowNotcie(alreadyBound);
    const std::int64_t id = game.bindFlag == hasServers ? serverId + std::int64_t(playerId) * 10000 : playerId;
    if (id > std::numeric_limits<int>::max()) return GameNotice::ShowNotcie(wrongId);  // it would name somebody else
    const bool ios = GameSetting::GAME_PLATFORM == GamePlatform::AppSrore;
    Send(NFMsg::BindGamesReq{.config = game.id, .gameid = int(id), .platform = ios ? 0 : 1});
}
void PlayerServices::OnBindGamesAck(const NFMsg::BindGamesAck& ack) {
    if (ack.bind_res >= 0 && ack.bind_res <= 3) GameNotice::ShowNotcie(3369 + ack.bind_res);
}
void PlayerServices::AnniversaryGame() { Send(NFMsg::AnniversaryGameReq{}); }
void PlayerServices::OnAnniversaryGameAck(const NFMsg::AnniversaryGameAck& ack) { ShowPrize(ack.items); }

// ---- figures of the city

bool PlayerServices::HasNpcFlag(int npc) const { return HasBit(team.GetTeamAttribute(AttributeName::npc_flag), npc); }
bool PlayerServices::HasNpcRewardFlag(int npc) const {
    return HasBit(team.GetTeamAttribute(AttributeName::npc_reward), npc);
}
bool PlayerServices::NpcReward(int npc) {
    const double now = GameTime::Time();
    if (npc_time > 0 && now - npc_time < 0.5f) return false;
    npc_time = now;
    Send(NFMsg::NpcRewardReq{.config = npc});
    return true;
}

// ---- growth of heroes

// How the server numbers these rewards.
static int firstIndex(PartnerGrowRewardPageType type) { return type == PartnerGrowRewardPageType::level ? 1 : 2; }

void PlayerServices::ReqReceivePartnerGrowReward(std::int64_t partner, int index, PartnerGrowRewardPageType type) {
    Send(NFMsg::ReceivePartnerGrowRewardReq{
        .rewardType = int(type), .partnerid = partner, .index = index + firstIndex(type)});
}
void PlayerServices::AckReceivePartnerGrowReward(const NFMsg::ReceivePartnerGrowRewardAck& ack) {
    const auto type = PartnerGrowRewardPageType(ack.rewardType);
    const bool known = type == PartnerGrowRewardPageType::level || type == PartnerGrowRewardPageType::star;
    if (known) {
        auto& states = type == PartnerGrowRewardPageType::level ? team.dicReceiveLvStates : team.dicReceiveStarStates;
        if (const auto state = states.find(ack.partnerid); state != states.end()) state->second = ack.adoptStates;
    }
    if (const PartnerPtr hero = team.GetPartner(ack.partnerid)) hero->UpdateRewardStates(ack);
    team.onGrowRewardUpdated();
    onShowGrowReward(ack.partnerid, type, known ? ack.index - firstIndex(type) : 0);
}

// ---- the rest

void PlayerServices::PubChange(bool on) { Send(NFMsg::PubChangeRep{.ischange = on}); }
void PlayerServices::OnNameCardPartnerAck(const NFMsg::NameCardPartnerAck&) { actionNameCardPartner(); }
void PlayerServices::OnCheckVersionAck(const NFMsg::CheckVersionAck& ack) {
    version_flag = ack.flag;
    actionCheckVersion();
}

void PlayerServices::afterSign(const Next& next) {
    const bool month = team.MonthCard() > 0 && !team.MonthCardFlag();
    const bool season = team.SeasonCard() > 0 && !team.SeasonCardFlag();
    const bool reward = (month || season) && actionCardReward;
    // New events come after the shop; without them the shop lies above what comes next.
    const bool first = reward && team.HasNewEvent();
    if (!first) next();
    if (reward) actionCardReward(first ? next : Next([] {}));
}
void PlayerServices::CheckBoardAndSign() {
    if (!Door::IsTutorialEnd(30) || !Door::IsTutorialEnd(121)) return;
    if (!team.SignFlag())
        GameNotice::ShowPopShowWnd(PopShowType::Sign, AfterSign([this](const Next& next) { afterSign(next); }));
    if (version_flag > 0) GameNotice::ShowPopShowWnd(PopShowType::VersionGiftPage, 0);
}

}  // namespace game
