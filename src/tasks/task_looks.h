// What the rows of all task lists show alike.
#pragma once
#include "engine/ui/view.h"

namespace game {

// A reward row that holds one thing: its item, or else the first of gold, money and experience.
struct SingleReward {
    std::string icon, name, des;
    int count = 0;
};
SingleReward SingleRewardOf(int reward);

void ShowTaskButton(engine::ui::Sprite& button, engine::ui::Label& caption, bool claim);  // "Claim", or else "Go"
void ShowClaimedReward(int reward);                                                       // its pop-up
void ShowRewardTip(const std::string& name, const std::string& des);

// A bar whose maximum is 0 is empty.
inline float BarShare(int value, int maximum) { return maximum > 0 ? float(value) / float(maximum) : 0; }

}  // namespace game
