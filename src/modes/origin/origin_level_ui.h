// The map of a level of the origin tree. The levels take turns with the templates "OriginLevelUI1" to "OriginLevelUI3".
#pragma once
#include "ui/view_base.h"

namespace game {

class OriginUI : public engine::ui::View {
public:
    DECLARE_VIEW(OriginUI)
    UI(Label, mLabLevel)
    UI(Sprite, mSprIcon)
    UI_LIST(Node, mListStar, {3})
    UI(Sprite, mSprLine)                                    // its stretch of the path; without one it keeps its icon
    UI_VALUE(engine::Vec3, SelectPos, engine::Vec3(0))      // of the map's second mark
    UI_VALUE(engine::Vec2, SelectScale, engine::Vec2(100))  // of the map's frame
    UI_ON(OnClickOrigin)

    void SetOrigin(int level, int stage);
    std::function<void(int index)> actionClickOrigin;

private:
    int index = 0;
};

class OriginLevelUI : public engine::ui::View {
public:
    DECLARE_VIEW(OriginLevelUI)
    static int TemplateOf(int level) { return level % 3 + 1; }
    UI_LIST(OriginUI, mListUI)  // by stage
    UI(Node, mTrSelect)
    UI(Sprite, mSprSelect)
    UI(Node, mTrSelect2)

    void RefreshOrigin(int level, int select, bool refresh);  // `refresh`: the stages appear one after the other
    std::function<void(int index)> actionClickIndex;

private:
    void reveal(float stages, int select);
};

}  // namespace game
