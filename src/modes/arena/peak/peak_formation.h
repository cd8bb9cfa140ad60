// The formation window on the tournament's own formation.
#pragma once

namespace game {

void OpenPeakFormation();

}  // namespace game
