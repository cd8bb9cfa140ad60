// Where the player keeps his rune sets: fills, renames and unlocks them.
#pragma once
#include "items/runes/bag_rune_cell.h"
#include "items/runes/rune_switch_tip.h"
#include "items/runes/rune_views.h"
#include "ui/my_window.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

struct RunePresetData;

enum class RuneSetOperate { Delete = 1, Add = 2, Switch = 3 };

struct RuneSetEntry {
    int index = 0;
    std::string name;
    bool isCurrent = false;
    const RunePresetData* price = nullptr;  // it has yet to be unlocked
};

class RuneSetCell : public ScrollCell<RuneSetEntry> {
public:
    DECLARE_VIEW(RuneSetCell)
    UI(Sprite, sprBtn)
    UI(Label, labSetName)
    UI(Node, trUnlock)
    UI(Sprite, sprIcon)
    UI(Label, labCost)
    UI_ON(OnClicked)
    engine::ui::Callback<RuneSetEntry> onClicked;
    void OnShow(const RuneSetEntry& entry) override;
};

// The chosen rune, and what can be done with it.
class RuneTips : public engine::ui::View {
public:
    DECLARE_VIEW(RuneTips)
    UI(RuneSheetUI, mSheet)
    UI(Label, labAddDelBtn)
    UI(Node, trDecompose)
    UI_ON(OnClickAddOrDelRuneBtn)
    UI_ON(OnClickBackBtn)
    UI_ON(OnClickDecomposeBtn)

    engine::ui::Callback<RunePtr, RuneSetOperate> actAddDel;
    engine::ui::Callback<> onBack;
    engine::ui::Callback<std::int64_t> onDecompose;

    void Open(const RunePtr& rune, RuneSetOperate operate);
    void Hide();

private:
    RunePtr rinfo;
    RuneSetOperate curOperate = RuneSetOperate::Add;
};

class RuneSetWindow : public MyWindow {
public:
    DECLARE_VIEW(RuneSetWindow)
    UI(Label, labLeftTop)
    UI(BetterScrollView, scrollSet, engine::ui::cell<RuneSetCell>())
    UI(Label, labCurSetName)
    UI_LIST(RuneIconUI, equips, {gearSlots})
    UI(Node, trEquipSelectFrame)
    UI(SlotTabs, mTabs)
    UI(BetterScrollView, scroll, engine::ui::cell<BagRuneCell>())  // the free runes
    UI(Node, trSelect)
    UI(RuneTips, curRuneTip)
    UI(RuneSwitchTip, switchTip)
    UI_ON(OnClickEquipRuneUI, Node&)
    UI_ON(OnClickSiftBtn)
    UI_ON(OnClickRuneSetRename)
    UI_ON(OnClickBack)

    void OnInitWindow() override;
    void OnOperateRelatedWindow() override;
    void OnRegisterEvent() override;
    void OnOpenWindow() override;
    void OnCloseWindow() override;

private:
    void RefreshSets(bool fromStart), RefreshEquipRunes(), showFreeRunes();
    void chooseSlot(int slot), hidePanels();
    void OnClickRuneSetCell(const RuneSetEntry& entry);
    void OnClickRune(const RunePtr& rune);

    Kept<int> curIndex{this, 1}, curPos{this, 1};
    RunesBySlot curRunes;
    Kept<RuneKinds> configs{this};
};

}  // namespace game
