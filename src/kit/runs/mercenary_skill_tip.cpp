#include "kit/runs/mercenary_skill_tip.h"

#include "content/language_manager.h"
#include "model/skill/skill_info.h"
#include "ui/motion/slide.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(MercenarySkillTip)

static constexpr float skillTipAway = 900;

void MercenarySkillTip::OnInitWindow() {
    SetUIFlag(UIFlagType::Independent);
    details->actionBack = [this] { ShowAbilityPage(false); };
}

void MercenarySkillTip::OnOpenWindow() {
    constexpr int textType = 71;
    if (!mSkill) return Close();
    details->Show(mSkill, teamSkills);
    labType->setText(LanguageManager::GetLanguage(textType) + mSkill->ClassName());
    PlaceX(mTrTip, skillTipAway);
    ShowAbilityPage(true);
}

void MercenarySkillTip::ShowAbilityPage(bool show) {
    if (show) return SlideX(mTrTip, 0);
    SlideX(mTrTip, skillTipAway, [this] { Close(); });
}

void MercenarySkillTip::OnClickClose() {
    GameUtils::PlaySound("click");
    ShowAbilityPage(false);
}

}  // namespace game
