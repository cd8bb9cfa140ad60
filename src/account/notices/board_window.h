// The notice board: news and update notices on two tabs.
#pragma once
#include "account/outside/messa_manager.h"
#include "ui/my_page.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

class BoardWindow;

class BoardUI : public ScrollCell<BoardInfo> {
public:
    DECLARE_VIEW(BoardUI)
    UI(Label, mLabTitle)
    UI(Sprite, mSprBK)
    UI_ON(OnClickBoard)
    void OnShow(const BoardInfo& info) override;
    void RefreshSelect();

private:
    BoardWindow& window() const;
};

class BoardWindow : public MyWindow {
public:
    DECLARE_VIEW(BoardWindow)
    struct Param {
        std::function<void()> actionCallBack;  // once it is closed
    };
    UI_LIST(SimpleBtn, mPageBtns, {2, "news update"})
    UI(BetterScrollView, mScrollNews, engine::ui::cell<BoardUI>())
    UI(Label, mLabTitle)
    UI(Label, mLabDes)
    UI(Label, mLabTime)
    UI(TouchArea, mDesBox)
    UI(ScrollView, mScrollDes)
    UI(Toggle, mTogNotice)  // not again today
    UI(Label, mLab1)
    UI(Label, mLab2)
    UI(Label, mLab3)
    UI_ON(OnClickChangePage, Node&)
    UI_EVENT(change, OnShowBoardChange, bool)
    UI_ON(OnClickClose)

    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { actionCallBack = param.as<Param>().actionCallBack; }
    void OnOpenWindow() override;
    void OnRegisterEvent() override;
    void OnCloseWindow() override;

    void OnClickBoard(const BoardInfo& info);
    bool IsShown(const BoardInfo& info) const { return info.Id == mBoardInfo.Id; }

private:
    void RefreshUI();
    void RefreshBoard(const BoardInfo& info);
    void show(const BoardInfo& info);  // its text may have to be asked for
    std::function<void()> actionCallBack;
    int IsUpdate = 0;      // the tab
    BoardInfo mBoardInfo;  // without an id: none is shown
};

}  // namespace game
