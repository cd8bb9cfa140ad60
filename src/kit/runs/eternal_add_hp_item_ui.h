// One of the player's heroes with a bar that shows how its hit points change. Hit points are ten-thousandths.
#pragma once
#include <optional>

#include "ui/motion/curve.h"
#include "ui/view_base.h"

namespace game {

class EternalAddHpItemUI : public engine::ui::View {
public:
    DECLARE_VIEW(EternalAddHpItemUI)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprIconFrame)
    UI(Sprite, mSprIconBK)
    UI(Bar, mSliHp)
    UI(Label, mLavAddValue)  // the change; a layout may leave it out

    void SetInfo(std::int64_t hero, int start, int end, bool showTex);  // the bar stands at the start
    void StartAddHpAni(std::optional<float> otherEnd = {});             // one second; another end is 0 to 1

private:
    std::int64_t cueveID = 0;
    float startvalue = 0, endvalue = 0;
};

}  // namespace game
