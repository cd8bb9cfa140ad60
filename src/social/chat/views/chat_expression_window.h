// The picker beside a chat's input: a face is added to what is typed; a formation or a hero is sent at once, as a link.
#pragma once
#include "formation/window/array_cells.h"
#include "social/chat/views/chat_input_ui.h"
#include "ui/my_page.h"
#include "ui/page_base.h"
#include "ui/widgets/better_scroll_view.h"
#include "ui/widgets/ui_gif.h"

namespace game {

class ChatFacePage : public PageBase {
public:
    DECLARE_VIEW(ChatFacePage)
    UI(Grid, grid)
    UI(UIGif, gifObj)  // the first face; the others are its copies
    void InitPage() override;
};

class ChatFormationPage : public PageBase {
public:
    DECLARE_VIEW(ChatFormationPage)
    UI(BetterScrollView, mScrollItem, ui::cell<FormationNameUI>())
    void InitPage() override;
    void RefreshScrollView() override;
};

class ChatPartnerUI : public ScrollCell<PartnerPtr> {
public:
    DECLARE_VIEW(ChatPartnerUI)
    UI(Sprite, mSprStar)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprBk)
    UI(Sprite, mSprRare)
    UI(Label, mLabLevel)
    UI_ON(OnClickPartner)
    std::function<void(const PartnerPtr&)> actionClickPartner;
    void OnShow(const PartnerPtr& hero) override;
};

class ChatPartnerPage : public PageBase {
public:
    DECLARE_VIEW(ChatPartnerPage)
    UI(BetterScrollView, mScrollItem, ui::cell<ChatPartnerUI>())
    void InitPage() override;
    void RefreshScrollView() override;
};

class ChatExpressionWindow : public MyWindow {
public:
    DECLARE_VIEW(ChatExpressionWindow)
    struct Param {
        Handle<ChatInputUI> mInput{};
        Handle<Node> opener{};  // a tap on anything else outside closes the picker
        bool isRight = false;
        std::function<void(const std::string& line, int hero)> callback{};  // hero 0: it is a formation
        std::function<void()> callbackClose{};
    };
    UI(Node, mWdLeft)
    UI(Node, mWdRight)
    UI(Node, mTrRoot)
    UI(Node, mTrShow)
    UI_LIST(SimpleBtn, mBtns, {3})  // both in the order of ExpressionType
    UI_LIST(PageBase, mTrPageList, {3})
    UI_ON(OnClickChangePage, Node&)

    Shape shape() const override { return Shape::Overlay; }
    Node* LeftWidget() const override { return mWdLeft; }
    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { param_ = param.as<Param>(); }
    void OnOpenWindow() override;
    void OnCloseWindow() override;
    void OnRegisterEvent() override;

private:
    void RefreshFunction(ExpressionType shown);
    void chosen(ExpressionType type, const std::string& key, const std::string& name, const std::string& value);
    Param param_;
};

// Hears of every tap: the widget that it was on, or none for the scene.
void FollowTaps(engine::Subscriptions& whileOpen, std::function<void(engine::ui::Node* tapped)> hear);

}  // namespace game
