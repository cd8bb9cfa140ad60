// A flat fan on the ground.
#pragma once
#include "engine/scene/visuals.h"

namespace game {

class SectorMeshCreator {
public:
    using MeshPtr = std::shared_ptr<engine::Mesh>;
    // The one of before, unless a value differs by one part in its precision or more. None before the first.
    MeshPtr CreateMesh(float radius, float angleDegree, int segments, int angleDegreePrecision, int radiusPrecision);
    static MeshPtr Create(float radius, float angleDegree, int segments);  // opens around +z
    // Several fans; their degrees count from +x towards +z. A pair that passes 0 is rewritten. None without any.
    static MeshPtr CreateSectionSector(float radius, std::vector<engine::Vec2>& beginEndDegreePairs,
                                       float segmentsPerDegree);

private:
    float radius_ = 0, angleDegree_ = 0;
    int segments_ = 0;
    MeshPtr cacheMesh;
};

class SectorMesh : public engine::Component {
public:
    DECLARE_COMPONENT(SectorMesh)
    VALUE(float, radius, 2)
    VALUE(float, angleDegree, 100)
    VALUE(int, segments, 10)
    VALUE(int, angleDegreePrecision, 1000)
    VALUE(int, radiusPrecision, 1000)

    void ReCreate();  // after a value has changed
    void onStarted() override { ReCreate(); }

private:
    SectorMeshCreator creator;
};

}  // namespace game
