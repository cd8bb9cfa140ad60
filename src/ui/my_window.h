// The base of every window. Derive, declare the members with UI(...), override the hooks you need; open it by class:
//     UIManager::Instance()->OpenWindow<MailWindow>();
#pragma once
#include "ui/motion/tween_run_control.h"
#include "ui/view_base.h"
#include "ui/wnd_param.h"

namespace game {

enum class GuiOpenState { Opening = 0, Opened = 1, Closeing = 2, Closed = 3 };

enum class UIFlagType {
    HasOpen = 0,
    Independent = 1,  // in no snapshot of the window stack; stays when the stack or a full-screen window closes others
    LimitRecord = 2,  // in no snapshot, but closed like any other
    FullScreen = 3,   // closes what lies under it, one frame later; the city camera rests meanwhile
    CloseCamera = 4,  // the city camera rests
    LockDepth = 5,    // keeps the panel depths of its template
    ChatWnd = 6,      // a tap in it doesn't fold the chat's side page
    ProhibitClose = 7,   // CloseAllWnd leaves it open
    BattleActorWnd = 8,  // a tap in it doesn't close the fighter's page
    MaskWnd = 9,         // no talks with the figures of the city behind it
    LoadingWnd = 10,     // survives scene changes
    AnimationWnd = 11,   // the roaming map waits for it
};

// What brings a window back as the player left it, even if it was destroyed meanwhile.
struct WndState {
    WndParam param;
    KeptRecord kept;
};

class MyPage;

struct PanelOrder {
    engine::Handle<engine::ui::Panel> panel;
    int depth = 0;  // as authored
};

class MyWindow : public ViewBase {
public:
    DECLARE_VIEW(MyWindow)
    MyWindow();
    ~MyWindow() override;
    VALUE(std::vector<AuthoredTween>, openTween, {})  // see tween_run_control.h
    VALUE(std::vector<AuthoredTween>, closeTween, {})
    engine::Action<MyWindow*> actionOpen, actionClose;
    std::function<void()> popShowDone;  // set by the pop-up queue, which goes on when the window closes
    std::string wndName() const { return std::string(className()); }
    GuiOpenState openState = GuiOpenState::Closed;

    bool GetUIFlag(UIFlagType type) const { return mUIFlag >> int(type) & 1; }
    void SetUIFlag(UIFlagType type, bool on = true);
    template <class... Flags> void SetUIFlags(Flags... flags) { (SetUIFlag(flags), ...); }
    bool HasOpen() const { return GetUIFlag(UIFlagType::HasOpen); }
    bool IsFirstOpen() const { return mOpenCount < 2; }
    bool IsRecovery() const { return mbRecovery; }  // it came back; the player didn't open it

    int depth() const;         // of the first panel
    void setDepth(int depth);  // the panels follow one by one
    virtual int maxDepth() const;
    virtual void setAlpha(float alpha);
    void ReSortPanel();  // takes in panels that were added below the window

    // All but the last are called by the manager: a window closes itself with Close().
    void BeginAnew(const WndParam& param);  // before the player opens it
    void OpenWindow(bool recovery = false);
    void CloseWindow();
    WndState State() const;
    void ComeBack(const WndState& state);
    void Close();
    WndParam GetWndParamList() const { return OnGetWndParamList(); }
    void PutBackKept(MyPage& page);  // one that is made after the window came back

    // ---- hooks, in the order of a window's life
    virtual void OnInitWindow() {}  // once, within its creation: declare the flags here
    virtual WndParam OnGetWndParamList() const { return {}; }
    virtual void OnSetWndParamList(const WndParam&) {}
    virtual void OnOperateRelatedWindow() {}  // before OnOpenWindow, but not when the window stack restores it
    virtual void OnOpenWindow() {}            // first open: on the next frame; later: within the open
    virtual void OnCloseWindow() {}
    virtual void OnOpenAnimComplete() {}
    virtual void OnCloseAnimComplete() {}

    void onCreated() override;
    void onUpdate() override;
    void onDestroyed() override;

protected:
    UITweenRunControl tweenControl;

private:
    void runOpenHooks();
    void findPanels();
    void renumber(int depth);
    std::vector<PanelOrder> mListOrderPanel;  // ascending by authored depth
    int mUIFlag = 0, mOpenCount = 0;
    KeptRecord mKeptOfLaterPages;
    std::uint32_t run_ = 0;  // an animation's end that belongs to an earlier open or close is ignored
    bool mHasStart = false, mbRecovery = false, mNeedOpenWindow = false;
};

// Windows found by what they are: a notice is on the screen; a window brings its own preview light.
struct NoticeWnd {};
struct LightWnd {};
// A pop-up that is drawn anew after a lost connection and at midnight, as big windows are: else it would go on showing
// what has changed unheard.
struct DrawnAnew {};
// A pop-up that closes with the server's answer to what was tapped in it. If the connection takes that along, it closes
// too: it may be done, and with a second tap the player would pay twice.
struct ClosesWithAnswer {};

}  // namespace game
