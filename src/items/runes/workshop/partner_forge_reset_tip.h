// The hero window's panel for drawing a worn rune's stats anew. They wait beside the old ones until they are accepted.
#pragma once
#include "items/runes/rune_views.h"
#include "kit/stats/property_ui.h"
#include "ui/items/icon_grid.h"
#include "ui/my_window.h"

namespace game {

class PartnerForgeResetTip : public engine::ui::View {
public:
    DECLARE_VIEW(PartnerForgeResetTip)
    enum class Glow { None = 0, Waiting = 1, Current = 2 };  // the lines that light up
    UI(SlotTabs, mTabs)
    UI(RuneIconUI, mIcon)
    UI(Label, mLabName)
    UI(Label, mLabType)
    UI(Grid, mGridProperty1)
    UI(Grid, mGridProperty2)
    UI(Grid, mGridItem)
    UI(Label, mLabCost)
    UI(Node, mTrBtn1)  // resets
    UI(Node, mTrBtn2)  // replaces
    UI_ON(OnClickReset)
    UI_ON(OnClickReplace)
    UI_ON(OnClickClose)

    void SetPartner(const PartnerPtr& hero, int slot, std::function<void(int)> slotChosen, std::function<void()> closed,
                    std::function<void()> itemsMissing);
    void RefreshUI(Glow glow = Glow::None);

    Shape shape() const override { return Shape::Page; }

private:
    using Lines = std::vector<Handle<PropertyUI>>;
    RunePtr runeIn(int slot) const;
    void showSlot(int slot);
    void showStats(Grid* grid, Lines& lines, const std::vector<IntPair>& stats, bool glow);

    PartnerPtr mPartner;
    int nowItemType = 1;
    std::function<void(int)> callback;
    std::function<void()> callbackOnClose, onRuneNotEnough;
    Lines mListProperty1, mListProperty2;
    GameUtils::FinalItemUIs mListItem;
};

enum class RuneReplaceConfirmType { none = 0, replace = 1, reset = 2 };

// Asks before either; the player can switch each question off.
class RuneReplaceConfirmWindow : public MyWindow {
public:
    DECLARE_VIEW(RuneReplaceConfirmWindow)
    struct Param {
        std::string content;
        RuneReplaceConfirmType confirmType = RuneReplaceConfirmType::none;
        std::function<void()> onConfirm;
    };
    UI(Label, labContent)
    UI(Toggle, mTogNotice)
    UI_EVENT(change, OnShowBoardChange)
    UI_ON(OnClickConfirm)
    UI_ON(OnClickClose)

    void OnSetWndParamList(const WndParam& param) override { param_ = param.as<Param>(); }
    void OnOpenWindow() override;

private:
    Param param_;
};

}  // namespace game
