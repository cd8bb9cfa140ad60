// Practice fights. The client computes them; a lesson, its fight and that fight's battleID carry one number.
#include "sample/server/battle/battles.h"
#include "sample/server/stock.h"
#include "schema/tables/team_dungeon_rows.wire.h"
#include "schema/tasks.wire.h"

namespace sample {
namespace {

struct LessonsTaken {
    std::map<int, bool> won;                    // of those that were tried
    std::optional<NFMsg::TeachResultAck> last;  // of the open fight, for a report that comes again
};

const Answer<NFMsg::QueryTeachReq> lessonList([](Session& session, const auto&) {
    NFMsg::LoadTeachAck ack;
    for (const auto& [id, won] : session.player->of<LessonsTaken>().won) ack.teachs.push_back({id, won});
    session.send(ack);
});

const Answer<NFMsg::TeachCombatReq> beginLesson([](Session& session, const NFMsg::TeachCombatReq& request) {
    if (!row<game::TeachData>(request.config)) return;
    session.player->of<LessonsTaken>().last.reset();
    session.send(NFMsg::TeachCombatAck{request.config, clientCombat(*session.player, request.config)});
});

const Answer<NFMsg::TeachResultReq> endLesson([](Session& session, const NFMsg::TeachResultReq& request) {
    const auto* lesson = row<game::TeachData>(request.config);
    if (!lesson) return;
    LessonsTaken& own = session.player->of<LessonsTaken>();
    if (!own.last) {
        bool& won = own.won[lesson->id];
        own.last = {request.config, request.win, request.win && !won};
        if (own.last->isReward) Stock(session).giveReward(lesson->firstReward);
        won |= request.win;
    }
    session.send(*own.last);
});

}  // namespace
}  // namespace sample
