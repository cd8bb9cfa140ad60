#include "modes/mercenary/lobby/choice_tabs.h"

#include "ui/widget_helpers.h"

namespace game {

void ChoiceTabs::Init(const std::vector<Handle<SimpleBtn>>& buttons, const Look& look, int first,
                      std::function<void(int)> tapped) {
    buttons_ = buttons;
    first_ = first;
    int value = first;
    for (const auto& button : buttons_) {
        button->SetInfo(look.on, look.off, look.onColor, look.offColor);
        engine::ui::TouchListener::of(button->object()).click = [this, tapped, mine = value++](engine::ui::Node&) {
            GameUtils::PlaySound("page");
            if (mine != chosen_) tapped(mine);
        };
    }
    Select(first);
}

void ChoiceTabs::Caption(std::string (*nameOf)(int)) const {
    int value = first_;
    for (const auto& button : buttons_)
        if (std::string name = nameOf(value++); !name.empty()) button->mLabName->setText(std::move(name));
}

void ChoiceTabs::Select(int value) {
    chosen_ = value;
    int mine = first_;
    for (const auto& button : buttons_) button->RefreshSelect(mine++ == value);
}

}  // namespace game
