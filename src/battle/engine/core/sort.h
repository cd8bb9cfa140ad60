// The one list sort of the battle. It is not stable and ties decide fights, so every step of it is a rule.
#pragma once
#include <bit>
#include <cstddef>
#include <cstdint>
#include <utility>

namespace Korvane {

// `compare(a, b)` answers below 0, 0 or above 0. It need not be a consistent order: the scans stop at the range's ends.
template <class T, class Compare> class ListSort {
public:
    ListSort(T* items, Compare& compare) : a(items), cmp(compare) {}

    // Sorts the items from `lo` to `hi`, both included.
    void sort(ptrdiff_t lo, ptrdiff_t hi, int levels) {
        while (hi > lo) {
            if (hi - lo < 16) return sortShort(lo, hi);
            if (levels-- == 0) return heapSort(lo, hi);
            ptrdiff_t meet = partition(lo, hi);
            sort(meet + 1, hi, levels);
            hi = meet - 1;
        }
    }

private:
    void swapIfGreater(ptrdiff_t i, ptrdiff_t j) {
        if (cmp(a[i], a[j]) > 0) std::swap(a[i], a[j]);
    }

    void sortShort(ptrdiff_t lo, ptrdiff_t hi) {
        if (hi - lo == 1) return swapIfGreater(lo, hi);
        if (hi - lo == 2) {
            swapIfGreater(lo, lo + 1);
            swapIfGreater(lo, hi);
            swapIfGreater(lo + 1, hi);
            return;
        }
        for (ptrdiff_t i = lo; i < hi; ++i) {
            T moving = std::move(a[i + 1]);
            ptrdiff_t j = i;
            for (; j >= lo && cmp(moving, a[j]) < 0; --j) a[j + 1] = std::move(a[j]);
            a[j + 1] = std::move(moving);
        }
    }

    ptrdiff_t partition(ptrdiff_t lo, ptrdiff_t hi) {
        ptrdiff_t middle = lo + (hi - lo) / 2;
        swapIfGreater(lo, middle);
        swapIfGreater(lo, hi);
        swapIfGreater(middle, hi);
        std::swap(a[middle], a[hi - 1]);
        const T& pivot = a[hi - 1];  // stays there until the end
        ptrdiff_t left = lo, right = hi - 1;
        while (left < right) {
            do ++left;
            while (left < hi - 1 && cmp(a[left], pivot) < 0);
            do --right;
            while (right > lo && cmp(pivot, a[right]) < 0);
            if (left >= right) break;
            std::swap(a[left], a[right]);
        }
        std::swap(a[left], a[hi - 1]);
        return left;
    }

    void heapSort(ptrdiff_t lo, ptrdiff_t hi) {
        ptrdiff_t n = hi - lo + 1;
        for (ptrdiff_t i = n / 2; i >= 1; --i) sink(lo, i, n);
        for (ptrdiff_t i = n; i > 1; --i) {
            std::swap(a[lo], a[lo + i - 1]);
            sink(lo, 1, i - 1);
        }
    }

    // Places count from 1, so that the children of i are 2i and 2i + 1.
    void sink(ptrdiff_t lo, ptrdiff_t i, ptrdiff_t n) {
        T* heap = a + lo - 1;
        T moving = std::move(heap[i]);
        while (i <= n / 2) {
            ptrdiff_t child = 2 * i;
            if (child < n && cmp(heap[child], heap[child + 1]) < 0) ++child;
            if (cmp(moving, heap[child]) >= 0) break;
            heap[i] = std::move(heap[child]);
            i = child;
        }
        heap[i] = std::move(moving);
    }

    T* a;
    Compare& cmp;
};

// Sorts anything with data() and size().
template <class List, class Compare> void listSort(List&& list, Compare compare) {
    size_t n = list.size();
    ListSort sorter(list.data(), compare);
    sorter.sort(0, static_cast<ptrdiff_t>(n) - 1, 2 * std::bit_width(n));
}

// The comparison of two numbers that `listSort` wants.
constexpr int order(int64_t a, int64_t b) { return (a > b) - (a < b); }

}  // namespace Korvane
