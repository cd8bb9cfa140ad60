// One line a member, for everything that templates and scenes fill in:
//     struct PubActorCtrl : Component {
//         COMPONENT(PubActorCtrl)
//         REF_LIST(Object, mTrRoot)              // objects or components of the same file, set by reference
//         REF(Camera, cam)
//         VALUE(float, speed, 1.5f)              // numbers, texts, colours, vectors
//     };
// The lines are read once a class, from a throw-away object; so constructors must touch nothing.
#pragma once
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/base/handle.h"
#include "engine/base/math.h"

namespace engine {

class Component;
class Object;
struct Schema;
struct Event;

// A value as it stands in an authored file.
struct Field {
    std::string text;
    std::vector<double> numbers;
    std::vector<Field> list;
};
bool read(const Field& from, int& to);
bool read(const Field& from, float& to);
bool read(const Field& from, bool& to);
bool read(const Field& from, std::string& to);
bool read(const Field& from, Vec2& to);
bool read(const Field& from, Vec3& to);
bool read(const Field& from, Color& to);
bool read(const Field& from, Rect& to);
template <class T>
requires std::is_enum_v<T>
bool read(const Field& from, T& to) {
    int number = 0;
    if (!read(from, number)) return false;
    to = T(number);
    return true;
}
template <class T> bool read(const Field& from, std::vector<T>& to) {
    to.clear();
    for (const Field& one : from.list)
        if (!read(one, to.emplace_back())) return false;
    if constexpr (std::is_arithmetic_v<T>)  // a plain list of numbers may come as such
        for (std::size_t i = to.size(); i < from.numbers.size(); ++i)
            if (!read(Field{.numbers = {from.numbers[i]}}, to.emplace_back())) return false;
    return true;
}

// Finds the counterpart of an object or component of the original in a copy; itself when it lies outside.
struct CopyMap {
    virtual Object* of(Object* original) const = 0;
    virtual Component* of(Component* original) const = 0;
};

// What a window generated without an authored layout should look like.
struct Hint {
    int count = 1;                      // list members: how many
    const char* names = "";             // list members: the objects' names, separated by blanks
    const Schema& (*cell)() = nullptr;  // list views: the class of a cell
};

struct Member {
    std::string_view name, type;
    Hint hint;
    std::size_t at = 0;  // offset inside the object
    bool list = false;
    bool (*attach)(void* member, Object& object) = nullptr;  // references; false: the object lacks that component
    bool (*read)(void* member, const Field& value) = nullptr;
    void (*copy)(void* to, const void* from, const CopyMap& map) = nullptr;
    void (*call)(void* self, const Event& event) = nullptr;  // handlers; type is then the event's name

    void* in(Component& component) const;  // what attach, read and copy take
};

struct Schema {
    Schema();
    ~Schema();
    std::vector<Member> members;
    const Member* find(std::string_view name) const;

    // Members announce themselves here while their class is being read.
    static void note(void* member, const Member& declared);
    static inline bool isReading = false;  // asked first, since members are also made with every object
    static const Schema& read(std::size_t size, std::size_t align, void (*build)(void* room), Schema& into);
};
template <class C> const Schema& schemaOf() {
    static Schema members;
    static const Schema& done = Schema::read(
        sizeof(C), alignof(C),
        [](void* room) {
            C* one = new (room) C;
            asm volatile("" : "+r"(one) : : "memory");  // GCC 12 crashes when it sees beginning and end as one
            one->~C();
        },
        members);
    return done;
}

template <class T> Handle<T> findOn(Object& object);  // component.h; an Object finds itself

template <class T> struct Ref : Handle<T> {
    Ref(const char* name, Hint hint = {}) {
        if (!Schema::isReading) return;
        Schema::note(this, {.name = name,
                            .type = T::kind,
                            .hint = hint,
                            .attach =
                                [](void* m, Object& o) {
                                    auto& ref = *static_cast<Ref*>(m);
                                    ref = findOn<T>(o);
                                    return bool(ref);
                                },
                            .copy =
                                [](void* to, const void* from, const CopyMap& map) {
                                    T* original = static_cast<const Ref*>(from)->get();
                                    *static_cast<Ref*>(to) = Handle<T>(static_cast<T*>(map.of(original)));
                                }});
    }
    Ref& operator=(Handle<T> other) {
        Handle<T>::operator=(other);
        return *this;
    }
    Ref& operator=(T* other) {
        Handle<T>::operator=(Handle<T>(other));
        return *this;
    }
};
template <class T> struct RefList : std::vector<Handle<T>> {
    using std::vector<Handle<T>>::operator=;
    RefList(const char* name, Hint hint = {3}) {
        if (!Schema::isReading) return;
        Schema::note(this, {.name = name,
                            .type = T::kind,
                            .hint = hint,
                            .list = true,
                            .attach =
                                [](void* m, Object& o) {
                                    Handle<T> found = findOn<T>(o);
                                    if (found) static_cast<RefList*>(m)->push_back(found);
                                    return bool(found);
                                },
                            .copy =
                                [](void* to, const void* from, const CopyMap& map) {
                                    auto& list = *static_cast<RefList*>(to);
                                    list.clear();
                                    for (const Handle<T>& one : *static_cast<const RefList*>(from))
                                        list.push_back(Handle<T>(static_cast<T*>(map.of(one.get()))));
                                }});
    }
};
template <class T> struct Value {
    T value;
    Value(const char* name, T start) : value(std::move(start)) {
        if (!Schema::isReading) return;
        Schema::note(this, {.name = name,
                            .type = "value",
                            // A type of one's own needs a `read` beside it.
                            .read = [](void* m, const Field& f) { return read(f, static_cast<Value*>(m)->value); },
                            .copy =
                                [](void* to, const void* from, const CopyMap&) {
                                    static_cast<Value*>(to)->value = static_cast<const Value*>(from)->value;
                                }});
    }
    operator const T&() const { return value; }
    const T& operator()() const { return value; }
    Value& operator=(T other) {
        value = std::move(other);
        return *this;
    }
};

// The registry of component classes by name.
struct ClassEntry {
    ClassEntry(const char* name, const Schema& (*schema)(), Component* (*make)());
    const char* name;
    const Schema& (*schema)();
    Component* (*make)();
    const ClassEntry* next;
    static const ClassEntry* first();
    static const ClassEntry* find(std::string_view name);
};

template <class C> struct ClassOf { static Component* make(); };  // sets which per-frame hooks C overrides

}  // namespace engine

// A class of a header says DECLARE_COMPONENT there and DEFINE_COMPONENT in its source: only that one source then pays
// for the description. COMPONENT is both at once, for a class that lives in a source.
#define DECLARE_COMPONENT(C)                         \
public:                                              \
    using Self = C;                                  \
    static constexpr const char* kind = #C;          \
    const ::engine::Schema& schema() const override; \
    std::string_view className() const override;     \
    ::engine::Component* copy() const override;
#define DEFINE_COMPONENT(C)                                                       \
    const ::engine::Schema& C::schema() const { return ::engine::schemaOf<C>(); } \
    std::string_view C::className() const { return #C; }                          \
    ::engine::Component* C::copy() const { return ::engine::copyOf(*this); }      \
    static const ::engine::ClassEntry C##Entry{#C, &::engine::schemaOf<C>, &::engine::ClassOf<C>::make};
#define COMPONENT(C)                                                                    \
public:                                                                                 \
    using Self = C;                                                                     \
    static constexpr const char* kind = #C;                                             \
    const ::engine::Schema& schema() const override { return ::engine::schemaOf<C>(); } \
    std::string_view className() const override { return #C; }                          \
    ::engine::Component* copy() const override { return ::engine::copyOf(*this); }      \
    static inline const ::engine::ClassEntry entry_{#C, &::engine::schemaOf<C>, &::engine::ClassOf<C>::make};
#define REF(T, name, ...) ::engine::Ref<T> name{#name __VA_OPT__(, ) __VA_ARGS__};
#define REF_LIST(T, name, ...) ::engine::RefList<T> name{#name __VA_OPT__(, ) __VA_ARGS__};
#define VALUE(T, name, start) ::engine::Value<T> name{#name, start};
