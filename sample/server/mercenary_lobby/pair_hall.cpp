// The pairs' hall. Its rivals agree to everything.
#include "sample/server/mercenary_lobby/pair.h"
#include "sample/server/player_state.h"
#include "sample/server/rivals.h"

namespace sample {

namespace {

constexpr int hallRivals[] = {5, 8, 11};  // the last one is in a run

// The first two hall rivals can be paired with; the third is shown as taken, and formPair refuses
// it.
bool waitsInHall(std::int64_t id) { return id == rival(hallRivals[0]).id || id == rival(hallRivals[1]).id; }

void sendHall(Session& session) {
    NFMsg::PmHallAck hall;
    for (const int number : hallRivals) {
        const Rival& one = rival(number);
        hall.players.push_back(
            {.id = one.id, .name = one.name, .head = one.head, .pmstate = waitsInHall(one.id) ? 1 : 2});
    }
    session.send(hall);
}

// Both ways to a pair meet here: the player's own invitation and his yes to a rival's. Whoever
// invited starts as the vanguard. With a pair already formed, or a partner who doesn't wait in the
// hall, nothing changes, so findRival is only asked for a rival known to exist.
void formPair(Session& session, std::int64_t partner, std::int64_t inviter) {
    Pair pair(session);
    if (pair.told.id != 0 || !waitsInHall(partner)) return;
    // Without this, the rival's invitation could still arrive after the pair is formed.
    session.cancel(pair.record.waitingWork);
    const Rival& other = *findRival(partner);
    const NFMsg::UserAck& user = session.player->of<PlayerState>().user;
    // The player must come first and the partner second: the rest of the code takes them by
    // front() and back().
    pair.told = {.id = session.clock().now(),
                 .player = {{session.player->id, user.name, user.head, Pair::preparing},
                            {other.id, other.name, other.head, Pair::preparing}},
                 .xianfenger = inviter};
    session.send(pair.told);
}

void enterHall(Pair pair) {
    constexpr double secondsUntilInvited = 12;
    sendHall(pair.session);
    // He who has a partner gets the list again, but no invitation.
    if (pair.told.id != 0) return;
    pair.record.waitingWork = pair.session.later(secondsUntilInvited, [](Session& session) {
        const Rival& inviter = rival(hallRivals[1]);
        session.send(NFMsg::PmInvitationAck{inviter.id, session.player->id, inviter.name, inviter.head});
    });
}

// What the client is told depends on how far the pair has come: gave up during a run, deleted
// before one, nothing without a partner. The record is cleared last, as the messages still read
// it.
void leavePair(Pair pair) {
    if (pair.underWay())
        pair.setState(pair.told.player.front(), Pair::gaveUp);
    else if (pair.told.id != 0)
        pair.session.send(NFMsg::PmDeleteAck{.id = pair.told.id});
    pair.record = {};
}

const Answer<NFMsg::PmEnterReq> enterOrLeave([](Session& session, const auto& request) {
    // The handle is in the record that leavePair clears, so the waiting work has to be cancelled
    // first. It also keeps a second entry from queueing a second invitation.
    session.cancel(session.player->of<PairRecord>().waitingWork);
    request.enter ? enterHall(Pair(session)) : leavePair(Pair(session));
});

const Answer<NFMsg::PmInvitationReq> invitePartner([](Session& session, const auto& request) {
    formPair(session, request.targter, session.player->id);
});

const Answer<NFMsg::PmInvitationResultReq> answerInvitation([](Session& session, const auto& request) {
    // The rival who invited is both partner and inviter, so he becomes the vanguard. A refusal
    // needs no answer.
    if (request.result) formPair(session, request.invter, request.invter);
});

const Answer<NFMsg::PmStartReplaceReq> swapRoles([](Session& session, const auto&) {
    Pair pair(session);
    if (pair.told.id == 0 || pair.underWay()) return;
    // A start already counting down is called off, and the player has to say ready again.
    session.cancel(pair.record.waitingWork);
    const std::int64_t before = pair.told.xianfenger;
    pair.told.xianfenger = pair.told.player.at(pair.playerIsVanguard() ? 1 : 0).id;
    session.send(NFMsg::PmStartReplaceAck{session.player->id, pair.told.xianfenger, before});
});

const Answer<NFMsg::PmStartReadyReq> readyForRun([](Session& session, const auto&) {
    Pair pair(session);
    if (pair.told.id == 0 || pair.underWay()) return;
    for (const NFMsg::PmBattlePlayer& player : pair.told.player) session.send(NFMsg::PmStartReadyAck{player.id, 1});
    // Ready said twice restarts the three seconds. Two waiting starts would call beginLevel twice
    // and skip the first level.
    session.cancel(pair.record.waitingWork);
    pair.record.waitingWork = session.later(3, [](Session& session) { Pair(session).beginLevel(); });
});

const PairAnswer<NFMsg::PmTextReq> pairLine([](Pair& pair, const NFMsg::PmTextReq& request) {
    pair.session.send(NFMsg::PmTextAck{pair.told.id, pair.session.player->id, request.text});
    pair.partnerSays("Right with you!");
});

const Loading pairAtSignIn([](Session& session) {
    const PairRecord& record = session.player->of<PairRecord>();
    if (record.told.id == 0) return;
    sendHall(session);
    session.send(record.told);
    session.send(NFMsg::PmLoadAbilityAck{record.abilities});
    session.send(NFMsg::PmLoadSkillAck{record.skills});
    session.send(NFMsg::PmLoadItemAck{});
    session.send(NFMsg::PmLoadEquipAck{record.equips});
});

}  // namespace

void Pair::setState(NFMsg::PmBattlePlayer& player, int state) {
    player.state = state;
    session.send(NFMsg::PmBattlePlayerStateAck{player.id, state});
}

void Pair::partnerSays(const std::string& line) {
    session.send(NFMsg::PmTextAck{told.id, told.player.back().id, line});
}

}  // namespace sample
