// The artists' files. One that the client couldn't read throws, with its name and the reason.
#pragma once
#include <filesystem>

#include "tools/pack/packages.h"

namespace pack {

void addAssets(Packages& packages, const std::filesystem::path& folder);
// Throws when content lies in a folder that isn't packed, such as "table/".
void refuseStrays(const std::filesystem::path& source);
// Into the application's own package, each by its file's name behind the prefix.
void addResources(Packages& packages, const std::filesystem::path& folder, const std::string& prefix);
// Lines of a package's name, a tab, and those it needs with "," between them. Without the file none needs another.
void addDependencies(Packages& packages, const std::filesystem::path& file);

}  // namespace pack
