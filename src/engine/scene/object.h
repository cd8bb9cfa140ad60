// Scene objects: a tree of named nodes with a place in space and components. Widgets live on the same objects.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/handle.h"
#include "engine/base/math.h"

namespace engine {

class Component;
class World;

namespace layer {
inline constexpr int Default = 0, UI = 5, Preview = 8, FormationPreview = 9;
int number(std::string_view name);
}  // namespace layer

class Object final : public Tracked {
public:
    static constexpr const char* kind = "Node";
    // Objects are made by create(), templates by createTemplate(), copies of both by copy(); destroy() ends them.
    Object(const Object&) = delete;

    const std::string& name() const { return name_; }
    void setName(std::string name) { name_ = std::move(name); }
    std::string path() const;  // names from the root, joined by "/"

    // ---- tree; the parent owns its children
    Object* parent() const { return parent_; }
    // None: a root of the loaded scene, or a survivor if it was one. The place in the world is kept unless asked
    // otherwise.
    void setParent(Object* parent, bool keepWorldPlace = true);
    int childCount() const { return int(children_.size()); }
    Object* child(int index) const {
        return index >= 0 && index < childCount() ? children_[std::size_t(index)] : nullptr;
    }
    const std::vector<Object*>& children() const { return children_; }
    Object* find(std::string_view path) const;  // "a/b/c" below this one; inactive ones too
    int siblingIndex() const;                   // among the roots, for a root
    void setSiblingIndex(int index);
    bool isBelow(const Object* ancestor) const;  // true for the ancestor itself
    // Grows whenever any object gets another parent or another place among its siblings.
    static inline std::uint32_t treeChanges = 0;

    // ---- activity
    bool active() const { return active_; }                // the own flag
    bool activeInHierarchy() const { return effective_; }  // this and all parents; always false in a template
    void setActive(bool active);
    int layer = layer::Default;
    void setLayer(int layer);  // with all active descendants

    // ---- place
    Vec3 localPosition() const { return position_; }
    Quat localRotation() const { return rotation_; }
    Vec3 localEuler() const { return toEuler(rotation_); }
    Vec3 localScale() const { return scale_; }
    void setLocalPosition(Vec3 position);
    void setLocalRotation(Quat rotation);
    void setLocalEuler(Vec3 degrees) { setLocalRotation(fromEuler(degrees)); }
    void setLocalScale(Vec3 scale);
    void resetLocal();  // position 0, no rotation, scale 1
    Vec3 position() const;
    Quat rotation() const;
    Vec3 worldScale() const;
    void setPosition(Vec3 position);
    void setRotation(Quat rotation);
    void lookAt(Vec3 point);  // nothing when it stands there
    Vec3 forward() const { return rotation() * Vec3(0, 0, 1); }
    Vec3 right() const { return rotation() * Vec3(1, 0, 0); }
    Vec3 up() const { return rotation() * Vec3(0, 1, 0); }
    const Mat4& matrix() const;  // local to world
    Vec3 toWorld(Vec3 point) const;
    Vec3 toLocal(Vec3 point) const;
    std::uint32_t moves() const {  // grows when the place in the world changes
        matrix();
        return moves_;
    }

    // ---- components, found by type, base types included
    template <class T> T* get() const {
        for (Component* one : components_)
            if (T* found = dynamic_cast<T*>(one)) return found;
        return nullptr;
    }
    template <class T> T& add();  // see component.h
    template <class T> T& getOrAdd() {
        T* found = get<T>();
        return found ? *found : add<T>();
    }
    Component* add(std::string_view className);   // none when no such class is registered
    template <class T> T* getInParents() const {  // this one first
        for (const Object* at = this; at; at = at->parent_)
            if (T* found = at->get<T>()) return found;
        return nullptr;
    }
    // This one first, then depth first in child order.
    template <class T> T* getInChildren(bool inactiveToo = false) const {
        if (!inactiveToo && !effective_) return nullptr;
        if (T* found = get<T>()) return found;
        for (const Object* child : children_)
            if (child->dying_ == dying_)
                if (T* found = child->getInChildren<T>(inactiveToo)) return found;
        return nullptr;
    }
    template <class T> void collect(std::vector<T*>& into, bool inactiveToo = false) const {
        if (!inactiveToo && !effective_) return;
        for (Component* one : components_)
            if (T* found = dynamic_cast<T*>(one)) into.push_back(found);
        for (const Object* child : children_)
            if (child->dying_ == dying_) child->collect(into, inactiveToo);
    }
    const std::vector<Component*>& components() const { return components_; }

    bool isTemplate() const { return template_; }  // also what belongs to a scene that is still being built
    // destroy() was called: handles read as none and searches pass over it, but it stays among its parent's children to
    // the end of the frame.
    bool dying() const { return dying_; }

private:
    friend class World;
    friend class Component;
    explicit Object(std::string name) : name_(std::move(name)) {}
    ~Object();
    Component& attach(Component* component);
    void moved();
    Vec3 signsAbove() const;

    std::string name_;
    Object* parent_ = nullptr;
    std::vector<Object*> children_;
    std::vector<Component*> components_;
    Vec3 position_{0}, scale_{1};
    Quat rotation_{1, 0, 0, 0};
    mutable Mat4 matrix_{1};
    mutable bool stale_ = true;  // matrix_ is to be computed anew; then so are those of all children
    std::uint32_t moves_ = 0;
    mutable Object* twin_ = nullptr;  // its counterpart, while it is being copied
    bool active_ = true, effective_ = false, template_ = false, survives_ = false, dying_ = false;
};

Object& create(std::string name, Object* parent = nullptr);
// A root outside the scene, never active, to be copied. What is created below it belongs to it.
Object& createTemplate(std::string name);
// A copy of a template or of a living object, named after it plus "(Clone)". References between its parts point to
// the parts of the copy. The hooks "created" and "enabled" run within this call.
Object& copy(const Object& original, Object* parent = nullptr);
// Handles read as none at once; the object is freed at the end of the frame. None is fine.
void destroy(Object* object);
void destroy(Component* component);
void surviveSceneChange(Object& root);  // counts while it is a root

}  // namespace engine
