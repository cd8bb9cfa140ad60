// The hero window's panel for one slot: what is worn there and what comes next, how a missing material is combined,
// and where an item is found.
#pragma once
#include "items/sources/item_event_ui.h"
#include "model/fwd.h"
#include "ui/items/final_item_ui.h"
#include "ui/my_page.h"

namespace game {

class RuneUI;
struct BagCombinData;

enum class EquipPageType { levelup = 0, combin = 1, adventure = 2 };

class HeroEquipPanel : public engine::ui::View, public Keeper {
public:
    DECLARE_VIEW(HeroEquipPanel)
    UI_LIST(SimpleBtn, mEquipPageBtns, {3})  // by EquipPageType
    UI_LIST(Node, mTrEquipPage, {3})
    UI(Node, mTrTitle)  // while there are no tabs
    // ---- levelup
    UI(Sprite, mSprEquipIcon)
    UI(Sprite, mSprEquipIconFrame)
    UI(Sprite, mSprEquipRare)
    UI(Sprite, mSprEquipIconForge)
    UI(Label, mLabEquipIconForge)
    UI(Label, mLabEquipName)
    UI(Label, mLabEquipType)
    UI(ScrollView, mScrollEquipDes)
    UI(Node, mTrDesObj)
    UI(Label, mLabEquipProperty)
    UI(Label, mLabForgeLab)
    UI(Label, mLabForgeProperty)
    UI(Label, mLabEquipDes)
    UI(Label, mLabEquipCombin)
    UI(Label, mLabEquipLevel)
    UI(Node, mTrMats)
    UI_LIST(FinalItemUI, mEquipMats, {4})
    UI_LIST(Node, mTrMatUps, {4})  // it can be combined
    UI(Node, mTrMatsBtn)
    UI(Label, mLabCombinBtn)
    UI(Grid, mGridButtons)
    UI(Node, mTrForge)
    UI(Node, mTrRuneBtn)
    UI(Node, mTrRuneResetBtn)
    // ---- combin, adventure
    UI(Label, mCombinName)
    UI(FinalItemUI, mCombinUI)
    UI(Grid, mGridEquipCombin)
    UI(FinalItemUI, mFirstIngredient)
    UI(Label, mLabCombinLevel)
    UI(FinalItemUI, mAdventureUI)
    UI(ScrollView, mScroll)
    UI(Grid, mGrid)
    UI(ItemEventUI, mFirstSource)
    UI_ON(OnClickEquipLevelUp)
    UI_ON(OnClickCombin)
    UI_ON(OnClickEquipBack)
    UI_ON(OnClickEquipForgeTip)
    UI_ON(OnClickEquipRuneTip)
    UI_ON(OnClickRuneReset)

    struct Host {
        std::function<void()> forge, runes, runeReset;  // their buttons
        std::function<void()> done;                     // there is nothing more to do here
        std::function<void()> tabChanged;               // by the player
        std::function<void(int level)> levelChosen;
    };
    void Init(Host host);
    void SetSlot(const PartnerPtr& hero, int slot);  // another slot begins on the first tab; 0: none
    void RefreshEquipPage();
    void PreviewRune(const RunePtr& rune);  // in place of the slot's own; none: that one again
    void ShowRuneEffect();
    void MarkLevel(int level);  // among the sources; 0: none

private:
    void ShowTab(EquipPageType tab), RefreshTabs(), OnClickEquipPageBtn(EquipPageType tab);
    // equip_details.cpp
    void ShowEquipLevelUp(), ShowHeader(const EquipItemInfo&equip),
        ShowDescription(const EquipItemInfo&equip, bool tall);
    void ShowMaterials(const BagCombinData*recipe), ShowNeededLevel(Label&label, const BagCombinData*recipe) const;
    float ShowRune(float top);                                     // gives the room that it takes
    bool CanFollow(const BagCombinData& recipe, int times) const;  // tells the player why not
    // equip_panel.cpp
    ItemInfoPtr StillToMake() const;
    void ShowCombin(), ShowSources(), OpenSources(const ItemInfoPtr&item);
    void OnClickCombinMat1(int item, int needed), OnClickCombinMat2(int item, int needed);
    void OnClickEvent(const ItemSource& source);

    Host host_;
    PartnerPtr mPartner;
    int level_ = 0;
    Kept<int> itemtype{this};
    Kept<EquipPageType> mEquipPageType{this, EquipPageType::levelup};
    Kept<std::array<bool, 3>> dicEquipPageBtnActive{this};
    ItemInfoPtr combinItem1;             // what the button wears or upgrades to
    using Amount = std::pair<int, int>;  // an item, and how many of it are needed
    Kept<Amount> combined_{this};        // the material to combine
    Kept<Amount> sought_{this};          // whose sources are listed
    RunePtr preview_;
    Handle<RuneUI> mRuneUI;
    std::vector<Handle<FinalItemUI>> combinFinalItemList;
    std::vector<Handle<ItemEventUI>> mItemEventUIList;
};

}  // namespace game
