// Design tables and texts, from tab-separated files. What can't be read throws, with its file, row and column.
#pragma once
#include <string_view>

#include "tools/pack/packages.h"

namespace pack {

void addTables(Packages& packages, const std::string& folder);
void addTexts(Packages& packages, const std::string& folder);

std::vector<std::string> cut(std::string_view text, char at);
std::string readText(const std::string& path);  // without what some editors add: a mark, carriage returns
std::string lower(std::string text);            // its letters from A to Z

}  // namespace pack
