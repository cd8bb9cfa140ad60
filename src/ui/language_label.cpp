#include "ui/language_label.h"

#include "content/language_manager.h"
#include "engine/ui/controls.h"

namespace game {

DEFINE_COMPONENT(LanguageLabel)

void LanguageLabel::onCreated() {
    const std::string text = LanguageManager::GetLanguage(mLanguageId);
    if (auto* input = object().get<engine::ui::Input>())
        input->setPlaceholder(text);
    else if (auto* label = object().get<engine::ui::Label>())
        label->setText(text);
}

}  // namespace game
