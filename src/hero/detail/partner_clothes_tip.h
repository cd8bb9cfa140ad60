// The looks of a hero, beside its figure in the hero window: try one on, wear it, or go and buy it.
#pragma once
#include "kit/stats/property_ui.h"
#include "model/fwd.h"
#include "ui/my_window.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

class PartnerClothesUI : public ScrollCell<ClothesPtr> {
public:
    DECLARE_VIEW(PartnerClothesUI)
    UI(Sprite, mSprBK)
    UI(Sprite, mSprRare)
    UI(Sprite, mSprIcon)
    UI(Label, mLabName)
    UI(Node, mTrLock)
    UI_ON(OnClickCloth)
    void OnShow(const ClothesPtr& look) override;
};

class PartnerClothesTip : public MyWindow, public ClosesWithAnswer {
public:
    DECLARE_VIEW(PartnerClothesTip)
    UI(Node, mWdLeft)
    UI(Node, mWdRight)
    UI(Node, mTrLeft)
    UI(Node, mTrRight)
    UI(BetterScrollView, mScroll, engine::ui::cell<PartnerClothesUI>())
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprRare)
    UI(Label, mLabName)
    UI(Node, mTrBtn)
    UI(Label, mLabBtn)
    UI(Grid, mGrid)
    UI(Label, mLabNoProperty)
    UI(PropertyUI, propertyUI)
    UI_ON(OnClickChange)
    UI_ON(OnClickTip)
    UI_ON(OnClickClose)

    // `preview` is told the model to show; none: the hero's own again.
    void SetPartner(const PartnerPtr& hero, std::function<void(const ModelPtr&)> preview);
    void ShowLeftPage(bool show);  // it closes once it is out of sight
    void ShowRightPage(bool show);
    void OnClickCloth(const ClothesPtr& look);
    bool IsSelect(const PartnerClothesInfo& look) const;
    int GetRare() const;

    Shape shape() const override { return Shape::Overlay; }
    Node* LeftWidget() const override { return mWdLeft; }
    Node* RightWidget() const override { return mWdRight; }
    void OnInitWindow() override {
        SetUIFlag(UIFlagType::LimitRecord);  // without its hero's window there is nothing to dress
        Park();
    }
    void OnRegisterEvent() override;
    void OnCloseWindow() override;

private:
    void RefreshUI(), Park(), EndPreview();
    bool MustBuy() const;
    PartnerPtr mPartner;
    ClothesPtr mClothInfo;
    std::function<void(const ModelPtr&)> callback;
    std::vector<Handle<PropertyUI>> mListBasePropertyUI;
};

}  // namespace game
