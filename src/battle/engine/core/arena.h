// Memory that is given back all at once. A battle builds everything in its arenas and frees nothing on its own.
#pragma once
#include <algorithm>
#include <cstddef>
#include <cstdint>
#include <cstring>
#include <memory>
#include <new>
#include <type_traits>
#include <utility>

#ifdef __SANITIZE_ADDRESS__
#include <sanitizer/asan_interface.h>
#else
#define ASAN_POISON_MEMORY_REGION(at, bytes) (static_cast<void>(at), static_cast<void>(bytes))
#define ASAN_UNPOISON_MEMORY_REGION(at, bytes) (static_cast<void>(at), static_cast<void>(bytes))
#endif

namespace Korvane {

struct Chunk;

class Arena {
public:
    static constexpr size_t chunkSize = 64 * 1024;

    Arena() = default;
    Arena(const Arena&) = delete;
    Arena& operator=(const Arena&) = delete;
    ~Arena();

    [[gnu::always_inline]] void* take(size_t bytes, size_t align) {
        uintptr_t at = (next + align - 1) & ~(align - 1);
        if (at + bytes > end) return takeFromNewChunk(bytes, align);
        next = at + bytes;
        ASAN_UNPOISON_MEMORY_REGION(reinterpret_cast<void*>(at), bytes);
        return reinterpret_cast<void*>(at);
    }

    template <class T, class... Args> T* make(Args&&... args) {
        static_assert(std::is_trivially_destructible_v<T>, "nothing in an arena is ever destroyed");
        return new (take(sizeof(T), alignof(T))) T(std::forward<Args>(args)...);
    }

    // Makes the last piece longer where it lies. False if it isn't the last or the chunk is full.
    bool extend(void* piece, size_t bytes, size_t wanted) {
        uintptr_t at = reinterpret_cast<uintptr_t>(piece);
        if (at == 0 || at + bytes != next || at + wanted > end) return false;
        ASAN_UNPOISON_MEMORY_REGION(piece, wanted);
        next = at + wanted;
        return true;
    }

    // A place to go back to: all that was taken since is given back.
    struct Mark {
        Chunk* chunk;
        uintptr_t next;
    };
    Mark mark() const { return {chunk, next}; }
    void rewind(Mark m);
    void clear() { rewind({nullptr, 0}); }

    size_t chunks() const;

private:
    void* takeFromNewChunk(size_t bytes, size_t align);

    Chunk* chunk = nullptr;
    uintptr_t next = 0, end = 0;
};

// Gives back at the end of a block what was taken from an arena within it.
// A list from outside must not grow inside: its new items would be given back too.
class ArenaScope {
public:
    explicit ArenaScope(Arena& a) : arena(a), start(a.mark()) {}
    ~ArenaScope() { arena.rewind(start); }
    ArenaScope(const ArenaScope&) = delete;
    ArenaScope& operator=(const ArenaScope&) = delete;

private:
    Arena& arena;
    Arena::Mark start;
};

// A growing list in an arena. Where a list may change during a walk, walk it by index and read size() at every step.
template <class T> class List {
    static_assert(std::is_trivially_destructible_v<T> && std::is_trivially_copyable_v<T>);

public:
    List() = default;
    explicit List(Arena& a) : arena(&a) {}
    List(List&&) = default;
    List& operator=(List&&) = default;
    List(const List&) = delete;  // two lists must not share items: see copy()
    List& operator=(const List&) = delete;

    int32_t size() const { return count; }
    bool empty() const { return count == 0; }
    T* data() const { return items; }
    T* begin() const { return items; }
    T* end() const { return items + count; }
    T& operator[](int32_t i) const { return items[i]; }
    T& front() const { return items[0]; }
    T& back() const { return items[count - 1]; }

    void reserve(int32_t wanted) {
        if (wanted <= room) return;
        int32_t larger = room < 2 ? 4 : room * 2;
        if (larger < wanted) larger = wanted;
        if (!arena->extend(items, sizeof(T) * room, sizeof(T) * larger)) {
            void* fresh = arena->take(sizeof(T) * larger, alignof(T));
            if (count) std::memcpy(fresh, static_cast<const void*>(items), sizeof(T) * count);
            items = static_cast<T*>(fresh);
        }
        room = larger;
    }
    [[gnu::always_inline]] T& add(T item) {
        if (count == room) reserve(count + 1);
        return *new (items + count++) T(std::move(item));
    }
    // The same without a branch, where half of many items fit. There must be room.
    void addIf(T item, bool fits) {
        items[count] = item;
        count += fits;
    }
    template <class Range> void addAll(const Range& range) {
        for (const T& item : range) add(item);
    }
    void insert(int32_t at, T item) {
        add(std::move(item));
        std::rotate(items + at, items + count - 1, items + count);
    }
    void removeAt(int32_t at) {
        for (int32_t i = at; i + 1 < count; ++i) items[i] = std::move(items[i + 1]);
        --count;
    }
    bool remove(const T& item) {
        int32_t at = find(item);
        if (at < 0) return false;
        removeAt(at);
        return true;
    }
    template <class Test> void removeIf(Test test) {
        int32_t kept = 0;
        for (int32_t i = 0; i < count; ++i)
            if (!test(items[i])) items[kept++] = std::move(items[i]);
        count = kept;
    }
    // Index of the first equal item, or -1.
    int32_t find(const T& item) const {
        for (int32_t i = 0; i < count; ++i)
            if (items[i] == item) return i;
        return -1;
    }
    bool has(const T& item) const { return find(item) >= 0; }
    void pop() { --count; }
    void cutTo(int32_t n) {
        if (n < count) count = n;
    }
    void clear() { count = 0; }
    void reverse() {
        for (int32_t i = 0, j = count - 1; i < j; ++i, --j) std::swap(items[i], items[j]);
    }
    List copy(Arena& to) const {
        List l(to);
        l.reserve(count);
        if (count) std::memcpy(static_cast<void*>(l.items), static_cast<const void*>(items), sizeof(T) * count);
        l.count = count;
        return l;
    }

private:
    Arena* arena = nullptr;
    T* items = nullptr;
    int32_t count = 0, room = 0;
};

}  // namespace Korvane
