// One-line helpers over scene objects, numbers and collections. What writes does nothing when its target is missing.
#pragma once
#include <cstdint>
#include <set>
#include <string_view>
#include <vector>

#include "engine/scene/component.h"

namespace game::Utils {

using engine::Component;
using engine::Object;
using engine::Vec3;

// ---- objects
void SetActive(Object* object, bool active);
void SetActive(Component* component, bool active);  // the whole object it stands on
void SwitchActive(Object* object);
bool IsActive(const Object* object);  // itself, and all above it
// At the parent's own place: position 0, no rotation, scale 1.
void SetTransParent(Object* object, Object* parent);
void SetTransParent(Component* component, Object* parent);
void SetLayer(Object* object, int layer);  // with every active object below it
std::string GetSceneObjectPath(const Object* object);
template <class T> T* GetUIWidget(const Object* object, std::string_view path) {
    const Object* child = object ? object->find(path) : nullptr;
    return child ? child->get<T>() : nullptr;
}

// ---- one component of a position
void SetPositionX(Object& object, float value);
void SetPositionY(Object& object, float value);
void SetPositionZ(Object& object, float value);
void SetLocalPositionX(Object& object, float value);
void SetLocalPositionY(Object& object, float value);
void SetLocalPositionZ(Object& object, float value);
// The local positions from here up to the ancestor, without its own; up to the root when it isn't above.
Vec3 GetOffPosition(const Object* object, const Object* ancestor);

// ---- vectors and numbers
inline Vec3 Flatten(Vec3 vector) { return {vector.x, 0, vector.z}; }
Vec3 RoundVector(Vec3 vector);                                  // halves to the even neighbour
int BitCount(int value);                                        // 0 for a negative one
int GetRowLimitCount(int count, int columns, int minimumRows);  // cells that fill whole rows

// ---- collections
template <class Int> void SafeAdd(std::set<Int>& set, Int value) {
    if (value != 0) set.insert(value);
}
inline void SafeAdd(std::set<int>& set, const std::vector<int>& values) {
    for (const int value : values) SafeAdd(set, value);
}

}  // namespace game::Utils
