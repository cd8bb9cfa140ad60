#pragma once
#include "tools/pack/packages.h"

namespace pack {

// Reads all that was written to this folder, each file as the client will. What it can't read, or doesn't know, throws
// with its file and the reason. Prints what a character lacks.
void check(const Packages& packages, const std::string& folder);

}  // namespace pack
