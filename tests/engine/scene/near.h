/*
 * Compares two points by their distance and prints the first on failure.
 */
#pragma once
#include <gtest/gtest.h>

#include "engine/base/math.h"

namespace engine {

inline void expectNear(Vec3 a, Vec3 b, float within = 0.0005f) {
    EXPECT_LT(glm::distance(a, b), within) << a.x << " " << a.y << " " << a.z;
}

}  // namespace engine
