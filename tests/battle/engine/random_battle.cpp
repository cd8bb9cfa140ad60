/*
 * Builds whole battles out of a number, plays them through the engine's control calls, writes down
 * what the engine reports and checks the state it leaves behind. The random tables come first:
 * they answer look-ups by id and are the stock from which fighters, cards and starting buffs are
 * drawn. A battle sets up two sides, starts the engine and goes on in steps until there is a
 * result or the step limit is reached. A listener turns the reports into indented lines and a
 * running hash, so two runs can be compared without keeping their text.
 */
#include "tests/battle/engine/random_battle.h"

#include <algorithm>
#include <set>

#include "tests/battle/engine/random_abilities.h"
#include "tests/battle/engine/random_rows.h"

namespace Korvane {

using enum PropertyType;

// ---- Tables

RandomTables::RandomTables(uint64_t number, bool wild, const Registry& effects) {
    // One sequence feeds the whole constructor, so a draw added, dropped or moved changes what
    // follows it for the same number. The braces below are evaluated from left to right, which
    // keeps the order of draws fixed.
    Dice dice(number);
    // Two rows for each registered type, with ids fixed by the type: type 3 gets 1006 and 1007. An
    // unregistered type leaves a gap of two ids. Going up through the types keeps the rows sorted
    // by id, which find relies on.
    for (int32_t i = 0; i < buffTypeCount; ++i)
        for (int32_t k = 0; effects.has(BuffType{i}) && k < 2; ++k)
            buffs.push_back({.configID = buffId(BuffType{i}) + k,
                             .buffType = BuffType{i},
                             .roundType = BuffRoundType{dice(0, 4)},
                             .negative = BuffClass{dice(0, 3)}});
    for (int32_t i = 0; i < skillTypeCount; ++i)
        for (int32_t k = 0; effects.has(SkillType{i}) && k < 2; ++k)
            skills.push_back({.configID = cardId(SkillType{i}) + k,
                              .skillType = SkillType{i},
                              .propertyAtkType = PropertyAtkType{dice(0, 1)},
                              .targetType = randomRows::targetOf(SkillType{i}, dice),
                              .skillNature = SkillNature{dice(0, 3)},
                              .needCareer = CareerRace{dice(1, 8)},
                              .aiType = SkillAiType{dice(1, 30)},
                              .aiOrder = dice(0, 9),
                              .skillClass = SkillClass{dice(0, 3)},
                              .initCD = dice(0, 3),
                              .CD = dice.chance(5) ? 99 : dice(1, 4),
                              .costMp = dice(0, 4)});
    for (int32_t i = 0; i < abilityTypeCount; ++i)
        for (int32_t k = 0; effects.has(AbilityType{i}) && k < 2; ++k)
            abilities.push_back({.configID = 8000 + 2 * i + k, .level = dice(1, 5), .abilityType = AbilityType{i}});
    // A property drawn twice for one id keeps the later value, so an id may end up with fewer
    // entries than were rolled.
    for (int32_t id : {1801, 1821, 1829, 1, 2, 3, 4, 5, 6, 7, 8, 9})
        for (int n = dice(1, 4); n > 0; --n)
            stats[id][PropertyType{dice(1, 40)}] = dice(wild ? -20000 : -200, wild ? 20000 : 800);

    // Parameters come in a second pass, since they name rows by id and those rows must exist by
    // then. The lines after params replace some of its values, and nameThings goes last because it
    // may replace these in turn.
    for (auto& b : buffs) {
        b.paramSet = params(dice, wild);
        if (!wild) b.paramSet[rateParam] = dice(1, 8);  // percent of all HP
        // chance(0) fails for each roll from 1 to 100, so tame tables get no -1 here; the roll is
        // made all the same.
        b.paramSet[overlyingParam] = dice.chance(wild ? 10 : 0) ? -1 : dice(1, 5);
        b.paramSet[roundParam] = dice.chance(10) ? 0 : dice(1, 3);
        b.paramSet[removeParam] = dice.chance(15) ? dice(1, 2) : 0;
        b.paramSet[propertyParam] = dice(0, 9);
        randomRows::nameThings(b, dice, *this);
    }
    // Needs the finished parameters: run any earlier, it would miss the ids that nameThings puts
    // in.
    randomRows::breakCircles(buffs);
    randomAbilities::quieten(buffs);
    for (auto& s : skills) {
        s.paramSet = params(dice, wild);
        randomRows::nameThings(s, dice, *this);
    }
    for (auto& a : abilities) {
        a.paramSet = params(dice, wild);
        randomAbilities::nameThings(a, dice, *this);
    }
}

// Gives each parameter type a small number first, then overwrites the few that need a meaning. The
// buff rows must already be there, as two parameters take ids from them.
ParamSet RandomTables::params(Dice& dice, bool wild) const {
    ParamSet p;
    for (int32_t i = 0; i < paramTypeCount; ++i) {
        int32_t value = dice(0, i == 0 ? 60 : i == 2 ? 120 : 4);
        // A million attacks are a million attacks, so counts stay small.
        bool huge = ParamType{i} != countParam && dice.chance(50);
        // Wild tables replace about 8 in 100 values, and about half of those by something between
        // minus and plus a million; countParam stays within -5 to 300. huge is rolled for tame
        // tables too, where it goes unused.
        if (wild && dice.chance(8)) value = huge ? dice(-1'000'000, 1'000'000) : dice(-5, 300);
        p[ParamType{i}] = value;
    }
    // Without rows the value is 0 and nothing is rolled: a draw from an empty list would ask for 0
    // to -1, and that span of 0 cannot divide. Otherwise buffParam names a buff in about 90 of 100
    // cases, buffParamEx in about 15.
    for (ParamType which : {buffParam, buffParamEx})
        p[which] = buffs.empty() || dice.chance(which == buffParamEx ? 85 : 10) ? 0 : dice.of(buffs).configID;
    p[awakeParam] = dice(0, 1);
    p[targetParam] = dice(0, 1);
    return p;
}

// Rows lie in the order of their ids, which mostly follow each other.
template <class Row> static const Row* find(const std::vector<Row>& rows, int32_t id) {
    if (rows.empty()) return nullptr;
    // Without gaps, the distance from the first id is the index. An id below the first wraps round
    // to a huge size_t and fails the bound. With rows 1000, 1001, 1004 and 1005, id 1004 guesses
    // index 4, past the end, and the binary search then finds it at 2.
    size_t guess = static_cast<size_t>(id) - static_cast<size_t>(rows[0].configID);
    if (guess < rows.size() && rows[guess].configID == id) return &rows[guess];
    auto at = std::lower_bound(rows.begin(), rows.end(), id, [](const Row& r, int32_t i) { return r.configID < i; });
    return at != rows.end() && at->configID == id ? &*at : nullptr;
}

// 1002 is the first row of buff type 1: 1000 + 2 * 1. The pointer leads into the vector, so it is
// lost when rows are added or moved.
const KorBuffData* RandomTables::GetBuff(int32_t id) const {
    return find(buffs, id == 2 ? 1002 : id);  // 2: poison, as cells know it
}

// The level is ignored, so a card has the same row at each level. An unknown id gives null.
const KorSkillData* RandomTables::GetSkill(int32_t id, int32_t) const { return find(skills, id); }

const AttributeProtectSet* RandomTables::GetPropertySet(int32_t id) const {
    auto at = stats.find(id);
    return at == stats.end() ? nullptr : &at->second;
}

// Replaces the property set as a whole, so what a caller wants to change in it must be set
// afterwards. In a mixed shape the counts are upper limits that may come out as 0, otherwise they
// are exact.
void RandomTables::fill(KorSoldier& s, Dice& dice, const Shape& shape) const {
    auto some = [&](int32_t most) { return shape.mixed ? dice(0, most) : most; };
    CareerRace career{dice(1, 8)};
    bool far = career == CareerRace::gongjianshou || career == CareerRace::fashi || career == CareerRace::mushi;
    s.careerRace.add(career);
    s.careerRace.add(CareerRace{dice(101, 120)});
    s.attackRange = far ? dice(2, 4) : 1;
    s.moveRange = dice(1, 3);
    s.modelID = dice.chance(5) ? insectQueenModel : dice(1, 500);
    s.propertySet = {{MaxHp, dice(2000, 6000) * shape.toughness},
                     {PhysicalAttack, dice(300, 800)},
                     {PhysicalDefense, dice(100, 500)},
                     {MagicDefense, dice(50, 400)},
                     {Dodge, dice(0, 1500)},
                     {Hit, dice(0, 500)},
                     {Critical, dice(0, 3000)},
                     {CriticalDamage, dice(3000, 8000)},
                     {Speed, dice(50, 150)}};
    for (PropertyType rate : {XiXueRate, FenLieRate, JianSheRate, RoundRecoveryHp})
        if (dice.chance(8)) s.propertySet[rate] = dice(100, 2000);
    // Comes after the ordinary numbers so that it can overwrite one of them, and before the next
    // line, which takes a tenth of whatever attack is left: 640 gives 64.
    if (shape.wild && dice.chance(10)) s.propertySet[PropertyType{dice(1, 75)}] = dice(-500'000'000, 500'000'000);
    s.protectPropertySet[PhysicalAttack] = s.propertySet[PhysicalAttack] / 10;
    randomAbilities::endow(s, some(shape.abilities), dice, *this);
    // Draws with repetition, so one fighter may get the same row twice. The row is handed over by
    // its address, so the tables have to outlive the fighters.
    for (int n = some(shape.cards); n > 0 && !skills.empty(); --n) s.skills.add(&dice.of(skills));
    for (int n = some(shape.buffs); n > 0 && !buffs.empty(); --n) s.buffs.add(dice.of(buffs).configID);
}

// The id is the seed, so one table builds the same mob for it each time, whatever the battle has
// drawn so far. An id of 0 or less returns false and leaves out untouched.
bool RandomTables::GetSoldier(int32_t mobID, int32_t, KorSoldier& out) const {
    if (mobID <= 0) return false;
    Dice dice(mobID);
    fill(out, dice, {.abilities = 1, .buffs = 0, .cards = 0});
    out.configID = mobID;
    if (mobID == insectMob) out.careerRace.add(CareerRace::chongzu);
    out.soldierType = SoldierType::mob;
    // Has to follow fill, which would otherwise put its own 2000 to 6000 back into MaxHp.
    for (PropertyType share : {MaxHp, PhysicalAttack, PhysicalDefense})
        out.propertySet[share] = 3000;  // of its summoner's
    return true;
}

// ---- A battle

RandomBattle::RandomBattle(uint64_t number, const KorHost& host, const RandomTables& tables, const Shape& s,
                           const Registry& effects)
    : combat(static_cast<int64_t>(number), host, effects), dice(number), shape(s) {
    // Listening starts before InitCombat, so a result reported that early would be counted too.
    combat.listen(*this);
    // The engine gets a seed of its own while the dice decide set-up and inputs. An extra draw in
    // one leaves the other's sequence alone.
    combat.randomSeed = battleSeed(static_cast<int64_t>(number) * 7919);
    combat.maxTurn = shape.rounds;
    if (shape.wild) {
        // Rows and columns are rolled apart, so about half of the wild battles have the 5 by 8
        // board.
        combat.mapRowCount = dice.chance(70) ? 5 : dice(1, 16);
        combat.mapColCount = dice.chance(70) ? 8 : dice(2, 16);
        combat.winType = CombatWinType{dice(0, 2)};
    }
    // The left side goes in first, as step takes teamList[0] for it.
    for (int64_t id : {1, -1}) addSide(id, tables);
    // Buffs are given once before the engine sets itself up and once after, with new draws, so
    // both moments are covered.
    buffSides(tables);
    combat.InitCombat();
    buffSides(tables);
}

// The sign of id runs through the whole side: 1 is the left one with partners, -1 the right one
// with mobs. Soldier ids carry it on, 100, 101, 102 against -100, -101, -102.
void RandomBattle::addSide(int64_t id, const RandomTables& tables) {
    KorTeam& t = combat.AddTeam(id, id > 0);
    t.teamPropertySet = {{SkillRoundNum, 2}, {SkillRoundMp, 6}, {SkillMaxMp, 10}};
    // The right player already has -1, so a left side run by the computer gets -2. An ally gets -9
    // or -11, which meets neither.
    combat.AddPlayer(t, id > 0 && shape.byComputer ? -2 : id, "player");
    if (shape.mixed && dice.chance(20)) combat.AddPlayer(t, id - 10, "ally");
    for (int n = dice(0, shape.cards); n > 0 && !tables.skills.empty(); --n) t.skills.add(&dice.of(tables.skills));
    // At least one, even when mixed: step takes a first left player without soldiers for the end
    // of the battle.
    int32_t fighters = shape.mixed ? dice(1, shape.fighters) : shape.fighters;
    for (int32_t i = 0; i < fighters; ++i) {
        // Fighters are dealt out in turn; with an ally on the side, the first player gets the even
        // i and the ally the odd ones.
        KorSoldier& f = combat.AddSoldier(*t.player[i % t.player.size()]);
        f.soldierID = id * 100 + i * id;
        f.configID = 100 + i;
        f.soldierType = id > 0 ? SoldierType::partner : SoldierType::mob;
        // Wild battles may place a fighter off the board or on a cell that is taken: a 5 by 8
        // board has 40 cells, the roll goes from -3 to 60.
        f.combatPos = shape.wild && dice.chance(5) ? dice(-3, 60) : i;
        if (id < 0 && dice.chance(20)) f.SetSoldierFlag(KorSoldierFlag::boss, true);
        tables.fill(f, dice, shape);
    }
    for (KorPlayer* p : t.player)
        for (int32_t i = 0; i < randomAbilities::substitutes; ++i)
            tables.fill(randomAbilities::addSubstitute(*p, i), dice, shape);
}

// As line-ups do, but with any buff.
void RandomBattle::buffSides(const RandomTables& tables) {
    for (KorTeam* t : combat.teamList)
        for (int n = dice(0, shape.buffs); n > 0; --n)
            t->AddBuff(nullptr, tables.someBuff(dice), 1, nullptr, nullptr, combat.noRecord());
}

void RandomBattle::playCards(KorPlayer& p) {
    // winResult is looked at before each try, because the card just played may have ended the
    // battle.
    for (int tries = dice(0, 5); tries > 0 && combat.winResult == KorResult::none; --tries) {
        // Most inputs fit, some do not: a card id rolled blindly, a target from the other side, or
        // -1 or 0 in place of a target. An empty hand leads to a blind id as well, since nothing
        // can be drawn from it.
        int64_t card = p.skillImps.empty() || dice.chance(5) ? dice(-500, 500) : dice.of(p.skillImps)->id;
        const Soldiers& among = dice.chance(85) ? p.soldiers : p.winTeam->enemy()->player[0]->soldiers;
        int64_t target = dice.chance(25) || among.empty() ? dice(-1, 0) : dice.of(among)->soldierID;
        // addSide gives this id to nobody; its ids start at 100 and go up by one for each fighter.
        if (dice.chance(3)) target = 12345;
        List<int32_t> cells = combat.found<int32_t>();
        // Half of the calls name no cells. Both ends of the roll lie just outside the board: 5
        // rows and 8 columns give -1 to 40, while the cells are 0 to 39.
        for (int n = dice.chance(50) ? 0 : dice(1, 3); n > 0; --n)
            cells.add(dice(-1, combat.mapRowCount * combat.mapColCount));
        combat.UseSkill(p.playerID, card, target, cells, dice.chance(95) ? 0 : target);
    }
}

bool RandomBattle::step() {
    if (combat.winResult != KorResult::none || combat.teamList[0]->player[0]->soldiers.empty()) return false;
    KorPlayer& left = *combat.teamList[0]->player[0];
    // Stray inputs take the place of the regular move, so the stage is served by a later step. The
    // left player has id 1 here, which makes the last case report for 6, an id no player has.
    if (!shape.byComputer && dice.chance(3)) {
        switch (dice(0, 3)) {
            case 0: combat.SetAoto(left.playerID, dice(0, 1)); break;
            case 1: combat.SetOffLine(left.playerID, dice(0, 1)); break;
            case 2: combat.GiveUp(dice(-2, 4)); break;
            default: combat.SetRoundFinish(left.playerID + 5); break;
        }
        return true;
    }
    // Ready and round end are reported for each player on the left, cards are played for the first
    // one alone. A stage without a case would change nothing and still return true, so play has to
    // limit its steps.
    switch (combat.combatStage) {
        case KorCombatSatge::ready:
            for (const KorPlayer* p : left.winTeam->player) combat.SetCombatReady(p->playerID);
            break;
        case KorCombatSatge::round:
            for (const KorPlayer* p : left.winTeam->player) combat.SetRoundFinish(p->playerID);
            break;
        case KorCombatSatge::useSkill:
            playCards(left);
            combat.SetUseSkillFinish(left.playerID);
            break;
    }
    return true;
}

// The limit stops a battle that no longer moves on: 15 rounds allow 40 * 16 = 640 steps.
void RandomBattle::play() {
    for (int calls = 0; calls < 40 * (shape.rounds + 1) && step(); ++calls) {
    }
}

// ---- Its story

static void addFlags(std::string& s, int32_t flags, const std::vector<const char*>& names) {
    // The index in names is the bit number. Bits past the end of the list are left out without a
    // sign.
    for (size_t bit = 0; bit < names.size(); ++bit)
        if (flags >> bit & 1) s += std::string(" ") + names[bit];
}
// A name cannot be dropped without shifting those after it, so "?" holds the place of bit 15.
// There are 31 names, which leaves bit 31 unnamed.
static const std::vector<const char*> flagNames{
    "dodge",    "crit",    "fuhuo",   "beici",   "magic",    "xixue",   "liequ",    "dalay",
    "liushi",   "shares",  "fenlie",  "jianshe", "fanshang", "tonggui", "sidou",    "?",
    "busi",     "yichang", "zheyi",   "suming",  "gedang",   "jiaohua", "chaofeng", "zheguang",
    "bianshen", "lianjie", "zhiliao", "daduan",  "gebulin",  "zhansha", "fanji"};
static const std::vector<const char*> flagNames2{
    "tunshi",       "lingti",       "thunder",     "mohun",         "wufahuifu", "duofa",     "lianhun", "useskillfail",
    "card",         "dianqiu",      "lianxie",     "daiding",       "shangzhi",  "shangzhi2", "yinbao",  "mianyi",
    "normalAttack", "xishou",       "mojing",      "hudunzhi",      "floatflag", "ignoreSP",  "dead",    "zhongdu",
    "otherAttack",  "putongAttack", "skillAttack", "abilityAttack", "ice"};

// Names from the first word come before those from the second: 2 and 1 give " crit tunshi".
std::string flagsOf(int32_t damageFlag, int32_t damageFlag2) {
    std::string s;
    addFlags(s, damageFlag, flagNames);
    addFlags(s, damageFlag2, flagNames2);
    return s;
}

static std::string name(const KorSoldier* s) { return s ? std::to_string(s->soldierID) : "-"; }

void Story::line(const std::string& s) {
    // This is 64-bit FNV-1a, with hash starting at its usual offset. The cast keeps bytes above
    // 127 from being sign-extended, so the result does not depend on whether char is signed.
    for (char c : s) hash = (hash ^ static_cast<unsigned char>(c)) * 1099511628211u;
    // The line end is hashed too, so the lines "ab" and "c" differ from "a" and "bc".
    hash = (hash ^ '\n') * 1099511628211u;
    if (keep) text += s + '\n';
}

// A hit on -100 by 101 with hp -250 and damageFlag 2 reads "-100 by 101 hp -250 crit", after one
// blank for each level of depth. The wording goes into the hash, so a changed word changes the
// hash of an unchanged battle.
void Story::tell(const KorDamage& wd, int depth) {
    std::string s(depth, ' ');
    s += name(wd.targeter) + " by " + name(wd.attacker) + " hp " + std::to_string(wd.hp);
    // Zeros are left out, so a missing word means 0.
    auto add = [&s](const char* what, int64_t value) {
        if (value) s += std::string(" ") + what + " " + std::to_string(value);
    };
    s += flagsOf(wd.damageFlag, wd.damageFlag2);
    add("help", wd.helpParam);
    add("help2", wd.helpParam2);
    add("nature", static_cast<int>(wd.nature));
    if (const KorDamage::Lists* l = wd.lists()) {
        for (auto& b : l->buffs) s += " buff " + std::to_string(b.buffimp->BuffID()) + "x" + std::to_string(b.addCount);
        for (auto& a : l->attrs) s += " mp " + std::to_string(a.value);
        for (auto& m : l->maps)
            s += " cell " + std::to_string(m.pos) + "=" + std::to_string(static_cast<int>(m.value)) + "/" +
                 std::to_string(static_cast<int>(m.bombValue)) + "/" + std::to_string(m.mapGridFlag);
        for (auto& m : l->mapRound) s += " bomb " + std::to_string(m.pos) + " in " + std::to_string(m.round);
        for (auto& c : l->changes)
            s += " stat " + std::to_string(static_cast<int>(c.pty)) + "=" + std::to_string(c.value);
        for (auto* card : l->addCard) s += " card " + std::to_string(card->ConfigID());
        for (auto* card : l->cardchanges) s += " cardflags " + std::to_string(card->GetParam(flagParam));
    }
    line(s);
}

// Walks the records depth first: damages, then attrs, then each action with its own info two
// blanks further in. That nesting shows which action caused what.
void Story::tell(const KorBaseInfo& info, int depth) {
    for (const KorDamage* wd : info.damages) tell(*wd, depth);
    for (const auto& a : info.attrs) line(std::string(depth, ' ') + "mp " + std::to_string(a.value));
    for (const KorAction* a : info.actions) {
        std::string s(depth, ' ');
        s += name(a->soldier);
        if (a->ActionType == KorActionType::move) {
            auto& m = static_cast<const KorActionMove&>(*a);
            s += " moves to " + std::to_string(m.targerPos) + " way " + std::to_string(static_cast<int>(m.moveFlag)) +
                 " over " + std::to_string(m.path.size());
        } else if (a->ActionType == KorActionType::attack) {
            auto& m = static_cast<const KorActionAttack&>(*a);
            s += " attacks " + name(m.targeter) + " #" + std::to_string(m.count) + " card " +
                 std::to_string(m.GetSkillCfgID());
            if (m.protecter) s += " covered by " + name(m.protecter);
        } else if (a->ActionType == KorActionType::ability) {
            auto& m = static_cast<const KorActionAbility&>(*a);
            s += " uses " + std::to_string(m.abilityImp ? m.abilityImp->abilityData->configID : 0) + " on " +
                 name(m.targeter);
        } else {
            // Whatever is not a move, attack or ability is cast to KorActionCreate, so a new
            // action type needs its own branch before this one.
            auto& m = static_cast<const KorActionCreate&>(*a);
            s += " brings";
            for (const SoldierSnapshot* n : m.targters)
                s += " " + std::to_string(n->soldierID) + " at " + std::to_string(n->combatPos) + " hp " +
                     std::to_string(n->hp);
        }
        line(s);
        tell(a->info, depth + 2);
    }
}

// infoType is the index into steps, 0 for turn up to 4 for exit. A new kind needs its name there,
// or the look-up runs past the end.
void Story::tell(const Rounds& rounds) {
    static const char* const steps[] = {"turn", "card", "enter", "action", "exit"};
    for (const KorRoundInfo* r : rounds) {
        line(std::string(steps[static_cast<int>(r->infoType)]) + " " + name(r->rounder));
        tell(*r, 1);
    }
}

void Story::actionTurnRound(KorCombat& c, KorTeam& t, const Cards& drawn, const List<KorAttrChange>& changes) {
    std::string s = "== round " + std::to_string(c.combatRound) + " side " + std::to_string(t.teamID) + " draws";
    for (const KorSkillImpact* card : drawn) s += " " + std::to_string(card->ConfigID());
    for (const auto& a : changes) s += " mp " + std::to_string(a.value);
    line(s);
}

void Story::actionUseSkill(KorCombat&, KorSkillImpact& card, KorPlayer& p, const Rounds& rounds) {
    line("== " + std::to_string(p.playerID) + " plays " + std::to_string(card.ConfigID()));
    tell(rounds);
}

void Story::actionCombatResult(KorCombat& c) {
    line("== won by " + std::to_string(c.winTeamID) + " as " + std::to_string(static_cast<int>(c.winResult)));
}

// ---- Always true

std::string whatIsWrong(const KorCombat& c) {
    // Stops at the first broken rule, so others may hide behind it. The rules hold between control
    // calls; in the middle of one, a soldier may well be covering or acting.
    for (const KorTeam* t : c.teamList) {
        for (const KorSoldier* s : t->utilsSoldiers)
            if (!s->IsDie() && !s->HasBuff(BuffType::YiJieZhiMen)) return "away for good: " + name(s);
        for (const KorSoldier* s : t->soldiers) {
            if (s->hp < 0 || s->sp < 0 || s->hpCap < 0) return "HP, cap or shield below 0: " + name(s);
            // Counts over the whole board, as the soldier's own link would not show a second cell.
            // A living soldier needs exactly one cell, linked both ways; a dead one may have one
            // or none.
            int32_t cells = 0;
            for (const KorMapGird* cell : c.GetMapGirds()) cells += cell->soldier == s;
            const KorMapGird* own = s->cell();
            if (!s->IsDie() && (cells != 1 || !own || own->soldier != s)) return "not on its one cell: " + name(s);
            if (cells > 1) return "on several cells: " + name(s);
            if (s->oldPos != -1 || s->strayedFrom != -1 || s->Protector) return "still covering: " + name(s);
            if (std::count(t->soldiers.begin(), t->soldiers.end(), s) > 1) return "listed twice: " + name(s);
            if (s->InActionPerAction()) return "still acting: " + name(s);
            // A negative limit counts as 0 here, so at -1 a single stack is already too many.
            for (const KorBuffImpact* b : s->buffImps)
                if (b->Overlying() > std::max(0, b->MaxOverlying())) return "too many stacks: " + name(s);
        }
        for (const KorPlayer* p : t->player) {
            if (p->mp < 0) return "MP below 0";
            // Pointers are compared, not rows: two cards of one row pass, but the same object
            // listed twice makes the set smaller than the hand.
            std::set<const KorSkillImpact*> hand(p->skillImps.begin(), p->skillImps.end());
            if (static_cast<int32_t>(hand.size()) != p->skillImps.size()) return "a card twice in a hand";
        }
    }
    if (c.guard.levels != 0) return "levels left open";
    return "";
}

}  // namespace Korvane
