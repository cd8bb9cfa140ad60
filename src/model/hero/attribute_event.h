// The numbered attributes of a hero, a player or a mode.
#pragma once
#include <map>

#include "core/attribute_name.h"
#include "engine/base/signal.h"

namespace game {

class AttributeEvent {
public:
    int GetAttribute(AttributeName key) const;  // 0: never written
    void SetAttribute(AttributeName key, int value);
    void Clear() { mDicData.clear(); }

    engine::Action<AttributeName, int, int> actionAttributeChange;  // old, new: of every write, also of an equal value

private:
    std::map<AttributeName, int> mDicData;
};

}  // namespace game
