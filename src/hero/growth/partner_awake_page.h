// The awakening slots of a hero: three columns of four, to be opened from the top down. A page of the hero window.
#pragma once
#include "model/fwd.h"
#include "ui/items/icon_grid.h"
#include "ui/my_page.h"

namespace game {

struct PartnerAwakeData;

// What a slot gives, ready to be shown.
struct AwakeGift {
    explicit AwakeGift(const PartnerAwakeData& awake);
    void ShowIcon(engine::ui::Sprite& icon, engine::ui::Sprite& background) const;
    std::string atlas, icon, name, content;
    enum { stats = 0, ability = 1, skill = 2 };
    int type;
};

class PartnerAwakeUI : public engine::ui::View {
public:
    DECLARE_VIEW(PartnerAwakeUI)
    UI(Sprite, sprBk)
    UI(Sprite, sprAbilityBk)
    UI(Sprite, sprIcon)
    UI(Sprite, sprLink)    // to the next slot of the column
    UI(Sprite, sprInLink)  // stats that are open shine
    UI_ON(OnClickUI)

    // Without a row the cell is hidden.
    void SetInfo(const PartnerAwakeData* row, const PartnerInfo& hero, std::function<void(int)> action);
    int Config() const;  // of its row; 0: none

private:
    const PartnerAwakeData* data = nullptr;
    std::function<void(int)> actionClick;
};

class PartnerAwakePage : public MyPage {
public:
    DECLARE_VIEW(PartnerAwakePage)
    UI(Node, mWdLeft)
    UI(Node, mWdRight)
    UI(PartnerAwakeUI, ui)  // the first slot; the others are copies of it
    UI(Grid, mGrid)
    UI(Sprite, sprSelect)
    // ---- the selected slot
    UI(Node, trLeft)
    UI(Node, trPve)
    UI(Sprite, sprEffectBk)
    UI(Sprite, sprEffectAbilityBk)
    UI(Sprite, sprEffect)
    UI(Label, labName)
    UI(Label, labContent)
    UI(Grid, gridLabels)
    UI_LIST(Label, labSkillLabels, {3})
    UI(Node, trCost)
    UI(Grid, gridCost)
    UI(Node, trGold)
    UI(Label, labGold)
    UI(Label, labNeedLevel)
    UI(Node, trAwakeBtn)
    UI_ON(OnClickAwakeBtn)
    UI_ON(OnClickCloseLeft)

    Node* LeftWidget() const override { return mWdLeft; }
    Node* RightWidget() const override { return mWdRight; }
    void OnInitPage() override;
    void OnSetPageParams(const WndParam& param) override;
    void OnOpenPage() override;
    void onDestroyed() override;

    void ShowHero(const PartnerPtr& hero);  // another has no slot selected
    void Refresh(const PartnerPtr& hero);   // none: the one that is shown
    void RefreshRight();
    void ShowEffect();  // on the slot that was just opened; after Refresh
    void CloseAwakePage(bool move);

private:
    void RefreshAwakeGrid(), RefreshSelect(), RefreshLeft();
    void ShowCost(const PartnerAwakeData& awake);
    void OnClickAwakeUI(int config);
    void ShowPartnerAwakeLeft(bool show, std::function<void()> done = {});
    PartnerAwakeUI* cellOf(int config) const;

    PartnerPtr curPartner;
    Kept<int> CurSelect{this};  // rows: of the selected slot, and of the one that was selected before
    int preSelect = -1;
    std::vector<Handle<PartnerAwakeUI>> uis;
    GameUtils::FinalItemUIs costItems;
    Handle<Node> effect_;
    std::int64_t curveLeft = 0;
};

}  // namespace game
