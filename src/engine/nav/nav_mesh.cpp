#include "engine/nav/nav_mesh.h"

#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/DetourNavMeshBuilder.h>
#include <recastnavigation/DetourNavMeshQuery.h>
#include <recastnavigation/Recast.h>

#include "engine/base/log.h"

namespace engine {

DEFINE_COMPONENT(NavMesh)
DEFINE_COMPONENT(NavObstacle)

namespace {

constexpr int mostCorners = 256, mostPolygons = 1024;
constexpr unsigned short walkable = 1;  // flag of every polygon

struct Hole {
    Vec3 at;
    float radius, height;
    friend bool operator==(const Hole&, const Hole&) = default;
};

std::vector<Hole> holes() {
    std::vector<Hole> all;
    for (const NavObstacle* one : NavObstacle::all())
        if (one->tracked()) all.push_back({one->object().position(), one->radius(), one->height()});
    return all;
}

template <class T, void (*release)(T*)> struct Release {
    void operator()(T* one) const { release(one); }
};
template <class T, void (*release)(T*)> using Owned = std::unique_ptr<T, Release<T, release>>;

struct Ground {
    std::vector<Vec3> points;
    std::vector<int> triangles;
};

Ground groundOf(const NavMesh& mesh) {
    Ground ground;
    if (mesh.ground) {
        ground.points = mesh.ground->vertices;
        for (const std::uint32_t corner : mesh.ground->triangles)
            ground.triangles.push_back(int(std::min(std::size_t(corner), ground.points.size() - 1)));
    } else {
        const Vec3 half = mesh.size() * 0.5f;
        ground.points = {{-half.x, 0, -half.z}, {-half.x, 0, half.z}, {half.x, 0, half.z}, {half.x, 0, -half.z}};
        ground.triangles = {0, 1, 2, 0, 2, 3};
    }
    for (Vec3& point : ground.points) point = mesh.object().toWorld(point);
    return ground;
}

}  // namespace

struct NavMesh::Baked {
    std::uint32_t moves = 0;
    std::shared_ptr<const Mesh> ground;
    std::vector<Hole> holes;
    Owned<dtNavMesh, dtFreeNavMesh> mesh;
    Owned<dtNavMeshQuery, dtFreeNavMeshQuery> query;
    dtQueryFilter filter;
    float tolerance = 0.5f;  // a point this far off still counts as on the mesh

    bool bake(const NavMesh& from);
    dtPolyRef find(Vec3 point, float within, Vec3& nearest) const {
        const Vec3 around(within);
        dtPolyRef found = 0;
        query->findNearestPoly(&point.x, &around.x, &filter, &found, &nearest.x);
        return found && glm::distance(point, nearest) <= within ? found : 0;
    }
    // Beside the mesh, or a step above or below it.
    dtPolyRef findOn(Vec3 point, Vec3& nearest) const {
        const Vec3 around(tolerance, 2, tolerance);
        dtPolyRef found = 0;
        query->findNearestPoly(&point.x, &around.x, &filter, &found, &nearest.x);
        return found && glm::distance(Vec2(point.x, point.z), Vec2(nearest.x, nearest.z)) <= tolerance ? found : 0;
    }
};

bool NavMesh::Baked::bake(const NavMesh& from) {
    Ground source = groundOf(from);
    if (source.points.empty() || source.triangles.size() < 3) return false;
    const float* points = &source.points[0].x;
    const int pointCount = int(source.points.size()), triangleCount = int(source.triangles.size() / 3);

    rcConfig config{};
    rcCalcBounds(points, pointCount, config.bmin, config.bmax);
    config.bmax[1] += from.agentHeight() + 1;
    const float extent = std::max(config.bmax[0] - config.bmin[0], config.bmax[2] - config.bmin[2]);
    constexpr float largest = 1e6f, mostCells = 600;  // along a side; a far-off corner must not fill the memory
    if (!(extent < largest)) return false;
    config.cs = std::max(std::clamp(extent / 400, 0.1f, 2.f), extent / mostCells);
    config.ch = std::max(config.cs / 2, (config.bmax[1] - config.bmin[1]) / 8000);
    config.walkableSlopeAngle = 45;
    config.walkableHeight = std::max(3, int(std::ceil(from.agentHeight() / config.ch)));
    config.walkableClimb = std::max(1, int(from.step() / config.ch));
    config.walkableRadius = int(std::ceil(from.agentRadius() / config.cs));
    config.maxEdgeLen = 0;
    config.maxSimplificationError = 1.3f;
    config.minRegionArea = 8;
    config.mergeRegionArea = 400;
    config.maxVertsPerPoly = DT_VERTS_PER_POLYGON;
    config.detailSampleDist = config.cs * 6;
    config.detailSampleMaxError = config.ch;
    rcCalcGridSize(config.bmin, config.bmax, config.cs, &config.width, &config.height);
    tolerance = std::max(from.agentRadius() + 0.3f, config.cs * 2);

    rcContext context(false);
    const Owned<rcHeightfield, rcFreeHeightField> solid(rcAllocHeightfield());
    const Owned<rcCompactHeightfield, rcFreeCompactHeightfield> open(rcAllocCompactHeightfield());
    const Owned<rcContourSet, rcFreeContourSet> contours(rcAllocContourSet());
    const Owned<rcPolyMesh, rcFreePolyMesh> polygons(rcAllocPolyMesh());
    const Owned<rcPolyMeshDetail, rcFreePolyMeshDetail> detail(rcAllocPolyMeshDetail());
    std::vector<unsigned char> areas(std::size_t(triangleCount), RC_NULL_AREA);
    rcMarkWalkableTriangles(&context, config.walkableSlopeAngle, points, pointCount, source.triangles.data(),
                            triangleCount, areas.data());
    if (!rcCreateHeightfield(&context, *solid, config.width, config.height, config.bmin, config.bmax, config.cs,
                             config.ch) ||
        !rcRasterizeTriangles(&context, points, pointCount, source.triangles.data(), areas.data(), triangleCount,
                              *solid, config.walkableClimb))
        return false;
    rcFilterLowHangingWalkableObstacles(&context, config.walkableClimb, *solid);
    rcFilterLedgeSpans(&context, config.walkableHeight, config.walkableClimb, *solid);
    rcFilterWalkableLowHeightSpans(&context, config.walkableHeight, *solid);
    if (!rcBuildCompactHeightfield(&context, config.walkableHeight, config.walkableClimb, *solid, *open) ||
        !rcErodeWalkableArea(&context, config.walkableRadius, *open))
        return false;
    for (const Hole& hole : holes) {
        const Vec3 foot = hole.at - Vec3(0, hole.height / 2, 0);
        rcMarkCylinderArea(&context, &foot.x, hole.radius + from.agentRadius(), hole.height, RC_NULL_AREA, *open);
    }
    if (!rcBuildDistanceField(&context, *open) ||
        !rcBuildRegions(&context, *open, 0, config.minRegionArea, config.mergeRegionArea) ||
        !rcBuildContours(&context, *open, config.maxSimplificationError, config.maxEdgeLen, *contours) ||
        !rcBuildPolyMesh(&context, *contours, config.maxVertsPerPoly, *polygons) ||
        !rcBuildPolyMeshDetail(&context, *polygons, *open, config.detailSampleDist, config.detailSampleMaxError,
                               *detail))
        return false;
    std::fill_n(polygons->flags, polygons->npolys, walkable);

    dtNavMeshCreateParams create{};
    create.verts = polygons->verts;
    create.vertCount = polygons->nverts;
    create.polys = polygons->polys;
    create.polyAreas = polygons->areas;
    create.polyFlags = polygons->flags;
    create.polyCount = polygons->npolys;
    create.nvp = polygons->nvp;
    create.detailMeshes = detail->meshes;
    create.detailVerts = detail->verts;
    create.detailVertsCount = detail->nverts;
    create.detailTris = detail->tris;
    create.detailTriCount = detail->ntris;
    create.walkableHeight = from.agentHeight();
    create.walkableRadius = from.agentRadius();
    create.walkableClimb = from.step();
    std::copy_n(polygons->bmin, 3, create.bmin);
    std::copy_n(polygons->bmax, 3, create.bmax);
    create.cs = config.cs;
    create.ch = config.ch;
    create.buildBvTree = true;
    unsigned char* data = nullptr;
    int size = 0;
    if (!dtCreateNavMeshData(&create, &data, &size)) return false;
    mesh.reset(dtAllocNavMesh());
    if (dtStatusFailed(mesh->init(data, size, DT_TILE_FREE_DATA))) {
        dtFree(data);
        return false;
    }
    query.reset(dtAllocNavMeshQuery());
    return dtStatusSucceed(query->init(mesh.get(), 2048));
}

const NavMesh::Baked* NavMesh::baked() {
    std::vector<Hole> now = holes();
    if (!baked_ || baked_->moves != object().moves() || baked_->ground != ground || baked_->holes != now) {
        const auto fresh = std::make_shared<Baked>();
        fresh->moves = object().moves();
        fresh->ground = ground;
        fresh->holes = std::move(now);
        if (!fresh->bake(*this)) {
            error("no navigation mesh could be made for ", object().path());
            fresh->query.reset();
        }
        baked_ = fresh;
    }
    return baked_->query ? baked_.get() : nullptr;
}

NavMesh* NavMesh::current() {
    for (NavMesh* one : all())
        if (one->tracked()) return one;
    return nullptr;
}

std::optional<Vec3> NavMesh::nearest(Vec3 point, float within) {
    const Baked* mesh = baked();
    Vec3 found(0);
    if (!mesh || !mesh->find(point, within, found)) return {};
    return found;
}

std::vector<Vec3> NavMesh::path(Vec3 from, Vec3 to) {
    const Baked* mesh = baked();
    if (!mesh) return {};
    Vec3 start(0), end(0);
    const dtPolyRef first = mesh->findOn(from, start), last = mesh->findOn(to, end);
    if (!first || !last) return {};
    std::array<dtPolyRef, mostPolygons> way;
    int count = 0;
    mesh->query->findPath(first, last, &start.x, &end.x, &mesh->filter, way.data(), &count, mostPolygons);
    if (count == 0) return {};
    if (way[std::size_t(count) - 1] != last)
        mesh->query->closestPointOnPoly(way[std::size_t(count) - 1], &end.x, &end.x, nullptr);
    std::vector<Vec3> corners(mostCorners);
    int found = 0;
    mesh->query->findStraightPath(&start.x, &end.x, way.data(), count, &corners[0].x, nullptr, nullptr, &found,
                                  mostCorners);
    corners.resize(std::size_t(found));
    return corners;
}

Vec3 NavMesh::slide(Vec3 from, Vec3 offset) {
    const Baked* mesh = baked();
    Vec3 start(0);
    const dtPolyRef first = mesh ? mesh->findOn(from, start) : 0;
    if (!first) return from;
    const Vec3 to = start + offset;
    Vec3 end = start;
    std::array<dtPolyRef, 32> passed;
    int count = 0;
    mesh->query->moveAlongSurface(first, &start.x, &to.x, &mesh->filter, &end.x, passed.data(), &count,
                                  int(passed.size()));
    if (count) mesh->query->getPolyHeight(passed[std::size_t(count) - 1], &end.x, &end.y);
    return end;
}

}  // namespace engine
