// All widgets. Window code includes this one and view.h.
#pragma once
#include "engine/ui/anchor.h"
#include "engine/ui/controls.h"
#include "engine/ui/label.h"
#include "engine/ui/screen.h"
#include "engine/ui/scroll.h"
#include "engine/ui/sprite.h"
#include "engine/ui/touch.h"
#include "engine/ui/tween.h"
#include "engine/ui/widget.h"
