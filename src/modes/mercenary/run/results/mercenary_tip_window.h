// The guide: groups of heroes that go well together. It stands on the panel of the run's end window.
#pragma once
#include "hero/book/recommend_group_ui.h"
#include "ui/my_window.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

class MercenaryTipWindow : public MyWindow {
public:
    DECLARE_VIEW(MercenaryTipWindow)
    using Param = std::function<void()>;  // called when it closes
    UI(Label, mLabGroup)
    UI(Label, description)
    UI_LIST(Sprite, iconList, {5})
    UI_LIST(Sprite, borderList, {5})
    UI_LIST(Label, nameLIst, {5})
    UI(Node, root)  // the list of groups, which drops down
    UI(Sprite, mSpriteGroup)
    UI(BetterScrollView, mScroll, engine::ui::cell<RecommendGroupUI>())
    UI_ON(OnClickGroupBtn)

    Shape shape() const override { return Shape::Overlay; }
    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { callback = param.as<Param>(); }
    void OnOpenWindow() override;
    void OnCloseWindow() override;

private:
    void OnClickSelectUI(const MercenaryGuideData&group), showHeroes(const std::vector<int>&heroes);
    void dropDown(bool open);

    Param callback;
    std::vector<const MercenaryGuideData*> list;
    float groupStartPos = 0;
    bool isShowGroup = false;
};

}  // namespace game
