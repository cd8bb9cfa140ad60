// The battle engine for everyone else: make a KorCombat, give it two sides, listen to it, and let it run.
#pragma once
#include "battle/engine/combat.h"
#include "battle/engine/rules.h"
