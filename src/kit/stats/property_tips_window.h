// The reference of all stats, of the words of battle, and of the labels of buffs.
#pragma once
#include "ui/my_page.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

enum class PropertyTipsType { property = 0, combat = 1, sheding = 2 };  // sheding: the labels of buffs

struct PropertyLabGroup {
    std::string Name, Des;
};

class PropertyScrollUI : public ScrollCell<PropertyLabGroup> {
public:
    DECLARE_VIEW(PropertyScrollUI)
    UI(Label, mLabName)
    UI(Label, mLabDes)
    UI(Sprite, mSprBk)

    float GetUIHeight(const PropertyLabGroup& group);  // shows it
    void OnShow(const PropertyLabGroup& group) override { GetUIHeight(group); }
};

class PropertyTipsWindow : public MyWindow {
public:
    DECLARE_VIEW(PropertyTipsWindow)
    struct Param {
        PropertyTipsType mType = PropertyTipsType::property;
        std::function<void()> callback;  // when it closes
    };
    UI_LIST(SimpleBtn, mBtns, {3})  // by PropertyTipsType
    UI(BetterScrollView, mScroll, engine::ui::cell<PropertyScrollUI>())
    UI(PropertyScrollUI, mPropertyScrollUI)  // out of sight: it measures texts
    UI_ON(OnClickClose)

    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { param_ = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return param_; }
    void OnOpenWindow() override { RefreshUI(); }
    void OnCloseWindow() override;

private:
    void OnClickChangePage(PropertyTipsType type);
    void RefreshUI();
    Param param_;
};

}  // namespace game
