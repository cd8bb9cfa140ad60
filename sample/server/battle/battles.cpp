#include "sample/server/battle/battles.h"

#include "battle/effects/effects.h"
#include "battle/play/records/battle_reporter.h"
#include "battle/play/records/state_records.h"
#include "sample/server/battle/battle_tables.h"
#include "sample/server/design_rows.h"
#include "sample/server/local_server.h"
#include "sample/server/rivals.h"
#include "sample/server/web.h"
#include "schema/tables/battle_rows.wire.h"
#include "schema/tables/city_rows.wire.h"
#include "schema/tables/hero_rows.wire.h"
#include "wire/frame.h"

namespace sample {

namespace {

// What stays of ended battles, for every player.
struct Archive {
    std::map<std::string, std::string> replays;  // by name
    std::map<std::int64_t, NFMsg::KorSettlementAck> statistics;
};

template <class Ack> constexpr bool belongsInReplay =
    std::is_same_v<Ack, NFMsg::KorCombatStartAck> || std::is_same_v<Ack, NFMsg::KorTurnRoundAck> ||
    std::is_same_v<Ack, NFMsg::KorGetSkillRoundAck> || std::is_same_v<Ack, NFMsg::KorUseSkillAck> ||
    std::is_same_v<Ack, NFMsg::KorSkillRoundAck> || std::is_same_v<Ack, NFMsg::KorCombatRoundAck> ||
    std::is_same_v<Ack, NFMsg::KorCombatResultAck>;

class Battle final : public game::BattleReporter<Battle> {
public:
    Battle(std::int64_t id, Fight fight) : what(std::move(fight)), combat(id, tables_, Korvane::allEffects()) {}

    bool setUp() {
        const auto* rules = row<game::CombatData>(what.combat);
        if (!rules) return false;
        game::SetCombatRules(combat, *rules, seedOf(combat.combatID));
        if (const auto* map = row<game::SceneMapData>(rules->sceneMapID)) {
            combat.mapRowCount = map->mapRow;
            combat.mapColCount = map->mapCol;
        }
        if (what.first.id < 1 || what.second.id < 1) combat.SetCombatFlag(Korvane::KorCombatFlag::pve);
        for (Side* side : {&what.first, &what.second}) {
            side->offline = side->offline || what.skip || what.watched;
            tables_.addSide(combat, *side);
            if (combat.teamList.back()->player[0]->soldiers.empty()) return false;
        }
        Korvane::KorTeam &first = *combat.teamList[0], &second = *combat.teamList[1];
        tables_.addLineups(what.first, first, second);
        tables_.addLineups(what.second, second, first);
        combat.listen(*this);
        if (!combat.InitCombat()) return false;
        replay = wire::Serialize(game::NewKorCombatAck(combat));
        return true;
    }

    void playToEnd() {
        combat.SetCombatReady(what.first.id);
        for (int round = 0; !isOver() && round <= combat.maxTurn; ++round) combat.SetRoundFinish(what.first.id);
    }
    bool isOver() const { return combat.winResult != Korvane::KorResult::none; }

    template <class Snapshot> Snapshot withTime(Snapshot snapshot) const {
        snapshot.combat.edit().cdTime = turnBegan_;
        return snapshot;
    }

    NFMsg::KorSettlementAck statistics() const {
        NFMsg::KorSettlementAck ack{.combatID = combat.combatID};
        for (const Korvane::KorTeam* side : combat.teamList) {
            ack.teams.push_back(game::NewMsgTeamSettlementInfo(*side));
            ack.teams.back().name = side->player[0]->name;
        }
        return ack;
    }

    template <class Ack> void Report(const Ack& ack) {
        const std::string text = wire::Serialize(ack);
        if (belongsInReplay<Ack>) replay += '#' + text;
        if (!listener) return;
        if (std::is_same_v<Ack, NFMsg::KorTurnRoundAck>) turnBegan_ = listener->clock().now();
        if (std::is_same_v<Ack, NFMsg::KorCombatRoundAck> && !wire::serverFrame(text))
            listener->send(withTime(game::NewKorCombatSync(combat)));
        else
            listener->sendText(text);
    }

private:
    const BattleTables tables_;
    std::int64_t turnBegan_ = 0;

public:
    Fight what;
    Korvane::KorCombat combat;
    std::function<void(Session&, const Outcome&)> ended;
    std::string replay;
    Session* listener = nullptr;  // only while one of its requests is carried out
};

// It stays with the player when his connection is cut.
struct OpenBattle {
    std::shared_ptr<Battle> battle;
};

Outcome archive(LocalServer& server, const std::shared_ptr<Battle>& battle) {
    const Korvane::KorCombat& combat = battle->combat;
    Outcome outcome{.id = combat.combatID,
                    .won = combat.winTeamID == battle->what.first.id,
                    .replay = battle->what.replay.empty() ? std::to_string(combat.combatID) : battle->what.replay,
                    .statistics = battle->statistics(),
                    .combat = {battle, &combat}};
    Archive& all = server.common.of<Archive>();
    all.replays[outcome.replay] = std::move(battle->replay);
    all.statistics[outcome.id] = outcome.statistics;
    return outcome;
}

// A request that goes into the player's open battle; without one there is no answer.
template <class Request> struct Input final : AnswerTo<Request> {
    using CarryOut = void (*)(Battle&, std::int64_t player, const Request&);
    explicit Input(CarryOut carryOut) : carryOut(carryOut) {}
    void give(Session& session, const Request& request) const override {
        const std::shared_ptr<Battle> battle = session.player->of<OpenBattle>().battle;
        if (!battle) return;
        battle->listener = &session;
        carryOut(*battle, session.player->id, request);
        battle->listener = nullptr;
        if (!battle->isOver()) return;
        session.player->of<OpenBattle>() = {};
        const Outcome outcome = archive(session.server, battle);
        if (battle->ended) battle->ended(session, outcome);
    }
    const CarryOut carryOut;
};

const Input<NFMsg::KorCombatReadyReq> battleReady([](Battle& battle, std::int64_t player, const auto&) {
    if (battle.what.watched)
        battle.playToEnd();
    else
        battle.combat.SetCombatReady(player);
});
const Input<NFMsg::KorUseSkillReq> battleCard([](Battle& battle, std::int64_t player, const auto& request) {
    battle.combat.UseSkill(player, request.skillid, request.targeter, request.pos);
});
const Input<NFMsg::KorSkillFinishReq> battleTurnEnd([](Battle& battle, std::int64_t player, const auto&) {
    battle.combat.SetUseSkillFinish(player);
});
const Input<NFMsg::KorRoundFinishReq> battleRoundShown([](Battle& battle, std::int64_t player, const auto& request) {
    if (request.round == battle.combat.combatRound) battle.combat.SetRoundFinish(player);
});
const Input<NFMsg::KorAotoCombatReq> battleAuto([](Battle& battle, std::int64_t player, const auto& request) {
    battle.combat.SetAoto(player, request.aoto != 0);
});
const Input<NFMsg::KorCombatGiveUpReq> battleSurrender([](Battle& battle, std::int64_t player, const auto&) {
    battle.combat.GiveUp(player);
});
const Answer<NFMsg::KorCombatSyncReq> battleSync([](Session& session, const NFMsg::KorCombatSyncReq&) {
    if (const std::shared_ptr<Battle>& battle = session.player->of<OpenBattle>().battle)
        session.send(battle->withTime(game::NewKorCombatSync(battle->combat)));
    else
        session.send(NFMsg::KorCombatErrorAck{});  // its end was lost with a connection
});
const Input<NFMsg::KorQuerySoldierReq> battleFighter([](Battle& battle, std::int64_t player, const auto& request) {
    battle.combat.QuerySoldierInfo(player, request.soldierid);
});
const Input<NFMsg::KorQuerySoldierPropertyReq> battleStats([](Battle& battle, std::int64_t player,
                                                              const auto& request) {
    battle.combat.QuerySoldierPropertyInfo(player, request.soldierid);
});
const Input<NFMsg::KorQueryTeamAllSkillReq> battleCards([](Battle& battle, std::int64_t, const auto& request) {
    battle.combat.QueryAllSkillInfo(request.teamid);
});

const Answer<NFMsg::KorSettlementReq> battleStatistics([](Session& session, const NFMsg::KorSettlementReq& request) {
    const std::shared_ptr<Battle>& open = session.player->of<OpenBattle>().battle;
    const auto& ofEnded = session.server.common.of<Archive>().statistics;
    NFMsg::KorSettlementAck ack{.combatID = request.combatid};
    if (const auto found = ofEnded.find(request.combatid); found != ofEnded.end())
        ack = found->second;
    else if (open && open->combat.combatID == request.combatid)
        ack = open->statistics();
    if (!ack.teams.empty() && ack.teams.back().teamid == session.player->id) std::ranges::reverse(ack.teams);
    session.send(ack);
});

const Loading openBattle([](Session& session) {
    if (const std::shared_ptr<Battle>& battle = session.player->of<OpenBattle>().battle)
        session.send(battle->withTime(game::NewKorCombatAck(battle->combat)));
});

// A recommended formation is fought when it is asked for: at the level of one rival, against a weaker one.
std::string recommendedReplay(int id) {
    constexpr int playerAgainstPlayer = 2;
    const auto* recommended = row<game::PartnerRecommendData>(id);
    if (!recommended) return "0";
    Side shown = rivalSide(rival(1));
    const NFMsg::MsgPartner like = std::exchange(shown.fighters, {}).at(0).hero;
    for (const auto& [cell, hero] : amounts(recommended->pos))
        shown.fighters.push_back(
            {.hero = {.id = cell + 1, .configID = hero, .level = like.level, .star = like.star}, .cell = cell});
    Battle battle(id, {.combat = playerAgainstPlayer, .first = shown, .second = rivalSide(rival(8)), .skip = true});
    if (!battle.setUp()) return "0";
    battle.playToEnd();
    return battle.replay;
}

// The demonstration of a lesson, by its name "teach_94_1".
std::string lessonReplay(const std::string& name) {
    int hundreds = 0, digit = 0;
    if (std::sscanf(name.c_str(), "teach_%3d_%1d", &hundreds, &digit) != 2) return "0";
    const int combat = hundreds * 100 + digit;
    Battle battle(combat,
                  {.combat = combat, .first = rivalSide(rival(rivalCount)), .second = mobSide(combat), .skip = true});
    if (!battle.setUp()) return "0";
    battle.playToEnd();
    return battle.replay;
}

const WebAnswer storedReplay("xq7/xq7_read_video.php", [](const WebRequest& request) {
    if (request["type"] == "7") return recommendedReplay(std::atoi(request["fname"].c_str()));
    if (request["type"] == "3") return lessonReplay(request["fname"]);
    const auto& replays = request.server.common.of<Archive>().replays;
    const auto found = replays.find(request["fname"]);
    return found == replays.end() ? std::string("0") : found->second;
});

}  // namespace

void fight(Session& session, Fight what, std::function<void(Session&, const Outcome&)> ended) {
    if (what.skip) {
        const Outcome outcome = playOut(session.server, *session.player, std::move(what));
        if (!outcome.combat) return session.send(NFMsg::KorCombatErrorAck{});
        if (ended) ended(session, outcome);
        return;
    }
    const auto battle = std::make_shared<Battle>(nextCombatId(*session.player), std::move(what));
    if (!battle->setUp()) return session.send(NFMsg::KorCombatErrorAck{});
    battle->ended = std::move(ended);
    session.player->of<OpenBattle>().battle = battle;
    session.sendText(battle->replay);
}

Outcome playOut(LocalServer& server, Player& player, Fight what) {
    what.skip = true;
    const auto battle = std::make_shared<Battle>(nextCombatId(player), std::move(what));
    if (!battle->setUp()) return {};
    battle->playToEnd();
    return archive(server, battle);
}

int Outcome::fallen(int side) const {
    return int(std::ranges::count_if(hpShares(side), [](const auto& one) { return one.second == 0; }));
}

std::map<std::int64_t, int> Outcome::hpShares(int side) const {
    std::map<std::int64_t, int> shares;
    for (Korvane::KorSoldier* one : combat->teamList[side]->player[0]->soldiers)
        if (one->soldierID > 0) shares[one->soldierID] = int(std::int64_t{one->hp} * 10000 / std::max(one->MaxHp(), 1));
    return shares;
}

}  // namespace sample
