// The skill that a pair's hero has gained with a level.
#pragma once
#include "model/fwd.h"
#include "ui/my_window.h"

namespace game {

class PmAddSkillWindow : public MyWindow {
public:
    DECLARE_VIEW(PmAddSkillWindow)
    using Param = SkillPtr;
    UI(Sprite, mSprIcon)
    UI(Label, mLabName)
    UI_ON(OnClickSkill)
    UI_ON(OnClickClose)

    void OnSetWndParamList(const WndParam& param) override { mSkillInfo = param.as<Param>(); }
    void OnOpenWindow() override;

private:
    SkillPtr mSkillInfo;
};

void CelebratePairLevelUp(const PartnerPtr& hero, std::int64_t addedSkill);  // queues the level's pop-up, then this one

}  // namespace game
