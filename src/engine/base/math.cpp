#include "engine/base/math.h"

#include <glm/gtc/matrix_transform.hpp>

namespace engine {

Quat fromEuler(Vec3 degrees) {
    const Vec3 half = glm::radians(degrees) * 0.5f;
    const Quat x(std::cos(half.x), std::sin(half.x), 0, 0), y(std::cos(half.y), 0, std::sin(half.y), 0),
        z(std::cos(half.z), 0, 0, std::sin(half.z));
    return y * x * z;
}

Vec3 toEuler(Quat q) {
    // The matrix entries of y * x * z.
    const float sinX = 2 * (q.w * q.x - q.y * q.z);
    Vec3 angles;
    if (std::abs(sinX) > 0.99999f) {  // looking straight up or down: all turning counts as yaw
        angles = {std::copysign(glm::half_pi<float>(), sinX),
                  std::atan2(2 * (q.w * q.y - q.x * q.z), 1 - 2 * (q.y * q.y + q.z * q.z)), 0};
    } else {
        angles = {std::asin(sinX), std::atan2(2 * (q.w * q.y + q.x * q.z), 1 - 2 * (q.x * q.x + q.y * q.y)),
                  std::atan2(2 * (q.w * q.z + q.x * q.y), 1 - 2 * (q.x * q.x + q.z * q.z))};
    }
    angles = glm::degrees(angles);
    for (int i = 0; i < 3; ++i)
        if (angles[i] < 0) angles[i] += 360;
    return angles;
}

Vec3 normalized(Vec3 v) {
    const float length = glm::length(v);
    return length > 0.00001f ? v / length : Vec3(0);
}

Quat lookRotation(Vec3 forward, Vec3 up) {
    const Vec3 z = normalized(forward);
    if (z == Vec3(0)) return Quat(1, 0, 0, 0);
    Vec3 x = normalized(glm::cross(up, z));
    if (x == Vec3(0)) x = normalized(glm::cross(std::abs(z.y) > 0.9f ? Vec3(0, 0, -z.y) : Vec3(0, 1, 0), z));
    return glm::quat_cast(glm::mat3(x, glm::cross(z, x), z));
}

bool near(Vec3 a, Vec3 b) {
    const Vec3 d = a - b;
    return glm::dot(d, d) < 0.00001f * 0.00001f;
}

}  // namespace engine
