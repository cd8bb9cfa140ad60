// A hero's ability and skill slots in the run for two, and what can be put into them.
#pragma once
#include <variant>

#include "kit/gear/gear_looks.h"
#include "ui/widgets/scroll_cell.h"

namespace game {

struct PairMercenarySkillData;

// A slot has a level of its own, which the logistics player raises.
class PmSlotUI : public engine::ui::View {
public:
    using Self = PmSlotUI;
    UI(Sprite, mSprIcon)
    UI(Label, mLabLevel)
    UI(Node, mTrLevelUp)
    UI(Label, mLabCost)
    UI_ON(OnClickSlot)
    UI_ON(OnClickLevelUp)

    engine::ui::Callback<int, std::int64_t> actionClickSlot;  // the slot, and what is in it or 0
    engine::ui::Callback<int, int> actionClickLevelUp;        // the slot, and the price
    void ShowEffect() { mUIEffect.Celebrate(&mSprIcon->object()); }

protected:
    void show(int slot, std::int64_t content, int level, int PairMercenarySkillData::*cost);

private:
    int pos = 0;
    std::int64_t content_ = 0;
    std::optional<int> price_;  // none: it is at its highest level
    KeptEffect mUIEffect;
};

class PmAbilityUI : public PmSlotUI {
public:
    DECLARE_VIEW(PmAbilityUI)
    UI(Label, mLabName)
    UI(Label, mLabDes)
    UI(Node, mTrEmpty)  // what the slot is for
    void SetAbility(const AbilityInfo* ability, int slot, int level);
};

class PmSkillUI : public PmSlotUI {
public:
    DECLARE_VIEW(PmSkillUI)
    UI(Label, mLabLock)
    void SetSkill(const SkillInfo* skill, int slot, int level);  // level 0: it is closed
};

using PmSlotContent = std::variant<AbilityPtr, SkillPtr>;
void ShowIcon(engine::ui::Sprite& icon, const PmSlotContent& content);

class PmAbilitySkillUI : public ScrollCell<PmSlotContent> {
public:
    DECLARE_VIEW(PmAbilitySkillUI)
    UI(Sprite, mSprIcon)
    UI(Label, mLabName)
    UI(Sprite, mSprFlag)  // the hero who holds it
    UI_ON(OnClickItem)
    UI_ON(OnClickIcon)

    engine::ui::Callback<PmSlotContent> actionChoose, actionShow;
    std::function<std::int64_t()> GetShowId;  // what the slot holds now
    void OnShow(const PmSlotContent& content) override;
};

}  // namespace game
