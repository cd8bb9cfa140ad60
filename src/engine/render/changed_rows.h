// How the interface's atlas gets to a renderer: only the rows that are new. A letter touches few of them, and passing on
// the whole atlas would be felt.
#pragma once
#include <algorithm>

namespace engine {

constexpr int atlasSize = 2048;  // what every OpenGL ES 3 device has

struct ChangedRows {
    int first = 0, end = 0;
    void add(int from, int to) {
        first = end ? std::min(first, from) : from;
        end = std::max(end, to);
    }
};
ChangedRows& changedAtlasRows();

}  // namespace engine
