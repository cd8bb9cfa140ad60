// The field by itself: opened from a record that the test writes, and told what happens.
#include <random>

#include "battle/engine/core/effect_ids.h"
#include "battle/play/control/combat_manager.h"
#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_backround.h"
#include "battle/play/field/battle_field_controller.h"
#include "battle/play/field/battle_searches.h"
#include "battle/play/perform/composite_nodes.h"
#include "battle/play/records/damage_flags.h"
#include "battle/play/screen/battle_window.h"
#include "engine/scene/tween.h"
#include "engine/scene/world.h"
#include "model/rows.h"
#include "schema/tables/battle_rows.wire.h"
#include "schema/tables/skill_rows.wire.h"
#include "support/game.h"
#include "tests/battle/engine/board.h"

namespace game {
namespace {

namespace grid = BattleFormationHelper;
using Korvane::BuffType;
using testing::ElementsAre;

// Five rows of eight: cell = row + 5 * column. The player's fighters count from 1, the others from 11.
struct FieldTest : Game {
    static NFMsg::MsgKorSoldier fighter(std::int64_t id, int cell) {
        const bool own = id < 10;
        return {.soldierID = id,
                .configID = own ? 1001 : 5001,
                .soldierType = own ? 0 : 1,
                .combatPos = cell,
                .hp = 100,
                .maxhp = 100,
                .dir = own ? 0 : 4};
    }
    void open(std::vector<int> own, std::vector<int> others, bool second = false) {
        combat = {.combatID = 7, .configID = 101};
        combat.teams = {{.id = player01, .players = {{.id = player01}}}, {.id = -1, .players = {{.id = -1}}}};
        for (const int cell : own) soldiers(0).push_back(fighter(std::ssize(soldiers(0)) + 1, cell));
        for (const int cell : others) soldiers(1).push_back(fighter(std::ssize(soldiers(1)) + 11, cell));
        if (second) std::swap(combat.teams[0], combat.teams[1]);
        receive(NFMsg::KorCombatAck{combat});
        window<BattleWindow>();
    }
    std::vector<NFMsg::MsgKorSoldier>& soldiers(std::size_t side) { return combat.teams[side].players[0].soldiers; }
    static BattleFieldController& field() { return BattleFieldController::Inst(); }
    static BattleActor& actor(std::int64_t id) { return *field().GetBattleActor(id); }
    static std::vector<std::int64_t> ids(const BattleActors& actors) {
        std::vector<std::int64_t> all;
        for (const BattleActor* one : actors) all.push_back(one->ID);
        return all;
    }
    // A row of the sample, made into what the test needs.
    static BuffData& buffRow(int id, BuffType type = BuffType{}, RendererState look = RendererState::Normal) {
        auto& buff = const_cast<BuffData&>(*row<BuffData>(id));
        return buff = {.id = id, .buffType = int(type), .bodyEffect = int(look)};
    }
    static std::size_t shown(std::string_view effect) {
        std::vector<ParticleCtrl*> all;
        for (const engine::Object* root : engine::world().roots()) root->collect(all);
        return std::size_t(std::ranges::count_if(
            all, [&](ParticleCtrl* one) { return one->object().name() == engine::join(effect, "(Clone)"); }));
    }
    NFMsg::KorCombatInfo combat;
};

TEST_F(FieldTest, EveryCellIsPickedWhereItsFighterStands) {
    open({37}, {1}, true);
    EXPECT_EQ(actor(1).RawPos, 2) << "the player's side is shown on the left";
    EXPECT_EQ(actor(11).RawPos, 36);
    EXPECT_EQ(actor(1).Dir, 4);
    EXPECT_LT(glm::distance(actor(1).GetBasePostion(), Vec3(-3.5f, 0, 0)), 0.001f);

    BattleCamera& camera = *field().GetBattleCamera();
    const auto pixel = [&camera](Vec3 point) { return Vec2(camera.GetCamera()->worldToScreen(point)); };
    for (int cell = 0; cell < 40; ++cell)
        EXPECT_EQ(camera.RayCastFieldPosition(pixel(field().GetFieldPos(cell)->position())), cell);
    EXPECT_EQ(camera.RayCastFieldPosition(pixel(field().GetFieldPos(39)->position())), -1) << "twice in a frame";
    EXPECT_EQ(camera.RayCastFieldPosition(pixel({4.2f, 0, 0})), -1);
    EXPECT_THAT(ids(camera.RayCastActor(pixel(actor(11).GetBasePostion() + Vec3(0, 0.25f, 0)))), ElementsAre(11));
    EXPECT_LT(glm::distance(field().GetDirOutPoint(Vec3(0), glm::normalize(Vec3(0.1f, 0, 1))), Vec3(0.25f, 0, 2.5f)),
              0.001f);
}

TEST_F(FieldTest, ABodyShowsTheFirstOfItsRemainingConditions) {
    open({17}, {22});
    buffRow(1, BuffType{}, RendererState::Fire).effectID = 1017;
    buffRow(2, BuffType{}, RendererState::Ice).effectID = 1017;
    buffRow(3).standAni = "dizzy";
    BattleActor& hero = actor(1);
    Actor& model = *hero.OwnerActor();
    for (const int buff : {1, 2, 3}) hero.OnChangeBuff({buff, buff, 1});
    EXPECT_EQ(model.GetRenderHelper().State(), RendererState::Ice);
    EXPECT_TRUE(model.IsFreeze()) << "a new pose doesn't thaw it";

    hero.OnChangeBuff({2, 2, -1});
    EXPECT_EQ(model.GetRenderHelper().State(), RendererState::Fire);
    EXPECT_TRUE(model.IsPlayAnim("dizzy"));
    EXPECT_EQ(shown("eff_burning"), 1u) << "the other buff has the same effect";

    hero.OnChangeBuff({1, 1, -99});
    EXPECT_EQ(hero.mBuffTab.size(), 2u) << "that only says that it is immune";
    hero.IsClone = true;
    for (const int buff : {1, 3}) hero.OnChangeBuff({buff, buff, -1});
    EXPECT_EQ(model.GetRenderHelper().State(), RendererState::Clone);
    EXPECT_TRUE(model.IsPlayAnim("stand"));
    EXPECT_EQ(shown("eff_burning"), 0u);
}

TEST_F(FieldTest, ASnapshotReplacesWhateverWasShown) {
    open({17, 16, 15}, {22});
    buffRow(1).effectID = 1038;
    buffRow(2, BuffType{}, RendererState::Petrified);
    field().OnChangeBuff({5, 1, 1, -1});
    actor(1).DestoryActorUI();
    actor(1).DeadEnd();
    actor(2).OnChangeBuff({6, 2, 1});
    actor(2).SetModelView(false);
    actor(2).OwnerActor()->MoveTo({9, 0, 9});
    engine::tween::scale(*actor(2).Model(), Vec3(0.01f), 0.5f);
    frames(5);

    soldiers(0)[1].combatPos = 3;
    soldiers(0)[2].hp = 0;
    soldiers(1).push_back(fighter(12, 30));
    soldiers(1).back().hp = 0;
    field().OnResetBattleFeild(combat, int(BattleState::UseSkill));
    seconds(1);
    for (const int id : {1, 2}) {
        const BattleActor& living = actor(id);
        EXPECT_EQ(field().GetActorByPos(living.RawPos), &living);
        EXPECT_EQ(living.GetBasePostion(), field().GetFieldPos(id == 1 ? 17 : 3)->position());
        EXPECT_EQ(living.Model()->localScale(), Vec3(1));
        EXPECT_TRUE(living.OwnerActor()->IsPlayAnim("stand") && living.Model()->active());
        EXPECT_EQ(living.OwnerActor()->GetRenderHelper().State(), RendererState::Normal);
        EXPECT_TRUE(living.actorUI() && living.IsUIView);
    }
    for (const int id : {3, 12})
        EXPECT_FALSE(actor(id).bActive || actor(id).Model()->active() || field().GetActorByPos(actor(id).RawPos));
    EXPECT_TRUE(field().GetTeamBuffs(false).empty());
    EXPECT_EQ(shown("eff_aura"), 0u);
    check();
}

TEST_F(FieldTest, ASidesBuffCountsItsStacksButNotItsFlashes) {
    open({17}, {22});
    BuffData& dearer = buffRow(1, BuffType::AddSkillCost);
    dearer.intParam = 2;
    dearer.effectID = 1038;
    field().OnChangeBuff({5, 1, 150, player01});
    EXPECT_TRUE(field().GetTeamBuffs(true).empty());
    for (const int count : {1, 2, 150}) field().OnChangeBuff({5, 1, count, player01});
    EXPECT_EQ(field().GetTeamBuffs(true).at(0).BuffCount, 3);
    EXPECT_EQ(field().SkillCostChange(), 2);
    buffRow(2, BuffType::AddSkillCost).intParam = -5;
    for (const auto& [count, change] : {std::pair(1, -3), {-1, 2}}) {  // beside the first
        field().OnChangeBuff({6, 2, count, player01});
        EXPECT_EQ(field().SkillCostChange(), change);
    }
    EXPECT_EQ(shown("eff_aura"), 1u);
    field().OnChangeBuff({5, 1, -3, player01});
    EXPECT_EQ(field().SkillCostChange(), 0);
    EXPECT_EQ(shown("eff_aura"), 0u);
}

TEST_F(FieldTest, TheSceneryComesBackWithTheLastEffectThatHidesIt) {
    open({17}, {22});
    const engine::Object& scenery = engine::world().get<BattleBackround>()->object();
    const auto meteor = [] { return ParticleLoan(field().CreateEffectParticle(nullptr, *row<EffectData>(1028))); };
    const ParticleLoan first = meteor();
    seconds(0.6);
    ParticleLoan second = meteor();
    seconds(0.6);
    EXPECT_FALSE(first);
    EXPECT_FALSE(scenery.active());
    second.Revert();
    frames();
    EXPECT_TRUE(scenery.active());
}

TEST_F(FieldTest, CellsShowTheirGroundAndCountAsEmptyByIt) {
    open({17}, {22});
    field().CreateMapField(0, 2, 0, 2 | 8, 0);  // fire, under swords and ice
    field().CreateMapField(1, 0, 1, 0, 0);      // a buried bomb
    field().CreateMapField(2, 0, 3, 0, 3);      // one with a fuse
    EXPECT_EQ(field().GetEmptyPos().size(), 36u);
    EXPECT_EQ(field().GetEmptyNoBombPos().size(), 37u);
    EXPECT_EQ(field().GetGridTypeEmptyPos().size(), 36u);

    field().CreateMapField(0, 1, 0, 8, 0);
    field().CreateMapField(2, 0, 3, 0, 0);
    EXPECT_EQ(field().GetMapGrid(2)->leftRound, 3);
    EXPECT_THAT((std::array{shown("scn_fire"), shown("scn_poison"), shown("scn_swords"), shown("scn_frost")}),
                ElementsAre(0, 1, 0, 1));
    field().HighlightField(true);
    field().Highlight(BattleField::FieldHLType::eff_batring03, field().GetFieldPos(4), true);
    CombatManager::Instance->BattleClear();
    for (const char* effect : {"scn_poison", "scn_frost", "scn_bomb_fuse", "scn_batring_fullscr01", "eff_batring03"})
        EXPECT_EQ(shown(effect), 0u) << effect;
    seconds(2);
    EXPECT_TRUE(sent<NFMsg::KorCombatReadyReq>().empty()) << "the opening has ended with its battle";
}

TEST_F(FieldTest, AHurtIsBookedWhenItsNodeIsBuilt) {
    open({17}, {22});
    constexpr auto one = [](auto flag) { return int(flag); };
    const struct {
        Hurt hurt;
        bool node;
        int hp, cap;
        bool dead;
    } cases[] = {
        {{one(KorDamageFlag::crit), 0, 0}, false, 100, 0, false},
        {{one(KorDamageFlag::dodge), 0, 0}, true, 100, 0, false},
        {{0, 0, 30}, true, 70, 0, false},
        {{0, 0, -30}, true, 100, 0, false},
        {{0, 0, 500}, true, 0, 0, true},
        {{one(KorDamageFlag::sidou), 0, 500}, true, 0, 0, false},
        {{0, one(KorDamageFlag2::xishou), 30}, true, 100, 0, false},
        {{0, one(KorDamageFlag2::hudunzhi), 30}, true, 100, 0, false},
        {{0, one(KorDamageFlag2::shangzhi), 30}, true, 100, 30, false},
    };
    BattleActor& hero = actor(1);
    for (const auto& [hurt, node, hp, cap, dead] : cases) {
        SCOPED_TRACE(engine::join(hurt.flags, " ", hurt.flags2, " ", hurt.value));
        hero.ResetTallybook();
        hero.logicDead = false;
        EXPECT_EQ(bool(hero.GetHurtNode(hurt)), node);
        EXPECT_EQ(std::tuple(hero.mTallybook.hp(), hero.mTallybook.hpcap(), hero.logicDead), std::tuple(hp, cap, dead));
        EXPECT_EQ(hero.Hp, 100);
    }
}

//     . .  .  .  .  . .  .
//     . .  . 12  .  . .  .
//     . 2  .  1 11  . . 15
//     . .  .  . 13  . .  .
//     . .  .  .  . 14 .  .
TEST_F(FieldTest, SearchesFindWhatTheEngineWouldChoose) {
    open({17, 7}, {22, 16, 23, 29, 37});
    BattleActor &hero = actor(1), &behind = actor(2);
    EXPECT_THAT(ids(grid::GetAttackSoldierCamp(hero, true)), ElementsAre(11, 13, 12, 14, 15));
    EXPECT_EQ(grid::FindFarthestSoldier(hero), &actor(15));
    EXPECT_EQ(grid::FindNearSoldierByLine(behind), nullptr) << "a friend blocks its line";
    EXPECT_EQ(grid::GetEmptyPosition(hero), 21);
    EXPECT_EQ(grid::GetBackWayEmptyGrid(hero, true), 35);
    EXPECT_EQ(grid::GetFarstEmptyPos(hero), 35);
    EXPECT_EQ(grid::GetFrontWayActor(behind, true), &actor(12));
    EXPECT_EQ(grid::GetMostSoldiersDirection(hero, false), 0);
    EXPECT_EQ(grid::GetOtherCenterPoint(behind, false), field().GetFieldPos(28));
    EXPECT_TRUE(grid::FindSoldierByShiZi(actor(14), 2));
    EXPECT_THAT(grid::GetRound(0, 1), ElementsAre(0, 5, 1, 6));

    BattleActors hit;
    EXPECT_EQ(grid::FindMostSoldierByLine(1, 17, false, hit), 1) << "of two equal lines the one it faces";
    EXPECT_THAT(ids(hit), ElementsAre(13, 14));
    hit.clear();
    EXPECT_EQ(grid::FindMostSoldierByLine(0, 17, false, hit, {0, 1}), 6);
    EXPECT_EQ(grid::FindMostSoldierByShanXing(hero, 17, hit), 0);
    EXPECT_THAT(ids(hit), ElementsAre(11, 13, 14, 15));

    field().CreateMapField(27, int(Korvane::KorMapGirdType::eye), 0, 0, 0);
    field().CreateMapField(15, int(Korvane::KorMapGirdType::eye), 0, 0, 0);
    const BattleFieldGridInfo* eye = nullptr;
    EXPECT_THAT(ids(grid::FindMostSoldierByGridEyeLine(hero, false, eye)), ElementsAre(12, 11, 13));
    EXPECT_EQ(eye->mapPos, 27);

    buffRow(1, BuffType::YinShen, RendererState::Transparent);
    EXPECT_EQ(field().GetDefaultTarget(hero), &actor(11));
    actor(11).OnChangeBuff({1, 1, 1});
    EXPECT_EQ(field().GetDefaultTarget(hero), &actor(13));
    actor(12).ChangeHP(1);
    EXPECT_EQ(grid::FindMinimumHpSoldier(hero), &actor(12));
}

// The same fighters, anywhere and facing anywhere, on the screen and on a board of the engine.
TEST_F(FieldTest, PreviewsChooseAsTheEngineDoesOnEitherSide) {
    constexpr auto enemy = Korvane::SoldierCamp::enemy;
    std::mt19937 chance(5);
    const auto below = [&chance](int end) { return int(chance() % unsigned(end)); };
    for (int round = 0; round < 60; ++round) {
        if (round % 30 == 0) open({1, 2, 3}, {21, 22, 23, 24}, round > 0);
        SCOPED_TRACE(round);
        const int range = 1 + round % 3;
        std::vector<std::string> picture(5, "........");
        const auto freeCell = [&] {
            int cell = below(40);
            while (picture[std::size_t(cell % 5)][std::size_t(cell / 5)] != '.') cell = below(40);
            return cell;
        };
        std::map<char, BattleActor*> actors;
        for (const auto& one : field().actorTab()) {
            const int cell = freeCell();
            const char name = char((one->IsMyTeam == grid::isHomeCourt ? 'a' : 'A') + actors.size());
            picture[std::size_t(cell % 5)][std::size_t(cell / 5)] = name;
            field().MoveActorPos(*one, grid::HomeCourtPos(cell));
            actors[name] = one.get();
        }
        // What they are and what drives them.
        Korvane::Board board(picture);
        const Korvane::AbilityType hunts[] = {Korvane::AbilityType::EYun, Korvane::AbilityType::AttackDemonMark};
        std::map<char, AbilityData> abilities;
        std::map<char, Korvane::KorAbilityData> engineAbilities;
        std::map<char, std::pair<const ModelData*, ModelData>> models;
        for (const auto& [name, actor] : actors) {
            Korvane::KorSoldier& s = *board[name];
            auto& model = models.try_emplace(name, actor->mModel, *actor->mModel).first->second;
            model.second.protectRaceList.clear();
            for (const auto race : {Korvane::CareerRace::cike, Korvane::CareerRace::emo})
                if (below(3) == 0) {
                    s.careerRace.add(race);
                    model.second.protectRaceList.push_back(int(race));
                }
            model.second.career = int(Korvane::CareerRace::zhanshi);
            actor->mModel = &model.second;
            const auto hunt = hunts[below(2)];
            abilities[name].abilityType = int(hunt);
            engineAbilities[name] = {.configID = 1, .abilityType = hunt};
            actor->ResetAllAbility();
            if (below(2)) continue;
            actor->mAbilityTab.push_back({1, &abilities[name]});
            s.abilitys.add(&engineAbilities[name]);
        }
        Korvane::KorCombat& engine = board.start().combat;
        const int eyes[] = {freeCell(), freeCell()};
        for (const int eye : eyes) {
            engine.SetMapGrid(engine.GetKorMapGird(eye), Korvane::KorMapGirdType::eye, nullptr, board.info(), 3);
            field().CreateMapField(grid::HomeCourtPos(eye), int(Korvane::KorMapGirdType::eye), 0, 0, 0);
        }
        for (const auto& [name, actor] : actors) {
            Korvane::KorSoldier& s = *board[name];
            s.SetDir(below(8));
            s.AttackRange = range;
            s.hp = 500 + below(40);  // some within one percent
            actor->SetDir(grid::HomeCourtDir(s.dir));
            actor->SetAttackRange(range);
            actor->Hp = s.hp;
            actor->MaxHp = s.MaxHp();
            s.soldierType = actor->mPartner ? Korvane::SoldierType::partner : Korvane::SoldierType::mob;
            s.SetSoldierFlag(Korvane::KorSoldierFlag::summon, actor->IsSummon = below(3) == 0);
            actor->UpdataBuff({});
            for (const auto& [id, mark] : {std::pair(1, BuffType::CiKeMark), {2, BuffType::DemonMark}})
                if (const int stacks = below(4)) {
                    if (!board.tables.buffs.contains(Korvane::Tables::buffId(mark))) board.tables.addBuff(mark, 3);
                    board.give(name, mark, stacks);
                    buffRow(id, mark);
                    actor->OnChangeBuff({id, id, stacks});
                }
            s.Master = (actor->IsClone = below(3) == 0) ? &s : nullptr;
        }
        const auto names = [&](const BattleActors& list) {
            std::string all;
            for (const BattleActor* one : list)
                for (const auto& [name, actor] : actors)
                    if (actor == one) all += name;
            return all;
        };
        const auto nameOf = [&](BattleActor* one) { return one ? names({one}) : "-"; };
        const auto shown = [&](int cell) { return field().GetFieldPos(grid::HomeCourtPos(cell)); };

        for (const auto& [name, actor] : actors) {
            SCOPED_TRACE(name);
            Korvane::KorSoldier* const s = board[name];
            const int row = s->PosRow(), col = s->PosCol(), dir = actor->Dir, pos = actor->RawPos;
            const bool others = !actor->IsMyTeam;
            const auto one = [&](Korvane::KorSoldier* found) { return std::string(1, board.name(found)); };
            Korvane::KorSoldier* met = nullptr;
            Korvane::KorMapGird* eye = nullptr;
            const BattleFieldGridInfo* shownEye = nullptr;
            BattleActors struck;

            EXPECT_EQ(names(grid::GetAttackSoldierCamp(pos, dir, *actor, false)),
                      board.names(engine.GetAttackSoldierCamp(s, row, col, range, enemy)));
            EXPECT_EQ(nameOf(field().GetDefaultTarget(*actor)), one(s->FindAttackTarget()));
            EXPECT_EQ(nameOf(grid::FindFarthestSoldier(*actor)), one(engine.FindFarthestSoldier(s, enemy)));
            EXPECT_EQ(nameOf(grid::FindMinimumHpSoldier(*actor)), one(engine.FindHpLeastSoldier(s, range, false)));
            engine.FindNearSoldierByLine(s, row, col, enemy, met);
            EXPECT_EQ(nameOf(grid::FindNearSoldierByLine(*actor)), one(met));

            Korvane::Soldiers inFan = engine.found<Korvane::KorSoldier*>();
            const int fan = engine.FindMostSoldierByShanXing(s, row, col, enemy, inFan, 99, false);
            EXPECT_EQ(grid::FindMostSoldierByShanXing(*actor, pos, struck), grid::HomeCourtDir(fan));
            EXPECT_EQ(names(struck), board.names(inFan));
            struck.clear();
            EXPECT_EQ(grid::FindMostSoldierByLine(dir, pos, others, struck),
                      grid::HomeCourtDir(engine.FindMostSoldierLineDir(s, row, col, enemy, false)));
            EXPECT_EQ(grid::GetMostSoldiersDirection(*actor, others),
                      grid::HomeCourtDir(engine.GetMostSoldiersDirection(s, enemy)));
            const std::string beside = board.names(engine.FindMostSoldierByGridEyeLine(s, row, col, enemy, eye));
            EXPECT_EQ(names(grid::FindMostSoldierByGridEyeLine(*actor, others, shownEye)), beside);
            EXPECT_EQ(shownEye ? grid::HomeCourtPos(shownEye->mapPos) : -1, eye ? eye->mapPos : -1);

            EXPECT_EQ(grid::GetFarstEmptyPos(*actor), grid::HomeCourtPos(engine.GetFarstEmptyPos(s)));
            EXPECT_EQ(grid::GetOtherCenterPoint(*actor, others), shown(engine.GetCenterPosition(s, enemy, false)));
            EXPECT_EQ(grid::GetRangeEmptyGridFarFromEnemy(*actor, nullptr),
                      shown(engine.GetRangeEmptyGridFarFromEnemy(s, nullptr)));
        }
        for (const int eye : eyes) field().ClearMapField(grid::HomeCourtPos(eye));
        for (const auto& [name, actor] : actors) {
            actor->ResetAllAbility();
            actor->mModel = models[name].first;
        }
    }
}

}  // namespace
}  // namespace game
