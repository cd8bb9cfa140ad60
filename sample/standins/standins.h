// Content by name, made by code, for everything that no artist has delivered yet.
//     engine::setStandIns(sample::standIn);
#pragma once
#include <memory>
#include <string>

namespace engine {
class Package;
}

namespace sample {

// What a package of that name holds; none: such a package has to exist for real.
std::unique_ptr<engine::Package> standIn(const std::string& package);

}  // namespace sample
