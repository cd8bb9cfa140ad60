/*
 * Builds the scene of a battle from its name, which sets the size of the board and picks a Ground,
 * whose colours and flags the other steps read. buildBattle lays the cells and the land, adds
 * scenery, hills and sky, and then sets up the camera and the BattleField point. The order matters
 * at the end: entryFlight reads the position that mainCamera gave the eye, and the field refers to
 * that eye.
 */
#include "engine/base/random.h"
#include "engine/scene/clips.h"
#include "sample/standins/cast.h"
#include "sample/standins/fields.h"
#include "sample/standins/palette.h"
#include "sample/standins/scenery.h"
#include "sample/standins/scenes.h"

namespace sample {

using namespace palette;

namespace {

// `leaves` must hold at least one colour, since surroundings reads its first and picks others by
// index.
struct Ground {
    Air air;
    Color near, far, tile, edge;
    std::vector<Color> leaves;
    bool city = false, lava = false;
};

Ground groundOf(std::string_view name) {
    const auto has = [name](const char* part) { return name.find(part) != name.npos; };
    // Parts of the name are tested in turn and the first that fits wins, so a name with both
    // "fire" and "night" gets the lava ground.
    if (has("ash") || has("fire") || has("lava"))
        return {{rgb(0x6a5470), rgb(0xe6a98a), rgb(0xffdcb0), rgb(0xa08fb0), rgb(0x9a6a68), 0.7f},
                rgb(0x8c7279),
                rgb(0x6b5668),
                rgb(0xa58c8a),
                rgb(0x74606c),
                {rgb(0x5d4a5a), rgb(0xb5614a), slate},
                false,
                true};
    if (has("moon") || has("keep") || has("night") || has("dark"))
        return {{rgb(0x2a2f5c), rgb(0x6a74ad), rgb(0xcfdcff), rgb(0x7d88c4), rgb(0x57548a), 0.62f},
                rgb(0x5b6a92),
                rgb(0x46517d),
                rgb(0xb4b2b8),
                rgb(0x6a6a8c),
                {rgb(0x3e5a82), rgb(0x53498a)},
                true};
    if (has("training") || has("arena"))
        return {clearDay, sand, clay, rgb(0xf2dfb8), rgb(0xcfae7c), {leaf, pine}, true};
    return {clearDay, rgb(0x7fbf67), leaf, rgb(0xb4dd8c), rgb(0xcdb98a), {leaf, rgb(0x6fbf63), pine, lime}};
}

Color blend(Color a, Color b, float part) {
    return {a.r + (b.r - a.r) * part, a.g + (b.g - a.g) * part, a.b + (b.b - a.b) * part};
}

// One cell is one unit; columns run along +x from the player's half to the opponent's.
void cells(const Ground& ground, int rows, int columns) {
    Sculptor s;
    // The base is half a unit larger than the board and shows in the 0.07 gaps between the tiles.
    s.paint(ground.edge, 0.35f).box({float(columns) + 0.5f, 0.24f, float(rows) + 0.5f}, place({0, -0.06f, 0}), 0.1f);
    for (int column = 0; column < columns; ++column)
        for (int row = 0; row < rows; ++row) {
            const Color side = column < columns / 2 ? sky : coral;
            const Color tile = blend(blend(ground.tile, side, 0.2f), white, (row + column) % 2 ? 0.14f : 0);
            s.paint(tile, 0.12f)
                .box({0.93f, 0.1f, 0.93f},
                     place({float(column) - float(columns - 1) / 2, 0.045f, float(row) - float(rows - 1) / 2}), 0.035f);
        }
    engine::Object& made = still("cells", s, false);
    // A tile's top is at 0.045 + 0.05 = 0.095, so this brings the surface of the board to height
    // 0.
    made.setPosition({0, -0.095f, 0});
}

// Between 0 and 1, without edges: patches of longer grass, or of sand.
float patches(Vec2 at) {
    // The inner sines bend the waves, so the patches don't line up in a grid. The product lies
    // between -1 and 1, which the next step brings to 0 to 1.
    const float wave =
        std::sin(at.x * 0.9f + 1.3f * std::sin(at.y * 0.5f)) * std::sin(at.y * 0.8f + 1.1f * std::sin(at.x * 0.6f));
    return wave * 0.5f + 0.5f;
}

void surroundings(Sculptor& s, const Ground& ground, float wide, float deep) {
    // Nothing stands between the camera and the cells.
    engine::Random chance;
    // A fixed seed gives the same scenery at each build. The draws share one sequence, so one more
    // or less changes the trees after it.
    chance.seed(7);
    const float side = wide / 2 + 1.4f, back = deep / 2 + 1.3f;
    for (int i = 0; i < 34; ++i) {
        const float far = chance.range(0.f, 1.f);
        // The square crowds the trees towards the board: a draw of 0.5 gives 3.25 of the 13 units.
        const Vec3 where(chance.range(-1.f, 1.f) * (side + 9), 0, back + far * far * 13);
        const Mat4 at = place(where, {0, chance.range(0.f, 360.f), 0}, Vec3(chance.range(0.9f, 1.5f)));
        const Color leaves = ground.leaves[std::size_t(chance.range(0, int(ground.leaves.size())))];
        i % 3 ? scenery::tree(s, at, leaves) : scenery::fir(s, at, leaves);
    }
    for (const float x : {-1.f, 1.f}) {
        scenery::flag(s, place({x * side, 0, back}, {0, x < 0 ? 0.f : 180.f, 0}, Vec3(1.15f)), x < 0 ? blue : coral);
        for (int i = 0; i < 3; ++i) {
            const float z = -deep / 2 + float(i) * deep * 0.42f;
            const Mat4 at = place({x * (side + 0.25f * float(i % 2)), 0, z}, {0, float(i) * 70, 0});
            if (i == 1)
                scenery::rock(s, at, stone);
            else
                scenery::bush(s, at, ground.leaves[0]);
            scenery::flowers(s, place({x * (side - 0.55f), 0, z + 0.7f}), i % 2 ? pink : gold);
        }
    }
    if (ground.city) {
        for (const float x : {-6.4f, 6.4f})
            scenery::tower(s, place({x, 0, back + 4.2f}), 1.1f, 4.2f, stone, x < 0 ? blue : coral);
        s.paint(stone, 0.3f).box({10.6f, 2.1f, 0.7f}, place({0, 1, back + 4.4f}), 0.08f);
        // Nine blocks at steps of 1.2, from -4.8 to 4.8, are centred on the wall.
        for (int i = 0; i < 9; ++i)
            s.box({0.7f, 0.45f, 0.8f}, place({-4.8f + 1.2f * float(i), 2.2f, back + 4.4f}), 0.06f);
    }
    if (ground.lava)
        for (const float x : {-7.5f, 5.8f}) {
            // The outline runs up the slope to the rim at 2.8 and back down inside to 2.4. Lowered
            // by 0.2, the crater ends at 2.2, so the glowing disc at 2.3 sits just in it.
            s.paint(rgb(0x5d4a5a), 0.3f)
                .turned({{3.1f, 0}, {1.1f, 2.8f}, {0.8f, 2.7f}, {0.7f, 2.4f}}, place({x, -0.2f, back + 8}), 12);
            s.paint(orange, 0).turned({{0.9f, 0}, {0, 0.06f}}, place({x, 2.3f, back + 8}), 12);
        }
}

// From low behind the player's side up to where it stands, slowing down.
void entryFlight(engine::Object& eye, Vec3 look) {
    constexpr int keys = 16;
    auto flight = std::make_shared<engine::Clip>(engine::Clip{.name = "entry", .length = 1.4f});
    flight->tracks.resize(1);
    for (int key = 0; key <= keys; ++key) {
        // `left` is the share of the way still to go: 1 at the start, 0.25 at half time, 0 at the
        // end. The last key is therefore the eye's own position, and halfway the turns are 4 and
        // 10 degrees.
        const float time = float(key) / keys, left = (1 - time) * (1 - time);
        const Vec3 at = engine::fromEuler({-16 * left, 40 * left, 0}) * eye.position() * (1 - 0.2f * left);
        flight->tracks[0].times.push_back(time * flight->length);
        flight->tracks[0].positions.push_back(at);
        flight->tracks[0].rotations.push_back(engine::lookRotation(look - at));
    }
    eye.add<engine::ClipPlayer>().addClip(flight);
}

}  // namespace

void buildBattle(const std::string& name) {
    const bool wide = name.find("7x10") != name.npos;
    const int rows = wide ? 7 : 5, columns = wide ? 10 : 8;
    const Ground ground = groundOf(name);
    setAir(ground.air, 22, 75);
    cells(ground, rows, columns);
    Sculptor s;
    s.ground({-16, -8}, {16, 18}, 1, [&ground](Vec2 at) {
        return blend(blend(ground.near, ground.tile, 0.35f), ground.far, patches(at) * 0.55f);
    });
    s.band({0, -0.05f}, {20, -0.05f}, ground.near, ground.near);
    s.band({20, -0.05f}, {60, 0.4f}, ground.near, ground.far);
    // This sinks the base of the board, which reaches from -0.275 to -0.035, into the land.
    still("land", s, false).setPosition({0, -0.13f, 0});
    const auto decor = [&](Sculptor& sculptor) { surroundings(sculptor, ground, float(columns), float(rows)); };
    Fields(still("decor", decor), "BattleBackround");
    scenery::hills(s, 34, ground.far, ground.air.horizon);
    scenery::skyDome(s, 120, ground.air.horizon, ground.air.sky);
    backdrop(s);
    groundBox({60, 1, 60});

    engine::Object& eye = engine::create("BattleCamera");
    // The larger board moves the camera back along the same line, from (0, 7.8, -8.6) to about (0,
    // 9.9, -10.9).
    const float away = wide ? 1.27f : 1;
    const Vec3 look(0, 0, wide ? -0.85f : -0.45f);  // the hand of cards covers the lower edge of the screen
    mainCamera(eye, Vec3(0, 7.8f, -8.6f) * away, look, 33);
    entryFlight(eye, look);
    Fields(eye, "BattleCamera");
    // Its forward leads from the player's half to the opponent's.
    engine::Object& field = point("BattleField", {0, 0, 0}, nullptr, {0, 90, 0});
    Fields(field, "BattleField").value("gridX", 1).value("gridY", 1).refer("cam", eye);
}

}  // namespace sample
