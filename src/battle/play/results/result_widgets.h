// What the end windows of all modes show, for those whose widgets have other names than BattleEndWindow's.
#pragma once
#include <span>

#include "model/fwd.h"
#include "ui/view_base.h"

namespace game {

class ChallengeFailTextUI;
class SettlementPartnerUI;

using SpriteList = std::span<const Handle<ui::Sprite>>;

// Any may be none.
struct OutcomeWidgets {
    ui::Label* title = nullptr;
    ui::Sprite *line = nullptr, *background = nullptr;
    std::vector<ui::Node*> ifWon{}, ifLost{};
    SpriteList labelBacks{};
};
void ShowOutcome(const OutcomeWidgets& widgets, bool won);

// Bit i: condition i is met. Of the big stars as many are lit as conditions are met, from the left.
void ShowStars(SpriteList marks, std::span<const Handle<ui::Label>> labels, SpriteList bigStars, int bits);

// `first` stands in the grid and is the pattern of the other cells. Heroes that are none are left out.
void ShowExpHeroes(ui::Grid* grid, SettlementPartnerUI& first, const std::vector<PartnerPtr>& heroes, int exp);
std::vector<PartnerPtr> OwnHeroes(const std::vector<std::int64_t>& ids);

// A row of the defeat advice table, a line in each slot. Returns the number of lines.
int ShowAdviceLines(IUIResHolder& holder, std::span<const Handle<ui::Node>> slots, int row);

// The count-down to the next fight of a mode that goes on by itself. Game time.
class AutoNext {
public:
    void Start();
    void Stop() { isOn_ = at = false; }
    bool IsRunning() const { return at; }
    // For OnUpdate: shows the seconds left of five. True once, after four. They begin anew while `held`, and after a
    // lost connection.
    bool Due(bool held, ui::Label* label, int text = 410801);

private:
    bool isOn_ = false, at = false;  // at: and the seconds run
    double wait_time = 0;
};

}  // namespace game
