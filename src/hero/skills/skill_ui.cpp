#include "hero/skills/skill_ui.h"

#include "core/game_setting.h"
#include "model/rows.h"
#include "model/skill/skill_info.h"
#include "model/skill/skill_level_up.h"
#include "player/team_manager.h"
#include "schema/tables/battle_rows.wire.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(SkillUI)
DEFINE_VIEW(SkillFrameUI)

// ---- a skill

SkillPtr SkillUI::info() const {
    const SkillPtr* skill = BetterScrollObject::Data().as<SkillPtr>();
    return skill ? *skill : nullptr;
}

void SkillUI::RefreshUI() {
    const SkillPtr skill = info();
    if (!skill) return;
    labName->setText(skill->Name());
    labLevel->setText(skill->Level());
    ShowSkillIcon(*sprIcon, *skill);
    mTrLevelUp->setActive(CanLevelUp());
    if (const auto* look = row<CombatSkillCardData>(TeamManager::Instance->SkillCard()); look && look->id > 0)
        mSprBK->setSprite(look->uiIcon);

    const LanguageType language = GameSetting::LanguagePackage;
    if (language == LanguageType::Chinese || language == LanguageType::ChineseTraditional) return;
    labName->setHeight(40);  // for two lines
    labName->setSpacing({labName->spacing().x, -3});
}

bool SkillUI::CanLevelUp() const { return info() && SkillLevelUp::IsReady(*info()); }

void SkillUI::OnClickSkill() {
    GameUtils::PlaySound("ui_toggle");
    if (const SkillPtr skill = info()) actionClickSkill(skill);
}

// ---- a look

const CombatSkillCardData* SkillFrameUI::data() const {
    const auto* look = BetterScrollObject::Data().as<const CombatSkillCardData*>();
    return look ? *look : nullptr;
}

void SkillFrameUI::OnShow(const CombatSkillCardData* const& look) {
    mSprIcon->setSprite(look->uiIcon);
    RefreshSelect();
}

void SkillFrameUI::RefreshSelect() {
    if (data()) IsSelect(*this);
}

void SkillFrameUI::OnClickIcon() {
    GameUtils::PlaySound("click");
    const CombatSkillCardData* look = data();
    if (look && CheckHasIconFrame && CheckHasIconFrame(*look)) actionHeadIconFrame(*look);
}

}  // namespace game
