// The window of the skill cards.
#pragma once
#include "doors/fwd.h"

namespace game::Door {

void OpenSkills();
void OpenSkill(const SkillPtr& skill);  // among those of its career; none: as it was left
void OpenSkillsOfCareer(int career);    // 0: all

}  // namespace game::Door
