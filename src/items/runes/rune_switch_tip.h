// What changes when one rune takes the place of another: the pieces of both suits, and every stat.
#pragma once
#include "items/runes/rune_rules.h"
#include "ui/view_base.h"

namespace game {

class RunePropertyGroup : public engine::ui::View {
public:
    DECLARE_VIEW(RunePropertyGroup)
    UI(Label, Name)
    UI(Label, Value)
    void Show(const StatChange& change);
};

class RuneSwitchTip : public engine::ui::View {
public:
    DECLARE_VIEW(RuneSwitchTip)
    UI(Label, mLabLastRune1)  // the suit that loses a piece: before, after
    UI(Label, mLabLastRune2)
    UI(Label, mLabNewRune1)  // the one that gains it; the second label stands below the first
    UI(Label, mLabNewRune2)
    UI(Grid, mGridProperty)
    UI(Sprite, mSprBk1)
    UI(Sprite, mSprBk2)

    void ShowOnHero(const RuneItemInfo& worn, const RuneItemInfo& incoming);
    void Refresh2(const RunesBySlot& set, const RuneItemInfo& incoming);  // hidden unless it replaces another kind
    void Hide() { object().setActive(false); }

private:
    void show(const RuneItemInfo& old, int oldPieces, const RuneItemInfo& fresh, int freshPieces);
    std::vector<Handle<RunePropertyGroup>> mListPropertyGroup;
};

}  // namespace game
