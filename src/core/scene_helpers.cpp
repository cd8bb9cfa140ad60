/*
 * Checks for a missing target, then passes the call on to the scene object; a few calculations on
 * positions and numbers stand beside this. Overloads for components act on the object the
 * component stands on. The setters for one axis share two private functions that read the whole
 * vector, change one entry and write it back.
 */
#include "core/scene_helpers.h"

#include <algorithm>
#include <bit>
#include <cmath>

namespace game::Utils {

void SetActive(Object* object, bool active) {
    if (object) object->setActive(active);
}
void SetActive(Component* component, bool active) {
    if (component) component->object().setActive(active);
}
void SwitchActive(Object* object) {
    // Flips the object's own flag, while IsActive also asks its parents: under an inactive parent,
    // an object switched on still reports false.
    if (object) object->setActive(!object->active());
}
bool IsActive(const Object* object) { return object && object->activeInHierarchy(); }

void SetTransParent(Object* object, Object* parent) {
    if (!object || !parent) return;
    object->setParent(parent);
    // Must follow the move, since local values are relative to the new parent.
    object->resetLocal();
}
void SetTransParent(Component* component, Object* parent) {
    if (component) SetTransParent(&component->object(), parent);
}
void SetLayer(Object* object, int layer) {
    if (object) object->setLayer(layer);
}
std::string GetSceneObjectPath(const Object* object) { return object ? object->path() : std::string(); }

namespace {
void setPosition(Object& object, int axis, float value) {
    Vec3 position = object.position();
    position[axis] = value;
    object.setPosition(position);
}
void setLocalPosition(Object& object, int axis, float value) {
    Vec3 position = object.localPosition();
    position[axis] = value;
    object.setLocalPosition(position);
}
}  // namespace

void SetPositionX(Object& object, float value) { setPosition(object, 0, value); }
void SetPositionY(Object& object, float value) { setPosition(object, 1, value); }
void SetPositionZ(Object& object, float value) { setPosition(object, 2, value); }
void SetLocalPositionX(Object& object, float value) { setLocalPosition(object, 0, value); }
void SetLocalPositionY(Object& object, float value) { setLocalPosition(object, 1, value); }
void SetLocalPositionZ(Object& object, float value) { setLocalPosition(object, 2, value); }

Vec3 GetOffPosition(const Object* object, const Object* ancestor) {
    Vec3 sum(0);
    // Adds plain local positions, leaving out the rotation and scale of parents: (1, 0, 0) under
    // (0, 2, 0) gives (1, 2, 0).
    for (; object && object != ancestor; object = object->parent()) sum += object->localPosition();
    return sum;
}

Vec3 RoundVector(Vec3 vector) { return {std::nearbyint(vector.x), std::nearbyint(vector.y), std::nearbyint(vector.z)}; }
int BitCount(int value) { return value > 0 ? std::popcount(unsigned(value)) : 0; }
int GetRowLimitCount(int count, int columns, int minimumRows) {
    // Adding columns - 1 rounds up: 7 entries in 3 columns need 3 rows, so 9 cells, or 12 with a
    // minimum of 4 rows. The columns must not be 0.
    return columns * std::max(minimumRows, (count + columns - 1) / columns);
}

}  // namespace game::Utils
