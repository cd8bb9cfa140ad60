#include "core/attribute_name.h"

namespace game {

std::string ToString(AttributeName attribute) {
    switch (attribute) {
#define ENTRY(name, number) \
    case AttributeName::name: return #name;
        ATTRIBUTE_NAMES(ENTRY)
#undef ENTRY
    }
    return std::to_string(int(attribute));
}

}  // namespace game
