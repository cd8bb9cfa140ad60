// Design tables and texts, from tab-separated files. What can't be read throws, with its file, row and column.
#pragma once
#include <string_view>

#include "tools/pack/packages.h"

namespace pack {

void addTables(Packages& packages, const std::string& folder);
void addTexts(Packages& packages, const std::string& folder);

std::vector<std::string> cut(std::string_view text, char at);

}  // namespace pack
