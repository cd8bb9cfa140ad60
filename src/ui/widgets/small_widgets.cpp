/*
 * Drives three small controls and picks the atlas name for the language. The countdown and the
 * trailing bar are worked out anew on update, while the password switch acts when its toggle
 * changes.
 */
#include "ui/widgets/small_widgets.h"

#include <algorithm>

#include "core/game_setting.h"
#include "engine/base/clock.h"
#include "engine/ui/sprite.h"

namespace game {

DEFINE_COMPONENT(UICountTime)
DEFINE_COMPONENT(UIProgressBarFade)
DEFINE_COMPONENT(UIPswInputToggle)

void UICountTime::onUpdate() {
    if (!mLabel) mLabel = object().get<engine::ui::Label>();
    // A target already past shows 0, not a negative count.
    if (mLabel) mLabel->setText(std::max<long long>(0, (mTargetTime - GameTime::ServerDataTime()).count()));
}

void UIProgressBarFade::onUpdate() {
    if (value() == mFadeValue) return;
    // A rise shows at once, a fall trails: from 0.8 to 0.5 at FadeSpeed 1 takes 0.3 seconds. The
    // initial -1 makes the first update jump straight to the value.
    mFadeValue = std::max(value(), mFadeValue - FadeSpeed * engine::clock().realDeltaTime());
    if (mFade) showShare(*mFade, mFadeValue);
}

void UIPswInputToggle::onCreated() {
    Toggle::onCreated();
    changed.listen([this](bool shown) { OnToggle(shown); });
}

void UIPswInputToggle::OnToggle(bool shown) {
    if (ControlInput) ControlInput->setPassword(!shown);
    if (ControlSprite) ControlSprite->setSprite(shown ? ActiveSprite : InActiveSprite);
}

const char* LanguageAtlasName() {
    switch (GameSetting::LanguagePackage) {
        case LanguageType::ChineseTraditional: return "TraditionalChineseAtlas";
        case LanguageType::English: return "EnglishAtlas";
        case LanguageType::Japanese: return "JapaneseAtlas";
        case LanguageType::Korean: return "KoreanAtlas";
        default: return "ChineseAtlas";
    }
}

}  // namespace game
