/*
 * Opening the skills shows nothing and logs an error.
 */
#include "doors/skills.h"

#include "doors/unbuilt/unbuilt.h"

namespace game {

void Door::OpenSkills() { Unbuilt::Called(); }

}  // namespace game
