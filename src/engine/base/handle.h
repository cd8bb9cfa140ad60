// Weak references to anything that can be destroyed: they read as none from the moment it is gone.
#pragma once
#include <cstdint>

namespace engine {

// Base of everything a Handle can point to. Costs nothing until the first handle is taken.
class Tracked {
public:
    Tracked() = default;
    Tracked(const Tracked&) {}
    Tracked& operator=(const Tracked&) { return *this; }
    ~Tracked() { forget(); }

    // Makes every handle read as none, though the object may live on to the end of the frame.
    void forget();
    // The same, but it can be undone: the last hooks of a destroyed object still reach its parts.
    void hide();
    void reveal();
    // False once forgotten or hidden; such an object gives out no new handles.
    bool tracked() const;

private:
    template <class T> friend class Handle;
    static constexpr std::uint32_t none = 0, hidden = 0xfffffffe, gone = 0xffffffff;  // hidden: before the first handle
    std::uint32_t slot() const;
    static std::uint32_t generation(std::uint32_t slot);
    mutable std::uint32_t slot_ = none;
};

// Use of a handle that reads as none: an exception, so that it ends one hook and not the client.
[[noreturn]] void throwMissing();

template <class T> class Handle {
public:
    Handle() = default;
    Handle(std::nullptr_t) {}
    Handle(T* object) {
        if (object && object->tracked()) {
            at_ = object;
            slot_ = object->Tracked::slot();
            generation_ = Tracked::generation(slot_);
        }
    }
    template <class U>
    requires std::is_convertible_v<U*, T*> Handle(const Handle<U>& other)
        : at_(other.at_), slot_(other.slot_), generation_(other.generation_) {}

    T* get() const { return at_ && Tracked::generation(slot_) == generation_ ? at_ : nullptr; }
    T* operator->() const { return &**this; }
    T& operator*() const {
        T* object = get();
        if (!object) throwMissing();
        return *object;
    }
    explicit operator bool() const { return get() != nullptr; }
    // Lets a handle stand wherever a pointer is asked for.
    operator T*() const { return get(); }
    friend bool operator==(const Handle& a, const Handle& b) { return a.get() == b.get(); }
    template <class U> friend bool operator==(const Handle& a, U* b) { return a.get() == b; }
    friend bool operator==(const Handle& a, std::nullptr_t) { return !a.get(); }

private:
    template <class U> friend class Handle;
    T* at_ = nullptr;
    std::uint32_t slot_ = 0, generation_ = 0;
};

}  // namespace engine
