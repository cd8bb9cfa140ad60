// What the grades of a lineup give, as lines below each other: in the lineup window, in its tip and in the choice of a
// career.
#pragma once
#include <functional>

#include "engine/ui/view.h"
#include "ui/my_window.h"

namespace game {

class LineupInfo;

using LabelList = std::vector<Handle<engine::ui::Label>>;

std::string LineupHeading(const LineupInfo& lineup);  // its name and what it is

// A line a grade, from y 49 downwards; further labels are hidden. Returns the height they take.
int WriteGrades(const LabelList& labels, const LineupInfo& lineup, const std::function<std::string(int grade)>& line);

// A window that also shows the levels above 5. Those add buffs of their own, so there it shows one grade at a time,
// chosen by a button for each threshold.
class GradesWindow : public MyWindow {
public:
    UI_LIST(Label, labInfos)
    UI_LIST(Label, labProgressedInfos)  // the grade, then a line an up level
    UI_LIST(Sprite, sprProgressedInfos)
    UI_LIST(Sprite, sprCountBtns)
    UI_LIST(Label, labCountBtns)
    UI(Grid, gridCount)
    UI(Sprite, sprCountBtnsBg)
    UI(Sprite, sprSelectCountBtns)

protected:
    static bool HasUpLevels(const LineupInfo& lineup);
    int WriteUpLevels(const LineupInfo& lineup);  // returns the height they take
    virtual void OnGradeChosen() = 0;
    Kept<int> curSelectCount{this};  // the threshold whose grade is shown; 0: the first

private:
    void showCountButtons(const LineupInfo& lineup);
    void OnClickCountBtn(int count);
};

}  // namespace game
