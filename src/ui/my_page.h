// Tab pages, and the window that shows one of them for each value of an enumeration.
//     enum class TaskPageType { Day, Main, Journey };
//     template <> inline constexpr std::array pageNames<TaskPageType>{"Day", "Main", "Journey"};
//     struct TaskWindow : MyPageWindow<TaskPageType> { VIEW(TaskWindow) ... };
//     struct DayPage : MyPage { VIEW(DayPage) ... };       // template and class: the value's name and "Page"
#pragma once
#include "ui/my_window.h"

namespace game {

class MyPage : public ViewBase {
public:
    DECLARE_VIEW(MyPage)
    bool IsOpen = false;
    void InitPage();
    void OpenPage(const WndParam& params = {});
    void ClosePage();
    bool IsRecovery() const { return mbRecovery; }  // it is drawn anew, or back with its window

    virtual void OnInitPage() {}
    virtual void OnOpenPage() {}
    virtual void OnClosePage() {}
    virtual WndParam OnGetPageParams() const { return {}; }
    virtual void OnSetPageParams(const WndParam&) {}
    Shape shape() const override { return Shape::Page; }
    void onDestroyed() override { UnRegisterEvent(); }

private:
    Kept<bool> mWasOpened{this};
    bool mbRecovery = false;
};

// The button of a tab, or of any choice among several.
class SimpleBtn : public engine::ui::View {
public:
    DECLARE_VIEW(SimpleBtn)
    UI(Label, mLabName)
    UI(Sprite, mSprIcon)
    UI_VALUE(std::string, spriteName1, "")  // selected
    UI_VALUE(std::string, spriteName2, "")
    UI_VALUE(engine::Color, nameColor1, engine::Color())
    UI_VALUE(engine::Color, nameColor2, engine::Color())

    void SetInfo(std::string selected, std::string unselected, engine::Color selectedColor,
                 engine::Color unselectedColor);
    virtual void RefreshSelect(bool selected);
};

// What all tab windows share, whatever their enumeration. Pages are known by the number of their value.
class PageWindowBase : public MyWindow {
public:
    DECLARE_VIEW(PageWindowBase)
    UI_LIST(SimpleBtn, mListSimpleBtnUI, {0})  // their objects are named after the values

    void OnInitWindow() override;
    void OnOpenWindow() override { RefreshPage(); }
    void OnCloseWindow() override;
    void OnUnRegisterEvent() override;
    void OnUpdate() override;

    void RefreshPage();
    virtual WndParam GetPageParams() { return {}; }  // given to a page when it opens
    virtual void OnRefreshPage() {}
    virtual void OnClickChangePage(engine::ui::Node& button);

protected:
    virtual std::span<const char* const> names() const { return {}; }
    MyPage* currentPage();  // made when it is first shown
    int mNowPage = 0;
    engine::Handle<MyPage> mNowMyPage;
    std::map<int, engine::Handle<MyPage>> mDicPage;

private:
    std::map<int, engine::Handle<SimpleBtn>> mDicBtnUI;
};

template <class T> inline constexpr std::array<const char*, 0> pageNames{};

template <class T> class MyPageWindow : public PageWindowBase {
public:
    using Param = T;  // the tab to open on; a window of the stack comes back on the same one
    MyPage* GetCurPage() { return currentPage(); }
    T GetCurrPage() const { return T(mNowPage); }
    void OnSetWndParamList(const WndParam& param) override {
        if (param.holds<T>()) mNowPage = int(param.as<T>());
    }
    WndParam OnGetWndParamList() const override { return T(mNowPage); }

protected:
    std::span<const char* const> names() const override { return pageNames<T>; }
};

}  // namespace game
