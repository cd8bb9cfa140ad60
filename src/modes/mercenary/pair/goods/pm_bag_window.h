// What no hero of the pair carries: the vanguard sees the abilities, the logistics player the equipment, and both the
// run's items, if it has any.
#pragma once
#include "core/attribute_name.h"
#include "modes/mercenary/lobby/choice_tabs.h"
#include "modes/mercenary/lobby/equip_details.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

// At most one of the three; none: an empty frame.
struct PmBagEntry {
    EquipPtr equip{};
    AbilityPtr ability{};
    ItemInfoPtr item{};
    explicit operator bool() const { return equip || ability || item; }
    std::int64_t ID() const;
    bool operator==(const PmBagEntry&) const = default;
};

class PmItemUI : public ScrollCell<PmBagEntry> {
public:
    DECLARE_VIEW(PmItemUI)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprRare)
    UI_ON(OnClickItem)
    engine::ui::Callback<PmBagEntry> actionClickItem;
    std::function<bool()> IsAbilityPage;
    void OnShow(const PmBagEntry& entry) override;
};

class PmBagWindow : public MyWindow {
public:
    DECLARE_VIEW(PmBagWindow)
    UI_LIST(SimpleBtn, mPageBtns, {2})
    UI(BetterScrollView, mScrollItem, engine::ui::cell<PmItemUI>())
    UI(Node, mTrSelect)
    UI(Node, mTrRight)
    UI(EquipDetails, details)
    UI_ON(OnClickDrap)  // sells
    UI_ON(OnClickClose)

    void OnInitWindow() override;
    void OnOperateRelatedWindow() override;
    void OnRegisterEvent() override;
    void OnOpenWindow() override;

private:
    void showPage(int page);
    void RefreshScroll(bool fromStart);
    void ShowTip(const PmBagEntry& entry);

    ChoiceTabs pages_;
    KeptEntry<std::int64_t> chosen_{this};
};

}  // namespace game
