// Mentors and apprentices. Every rival agrees at once, and returns every gift.
#include "sample/server/battle/battles.h"
#include "sample/server/social/cards.h"
#include "sample/server/stock.h"
#include "schema/mentor.wire.h"
#include "schema/tables/client_rows.wire.h"

namespace sample {
namespace {

struct Mentors {
    std::map<std::int64_t, NFMsg::MsgMentor> relations;
    int collected = 0;
    int firstSuggested = 0;  // among those who suit the player
};

Mentors& mentorsOf(Session& session) { return session.player->of<Mentors>(); }
const game::GameParamData& gameParams() { return rows<game::GameParamData>().front(); }

void sendRelations(Session& session) {
    NFMsg::LoadTeacherAck ack{.vpCount = mentorsOf(session).collected};
    for (const auto& [id, one] : mentorsOf(session).relations) ack.teachers.push_back(one);
    session.send(ack);
}

const Loading relationsAtSignIn(sendRelations);
const Answer<NFMsg::LoadTeacherReq> relationList([](Session& session, const auto&) { sendRelations(session); });

// ---- beginning and ending

// Mentors for an apprentice, apprentices for a mentor.
std::vector<NFMsg::MsgQueryFriend> suitingPlayers(Session& session) {
    const auto teaches = [](int level) { return level >= gameParams().teacherLevel; };
    const bool playerTeaches = teaches(Stock(session).state.user.level);
    std::vector<NFMsg::MsgQueryFriend> all;
    for (int number = 1; number <= rivalCount; ++number)
        if (const Rival& one = rival(number);
            teaches(one.level) != playerTeaches && !mentorsOf(session).relations.contains(one.id))
            all.push_back(asSuggestion(session, one));
    return all;
}

const Answer<NFMsg::TuiJianTeacherReq> suggestMentors([](Session& session, const NFMsg::TuiJianTeacherReq& request) {
    constexpr int atATime = 4, nextBatch = 2;
    const auto all = suitingPlayers(session);
    int& first = mentorsOf(session).firstSuggested;
    if (request.type == nextBatch) first += atATime;
    NFMsg::QueryTeacherAck ack;
    for (int i = 0; i < std::min(atATime, int(all.size())); ++i) ack.teachers.push_back(all[(first + i) % all.size()]);
    session.send(ack);
});

const Answer<NFMsg::QueryTeacherReq> searchMentors([](Session& session, const NFMsg::QueryTeacherReq& request) {
    NFMsg::QueryTeacherAck ack{.teachers = suitingPlayers(session)};
    std::erase_if(ack.teachers, [&](const auto& one) { return !one.name.starts_with(request.name); });
    session.send(ack);
});

void beginRelation(Session& session, std::int64_t id) {
    constexpr std::size_t most = 5;
    const Rival* other = findRival(id);
    auto& relations = mentorsOf(session).relations;
    if (!other || relations.contains(id) || relations.size() >= most) return;
    relations[id] = {.id = id,
                     .time = 1,
                     .icon = other->head,
                     .name = other->name,
                     .level = other->level,
                     .teach_point = gameParams().teachPoint - 2,
                     .area = 1};
    session.send(NFMsg::TeacherUpdateAck{relations[id], true});
}

const Answer<NFMsg::ApplyTeacherReq> applyToMentors([](Session& session, const NFMsg::ApplyTeacherReq& request) {
    for (const std::int64_t id : request.id) beginRelation(session, id);
});

const Answer<NFMsg::MentorAddReq> answerApprentice([](Session& session, const NFMsg::MentorAddReq& request) {
    if (request.type == 1) beginRelation(session, request.id);
});

const Answer<NFMsg::RemoveTeacherReq> endRelation([](Session& session, const NFMsg::RemoveTeacherReq& request) {
    if (const auto gone = mentorsOf(session).relations.extract(request.id))
        session.send(NFMsg::TeacherUpdateAck{gone.mapped(), false});
});

// ---- gifts

const Answer<NFMsg::MentorSendVpReq> mentorGift([](Session& session, const NFMsg::MentorSendVpReq& request) {
    constexpr int stamina = 5;
    const bool collects = request.type >= 2, all = request.type % 2 == 1;
    Mentors& own = mentorsOf(session);
    std::vector<std::int64_t> done;
    for (auto& [id, one] : own.relations) {
        if ((!all && id != request.id) || (collects ? !one.isRece : one.isSend)) continue;
        one.isRece = !collects;
        one.isSend |= !collects;
        collects ? ++own.collected : one.teach_point += 2;
        done.push_back(id);
    }
    if (collects) Stock(session).add(game::AttributeName::vp, stamina * int(done.size()));
    session.send(NFMsg::LoadMentorVpAck{done, request.type, own.collected});
    if (!collects)
        for (const std::int64_t id : done) session.send(NFMsg::LoadMentorReciveVpAck{id});
});

// ---- the graduation

const NFMsg::MsgPartner& heroLentBy(std::int64_t mentor) { return findRival(mentor)->heroes.back(); }

const Answer<NFMsg::QueryTeacherPartnerReq> mentorsHeroes([](Session& session, const auto&) {
    NFMsg::LoadTeacherPartnerAck ack;
    for (const auto& [id, one] : mentorsOf(session).relations) {
        const NFMsg::MsgPartner& hero = heroLentBy(id);
        ack.partners.push_back({hero.id, hero.configID, hero.level, hero.star, one.name, hero.cloth});
    }
    session.send(ack);
});

const Answer<NFMsg::GraduateReq> graduate([](Session& session, const NFMsg::GraduateReq& request) {
    constexpr int combat = 47016;
    const auto& relations = mentorsOf(session).relations;
    if (!relations.contains(request.teacher_id)) return;
    Side own = playerSide(*session.player, request.pos);
    for (const NFMsg::MsgFormationPos& place : request.pos)
        for (const auto& [id, one] : relations)
            if (place.partnerid == heroLentBy(id).id)
                own.fighters.push_back({.hero = heroLentBy(id), .cell = place.pos});
    Side test = mobSide(combat);
    test.name = relations.at(request.teacher_id).name;
    fight(session, {.combat = combat, .first = own, .second = test},
          [id = request.teacher_id](Session& session, const Outcome& outcome) {
              auto& relations = mentorsOf(session).relations;
              if (outcome.won && relations.contains(id)) {
                  relations[id].isGraduate = true;
                  session.send(NFMsg::TeacherUpdateAck{relations[id], true});
              }
              session.send(NFMsg::GraduateCombatEndAck{outcome.won});
          });
});

}  // namespace
}  // namespace sample
