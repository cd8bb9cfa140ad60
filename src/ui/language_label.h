// Texts of a layout that no code sets: the label on the same node says the text with this id,
// an empty input asks for it.
//     {"text": "", "LanguageLabel": {"mLanguageId": 1000010}}
#pragma once
#include "engine/scene/component.h"

namespace game {

class LanguageLabel : public engine::Component {
public:
    DECLARE_COMPONENT(LanguageLabel)
    VALUE(int, mLanguageId, 0)
    void onCreated() override;
};

}  // namespace game
