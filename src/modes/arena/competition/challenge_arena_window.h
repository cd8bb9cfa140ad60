// The live competition: lobby, history and ranking. Its stage opens it.
#pragma once
#include "modes/arena/arena_tab_window.h"

namespace game {

enum class ChallengePageType { ChallengeCombat, ChallengeHistory, ChallengeRank };
template <>
inline constexpr std::array pageNames<ChallengePageType>{"ChallengeCombat", "ChallengeHistory", "ChallengeRank"};

class ChallengeArenaWindow : public ArenaTabWindow<ChallengePageType> {
public:
    DECLARE_VIEW(ChallengeArenaWindow)
    UI(Label, mLabName)
    UI_ON(OnClickClose)

    void OnOpenWindow() override;
    void OnRefreshPage() override;
    void OnCloseWindow() override;
};

}  // namespace game
