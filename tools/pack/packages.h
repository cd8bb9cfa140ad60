#pragma once
#include <map>
#include <string>
#include <vector>

namespace pack {

struct Entry {
    std::string name, bytes;
    std::string file;  // that it was made of
};
using Packages = std::map<std::string, std::vector<Entry>>;

}  // namespace pack
