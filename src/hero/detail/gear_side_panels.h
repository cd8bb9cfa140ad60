// The panels that the hero window slides in beside a slot: a level of the campaign, forge, runes, a rune's reset with
// its decomposing; and the rune sets. Each is made when it is first needed.
#pragma once
#include "hero/detail/slide_panel.h"
#include "model/fwd.h"
#include "ui/view_base.h"

namespace game {

class PartnerForgeResetTip;
class PartnerForgeTip;
class PartnerRuneTip;
class PartnerWindow;
class RuneDecomposeTip;
class RuneExchangeTip;

class GearSidePanels : public engine::ui::View, public Keeper {
public:
    DECLARE_VIEW(GearSidePanels)
    UI(Node, mTrAdventureBk)  // behind whichever is open at the left
    UI(Node, mTrAdventurePage)
    UI(Node, mTrLevelPlace)
    UI(Node, mTrForgeTip)
    UI(Node, mTrRuneTip)
    UI(Node, mTrRuneResetTip)
    UI(Node, mTrRuneDecompose)
    UI_ON(OnClickCloseAdventure)

    void Init(PartnerWindow& window);
    void Listen(engine::Subscriptions& whileOpen);
    void ToggleForge(), ToggleRunes(), ToggleRuneReset();
    enum class Side { None, Forge, Runes, RuneReset };
    Side OpenSide() const { return side_; }
    void BringBack(Side side);
    bool ToggleRuneSets();  // true: they have opened
    void HideRuneSets();
    void ShowLevel(int level);
    int Level() const { return level_; }  // whose panel is open; 0: none
    void CloseAll();                      // but for the rune sets
    void Park();                          // all, at once

private:
    template <class Tip> Tip* Make(Handle<Tip>& tip, Node* place);
    void ShowOnly(SlidePanel* panel);  // none: closes the one that is open
    void OpenRunes(), OnRuneNotEnough(), OnWearerChosen(std::int64_t hero, int slot);
    void OnPartnerForge(std::int64_t hero, int slot, bool succeeded), OnRuneUpdate(const RuneItemInfo& rune);
    std::function<void()> Closer();
    std::function<void(int)> SlotChooser();

    PartnerWindow* window_ = nullptr;
    SlidePanel adventure_{0, -653}, forge_{40, -1100}, runes_{20, -1100}, reset_{20, -1100}, decompose_{0, 855};
    int level_ = 0;
    Kept<Side> side_{this};
    Handle<PartnerForgeTip> mPartnerForgeTip;
    Handle<PartnerRuneTip> mPartnerRuneTip;
    Handle<PartnerForgeResetTip> mRuneResetTip;
    Handle<RuneDecomposeTip> mRuneDecomposeTip;
    Handle<RuneExchangeTip> mRuneExchangeTip;
};

}  // namespace game
