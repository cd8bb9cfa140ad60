// What takes the place of an asset that no package has: something plain, and one line in the log.
#pragma once
#include <memory>
#include <string>

#include "engine/assets/package.h"

namespace game {

// For engine::setStandIns. None for what nothing plain can replace, such as the tables.
std::unique_ptr<engine::Package> PlainPackage(const std::string& name);

// Layouts and sprites come from the packages, and whatever is missing in them is plain.
void UseContentPackages();

}  // namespace game
