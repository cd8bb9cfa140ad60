/*
 * Sets up a random engine battle whose effects and fighters have rows in the client's tables, then
 * either plays it to a signed-in client or runs it alone. DressedTables writes those rows into the
 * shared tables; StagedBattle adds an arena row, fills two sides and starts the combat. After
 * Serve, the client's requests drive the engine, and its reports pass through Report to tell,
 * which sends them. Replay makes the same engine calls itself and has tell gather the messages in
 * a string.
 */
#include "tests/battle/play/playback/staged_battle.h"

#include "battle/play/records/state_records.h"
#include "content/battle_lookups.h"
#include "core/battle_type.h"
#include "model/rows.h"
#include "schema/tables/battle_rows.wire.h"
#include "schema/tables/hero_rows.wire.h"
#include "schema/tables/skill_rows.wire.h"

namespace game {

namespace {

constexpr std::int64_t ownId = sample::Play::player01, computerSide = -1;
constexpr int firstLevel = 101, firstStagedCombat = 990001, plainMap = 1, wideMap = 5;
constexpr std::size_t longestMessage = 32000;

// Returns a copy, so callers can change the look without touching the table. The table needs at
// least one row, as the pick runs from 0 to size - 1.
template <class Row> Row anyRow(Korvane::Dice& dice) {
    const Rows<Row> all = LoaderManager::Instance->GetAllConfigData<Row>();
    return all[std::size_t(dice(0, int(all.size()) - 1))];
}

template <class Row> void putRow(int id, Row wanted) {
    wanted.id = id;
    if (!row<Row>(id)) {
        const std::string blank = wire::encode(Row{.id = id});
        // The size takes two bytes, the low seven bits first with the top bit set because another
        // byte follows: 5 becomes 0x85 0x00, and 300 becomes 0xAC 0x02. That holds for sizes up to
        // 16383.
        const char header[] = {0x0a, char((blank.size() & 0x7f) | 0x80), char(blank.size() >> 7)};
        LoaderManager::tableOf<Row>().add(std::string(header, sizeof header) + blank);
    }
    const_cast<Row&>(*row<Row>(id)) = std::move(wanted);
}

// The client knows a fighter's career and races by its model.
void takeAfter(Korvane::KorSoldier& fighter, int modelId) {
    const ModelData& model = *row<ModelData>(modelId);
    fighter.modelID = modelId;
    fighter.careerRace.clear();
    fighter.careerRace.add(Korvane::CareerRace(model.career));
    for (const int race : model.protectRaceList) fighter.careerRace.add(Korvane::CareerRace(race));
}

}  // namespace

DressedTables::DressedTables(std::uint64_t number) : RandomTables(number) {
    Korvane::Dice dice(number);
    for (const Korvane::KorBuffData& buff : buffs) {
        auto look = anyRow<BuffData>(dice);
        // What the engine acts on must override the random pick, or the client would show a buff
        // of another type.
        look.buffType = int(buff.buffType);
        look.intParam = buff.paramSet.GetAttributeValue(Korvane::intParam);
        look.exEffect = dice.chance(5) ? dice(1, 2) : 0;
        putRow(buff.configID, look);
    }
    for (Korvane::KorSkillData& skill : skills) {
        // As in real tables, only what is played on a fighter of one career asks for that career.
        if (skill.targetType != Korvane::SkillTargetType::OwnSide_Career) skill.needCareer = {};
        auto look = anyRow<SkillData>(dice);
        // Ranks are keyed by skill id times 100 plus 1, so skill 51 has its rank at 5101. Skills
        // stored by this loop get a rank too, so a later pick may land on one of them.
        auto rank = *row<SkillRankData>(look.id * 100 + 1);
        look.skillType = int(skill.skillType);
        look.targetType = int(skill.targetType);
        look.needCareer = int(skill.needCareer);
        putRow(skill.configID, look);
        putRow(skill.configID * 100 + 1, rank);
    }
    for (const Korvane::KorAbilityData& ability : abilities) {
        auto look = anyRow<AbilityData>(dice);
        look.abilityType = int(ability.abilityType);
        putRow(ability.configID, look);
    }
}

bool DressedTables::GetSoldier(int32_t mobID, int32_t level, Korvane::KorSoldier& out) const {
    if (!RandomTables::GetSoldier(mobID, level, out)) return false;
    // Seeding with the mob's id ties the look to the mob, not to when it is first asked for. A row
    // that already exists is kept.
    Korvane::Dice dice{std::uint64_t(mobID)};
    if (!row<MobData>(mobID)) putRow(mobID, anyRow<MobData>(dice));
    takeAfter(out, row<MobData>(mobID)->modelID);
    return true;
}

const Korvane::AttributeProtectSet* DressedTables::GetPropertySet(int32_t id) const {
    const Korvane::AttributeProtectSet* set = RandomTables::GetPropertySet(id);
    if (!set) return nullptr;
    // The base's set stays as it is; the copy is made on the first call and kept. Map entries
    // don't move, so the pointer returned stays good while these tables live.
    Korvane::AttributeProtectSet& own = stats_.try_emplace(id, *set).first->second;
    own[Korvane::PropertyType::MaxHp] = own[Korvane::PropertyType::MaxHpRate] = 0;
    return &own;
}

StagedBattle::StagedBattle(sample::Play& client, const DressedTables& tables, const Setting& setting)
    : combat(std::int64_t(setting.number) + 1, tables, Korvane::allEffects()), client_(client) {
    const int map = setting.wide ? wideMap : plainMap;
    CombatData arena = *row<CombatData>(firstLevel);
    arena.sceneMapID = map;
    arena.maxTurn = setting.shape.rounds;
    arena.battleType = int(BattleType::arena);
    putRow(firstStagedCombat + map, arena);
    // putRow stamps the id on its own copy, so arena still carries the id of the level it came
    // from. Reading the row back gives the staged one: 990002 for map 1, 990006 for map 5.
    const CombatData& place = *row<CombatData>(firstStagedCombat + map);
    combat.listen(*this);
    combat.configID = place.id;
    combat.randomSeed = Korvane::battleSeed(combat.combatID * 7919);
    combat.maxTurn = place.maxTurn;
    combat.mapRowCount = GameUtils::MapRowCount(place);
    combat.mapColCount = GameUtils::MapColCount(place);
    Korvane::Dice dice(setting.number);
    // Both sides draw from one dice, so the side added first takes the earlier draws; the first
    // call also passes true to AddTeam.
    addSide(setting.onTheRight ? computerSide : ownId, tables, dice, setting.shape);
    addSide(setting.onTheRight ? ownId : computerSide, tables, dice, setting.shape);
    combat.InitCombat();
}

// The hook is static and its lambda holds this battle, so it must go before the battle does.
StagedBattle::~StagedBattle() { sample::Session::heard = nullptr; }

void StagedBattle::addSide(std::int64_t id, const DressedTables& tables, Korvane::Dice& dice,
                           const Korvane::Shape& shape) {
    using enum Korvane::PropertyType;
    Korvane::KorTeam& side = combat.AddTeam(id, combat.teamList.empty());
    side.teamPropertySet = {{SkillRoundNum, 2}, {SkillRoundMp, 6}, {SkillMaxMp, 10}};
    Korvane::KorPlayer& player = combat.AddPlayer(side, id, "player");
    player.aoto = true;
    const int fighters = shape.mixed ? dice(2, shape.fighters) : shape.fighters;
    for (int i = 0; i < fighters; ++i) {
        Korvane::KorSoldier& fighter = combat.AddSoldier(player);
        tables.fill(fighter, dice, shape);
        // Ids start at 100 for the player's side and at 200 for the computer's, so they don't meet
        // while a side has at most 100 fighters.
        fighter.soldierID = (id == ownId ? 100 : 200) + i;
        fighter.combatPos = i;
        fighter.soldierType = id == ownId ? Korvane::SoldierType::partner : Korvane::SoldierType::mob;
        fighter.configID = id == ownId ? anyRow<PartnerData>(dice).id : anyRow<MobData>(dice).id;
        // Comes after fill, so that the model has the last word on career and races.
        takeAfter(fighter,
                  id == ownId ? row<PartnerData>(fighter.configID)->modelID : row<MobData>(fighter.configID)->modelID);
    }
}

void StagedBattle::Serve() {
    // The hook is in place before the opening message goes out, so the client's first answer is
    // heard.
    sample::Session::heard = [this](std::string_view request) { hear(request); };
    Report(NewKorCombatAck(combat));
}

std::string StagedBattle::Replay() {
    // Setting replay_ first turns tell away from the client; from here on messages are appended,
    // each after a '#', whatever their length.
    replay_ = wire::Serialize(NewKorCombatAck(combat));
    combat.SetCombatReady(ownId);
    while (combat.winResult == Korvane::KorResult::none) combat.SetRoundFinish(ownId);
    return *replay_;
}

void StagedBattle::Resynchronise() {
    if (combat.winResult != Korvane::KorResult::none) return;
    // The client starts afresh from the new snapshot, so the states of earlier rounds no longer
    // have anything to be compared with.
    afterRounds.clear();
    Report(NewKorCombatSync(combat));
}

void StagedBattle::hear(std::string_view request) {
    const std::string_view id = wire::MessageText(request).id;
    if (id == NFMsg::KorCombatReadyReq::wireType.id) combat.SetCombatReady(ownId);
    if (id == NFMsg::KorRoundFinishReq::wireType.id) combat.SetRoundFinish(ownId);
    if (id == NFMsg::KorCombatSyncReq::wireType.id) Resynchronise();
}

void StagedBattle::actionUseSkill(KorCombat& battle, Korvane::KorSkillImpact& card, KorPlayer& player,
                                  const Rounds& rounds) {
    constexpr int mostBlows = 40;
    // Runs before the base reports the card, so the listener is warned ahead of the message. A
    // step of 40 actions passes, one of 41 calls it.
    for (const Korvane::KorRoundInfo* step : rounds)
        if (step->actions.size() > mostBlows && tellsAtLength) tellsAtLength();
    BattleReporter::actionUseSkill(battle, card, player, rounds);
}

void StagedBattle::actionCombatRound(KorCombat& battle, const Rounds& rounds) {
    for (const Korvane::KorRoundInfo* step : rounds)
        if (!step->attrs.empty()) roundsWithStepMp.insert(battle.combatRound);
    BattleReporter::actionCombatRound(battle, rounds);
}

void StagedBattle::Report(const NFMsg::KorGetSkillRoundAck& ack) {
    for (const NFMsg::MsgKorRoundInfo& info : ack.infos)
        if (!info.actionStrs.empty())
            firstRoundWithDrawActions = std::min(firstRoundWithDrawActions, combat.combatRound);
    tell(wire::Serialize(ack));
}

void StagedBattle::Report(const NFMsg::KorCombatRoundAck& ack) {
    // Stored before tell, because a message that is too long makes tell clear the list, and this
    // round's state must go with the others.
    afterRounds.push_back(NewKorCombatInfo(combat));
    tell(wire::Serialize(ack));
}

void StagedBattle::Report(const NFMsg::KorCombatResultAck& ack) {
    atTheEnd = NewKorCombatInfo(combat);
    tell(wire::Serialize(ack));
}

void StagedBattle::tell(const std::string& message) {
    if (replay_) {
        *replay_ += "#" + message;
    } else if (message.size() <= longestMessage) {
        client_.server().sessions().back()->sendText(message);
    } else {
        // A round too long to send is replaced by a snapshot of the battle as it stands now, so
        // the client skips that round but ends up in the same state.
        afterRounds.clear();
        Report(NewKorCombatSync(combat));
    }
}

}  // namespace game
