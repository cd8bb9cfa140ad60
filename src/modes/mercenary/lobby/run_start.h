// What the start pages of the normal and the endless run share: a run under way goes on, a new one waits for the
// cool-down and the player's level.
#pragma once
#include "engine/ui/label.h"

namespace game {

inline constexpr int endlessDifficulty = 10, bondsForEndless = 3;

bool IsRunUnderWay();
void ContinueRun();
void AskToContinueRun();  // when it is another kind than the player wants to start
int RunCooldown();        // seconds until a new one may start; 0 during a run
// These tell the player why not.
bool CheckRunCooldown();
bool CheckRunLevel(int difficulty);

// "Continue", "Start", what is lacking, or the cool-down.
class RunStartButton {
public:
    void Init(engine::ui::Node* button, engine::ui::Label* label);
    void Show(std::string lacking);  // empty: nothing is
    void Update();                   // every frame

private:
    engine::Handle<engine::ui::Node> button_;
    engine::Handle<engine::ui::Label> label_;
    std::string lacking_;
    bool mbInCD = false;
};

}  // namespace game
