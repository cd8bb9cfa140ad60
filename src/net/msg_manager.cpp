#include "net/msg_manager.h"

#include <algorithm>
#include <charconv>

#include "core/game_time.h"
#include "core/generator_type.h"
#include "core/session.h"
#include "net/msg_mgr.h"
#include "net/network_manager.h"

namespace game {
namespace {

const GameDataEntry<MsgManager> entry{"MsgManager"};

// The number of a heartbeat or ping, as plain text. What is no number counts as 0, which stands for no
// request that must arrive.
int plainNumber(std::string_view payload) {
    int number = 0;
    std::from_chars(payload.data(), payload.data() + payload.size(), number);
    return number;
}

}  // namespace

void MsgManager::Init() {
    Instance = this;
    MsgMgr& messages = MsgMgr::Instance();
    messages.RegisterMsgHandler(this, &MsgManager::OnAccountSucAckBack);
    messages.RegisterMsgHandler<NFMsg::AccountFailAck>(
        [this](const NFMsg::AccountFailAck& ack) { actionAccountFail(ack); });
    messages.RegisterMsgHandler(this, &MsgManager::OnCreateUserAck);
    messages.RegisterMsgHandler(this, &MsgManager::OnLoadUserEndAck);
    messages.RegisterMsgHandler<NFMsg::HeartAck>(
        [this](std::string_view payload) { mAckHearCount = std::max(mAckHearCount, plainNumber(payload)); });
    messages.RegisterMsgHandler<NFMsg::PingAck>(
        [](std::string_view payload) { NetworkManager::Instance().OnPingBack(plainNumber(payload)); });
    mEventListener.RegisterEvent(GeneratorType::ReConnectBegin, [this] { bRecconnect = true; });
    NetworkManager::Instance().ForgetImportent();
}

void MsgManager::Clear() {
    CountReset();
    MsgMgr::Instance()
        .UnregisterMsgHandler<NFMsg::AccountSucAck, NFMsg::AccountFailAck, NFMsg::CreateUserAck, NFMsg::LoadUserEndAck,
                              NFMsg::HeartAck, NFMsg::PingAck>();
    mEventListener.UnRegisterAll();
}

void MsgManager::SendHeart() {
    constexpr int mostUnanswered = 3;
    if (mAckHearCount + mostUnanswered < mReqHearCount)
        NetworkManager::Instance().DisconnectToServer();
    else
        NetworkManager::Instance().SendMsgToServer(NFMsg::HeartReq{.idx = ++mReqHearCount});
}

void MsgManager::OnAccountSucAckBack(const NFMsg::AccountSucAck& ack) {
    Session::accountPlayerID = ack.idAcconut;
    EventGenerator::FireEvent(GeneratorType::LoginSuccess, ack);
    if (ack.idAcconut != 0)
        loadUser(ack.idAcconut);
    else
        NetworkManager::Instance().SendMsgToServer(NFMsg::CreateUserReq{.idAcconut = ack.idAcconut});
}

void MsgManager::OnCreateUserAck(const NFMsg::CreateUserAck& ack) { loadUser(ack.idAcconut); }

void MsgManager::loadUser(std::int64_t playerId) {
    actionPlayerId(playerId);
    NetworkManager::Instance().SendMsgToServer(NFMsg::LoadUserReq{.idAcconut = playerId, .reconnectFlg = bRecconnect});
}

void MsgManager::OnLoadUserEndAck(const NFMsg::LoadUserEndAck& ack) {
    GameTime::SetCurrentServerTime(ack.time);
    Session::centerIp = ack.wwwpath;
    ++Session::signIns;
    const bool reconnected = std::exchange(bRecconnect, false);
    actionLoadUserEnd(ack, reconnected);
    if (reconnected) NetworkManager::Instance().ResendImportentQueue();
    EventGenerator::FireEvent(reconnected ? GeneratorType::ReConnectEnd : GeneratorType::FirstConnectEnd);
}

}  // namespace game
