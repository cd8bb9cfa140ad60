#pragma once
#include <map>
#include <string>
#include <utility>
#include <vector>

namespace pack {

using Entries = std::vector<std::pair<std::string, std::string>>;  // name and bytes
using Packages = std::map<std::string, Entries>;

}  // namespace pack
