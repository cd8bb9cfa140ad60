#include "sample/server/new_day.h"
#include "schema/login.wire.h"

#include "sample/server/account/newcomer.h"
#include "sample/server/local_server.h"
#include "sample/server/veteran.h"

namespace sample {
namespace {

// An account has one player, who has its number.
bool hasPlayer(const Session& session) {
    return session.account == Veteran::id || session.server.players.contains(session.account);
}

const Answer<NFMsg::AccountReq> login([](Session& session, const NFMsg::AccountReq& request) {
    session.account = request.idActor;
    session.send(NFMsg::AccountSucAck{.idAcconut = hasPlayer(session) ? session.account : 0});
});

const Answer<NFMsg::CreateUserReq> createUser([](Session& session, const NFMsg::CreateUserReq&) {
    if (!hasPlayer(session)) makeNewcomer(session.server.player(session.account));
    session.send(NFMsg::CreateUserAck{.idAcconut = session.account});
});

const Answer<NFMsg::LoadUserReq> loadUser([](Session& session, const NFMsg::LoadUserReq&) {
    if (!hasPlayer(session)) return;
    session.player = &session.server.player(session.account);
    const std::size_t told = session.out.size();
    NewDay::beginIfDue(session);
    session.out.resize(told);  // all of it follows
    Loading::all(session);
    NFMsg::LoadUserEndAck& end = session.player->of<PlayerState>().end;
    end.time = session.clock().milliseconds();
    end.wwwpath = "http://127.0.0.1:" + std::to_string(session.server.webPort());
    session.send(end);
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
