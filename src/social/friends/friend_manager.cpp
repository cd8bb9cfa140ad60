#include "social/friends/friend_manager.h"

#include <algorithm>

#include "net/network_manager.h"
#include "player/city_event.h"
#include "player/team_manager.h"
#include "schema/tables/client_rows.wire.h"
#include "social/chat/chat_service.h"
#include "social/friends/card_exchange.h"
#include "social/friends/friend_battles.h"
#include "social/friends/help_heroes.h"
#include "social/mentor/teach_manager.h"
#include "ui/notice/game_notice.h"

namespace game {
namespace {

const GameDataEntry<FriendManager> friendManagerEntry{"FriendManager"};

std::vector<FriendPtr> withDetails(const OrderedMap<std::int64_t, FriendPtr>& players) {
    std::vector<FriendPtr> all;
    for (const auto& [id, player] : players)
        if (player) all.push_back(player);
    return all;
}

bool collects(FriendVP type) { return type == FriendVP::reciveSingle || type == FriendVP::reciveMulti; }

}  // namespace

FriendManager::FriendManager()
    : chats(std::make_unique<ChatService>(*this)),
      battles(std::make_unique<FriendBattles>()),
      exchange(std::make_unique<CardExchange>()),
      help(std::make_unique<HelpHeroes>()),
      parts_{chats.get(), battles.get(), exchange.get(), help.get()} {}

FriendManager::~FriendManager() {
    if (Instance == this) Instance = nullptr;
}

void FriendManager::Init() {
    using Self = FriendManager;
    Instance = this;
    messages_.Register(this, &Self::OnLoadFriendAck, &Self::OnLoadFriendIdAck, &Self::OnLoadApplyFriendAck,
                       &Self::OnFriendInviteAck, &Self::OnFriendAck, &Self::OnFriendDelAck, &Self::OnFriendAddAck,
                       &Self::OnFriendWatchAck, &Self::OnFriendTuiJianAck, &Self::OnQueryFriendByNameAck,
                       &Self::OnLoadVpAck, &Self::OnLoadReciveVpAck, &Self::OnFriendOnlineAck);
    for (IGameData* part : parts_) part->Init();
}

void FriendManager::Clear() {
    for (IGameData* part : parts_) part->Clear();
    messages_.UnRegisterAll();
    mDicFriends.clear();
    mDicApplyFriends.clear();
    FriendAddList.clear();
}

// ---- friends

void FriendManager::QueryFriend() { Send(NFMsg::QueryFriendReq{}); }
void FriendManager::SendFriendDelReq(std::int64_t id) { Send(NFMsg::FriendDelReq{.id = id}); }
void FriendManager::SendInviteFriendMsgReq(std::int64_t id) { Send(NFMsg::FriendWatchReq{.id = id}); }

FriendPtr FriendManager::GetFriendOrMentor(std::int64_t id) const {
    const FriendPtr found = GetFriend(id);
    return found ? found : TeachManager::Instance->FindTeacher(id);
}

std::vector<FriendPtr> FriendManager::getSortFriendList() const {
    std::vector<FriendPtr> all = withDetails(mDicFriends);
    std::ranges::stable_sort(all, std::greater(), [](const FriendPtr& one) {
        return std::pair(!one->isOnTime(), one->isOnTime() ? one->msg.time : one->Level());
    });
    return all;
}

void FriendManager::OnLoadFriendAck(const NFMsg::LoadFriendAck& ack) {
    mDicFriends.clear();
    for (const NFMsg::MsgFriend& one : ack.friends) mDicFriends[one.id] = std::make_shared<FriendInfo>(one);
    NowLoadVPCount = ack.vpLoadCount;
    checkGiftDot();
    actionNowVP(ack.vpCount, ack.vpLoadCount);
    actionFriendQuery();
}

void FriendManager::OnLoadFriendIdAck(const NFMsg::LoadFriendIdAck& ack) {
    for (const std::int64_t id : ack.id)
        if (!ContainFriend(id)) mDicFriends[id] = nullptr;
}

void FriendManager::OnFriendAck(const NFMsg::FriendAck& ack) {
    if (!ContainFriend(ack.friend_->id)) mDicFriends[ack.friend_->id] = std::make_shared<FriendInfo>(*ack.friend_);
    actionFriendUpdate();
}

void FriendManager::OnFriendDelAck(const NFMsg::FriendDelAck& ack) {
    mDicFriends.erase(ack.id);
    checkGiftDot();
    chats->ForgetPrivateChat(ack.id);
    actionFriendUpdate();
    actionDelFriend();
}

void FriendManager::OnFriendWatchAck(const NFMsg::FriendWatchAck& ack) {
    FriendPtr player = ContainFriend(ack.id) ? GetFriend(ack.id) : GetApplyFriend(ack.id);
    if (!player && !ContainFriend(ack.id)) return TeachManager::Instance->SetMentorMsg(ack);
    if (!player) player = std::make_shared<FriendInfo>(NFMsg::MsgFriend{.id = ack.id});
    player->figures = ack;
    actionGetFriendMsg(player);
}

// ---- the player applies

bool FriendManager::SendFriendInviteReq(std::int64_t id) {
    constexpr int friendsAlready = 1024, nobody = 1014, oneself = 3076;
    const int refusal = GetFriend(id)                     ? friendsAlready
                        : id == 0                         ? nobody
                        : id == TeamManager::Instance->id ? oneself
                                                          : 0;
    if (refusal)
        GameNotice::ShowNotcie(refusal);
    else
        SendFriendInviteReq(std::vector{id});
    return !refusal;
}

void FriendManager::SendFriendInviteReq(const std::vector<std::int64_t>& ids) {
    Send(NFMsg::FriendInviteReq{.id = ids});
    FriendAddList.insert(ids.begin(), ids.end());
}

void FriendManager::QueryFriendTuiJian() { Send(NFMsg::QueryTuiJianFriendReq{.type = 1}); }
void FriendManager::SendFriendTuiJianChange() { Send(NFMsg::QueryTuiJianFriendReq{.type = 2}); }
void FriendManager::QueryFriendByName(const std::string& name) { Send(NFMsg::QueryFriendByNameReq{.name = name}); }

// ---- others apply

void FriendManager::QueryApplyFriend() { Send(NFMsg::QueryApplyFriendReq{}); }
std::vector<FriendPtr> FriendManager::getSortApplyFriendList() const { return withDetails(mDicApplyFriends); }

void FriendManager::SendFriendAddReq(std::int64_t id, ApplyAnswer answer) {
    Send(NFMsg::FriendAddReq{.id = id, .type = int(answer)});
    if (answer != ApplyAnswer::refuseAll) return;
    mDicApplyFriends.clear();
    actionInvidFriendUpdate();
}

void FriendManager::RemoveFriendgAdd(std::int64_t id) {
    if (mDicApplyFriends.erase(id)) actionInvidFriendUpdate();
}

void FriendManager::OnLoadApplyFriendAck(const NFMsg::LoadApplyFriendAck& ack) {
    mDicApplyFriends.clear();
    for (const NFMsg::MsgFriend& one : ack.friends) mDicApplyFriends[one.id] = std::make_shared<FriendInfo>(one);
    actionInvidFriendUpdate();
}

void FriendManager::OnFriendInviteAck(const NFMsg::FriendInviteAck& ack) {
    if (!GetApplyFriend(ack.friend_->id)) {
        mDicApplyFriends[ack.friend_->id] = std::make_shared<FriendInfo>(*ack.friend_);
        TeamManager::Instance->OperaNewMsg(CityEventType::FriendApply, true);
    }
    actionInvidFriendUpdate();
}

// ---- stamina

bool FriendManager::mayCollect() const { return NowLoadVPCount < GameParamData::Instance.friendVPMax; }

// Until the list has come, the server's word counts.
void FriendManager::checkGiftDot() const {
    if (std::ranges::none_of(mDicFriends, [](const auto& one) { return one.second == nullptr; }))
        TeamManager::Instance->OperaNewMsg(CityEventType::FriendChat, mayCollect() && ShowAllRecive());
}

bool FriendManager::ShowAllSend() const {
    return std::ranges::any_of(withDetails(mDicFriends), [](const FriendPtr& one) { return !one->msg.isSend; });
}

bool FriendManager::ShowAllRecive() const {
    return std::ranges::any_of(withDetails(mDicFriends), [](const FriendPtr& one) { return one->msg.isRece; });
}

void FriendManager::SendFriendVp(std::int64_t id, FriendVP type) {
    constexpr int allCollected = 71;
    if (collects(type) && !mayCollect()) return GameNotice::ShowNotcie(allCollected);
    Send(NFMsg::SendVpReq{.id = id, .type = int(type)});
}

void FriendManager::OnLoadVpAck(const NFMsg::LoadVpAck& ack) {
    for (const std::int64_t id : ack.id) {
        const FriendPtr one = GetFriend(id);
        if (!one) continue;
        if (collects(FriendVP(ack.type))) {
            one->msg.isRece = false;
        } else {
            one->msg.isSend = true;
        }
    }
    NowLoadVPCount = ack.vpLoadCount;
    checkGiftDot();
    actionNowVP(ack.vpCount, ack.vpLoadCount);
    actionSendVpUpdate();
}

void FriendManager::OnLoadReciveVpAck(const NFMsg::LoadReciveVpAck& ack) {
    if (const FriendPtr one = GetFriend(ack.id)) {
        one->msg.isRece = true;
        checkGiftDot();
    }
    actionSendVpUpdate();
}

}  // namespace game
