// The caption of a button that is only at times the main one of its window, and golden then.
#pragma once
#include "engine/ui/label.h"
#include "engine/ui/theme.h"

namespace game {

inline void ColorCaption(engine::ui::Label& caption, bool main, engine::Color edge = engine::rgb(0x0e446c)) {
    caption.setColor(main ? engine::ui::theme::ink : engine::ui::theme::text);
    caption.setEffectColor(main ? engine::rgb(0x633207) : edge);
}

}  // namespace game
