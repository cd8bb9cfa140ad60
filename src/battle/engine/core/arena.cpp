/*
 * Chunks form a stack linked through `below`, and pieces are cut from the top one. When a piece
 * doesn't fit, `take` falls back on `takeFromNewChunk`, which pushes another chunk. `rewind` pops
 * chunks down to a mark and leaves standard ones to the thread's spares.
 */
#include "battle/engine/core/arena.h"

#include <cstdlib>

namespace Korvane {

struct Chunk {
    Chunk* below;
    size_t bytes;  // with this head
};

namespace {

// Chunks of finished battles, kept for the next one on the same thread.
struct Spare {
    Chunk* top = nullptr;
    ~Spare() {
        while (top) std::free(std::exchange(top, top->below));
    }
};
thread_local Spare spare;

constexpr size_t head = (sizeof(Chunk) + alignof(std::max_align_t) - 1) & ~(alignof(std::max_align_t) - 1);

void giveBack(Chunk* c) {
    ASAN_UNPOISON_MEMORY_REGION(c, c->bytes);
    // Spares are reused without a look at their size, so only standard chunks may join them.
    if (c->bytes != Arena::chunkSize) return std::free(c);
    c->below = std::exchange(spare.top, c);
}

}  // namespace

Arena::~Arena() { clear(); }

void* Arena::takeFromNewChunk(size_t bytes, size_t align) {
    size_t size = chunkSize;
    Chunk* c = nullptr;
    // Counting `align` covers the worst padding, so the final `take` fits: 70000 bytes aligned to
    // 8 get 70024 with a 16-byte head.
    if (head + bytes + align > chunkSize) {
        size = head + bytes + align;
    } else if (spare.top) {
        c = std::exchange(spare.top, spare.top->below);
    }
    if (!c) c = static_cast<Chunk*>(std::malloc(size));
    if (!c) throw std::bad_alloc();
    c->below = std::exchange(chunk, c);
    c->bytes = size;
    next = reinterpret_cast<uintptr_t>(c) + head;
    end = reinterpret_cast<uintptr_t>(c) + size;
    ASAN_POISON_MEMORY_REGION(reinterpret_cast<void*>(next), end - next);
    return take(bytes, align);
}

void Arena::rewind(Mark m) {
    // The mark's chunk must still be in the stack, or the walk runs off its bottom.
    while (chunk != m.chunk) {
        Chunk* below = chunk->below;
        giveBack(chunk);
        chunk = below;
    }
    next = m.next;
    // Without a chunk, 0 sends the next non-empty `take` to a new one.
    end = chunk ? reinterpret_cast<uintptr_t>(chunk) + chunk->bytes : 0;
    ASAN_POISON_MEMORY_REGION(reinterpret_cast<void*>(next), end - next);
}

size_t Arena::chunks() const {
    size_t n = 0;
    for (Chunk* c = chunk; c; c = c->below) ++n;
    return n;
}

}  // namespace Korvane
