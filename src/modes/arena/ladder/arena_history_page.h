// The player's attacks and defences on the ladder. A lost defence can be avenged once.
#pragma once
#include "battle/play/control/history/play_replay.h"
#include "modes/arena/fight_history_page.h"

namespace game {

class ArenaHistoryUI : public ScrollCell<PastFight, VersusCell> {
public:
    DECLARE_VIEW(ArenaHistoryUI)
    UI(Node, mTrCombat)
    UI_ON(OnClickCombat)
    void OnShow(const PastFight& fight) override;
};

class ArenaHistoryPage : public FightHistoryPage {
public:
    DECLARE_VIEW(ArenaHistoryPage)
    void OnRegisterEvent() override;

private:
    std::vector<PastFight> Fights() const override;
    bool IsStale() const override;
    void Query() override;
    void AskHeroes(const std::string& id) override;
    void Play(const std::string& video) const override { PlayReplay(ReplayHost::GameServer, video, ReplayKind::Arena); }
};

}  // namespace game
