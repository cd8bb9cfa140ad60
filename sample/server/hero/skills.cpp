// Skill cards and their levels. What can't be paid has no answer.
#include "sample/server/levels.h"
#include "sample/server/stock.h"
#include "sample/server/tasks/tasks.h"
#include "schema/hero.wire.h"
#include "schema/tables/skill_rows.wire.h"

namespace sample {
namespace {

bool ownsOneOf(const PlayerState& state, const Amounts& starsByHero) {
    return starsByHero.empty() || std::ranges::any_of(state.partners, [&](const NFMsg::MsgPartner& hero) {
               const auto required = starsByHero.find(hero.configID);
               return required != starsByHero.end() && hero.star >= required->second;
           });
}

const Loading skillLevels([](Session& session) {
    NFMsg::LoadSkillAck all;
    for (const auto& [skill, level] : session.player->of<SkillLevels>().raised)
        all.skills.push_back({.configID = skill, .level = level});
    session.send(all);
});

const Answer<NFMsg::SkillLevelUpReq> raiseSkill([](Session& session, const NFMsg::SkillLevelUpReq& request) {
    SkillLevels& levels = session.player->of<SkillLevels>();
    const auto* skill = row<game::SkillData>(request.configID);
    const int level = levels.of(request.configID);
    const auto* cost = skill && level < skill->maxLevel ? row<game::SkillRankData>(skill->id * 100 + level) : nullptr;
    Stock stock(session);
    if (!cost || !ownsOneOf(stock.state, amounts(cost->needCondition))) return;
    if (!stock.pay(amounts(cost->needItem), cost->needGold)) return;
    levels.raised[skill->id] = level + 1;
    session.send(NFMsg::SkillAck{.skill = NFMsg::MsgSkill{.configID = skill->id, .level = level + 1}});
    countDeed(session, Deed::RaiseSkill);
});

}  // namespace
}  // namespace sample
