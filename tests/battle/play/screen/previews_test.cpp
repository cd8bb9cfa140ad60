/*
 * Checks what is drawn on the field while a card is aimed, and the meshes used for indicators. A
 * preview starts when a skill is selected, follows the fighter or cell that is pointed at, and has
 * to vanish on cancelling. marks() turns the rings and arrows on the field into one line of text,
 * so a test compares whole pictures and notices rings left behind. The indicator tests build their
 * meshes without a battle.
 */
#include "battle/play/screen/indicators/sector_mesh.h"
#include "battle/play/screen/indicators/strip.h"
#include "battle/play/screen/previews/battle_skill_preview_base.h"
#include "engine/scene/world.h"
#include "tests/battle/play/screen/battle_screen.h"

namespace game {
namespace {

struct BattlePreview : BattleScreen {
    // What lies on the field: "red 22 23, plain 7, arrows 2, green 1".
    static std::string marks() {
        std::vector<ParticleCtrl*> effects;
        std::vector<ArrowRendererCtr*> arrows;
        for (const engine::Object* root : engine::world().roots()) {
            root->collect(effects);
            if (auto* arrow = root->get<ArrowRendererCtr>(); arrow && arrow->working()) arrows.push_back(arrow);
        }
        std::string all;
        const auto add = [&all](const std::string& part) { all += (all.empty() ? "" : ", ") + part; };
        // Names are compared in full, so the plain ring isn't mixed up with the red one, whose
        // name starts alike. The order here is the order of the words in the text.
        for (const auto& [word, effect] : {std::pair("red", "eff_batring03_red"),
                                           {"plain", "eff_batring03"},
                                           {"square", "eff_batring3x3_S1"},
                                           {"move", "eff_batring_arrow01"}}) {
            std::string cells;
            // Going by cell gives rising numbers whatever order the effects were made in. Two
            // rings of a kind on one cell show as its number twice.
            for (int cell = 0; cell < BattleFormationHelper::CellCount(); ++cell)
                for (const ParticleCtrl* one : effects)
                    if (one->object().name() == engine::join(effect, "(Clone)") &&
                        glm::distance(one->object().position(), field().GetFieldPos(cell)->position()) < 0.2f)
                        cells += engine::join(' ', cell);
            if (!cells.empty()) add(word + cells);
        }
        if (!arrows.empty()) add(engine::join("arrows ", arrows.size()));
        if (const auto green = std::ranges::count(arrows, ArrowRendererCtr::green, &ArrowRendererCtr::UseColor))
            add(engine::join("green ", green));
        return all;
    }
    // The kind of preview is written to action row 7, and the skill points there by its actionID.
    // The career is the candidate's own, so that he is one who can play the card.
    static void select(SkillPreviewType type, std::int64_t candidate) {
        changed<SkillActionData>(7).skillPreview = int(type);
        const SkillData skill{.targetType = 1, .needCareer = actor(candidate).GetCareer(), .actionID = 7};
        selection().Select(skill, skill.needCareer, mage);
    }
    static BattleSkillCtr& selection() { return BattleSkillCtr::GetInst(); }
};

TEST_F(BattlePreview, ShowsWhatEachKindOfCardWouldHit) {
    using Type = SkillPreviewType;
    // The texts are the picture after selecting, with the candidate pointed at, and after leaving
    // him. Leaving doesn't always restore the first picture: DefaultTarget keeps just the arrow,
    // FarthestTarget gets its red ring back. The cells follow from row + 5 * column: RoundAttack
    // by the archer on 7, row 2 of column 1, covers rows 1 to 3 of columns 0 to 2, and
    // ColumnCenter covers 20 to 24, the whole column of the enemy on 22.
    const struct {
        Type type;
        std::int64_t candidate;
        const char *atFirst, *hovered, *left;
    } cases[] = {
        {Type::Self, archer, "", "", ""},
        {Type::DefaultTarget, archer, "red 22, arrows 1", "plain 22, arrows 1, green 1", "arrows 1"},
        {Type::HealTarget, archer, "red 6, arrows 1", "plain 6, arrows 1, green 1", "arrows 1"},
        {Type::FarthestTarget, archer, "red 35, arrows 1", "plain 35, arrows 1, green 1", "red 35, arrows 1"},
        {Type::MinimumHP, archer, "red 23, arrows 1", "plain 23, arrows 1, green 1", "red 23, arrows 1"},
        {Type::LineFrist, warrior, "red 22, arrows 1", "plain 22, arrows 1, green 1", "red 22, arrows 1"},
        {Type::LineFrist, archer, "arrows 1", "arrows 1", "arrows 1"},  // the warrior stands in the way
        {Type::TargetEmptyPositionPreview, archer, "red 12, arrows 1", "plain 12, arrows 1, green 1", "arrows 1"},
        {Type::JianRenPreview, archer, "red 27, arrows 1", "plain 27, arrows 1, green 1", "red 27, arrows 1"},
        {Type::AttackTargetGrid, archer, "red 22, arrows 1", "square 22, arrows 1, green 1", "red 22, arrows 1"},
        {Type::ColumnCenter, archer, "red 22, arrows 1", "plain 20 21 22 23 24, arrows 1, green 1", "red 22, arrows 1"},
        {Type::ThunderArea, archer, "red 22 23, arrows 1", "plain 22 23, arrows 1, green 1", "red 22 23, arrows 1"},
        {Type::LinkCenter, archer, "plain 7", "red 7, arrows 2, green 2", "plain 7"},
        {Type::RoundAttack, archer, "", "square 1 2 3 6 7 8 11 12 13", ""},
        {Type::AttackLine, archer, "red 22 32, arrows 1", "red 22 32, arrows 1, green 1", "red 22 32, arrows 1"},
        {Type::AttackLineHasSoldier, mage, "arrows 1", "arrows 1, green 1", "arrows 1"},
        {Type::DefaultDefense, archer, "", "", ""},
        {Type::DefaultDefense, warrior, "red 22 23, arrows 2", "plain 22 23, arrows 2, green 2", "red 22 23, arrows 2"},
        {Type::OtherCenterPos, warrior, "", "move 27", ""},
        {Type::OtherCenterAndDefense, warrior, "red 22 23, arrows 2", "plain 22 23, move 27, arrows 2, green 2",
         "red 22 23, arrows 2"},
        {Type::BackFarFromEnemy, warrior, "red 22 23, arrows 2", "plain 22 23, move 12, arrows 2, green 2",
         "red 22 23, arrows 2"},
        {Type::FrontSoldierBackFarPos, archer, "", "red 7, move 36, arrows 1", ""},
        {Type::OtherAllActor, archer, "", "red 22 23 32 35", ""},
        {Type::SectorTarget, warrior, "", "red 22 23 32 35", ""},
        {Type::AnyEnemy, archer, "", "plain 6, arrows 1, green 1", ""},
    };
    open();
    field().CreateMapField(22, int(BattleFieldGridInfo::Terrain::oil), 0, 0, 0);
    field().CreateMapField(27, int(BattleFieldGridInfo::Terrain::eye), 0, 0, 0);
    for (const auto& one : cases) {
        SCOPED_TRACE(engine::join("type ", int(one.type), " of ", one.candidate));
        select(one.type, one.candidate);
        EXPECT_EQ(marks(), one.atFirst);
        selection().OnSelectActor(&actor(one.candidate));
        EXPECT_EQ(marks(), one.hovered);
        selection().OnSelectActor(nullptr);
        EXPECT_EQ(marks(), one.left);
        // Pointing at him again makes the cancel clear the full picture. The next case uses the
        // same field and relies on nothing being left.
        selection().OnSelectActor(&actor(one.candidate));
        selection().CancelSelect();
        EXPECT_EQ(marks(), "");
    }
    check();
}

TEST_F(BattlePreview, LeavesNoRingWhenTheTargetChangesMeanwhile) {
    open();
    select(SkillPreviewType::MinimumHP, archer);
    // The red ring went under fighter 13, who has 40 hp, when the card was selected. Pointing at
    // the archer finds the target anew, now the nearest enemy, so both rings lie there and
    // cancelling has to remove the old one too.
    actor(nearest).ChangeHP(1);
    selection().OnSelectActor(&actor(archer));
    EXPECT_EQ(marks(), "red 23, plain 22, arrows 1, green 1");
    selection().CancelSelect();
    EXPECT_EQ(marks(), "");
}

TEST_F(BattlePreview, AcceptsOnlyTheCellsThatACardCanTake) {
    constexpr int haunt = 128;  // its owner goes to the cell and attacks from there
    open();
    selection().Select(*row<SkillData>(haunt), 1, warrior);
    EXPECT_TRUE(selection().OnSelectPosition(36));
    // Cell 36 is beside fighter 14 on 35, so both turn red and neither is in the plain list. After
    // the refused cell below, 36 is plain again, while 35 stays out because it is occupied.
    EXPECT_THAT(marks(), testing::AllOf(testing::StartsWith("red 35 36, plain 0 1 "),
                                        testing::EndsWith("34 37 38 39, arrows 1")));
    EXPECT_FALSE(selection().OnSelectPosition(22)) << "somebody stands there";
    EXPECT_THAT(marks(), testing::AllOf(testing::StartsWith("plain 0 1 "), testing::EndsWith("34 36 37 38 39")));
    EXPECT_TRUE(selection().OnSelectPosition(0));
    selection().CancelSelect();
    EXPECT_EQ(marks(), "");
}

TEST(BattleIndicator, AStripIsAsWideAndAsLongAsAsked) {
    engine::Mesh mesh;
    Strip{.begin = {1, 0, 0}, .center = {1, 0, 2}, .end = {1, 0, 4}, .width = 0.5f, .uvDistance = 3}.Fill(mesh);
    // The 42 vertices are 21 pairs across the strip, and the 20 pieces between them take two
    // triangles each: 20 * 2 * 3 = 120 indices. The edges lie half the width from x = 1, at 0.75
    // and 1.25, and the last uv is the length 4 times uvDistance 3.
    ASSERT_EQ(mesh.vertices.size(), 42u);
    EXPECT_EQ(mesh.triangles.size(), 120u);
    EXPECT_TRUE(engine::near(mesh.vertices.front(), {0.75f, 0, 0}));
    EXPECT_TRUE(engine::near(mesh.vertices.back(), {1.25f, 0, 4}));
    EXPECT_NEAR(mesh.uv.back().x, 12, 0.001);
    Strip{}.Fill(mesh);
    EXPECT_THAT(mesh.vertices, testing::Each(engine::Vec3(0))) << "without a length it is a point";
}

TEST(BattleIndicator, ASectorIsBuiltAnewOnlyWhenItDiffers) {
    SectorMeshCreator creator;
    EXPECT_FALSE(creator.CreateMesh(0, 0, 0, 1000, 1000));
    const auto fan = creator.CreateMesh(2, 100, 0, 1000, 1000);
    ASSERT_EQ(fan->vertices.size(), 3u);
    // The fan opens 50 degrees to each side of the z axis: 2 * sin 50 = 1.532 and 2 * cos 50 =
    // 1.286.
    EXPECT_LT(glm::distance(fan->vertices[1], engine::Vec3(-1.532f, 0, 1.286f)), 0.001f);
    // A radius that differs by 0.0005 gets the mesh already built, one that differs by 0.002 gets
    // a new one.
    EXPECT_EQ(creator.CreateMesh(2.0005f, 100, 0, 1000, 1000), fan);
    EXPECT_NE(creator.CreateMesh(2.002f, 100, 0, 1000, 1000), fan);

    // 300 to 60 runs across zero, so its start is rewritten in place as 300 - 360 = -60. At 0.125
    // triangles a degree its 120 degrees give 15, and the 20 degrees of the last section give 2.5,
    // rounded up to 3. 90 to 90 is empty and adds none.
    std::vector<engine::Vec2> sections{{300, 60}, {90, 90}, {170, 190}};
    const auto several = SectorMeshCreator::CreateSectionSector(1, sections, 0.125f);
    EXPECT_EQ(sections[0].x, -60);
    EXPECT_EQ(several->triangles.size(), 3u * (15 + 3));
    EXPECT_EQ(std::ranges::max(several->triangles) + 1, several->vertices.size());
}

}  // namespace
}  // namespace game
