// The arena's ladder: opponents, ranking and history. ArenaManager::OpenArena opens it.
#pragma once
#include "modes/arena/arena_manager.h"
#include "modes/arena/arena_tab_window.h"

namespace game {

template <> inline constexpr std::array pageNames<ArenaPageType>{"ArenaCombat", "ArenaRank", "ArenaHistory"};

class ArenaWindow : public ArenaTabWindow<ArenaPageType> {
public:
    DECLARE_VIEW(ArenaWindow)
    UI(Label, mLabName)
    UI(Node, mTrDotCombat)
    UI(Node, mTrDotHistory)
    UI_ON(OnClickClose)

    void OnRefreshPage() override;
    void OnCloseWindow() override;
};

}  // namespace game
