// Precompiled for everything above the module player: nearly every source there includes these headers anyway.
#pragma once
#include "pch.h"

#include <any>
#include <list>
#include <ranges>

#include "content/bundle_load_helper.h"
#include "content/loader_manager.h"
#include "engine/scene/visuals.h"
#include "model/rows.h"
#include "net/msg_mgr.h"
#include "player/team_manager.h"
#include "ui/my_page.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"
#include "ui/widgets/better_scroll_view.h"
