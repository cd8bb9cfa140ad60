// The pieces of which all rune panels are made.
#pragma once
#include "items/runes/rune_rules.h"
#include "kit/gear/gear_looks.h"
#include "ui/widgets/scroll_cell.h"

namespace game {

class BetterScrollView;
struct RuneData;

// The icon in its frame, with slot, lock and wearer.
class RuneIconUI : public engine::ui::View {
public:
    DECLARE_VIEW(RuneIconUI)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprRare)
    UI(Sprite, mSprType)
    UI(Sprite, mSprPartner)
    UI(Sprite, mSprPartnerRare)
    UI(Node, mTrLock)
    void Show(const RuneItemInfo* rune);                     // none: an empty frame
    void Show(std::string icon, int quality, int slot = 0);  // one that nobody owns
};

// A rune in a list. None: an empty place.
class PartnerRuneUI : public ScrollCell<RunePtr> {
public:
    DECLARE_VIEW(PartnerRuneUI)
    UI(RuneIconUI, mIcon)
    UI_ON(OnClickRune)
    UI_EVENT(doubleClick, OnClickDoubleRune)
    engine::ui::Callback<RunePtr> actionClickRune, actionDoubleClickRune;
    void OnShow(const RunePtr& rune) override { mIcon->Show(rune.get()); }
};
void MarkRune(engine::ui::Node* mark, BetterScrollView& list, const RuneItemInfo* chosen);

// Stats, the suit's title with its two lines, and a closing word: each below the other. All give their height.
class RuneTextsUI : public engine::ui::View {
public:
    DECLARE_VIEW(RuneTextsUI)
    UI(Label, mLabProperty)
    UI(Label, mLabRuneDes)
    UI(Label, mLabRune1)
    UI(Label, mLabRune2)
    UI(Label, mLabDes)
    float Show(const RuneItemInfo& rune, bool closingWord = true);
    float Show(const RuneData& kind, int quality, bool closingWord = true);

private:
    float show(std::string stats, const RuneData* kind, int quality, int closingText);
};

// A whole rune: icon, name and slot above its texts.
class RuneSheetUI : public engine::ui::View {
public:
    DECLARE_VIEW(RuneSheetUI)
    UI(RuneIconUI, mIcon)
    UI(Label, mLabName)
    UI(Label, mLabType)
    UI(RuneTextsUI, mTexts)
    // Both give the height of the texts.
    float Show(const RuneItemInfo& rune, bool closingWord = true);
    float Show(const RuneData& kind, int quality, int slot);
};

// A worn rune within the description of a piece of equipment. Its top left corner is its node.
class RuneUI : public engine::ui::View {
public:
    DECLARE_VIEW(RuneUI)
    UI(Label, mLabName)
    UI(Label, mLabProperty)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprRare)
    UI(Label, mLabRune1)
    UI(Label, mLabRune2)
    UI(Node, mGoEffect)

    // With the suit's pieces and its two levels. Gives the height.
    int SetRune(const RuneItemInfo& rune, int count, const std::vector<IntPair>& stats, int level3, int level6,
                int highlight);
    void ShowEffect() { mUIEffect.Celebrate(mGoEffect); }

private:
    KeptEffect mUIEffect;
};

}  // namespace game
