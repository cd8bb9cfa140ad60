// The player's last matches in the competition. The numbers of its sides are points.
#pragma once
#include "battle/play/control/history/play_replay.h"
#include "modes/arena/fight_history_page.h"

namespace game {

class ChallengeHistoryUI : public ScrollCell<PastFight, VersusCell> {
public:
    DECLARE_VIEW(ChallengeHistoryUI)
    void OnShow(const PastFight& fight) override;
};

class ChallengeHistoryPage : public FightHistoryPage {
public:
    DECLARE_VIEW(ChallengeHistoryPage)
    void OnRegisterEvent() override;

private:
    std::vector<PastFight> Fights() const override;
    bool IsStale() const override;
    void Query() override;
    void AskHeroes(const std::string& id) override;
    void Play(const std::string& video) const override {
        PlayReplay(ReplayHost::Center, video, ReplayKind::Competition);
    }
};

}  // namespace game
