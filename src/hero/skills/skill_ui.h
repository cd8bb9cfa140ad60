// Cells for skill cards: one of the player's skills, and one look that the cards can have.
#pragma once
#include "kit/heroes/ability_rows.h"
#include "model/fwd.h"
#include "ui/widgets/scroll_cell.h"

namespace game {

struct CombatSkillCardData;

class SkillUI : public ScrollCell<SkillPtr> {
public:
    DECLARE_VIEW(SkillUI)
    UI(Label, labName)
    UI(Sprite, sprIcon)
    UI(Label, labLevel)
    UI(Node, mTrLevelUp)
    UI(Sprite, mSprBK)
    UI_ON(OnClickSkill)
    engine::ui::Callback<const SkillPtr&> actionClickSkill;

    SkillPtr info() const;  // none: the cell is empty
    void OnShow(const SkillPtr&) override { RefreshUI(); }
    void RefreshUI();
    bool CanLevelUp() const;
};

class SkillFrameUI : public ScrollCell<const CombatSkillCardData*> {
public:
    DECLARE_VIEW(SkillFrameUI)
    UI(Sprite, mSprIcon)
    UI_ON(OnClickIcon)
    std::function<bool(const CombatSkillCardData&)> CheckHasIconFrame;  // may the player choose it?
    engine::ui::Callback<const CombatSkillCardData&> actionHeadIconFrame;
    engine::ui::Callback<SkillFrameUI&> IsSelect;

    const CombatSkillCardData* data() const;  // none: the cell is empty
    void OnShow(const CombatSkillCardData* const& look) override;
    void RefreshSelect();
};

}  // namespace game
