/*
 * Builds triangle meshes piece by piece. Each piece method works out points and normals and gives
 * them to corner, which applies the matrix, colour and bone and returns an index; the indices go
 * through triangle, which settles the winding. Ball, capsule and rod are only outlines handed to
 * turned. Colour, shading depth, bone and detail are shared state that holds for the pieces that
 * follow, so set them before a piece. Taking the mesh leaves that state as it was.
 */
#include "sample/standins/sculptor.h"

#include <glm/gtc/matrix_inverse.hpp>
#include <glm/gtc/matrix_transform.hpp>

namespace sample {

// Applied from right to left: scaled, then turned, then moved. So size works along the piece's own
// axes and doesn't stretch at.
Mat4 place(Vec3 at, Vec3 euler, Vec3 size) {
    return glm::translate(Mat4(1), at) * glm::mat4_cast(engine::fromEuler(euler)) * glm::scale(Mat4(1), size);
}

Sculptor& Sculptor::paint(Color color, float deep) {
    color_ = color;
    deep_ = deep;
    return *this;
}

Sculptor& Sculptor::bone(int index) {
    bone_ = index;
    return *this;
}

// `height`: 0 at the lower end of the piece, 1 at its top.
std::uint32_t Sculptor::corner(Vec3 at, Vec3 normal, float height, const Mat4& place) {
    engine::Mesh& m = *mesh_;
    m.vertices.push_back(Vec3(place * engine::Vec4(at, 1)));
    // The inverse transpose keeps normals at right angles to a surface that is scaled unevenly;
    // the plain matrix would tilt them.
    m.normals.push_back(engine::normalized(glm::inverseTranspose(glm::mat3(place)) * normal));
    // With deep_ 0.16 the colour is multiplied by 0.84 at the lower end and by 1 at the top; alpha
    // is left alone.
    const float light = 1 - deep_ * (1 - height);
    m.colors.push_back({color_.r * light, color_.g * light, color_.b * light, color_.a});
    // Bones run parallel to the vertices, so a mesh that uses them needs bone() before its first
    // piece, or the two lists get out of step. The index has to fit into 8 bits.
    if (bone_ >= 0) m.bones.push_back(std::uint8_t(bone_));
    return std::uint32_t(m.vertices.size() - 1);
}

// Turned so that it is seen from the side its normals point to.
void Sculptor::triangle(std::uint32_t a, std::uint32_t b, std::uint32_t c) {
    const engine::Mesh& m = *mesh_;
    const Vec3 facing = glm::cross(m.vertices[b] - m.vertices[a], m.vertices[c] - m.vertices[a]);
    // The cross product is twice the area. Triangles that collapse, as at the tip of a turned
    // piece, are dropped here, so callers needn't avoid them.
    if (glm::dot(facing, facing) < 1e-14f) return;
    // Swapping two corners reverses the winding, so callers may pass them in either order. It
    // needs the normals of all three corners to be in the mesh already.
    if (glm::dot(facing, m.normals[a] + m.normals[b] + m.normals[c]) < 0) std::swap(b, c);
    for (const std::uint32_t one : {a, b, c}) mesh_->triangles.push_back(one);
}

static Vec3 scaleOf(const Mat4& place) {
    return {glm::length(Vec3(place[0])), glm::length(Vec3(place[1])), glm::length(Vec3(place[2]))};
}

// Goes by the longest side after scaling. At Full the limit is 0, so nothing is left out; a piece
// 0.1 long stays at Plain and is skipped at Shadow.
bool Sculptor::tooSmall(Vec3 size, const Mat4& place) const {
    const Vec3 real = size * scaleOf(place);
    const float least = detail_ == Detail::Full ? 0 : detail_ == Detail::Plain ? 0.03f : 0.12f;
    return std::max({real.x, real.y, real.z}) < least;
}

// As many as its size on the screen is worth.
int Sculptor::sidesFor(float radius, int sides) const {
    if (detail_ == Detail::Full) return sides;
    if (detail_ == Detail::Shadow) return radius > 0.3f ? std::max(sides / 2, 6) : std::clamp(sides / 2, 3, 5);
    // With 12 sides asked for, a radius of 0.05 gives 6 and one of 0.1 gives 7, the upper limit.
    // The inner max keeps that limit from falling below 4, which clamp doesn't allow.
    return std::clamp(int(3 + radius * 60), 4, std::max(sides * 5 / 8, 4));
}

Sculptor& Sculptor::turned(std::vector<Vec2> outline, const Mat4& at, int sides) {
    float widest = 0;
    for (const Vec2 one : outline) widest = std::max(widest, one.x);
    if (tooSmall({widest * 2, outline.back().y - outline.front().y, widest * 2}, at)) return *this;
    const float radius = widest * scaleOf(at).x;
    sides = sidesFor(radius, sides);
    // The index moves on after each erase, so it skips one point each time: of six points 0, 2, 4
    // and 5 remain. This must come before count is taken.
    if (detail_ == Detail::Shadow) {
        // Of small ones every second point is enough, and the ends.
        for (std::size_t i = 1; radius < 0.3f && outline.size() > 3 && i + 1 < outline.size(); ++i)
            outline.erase(outline.begin() + std::ptrdiff_t(i));
        for (Vec2& one : outline) one.x *= 0.93f;  // within the real shape, or it would darken that
    }
    const std::size_t count = outline.size();
    // The way out of the line between two points; none where they are the same.
    const auto outward = [&](std::size_t i) {
        const Vec2 along = outline[i + 1] - outline[i];
        // A line going straight up, (0, 1), gives (1, 0), away from the axis. A doubled point adds
        // nothing, so each copy keeps only the normal of its own side and the edge stays sharp.
        return glm::dot(along, along) < 1e-10f ? Vec2(0) : glm::normalize(Vec2(along.y, -along.x));
    };
    const float low = outline.front().y, high = outline.back().y;
    std::vector<std::uint32_t> before;
    for (std::size_t i = 0; i < count; ++i) {
        Vec2 normal(0);
        if (i > 0) normal += outward(i - 1);
        if (i + 1 < count) normal += outward(i);
        // On the axis the first point faces straight down and the last straight up, as a sideways
        // part has no direction there.
        if (outline[i].x < 1e-5f) normal = {0, i == 0 ? -1 : i + 1 == count ? 1 : normal.y};
        const float height = high > low ? (outline[i].y - low) / (high - low) : 1;
        std::vector<std::uint32_t> ring;
        // A point on the axis is one corner, repeated sides + 1 times. The ring is then full and
        // the loop below adds nothing.
        if (outline[i].x < 1e-5f)
            ring.assign(std::size_t(sides) + 1, corner({0, outline[i].y, 0}, {0, normal.y, 0}, height, at));
        // The last entry repeats the first index, so the ring closes without a second corner at
        // the seam.
        for (int side = 0; ring.size() <= std::size_t(sides); ++side) {
            const float turn = glm::two_pi<float>() * float(side % sides) / float(sides);
            const float x = std::sin(turn), z = std::cos(turn);
            ring.push_back(side == sides ? ring.front()
                                         : corner({x * outline[i].x, outline[i].y, z * outline[i].x},
                                                  {x * normal.x, normal.y, z * normal.x}, height, at));
        }
        for (std::size_t side = 0; !before.empty() && side < std::size_t(sides); ++side) {
            triangle(before[side], ring[side], ring[side + 1]);
            triangle(before[side], ring[side + 1], before[side + 1]);
        }
        before = std::move(ring);
    }
    return *this;
}

Sculptor& Sculptor::ball(Vec3 radius, const Mat4& at, int sides) {
    std::vector<Vec2> outline;
    // Half as many rings as sides, from pole to pole: 12 sides at Full give 6. Two is the least
    // that still has an equator between the poles.
    const int rings = std::max(sidesFor(radius.x * scaleOf(at).x, sides) / 2, detail_ == Detail::Full ? 3 : 2);
    for (int i = 0; i <= rings; ++i) {
        const float turn = glm::pi<float>() * float(i) / float(rings);
        outline.push_back({i == 0 || i == rings ? 0 : std::sin(turn), -std::cos(turn)});
    }
    // The outline has radius 1 and the matrix stretches it, so the three radii may differ. The
    // sides go on unreduced because turned reduces them itself.
    return turned(std::move(outline), at * glm::scale(Mat4(1), radius), sides);
}

Sculptor& Sculptor::capsule(float radius, float length, const Mat4& at, int sides) {
    // Each cap has one point at 45 degrees, and the whole height is length + 2 * radius.
    const float r = radius, bend = radius * 0.7071f, half = length / 2;
    return turned({{0, -half - r}, {bend, -half - bend}, {r, -half}, {r, half}, {bend, half + bend}, {0, half + r}}, at,
                  sides);
}

Sculptor& Sculptor::rod(float below, float above, float length, const Mat4& at, int sides) {
    // Stands on the origin instead of being centred. The doubled points keep the rims sharp and
    // the ends flat.
    return turned({{0, 0}, {below, 0}, {below, 0}, {above, length}, {above, length}, {0, length}}, at, sides);
}

Sculptor& Sculptor::box(Vec3 size, const Mat4& at, float bevel) {
    if (tooSmall(size, at)) return *this;
    const Vec3 half = size * 0.5f;
    // A bevel beyond half the shortest side would push opposite corners past each other.
    bevel = std::min({bevel, half.x, half.y, half.z});
    // Without a bevel the three corners at each corner coincide, so the triangles between them are
    // dropped and only the 12 of the faces remain.
    if (detail_ != Detail::Full && bevel < 0.05f) bevel = 0;
    // Three corners at each corner, one on each face; the bevels between them are what looks round.
    std::uint32_t corners[8][3];
    for (int i = 0; i < 8; ++i)
        for (int axis = 0; axis < 3; ++axis) {
            // Bits 0, 1 and 2 of i choose the side in x, y and z: 5 is (1, -1, 1).
            const Vec3 sign(i & 1 ? 1 : -1, i & 2 ? 1 : -1, i & 4 ? 1 : -1);
            Vec3 point = sign * (half - bevel), normal(0);
            point[axis] = sign[axis] * half[axis];
            normal[axis] = sign[axis];
            corners[i][axis] = corner(point, normal, point.y / size.y + 0.5f, at);
        }
    const auto quad = [this](std::uint32_t a, std::uint32_t b, std::uint32_t c, std::uint32_t d) {
        triangle(a, b, c);
        triangle(b, c, d);
    };
    for (int i = 0; i < 8; ++i) {
        triangle(corners[i][0], corners[i][1], corners[i][2]);
        for (int axis = 0; axis < 3; ++axis) {
            const int along = 1 << axis, one = (axis + 1) % 3, other = (axis + 2) % 3;
            // Asking for a clear bit takes each edge from one end only, which makes four along
            // each axis. The faces below do the same with two bits.
            if (!(i & along))
                quad(corners[i][one], corners[i | along][one], corners[i][other], corners[i | along][other]);
            const int u = 1 << one, v = 1 << other;
            if (!(i & u) && !(i & v))
                quad(corners[i][axis], corners[i | u][axis], corners[i | v][axis], corners[i | u | v][axis]);
        }
    }
    return *this;
}

Sculptor& Sculptor::plate(std::vector<Vec2> outline, float thick, const Mat4& at) {
    float low = outline[0].y, high = low;
    for (const Vec2 one : outline) low = std::min(low, one.y), high = std::max(high, one.y);
    const auto add = [&](Vec2 point, float side, Vec3 normal) {
        return corner({point.x, point.y, side * thick / 2}, normal, (point.y - low) / std::max(high - low, 1e-5f), at);
    };
    Vec2 middle(0);
    for (const Vec2 one : outline) middle += one / float(outline.size());
    for (const float side : {-1.f, 1.f}) {
        std::vector<std::uint32_t> face;
        for (const Vec2 one : outline) face.push_back(add(one, side, {0, 0, side}));
        // A fan from the first point, which covers the shape properly only if it is convex.
        for (std::size_t i = 2; i < face.size(); ++i) triangle(face[0], face[i - 1], face[i]);
    }
    for (std::size_t i = 0; i < outline.size(); ++i) {
        const Vec2 a = outline[i], b = outline[(i + 1) % outline.size()];
        Vec3 out(b.y - a.y, a.x - b.x, 0);
        // Turned away from the middle, so the outline may run either way round.
        if (glm::dot(Vec2(out), (a + b) / 2.f - middle) < 0) out = -out;
        const std::uint32_t edge[] = {add(a, -1, out), add(a, 1, out), add(b, -1, out), add(b, 1, out)};
        triangle(edge[0], edge[1], edge[2]);
        triangle(edge[1], edge[2], edge[3]);
    }
    return *this;
}

Sculptor& Sculptor::band(Vec2 from, Vec2 to, Color first, Color last, const Mat4& at, int sides) {
    const Color before = color_;
    const float deep = std::exchange(deep_, 0.f);
    // Going outward from (0, 0) to (5, 0) gives (0, 5), upward; rising from (30, 0) to (30, 4)
    // gives (-4, 0), inward.
    const Vec2 normal(from.y - to.y, to.x - from.x);
    std::vector<std::uint32_t> rings[2];
    for (int i = 0; i < 2; ++i) {
        const Vec2 point = i ? to : from;
        color_ = i ? last : first;
        for (int side = 0; side <= sides; ++side) {
            const float turn = glm::two_pi<float>() * float(side) / float(sides), x = std::sin(turn),
                        z = std::cos(turn);
            rings[i].push_back(
                corner({x * point.x, point.y, z * point.x}, {x * normal.x, normal.y, z * normal.x}, 1, at));
        }
    }
    for (std::size_t side = 0; side < std::size_t(sides); ++side) {
        triangle(rings[0][side], rings[1][side], rings[1][side + 1]);
        triangle(rings[0][side], rings[1][side + 1], rings[0][side + 1]);
    }
    color_ = before;
    deep_ = deep;
    return *this;
}

Sculptor& Sculptor::ground(Vec2 low, Vec2 high, float square, const std::function<Color(Vec2)>& color) {
    const Color before = color_;
    // Rounded down, so a rest narrower than a square is left out: a width of 5 in squares of 2
    // covers 4.
    const int columns = int((high.x - low.x) / square), rows = int((high.y - low.y) / square);
    std::vector<std::uint32_t> last, line;
    for (int row = 0; row <= rows; ++row) {
        line.clear();
        for (int column = 0; column <= columns; ++column) {
            const Vec2 at = low + Vec2(column, row) * square;
            color_ = color(at);
            line.push_back(corner({at.x, 0, at.y}, {0, 1, 0}, 1, Mat4(1)));
        }
        for (std::size_t i = 1; i < line.size() && !last.empty(); ++i) {
            triangle(last[i - 1], line[i - 1], line[i]);
            triangle(last[i - 1], line[i], last[i]);
        }
        last = line;
    }
    color_ = before;
    return *this;
}

std::shared_ptr<engine::Mesh> Sculptor::mesh(std::string name) {
    // A fresh mesh takes the old one's place at once, so mesh_ is never null and the sculptor can
    // go on building.
    auto done = std::exchange(mesh_, std::make_shared<engine::Mesh>());
    done->name = std::move(name);
    done->changed();
    return done;
}

}  // namespace sample
