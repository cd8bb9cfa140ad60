// Text cells of design-table rows, taken apart. Parts that are empty don't count.
#pragma once
#include <string_view>
#include <vector>

#include "schema/tables/cells.wire.h"

namespace game {

std::string lowerCase(std::string_view text);                         // letters a to z only: for names
std::vector<std::string_view> split(std::string_view text, char at);  // empty parts left out

std::vector<int> ints(std::string_view cell, char at = ',');      // "a,b,c"; what is no number is left out
std::vector<int> everyId(const std::vector<std::string>& cells);  // of all cells, in order, each once
std::vector<std::string> texts(std::string_view cell, char at = ';');
std::vector<IntList> intLists(std::string_view cell);  // "a,b;c,d"
// "a,b;c,d". A part without a second number is left out; one that is no number throws std::invalid_argument.
std::vector<IntPair> pairs(std::string_view cell, char within = ',');
std::vector<IntPair> keyedPairs(std::string_view cell);  // the same; a later pair replaces an earlier one of its key
std::vector<float> floats(std::string_view cell);        // "a,b,c"; throws as well
// Of web replies: "a|b&c|d" with these two marks. A later pair replaces an earlier one of its key.
std::vector<std::pair<std::string, std::string>> textPairs(std::string_view text, char between, char within);

// The second number of the first pair with this key; 0 when there is none.
int valueOf(const std::vector<IntPair>& pairs, int key);

}  // namespace game
