#include "schema/login.wire.h"

#include <chrono>

#include "sample/server/local_server.h"

namespace sample {
namespace {

// An account has one player, who has its number.
const Answer<NFMsg::AccountReq> login([](Session& session, const NFMsg::AccountReq& request) {
    session.account = request.idActor;
    session.send(
        NFMsg::AccountSucAck{.idAcconut = session.server.players.contains(session.account) ? session.account : 0});
});

const Answer<NFMsg::CreateUserReq> createUser([](Session& session, const NFMsg::CreateUserReq&) {
    session.server.players[session.account].id = session.account;
    session.send(NFMsg::CreateUserAck{.idAcconut = session.account});
});

const Answer<NFMsg::LoadUserReq> loadUser([](Session& session, const NFMsg::LoadUserReq&) {
    const auto player = session.server.players.find(session.account);
    if (player == session.server.players.end()) return;
    session.player = &player->second;
    Loading::all(session);
    const auto now = std::chrono::system_clock::now().time_since_epoch();
    session.send(NFMsg::LoadUserEndAck{
        .time = std::chrono::duration_cast<std::chrono::milliseconds>(now).count(),
        .wwwpath = "http://127.0.0.1:" + std::to_string(session.server.webPort()),
    });
});

const Answer<NFMsg::HeartReq> heart([](Session& session, const NFMsg::HeartReq& request) {
    session.sendText("sHeart " + std::to_string(request.idx));
});
const Answer<NFMsg::PingReq> ping([](Session& session, const NFMsg::PingReq& request) {
    session.sendText("sPing " + std::to_string(request.idx));
});

const Answer<NFMsg::CheckVersionReq> checkVersion([](Session& session, const NFMsg::CheckVersionReq&) {
    session.send(NFMsg::CheckVersionAck{});
});

}  // namespace
}  // namespace sample
