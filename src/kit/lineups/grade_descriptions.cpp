/*
 * Writes the grades of a lineup as lines below each other, and for lineups beyond level 5 one
 * grade with its up levels. Both ways end in writeLines, which places the labels and returns their
 * height. In a GradesWindow the shared state is curSelectCount: the threshold buttons set it,
 * OnGradeChosen lets the derived window react, and WriteUpLevels reads it to choose the grade.
 */
#include "kit/lineups/grade_descriptions.h"

#include "content/joined_words.h"
#include "model/formation/lineup_info.h"
#include "ui/widget_helpers.h"

namespace game {
namespace {

constexpr int plainLevels = 5;

// Stacks the first count labels and hides the others; a count above the number of labels is cut to
// it. Labels 20 and 30 high stand at y 49 and 19, and the result is 70, with the gap after the
// last line included. No lines give 0.
int writeLines(const LabelList& labels, int count, const std::function<std::string(int)>& line) {
    constexpr int top = 49, gap = 10;
    int height = 0;
    for (int i = 0; i < std::ssize(labels); ++i) {
        engine::ui::Label& label = *labels[std::size_t(i)];
        label.object().setActive(i < count);
        if (i >= count) continue;
        // The text is set before the height is read below, as the height may depend on it.
        label.setText(line(i));
        label.object().setLocalPosition({label.object().localPosition().x, float(top - height), 0});
        height += label.height() + gap;
    }
    return height;
}

}  // namespace

std::string LineupHeading(const LineupInfo& lineup) {
    return GameUtils::Fact("[dfccaf]" + lineup.Name(), "[-][e9e9e9]", lineup.Des(), "[-]");
}

int WriteGrades(const LabelList& labels, const LineupInfo& lineup, const std::function<std::string(int)>& line) {
    return writeLines(labels, lineup.IsOnly() ? 1 : lineup.propertyCount(), line);
}

bool GradesWindow::HasUpLevels(const LineupInfo& lineup) {
    // The lineup must itself be above level 5, not just able to get there: level 5 of 8 gives
    // false, level 6 of 8 true.
    return lineup.MaxLevel() > plainLevels && lineup.Level() > plainLevels;
}

void GradesWindow::showCountButtons(const LineupInfo& lineup) {
    constexpr int apart = 53;
    sprCountBtnsBg->object().setActive(!lineup.IsOnly());
    // Spans from the first button to the last, so three thresholds give 2 * 53 = 106. The max
    // keeps a lineup without thresholds from a negative width.
    sprCountBtnsBg->setWidth(lineup.IsOnly() ? 0 : apart * std::max(lineup.propertyCount() - 1, 0));
    for (int i = 0; i < std::ssize(sprCountBtns); ++i) {
        Sprite& button = *sprCountBtns[std::size_t(i)];
        button.object().setActive(i < lineup.propertyCount());
        if (i >= lineup.propertyCount()) continue;
        const int count = lineup.GetNeedCount(i);
        button.setSprite(lineup.Icon());
        labCountBtns.at(std::size_t(i))->setText(count);
        TouchListener::of(button.object()).click = [this, count](Node&) { OnClickCountBtn(count); };
        // The marker becomes a child of the chosen button and so moves along with it when the grid
        // is laid out.
        if (count == curSelectCount) engine::ui::setParent(&sprSelectCountBtns->object(), &button.object());
    }
    gridCount->layout();
}

int GradesWindow::WriteUpLevels(const LineupInfo& lineup) {
    // Must come before showCountButtons, which compares each threshold with the choice to place
    // the marker.
    if (curSelectCount == 0) curSelectCount = lineup.GetNeedCount(0);
    showCountButtons(lineup);
    // Up levels are counted from 5. Level 7 of 8 has reached 2 of 3, so there are four lines, the
    // grade and three up levels, the last of them grey.
    const int grade = lineup.GetNeedIndex(curSelectCount), reached = lineup.Level() % plainLevels;
    return writeLines(labProgressedInfos, 1 + lineup.MaxLevel() % plainLevels, [&](int up) {
        if (up == 0) return "[dfccaf]" + lineup.GetPropertyDes(grade, false, "[39e12f]", "") + "[-]";
        const bool grey = up > reached;
        sprProgressedInfos.at(std::size_t(up - 1))->setGrey(grey);
        return (grey ? "[afafb0]" : "[dfccaf]") +
               lineup.GetUpPropertyDes(up, false, grey ? "[afafb0]" : "[39e12f]", "", grade) + "[-]";
    });
}

void GradesWindow::OnClickCountBtn(int count) {
    GameUtils::PlaySound("page");
    // The exchange returns the old choice, so a click on the button already chosen redraws
    // nothing.
    if (std::exchange(*curSelectCount, count) != count) OnGradeChosen();
}

}  // namespace game
