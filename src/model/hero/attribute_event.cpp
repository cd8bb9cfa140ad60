/*
 * Stores numbers by attribute name and signals each write to its listeners.
 */
#include "model/hero/attribute_event.h"

namespace game {

int AttributeEvent::GetAttribute(AttributeName key) const {
    const auto found = mDicData.find(key);
    return found == mDicData.end() ? 0 : found->second;
}

void AttributeEvent::SetAttribute(AttributeName key, int value) {
    const int old = GetAttribute(key);
    // Writing 0 to a missing key adds no entry.
    if (value != old) mDicData[key] = value;
    actionAttributeChange(key, old, value);
}

}  // namespace game
