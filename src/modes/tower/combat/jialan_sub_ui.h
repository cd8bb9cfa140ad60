// The cells of a floor's window: a sub-stage of its pyramid, and an enemy.
#pragma once
#include "modes/tower/jialan_info.h"
#include "ui/view_base.h"

namespace game {

class MobInfo;

class JiaLanSubUI : public engine::ui::View {
public:
    DECLARE_VIEW(JiaLanSubUI)
    UI_LIST(Sprite, mListSprLine, {0})  // to the row above; any beyond two show only when it is won
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprOpen)  // may be none
    UI(Sprite, mSprCareer)
    UI(Node, mTraFinished)
    UI(Node, mTraLocked)
    UI_ON(ClickSubUI)

    void SetInfo(const std::optional<JiaLanSubInfo>& subStage);
    std::optional<JiaLanSubInfo> mJiaLanSubInfo;
    std::function<void(const std::optional<JiaLanSubInfo>&)> actionClickUI;
};

class JiaLanFormationUI : public engine::ui::View {
public:
    DECLARE_VIEW(JiaLanFormationUI)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprRare)

    void SetPartner(const MobInfo* mob);  // none: empty
};

}  // namespace game
