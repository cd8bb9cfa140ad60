// A team skill in the lobby's book. One that is locked keeps its secret.
#pragma once
#include "model/fwd.h"
#include "ui/view_base.h"
#include "ui/widgets/scroll_cell.h"

namespace game {

struct MercenarySkillGroup {
    SkillPtr Skill;
    bool Unlock = false;
};

class MercenarySkillUC : public ScrollCell<MercenarySkillGroup> {
public:
    DECLARE_VIEW(MercenarySkillUC)
    UI(Sprite, mSprSkill)
    UI(Label, mLbName)
    UI(Sprite, mSprBK)
    UI_ON(OnClickSkill)
    engine::ui::Callback<const SkillPtr&> actionClickSkill;  // the page marks the chosen one with MarkRow
    void OnShow(const MercenarySkillGroup& group) override;
};

}  // namespace game
