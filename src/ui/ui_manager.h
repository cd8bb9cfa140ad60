// The one window manager. Features ask for windows by class; it makes, stacks, restores and recycles them.
#pragma once
#include <typeinfo>

#include "ui/my_window.h"

namespace game {

class UIManager : public engine::Component, public IUIResHolder {
public:
    DECLARE_COMPONENT(UIManager)

    static UIManager* Instance();        // made on first use; none only while the application quits
    static UIManager* TryGetInstance();  // never makes it

    // ---- open. A record of parameters is W::Param; `usenode` remembers what was open for RecoveryCurrentNode.
    template <class W> W* OpenWindow(bool usenode = false) { return cast<W>(Open(W::kind, {}, usenode)); }
    template <class W> W* OpenWindowByParam(typename W::Param param, bool usenode = false) {
        return cast<W>(Open(W::kind, WndParam(std::move(param)), usenode));
    }
    // Closes with its last open owner. None when the owner isn't open.
    template <class W> W* OpenRelatedWindow(MyWindow* owner) { return cast<W>(OpenRelated(owner, W::kind, {})); }
    template <class W> W* OpenRelatedWindowByParam(MyWindow* owner, typename W::Param param) {
        return cast<W>(OpenRelated(owner, W::kind, WndParam(std::move(param))));
    }
    MyWindow* Open(const std::string& name, const WndParam& param = {}, bool usenode = false);
    MyWindow* OpenRelated(MyWindow* owner, const std::string& name, const WndParam& param = {});
    // Those of a window that is opening. A first opening gets to this a frame late: what was opened meanwhile stays
    // above.
    void OpenSideWindows(MyWindow& owner);

    // ---- find and make
    template <class W> W* FindWindow() const { return cast<W>(FindWindow(W::kind)); }
    MyWindow* FindWindow(std::string_view name) const;
    template <class W> W* GetWindow() { return cast<W>(GetWindow(W::kind)); }
    MyWindow* GetWindow(const std::string& name);
    MyWindow* CreateWindow(const std::string& name);
    template <class W> W* InitWindow() {  // made, but neither shown nor opened
        W* window = GetWindow<W>();
        if (window) window->object().setActive(false);
        return window;
    }
    template <class W> void PreLoadWindow() { LoadUIObject(W::kind, false); }
    template <class W> bool IsOpen() const {
        const W* window = FindWindow<W>();
        return window && window->HasOpen();
    }

    // ---- close
    template <class W> W* CloseWindow(bool usenode = false) {
        W* window = FindWindow<W>();
        if (window) CloseWindow(window, usenode);
        return window;
    }
    void CloseWindow(MyWindow* window, bool usenode = false);
    template <class W> void DistoryWindow() { DistoryWindow(FindWindow(W::kind)); }
    void DistoryWindow(MyWindow* window);
    void CloseAllWnd(std::string_view except = {});
    void DestoryWnds();
    void DestoryWndByFlagType(UIFlagType type, bool flag = true);

    // ---- the window stack: snapshots of what was open
    std::string RecordCurrentNode(const std::string& name);  // empty: the top snapshot has that name already
    void RecoveryCurrentNode();
    void RecoveryNode(const std::string& name);
    std::string RecoveryLastNode(const std::string& name);
    void ClearOpStack();

    // ---- queries
    int GetTheHighestDepth(const MyWindow* except = nullptr) const;
    bool UIFlagWndOpen(UIFlagType type) const;
    bool NoticeWindowOpen() const;
    bool LightWindowOpen() const;
    bool HasCloseCameraWnd() const;
    bool HasTopperWnd(const MyWindow* window) const;
    bool IsCovered(const MyWindow& window) const;  // by one that fills the screen
    std::vector<MyWindow*> OpenWindows() const;    // in the order they were made
    static float normalXSpace();                   // edge anchors stand here
    static bool RaycastUI(Vec2 screen);            // also true outside the screen
    std::string DumpDebugInfo() const;

    engine::Action<> actionRecoveryEvent;  // a restore found no snapshot

    void onUpdate() override;
    void onDestroyed() override;

private:
    struct WndSaveData {
        std::string wndName;
        WndState state;
        int depth = 0;
        bool related = false;
        std::vector<std::string> relatedWnd;  // its open owners
    };
    struct OpNode {
        std::string mainGui;
        std::vector<WndSaveData> visibleList;
    };
    using Owners = std::vector<engine::Handle<MyWindow>>;

    template <class W> static W* cast(MyWindow* window) { return dynamic_cast<W*>(window); }
    void destroyWindow(MyWindow* window);
    void fullScreenPass(MyWindow* window);
    void closeRelated(MyWindow* closed);
    bool bringsNothingBack(const OpNode& node) const;
    bool cameraRests() const;
    void restCamera();
    void wakeCamera();

    std::vector<MyWindow*> windows_;        // all live ones, in the order they were made
    std::vector<MyWindow*> mListRemoveWnd;  // closed ones, the longest closed first
    std::map<MyWindow*, Owners> mDicRelatedWnd;
    static std::vector<OpNode> sOpStack;  // outlives the manager
    TimerCtrl timers_;
};

}  // namespace game
