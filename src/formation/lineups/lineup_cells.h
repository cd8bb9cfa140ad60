// A career or race in a list.
#pragma once
#include "model/fwd.h"
#include "ui/widgets/scroll_cell.h"

namespace game {

class LineupCell : public ScrollCell<LineupPtr> {
public:
    UI(Label, mLabName)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprBk)
    std::function<void(const LineupPtr&)> actionClickItem;
    std::function<bool(const LineupInfo&)> actionRefreshSelect;
    void OnShow(const LineupPtr& lineup) override;

protected:
    void tapped();
};

class LineupUI : public LineupCell {
public:
    DECLARE_VIEW(LineupUI)
    UI(Label, mLabLevel)
    UI(Node, mTrLevelUp)
    UI_ON(OnClickItem)
    void OnShow(const LineupPtr& lineup) override;
    static bool CanLevelUp(const LineupInfo& lineup);  // whatever the player's level
};

class LineupBeliefUI : public LineupCell {
public:
    DECLARE_VIEW(LineupBeliefUI)
    UI(Node, mTrTuijian)  // recommended
    UI_ON(OnClickItem)
    void OnShow(const LineupPtr& lineup) override;
    static bool IsRecommended(int career) { return career == 3 || career == 6; }  // archers and mages
};

}  // namespace game
