// Explains a label of a skill, an ability or a stat: by the buff that it stands for, or in its owner's words.
#pragma once
#include "model/fwd.h"

namespace game {

struct BuffLabelData;

void ShowBuffLabelTip(const BuffLabelData& label, const AbilityInfo& of);
void ShowBuffLabelTip(const BuffLabelData& label, const SkillInfo& of);
void ShowBuffLabelTip(const BuffLabelData& label);  // of a stat

}  // namespace game
