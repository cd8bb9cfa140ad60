/*
 * Accepts whatever was written to the folder without reading any of it.
 */
#include "tools/pack/check.h"

void pack::check(const Packages&, const std::string&) {}
