/*
 * Keeps the tree of objects and works out world places from local ones when asked. A local change
 * marks the object and all below it as stale through moved, and matrix rebuilds on demand, parents
 * first. The setters of world places convert into the parent's space and end in the local setters.
 * Changes of tree and activity, making, copying and destroying go through the world's Inside,
 * which holds the lists they share.
 */
#include "engine/scene/object.h"

#include <glm/gtc/matrix_inverse.hpp>

#include "engine/base/log.h"
#include "engine/scene/inside.h"

namespace engine {

namespace {

// A rotation as it looks below a node of this scale: mirrored along every negative axis.
Quat mirrored(Quat q, Vec3 scale) {
    // Each part changes sign when just one of the other two axes is mirrored: a scale of (-1, 1,
    // 1) keeps x and negates y and z. Doing it twice gives the rotation back, which setRotation
    // relies on.
    if (scale.x >= 0 && scale.y >= 0 && scale.z >= 0) return q;
    const Vec3 s(scale.x < 0 ? -1 : 1, scale.y < 0 ? -1 : 1, scale.z < 0 ? -1 : 1);
    return {q.w, q.x * s.y * s.z, q.y * s.x * s.z, q.z * s.x * s.y};
}

// Below a node that is scaled to nothing every point stands at 0.
Mat4 inverted(const Mat4& m) {
    // The product of all scales down to this node, without sign: 0.01 on each axis gives 1e-6 and
    // is inverted, while one axis at 0 gives 0, by which the inverse would have to divide.
    const float size = std::abs(glm::determinant(glm::mat3(m)));
    return size > 1e-30f ? glm::affineInverse(m) : Mat4(0);
}

// What one unit of local scale makes in the world, along the object's own axes.
Vec3 scaleAlong(const Mat4& matrix, const Quat& rotation) {
    // With the rotation undone, scale stands on the diagonal. Skew from turned, unevenly scaled
    // parents lies beside it and is dropped.
    const glm::mat3 own = glm::transpose(glm::mat3_cast(rotation)) * glm::mat3(matrix);
    return {own[0][0], own[1][1], own[2][2]};
}

Object* findIn(const std::vector<Object*>& among, std::string_view path, bool inactiveToo) {
    const std::size_t slash = path.find('/');
    for (Object* one : among) {
        if (one->name() != path.substr(0, slash) || one->dying() || !(inactiveToo || one->activeInHierarchy()))
            continue;
        if (slash == path.npos) return one;
        // Names may repeat among siblings: if the rest of the path isn't below this one, the next
        // of the same name is tried.
        if (Object* found = findIn(one->children(), path.substr(slash + 1), inactiveToo)) return found;
    }
    return nullptr;
}

}  // namespace

int layer::number(std::string_view name) {
    static constexpr std::pair<std::string_view, int> names[] = {
        {"Default", Default}, {"UI", UI}, {"Preview", Preview}, {"FormationPreview", FormationPreview}};
    for (const auto& [known, number] : names)
        if (known == name) return number;
    return -1;
}

Object::~Object() = default;

std::string Object::path() const { return parent_ ? parent_->path() + "/" + name_ : name_; }

// ---- tree

void Object::setParent(Object* parent, bool keepWorldPlace) {
    if (parent == parent_ || dying_) return;  // a dying one goes where it stands
    // isBelow counts the object itself, so hanging it on itself is refused too. A ring would make
    // path and moved recurse without end.
    if (parent && parent->isBelow(this)) {
        error("can't hang ", path(), " below its own ", parent->path());
        return;
    }
    // Read before parent_ changes, because these getters work through the parent.
    const Vec3 position = keepWorldPlace ? this->position() : Vec3(0);
    const Quat rotation = keepWorldPlace ? this->rotation() : Quat(1, 0, 0, 0);
    const Vec3 scale = keepWorldPlace ? worldScale() : Vec3(1);

    World::Inside& inside = world().inside();
    // The old list is asked for while parent_ is still the old one; adopt needs the new one.
    std::erase(inside.siblings(*this), this);
    parent_ = parent;
    inside.adopt(*this);
    ++treeChanges;
    moved();
    if (keepWorldPlace) {
        setPosition(position);
        setRotation(rotation);
        // With a local scale of 1, the matrix shows what one unit makes below the new parent,
        // along the axes just set. A world scale of 6 where a unit makes 2 gives a local scale of
        // 3; a unit of 0 can't be divided by and gives 1.
        setLocalScale(Vec3(1));
        const Vec3 unit = scaleAlong(matrix(), rotation);
        setLocalScale({unit.x != 0 ? scale.x / unit.x : 1, unit.y != 0 ? scale.y / unit.y : 1,
                       unit.z != 0 ? scale.z / unit.z : 1});
    }
    inside.refresh(*this);
}

Object* Object::find(std::string_view path) const { return findIn(children_, path, true); }

int Object::siblingIndex() const {
    const auto& all = world().inside().siblings(*this);
    return int(std::find(all.begin(), all.end(), this) - all.begin());
}

void Object::setSiblingIndex(int index) {
    auto& all = world().inside().siblings(*this);
    std::erase(all, this);
    // The index counts without the object itself: among three siblings, 5 is clamped to 2, the
    // last place.
    all.insert(all.begin() + std::clamp(index, 0, int(all.size())), this);
    ++treeChanges;
}

bool Object::isBelow(const Object* ancestor) const {
    for (const Object* at = this; at; at = at->parent_)
        if (at == ancestor) return true;
    return false;
}

// ---- activity

void Object::setActive(bool active) {
    if (active_ == active) return;
    active_ = active;
    world().inside().refresh(*this);
}

void Object::setLayer(int number) {
    layer = number;
    // An inactive child keeps its layer, and so does everything below it.
    for (Object* child : children_)
        if (child->active_) child->setLayer(number);
}

// ---- place

void Object::moved() {
    // Stopping here is right only because a stale object has nothing but stale ones below it. So
    // moves_ goes up once between two rebuilds, however many changes there are.
    if (stale_) return;
    stale_ = true;
    ++moves_;
    for (Object* child : children_) child->moved();
}

void Object::setLocalPosition(Vec3 position) {
    if (position == position_) return;
    position_ = position;
    moved();
}

void Object::setLocalRotation(Quat rotation) {
    if (rotation == rotation_) return;
    rotation_ = rotation;
    moved();
}

void Object::setLocalScale(Vec3 scale) {
    if (scale == scale_) return;
    scale_ = scale;
    moved();
}

void Object::resetLocal() {
    setLocalPosition(Vec3(0));
    setLocalRotation(Quat(1, 0, 0, 0));
    setLocalScale(Vec3(1));
}

const Mat4& Object::matrix() const {
    if (stale_) {
        const glm::mat3 turn = glm::mat3_cast(rotation_);
        matrix_ = {Vec4(turn[0] * scale_.x, 0), Vec4(turn[1] * scale_.y, 0), Vec4(turn[2] * scale_.z, 0),
                   Vec4(position_, 1)};
        // The parent is rebuilt before this one is marked as fresh, which keeps the rule that
        // moved depends on.
        if (parent_) matrix_ = parent_->matrix() * matrix_;
        stale_ = false;
    }
    return matrix_;
}

Vec3 Object::position() const { return parent_ ? Vec3(matrix()[3]) : position_; }

Quat Object::rotation() const {
    Quat turn = rotation_;
    // Goes upwards step by step, since the mirroring of an ancestor acts on the whole rotation
    // gathered below it.
    for (const Object* at = parent_; at; at = at->parent_) turn = at->rotation_ * mirrored(turn, at->scale_);
    return turn;
}

Vec3 Object::worldScale() const { return parent_ ? scaleAlong(matrix(), rotation()) : scale_; }

void Object::setPosition(Vec3 position) { setLocalPosition(parent_ ? parent_->toLocal(position) : position); }

void Object::setRotation(Quat rotation) {
    if (!parent_) return setLocalRotation(rotation);
    Vec3 signs(1);
    // Mirrorings along the same axis cancel out: two ancestors with a negative x give a positive
    // sign. Applied to the rotation relative to the parent, the signs undo what rotation() does on
    // its way up.
    for (const Object* at = parent_; at; at = at->parent_) signs *= glm::sign(at->scale_);
    setLocalRotation(glm::normalize(mirrored(glm::conjugate(parent_->rotation()) * rotation, signs)));
}

void Object::lookAt(Vec3 point) {
    const Vec3 way = point - position();
    // A point at the object's own position gives no direction, and the rotation stays.
    if (normalized(way) != Vec3(0)) setRotation(lookRotation(way));
}

Vec3 Object::toWorld(Vec3 point) const { return Vec3(matrix() * Vec4(point, 1)); }
Vec3 Object::toLocal(Vec3 point) const { return Vec3(inverted(matrix()) * Vec4(point, 1)); }

// ---- components

Component& Object::attach(Component* component) {
    World::Inside& inside = world().inside();
    component->object_ = this;
    component->order_ = ++inside.made;
    components_.push_back(component);
    // Comes after owner, order and list entry are set, because hooks run from here may use them.
    // On an inactive object they wait.
    if (effective_) inside.wake({&component, 1});
    return *component;
}

Component* Object::add(std::string_view className) {
    const ClassEntry* entry = ClassEntry::find(className);
    return entry ? &attach(entry->make()) : nullptr;
}

// ---- life

Object& create(std::string name, Object* parent) {
    World::Inside& inside = world().inside();
    Object& made = inside.make(std::move(name), parent, inside.building);
    inside.refresh(made);
    return made;
}

Object& createTemplate(std::string name) {
    World::Inside& inside = world().inside();
    // Switched off for this one object and then put back, so a template can be made while a scene
    // is being built.
    const bool building = std::exchange(inside.building, false);
    Object& made = inside.make(std::move(name), nullptr, true);
    inside.building = building;
    return made;
}

Object& copy(const Object& original, Object* parent) { return world().inside().copy(original, parent); }

void destroy(Object* object) {
    // Condemned here, buried later by the world; null is ignored.
    if (object) world().inside().condemn(*object);
}

void destroy(Component* component) {
    if (component) world().inside().condemn(*component);
}

void surviveSceneChange(Object& root) { world().inside().survive(root); }

// Starts at the roots and passes over inactive objects, whereas Object::find starts at the
// children and finds those as well.
Object* World::find(std::string_view path) const { return findIn(roots_, path, false); }

}  // namespace engine
