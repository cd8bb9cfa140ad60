#include "ui/my_window.h"

#include "engine/ui/unseen.h"
#include "ui/my_page.h"
#include "ui/notice/holds.h"
#include "ui/ui_manager.h"

namespace game {

DEFINE_VIEW(MyWindow)

namespace {
constexpr float offScreen = 200000;  // where closed windows wait, still active
constexpr int lockedDepth = 1000;    // of windows that keep their depth, where the template names none: above others
}  // namespace

MyWindow::MyWindow() = default;
MyWindow::~MyWindow() = default;

void MyWindow::SetUIFlag(UIFlagType type, bool on) {
    const int bit = 1 << int(type);
    mUIFlag = on ? mUIFlag | bit : mUIFlag & ~bit;
}

int MyWindow::depth() const {
    const engine::ui::Panel* first = mListOrderPanel.empty() ? nullptr : mListOrderPanel.front().panel.get();
    return first ? first->depth() : 0;
}
int MyWindow::maxDepth() const {
    const engine::ui::Panel* last = mListOrderPanel.empty() ? nullptr : mListOrderPanel.back().panel.get();
    return last ? last->depth() : 0;
}
void MyWindow::setDepth(int depth) {
    if (!GetUIFlag(UIFlagType::LockDepth)) renumber(depth);
}
void MyWindow::renumber(int depth) {
    for (const PanelOrder& one : mListOrderPanel) {
        if (one.panel) one.panel->setDepth(depth);
        ++depth;
    }
}
void MyWindow::setAlpha(float alpha) {
    if (!mListOrderPanel.empty() && mListOrderPanel.front().panel) mListOrderPanel.front().panel->setAlpha(alpha);
}

void MyWindow::findPanels() {
    std::vector<engine::ui::Panel*> panels;
    object().collect(panels, true);
    std::erase_if(mListOrderPanel, [](const PanelOrder& one) { return !one.panel; });
    if (mListOrderPanel.size() >= panels.size()) return;
    for (engine::ui::Panel* panel : panels)
        if (std::ranges::none_of(mListOrderPanel, [panel](const PanelOrder& one) { return one.panel == panel; }))
            mListOrderPanel.push_back({engine::Handle(panel), panel->depth()});
    std::ranges::stable_sort(mListOrderPanel, {}, &PanelOrder::depth);
}
void MyWindow::ReSortPanel() {
    const std::size_t before = mListOrderPanel.size();
    const int depth = this->depth();
    findPanels();
    if (mListOrderPanel.size() != before) setDepth(depth);
}

void MyWindow::onCreated() {
    findPanels();
    setAlpha(0);
    tweenControl.openTween = UITweenRunControl::build(object(), openTween);
    tweenControl.closeTween = UITweenRunControl::build(object(), closeTween);
    OnInitWindow();
    if (GetUIFlag(UIFlagType::LockDepth) && depth() == 0) renumber(lockedDepth);
}

void MyWindow::BeginAnew(const WndParam& param) {
    mKeptOfLaterPages.clear();
    game::BeginAnew(object());
    if (param) OnSetWndParamList(param);
}

WndState MyWindow::State() const {
    WndState state{GetWndParamList(), mKeptOfLaterPages};
    SaveKept(object(), state.kept);
    return state;
}

void MyWindow::ComeBack(const WndState& state) {
    if (state.param) OnSetWndParamList(state.param);
    mKeptOfLaterPages = state.kept;
    game::PutBackKept(object(), mKeptOfLaterPages);
    OpenWindow(true);
}

void MyWindow::PutBackKept(MyPage& page) { game::PutBackKept(page.object(), mKeptOfLaterPages); }

void MyWindow::OpenWindow(bool recovery) {
    object().setActive(true);
    const std::uint32_t run = ++run_;
    if (HasOpen() || recovery) {
        openState = GuiOpenState::Opened;
    } else {
        openState = GuiOpenState::Opening;
        tweenControl.PlayOpen([this, run, self = engine::Handle<MyWindow>(this)] {
            if (!self || run != run_) return;
            openState = GuiOpenState::Opened;
            OnOpenAnimComplete();
        });
    }
    SetUIFlag(UIFlagType::HasOpen);
    object().setLocalPosition({0, 0, 0});
    mbRecovery = recovery;
    ++mOpenCount;
    RegisterEvent();
    if (dynamic_cast<NoToasts*>(this)) whileOpen += GameNotice::HoldToasts(*this);
    if (std::exchange(mHasStart, true) && !mNeedOpenWindow)
        runOpenHooks();
    else
        mNeedOpenWindow = true;
    actionOpen(this);
}

void MyWindow::runOpenHooks() {
    if (!mbRecovery) UIManager::Instance()->OpenSideWindows(*this);
    OnScreenResolution();
    OnOpenWindow();
    engine::ui::standsForAnother(object());  // also when it was open or has just been closed
}

void MyWindow::CloseWindow() {
    engine::ui::uncovers(object());
    SetUIFlag(UIFlagType::HasOpen, false);
    object().setLocalPosition({0, 0, offScreen});
    if (std::exchange(mNeedOpenWindow, false)) {  // it was never seen: its next open is the first again
        mHasStart = false;
        mOpenCount = 0;
    }
    UnRegisterEvent();
    OnCloseWindow();
    openState = GuiOpenState::Closeing;
    tweenControl.PlayClose([this, run = ++run_, self = engine::Handle<MyWindow>(this)] {
        if (!self || run != run_) return;
        openState = GuiOpenState::Closed;
        OnCloseAnimComplete();
    });
    actionClose(this);
    if (const auto done = std::exchange(popShowDone, nullptr)) done();
}

void MyWindow::Close() {
    if (UIManager* manager = UIManager::TryGetInstance()) manager->CloseWindow(this);
}

void MyWindow::onUpdate() {
    if (std::exchange(mNeedOpenWindow, false)) {
        setAlpha(1);
        runOpenHooks();
    }
    if (HasOpen()) OnUpdate();
}

void MyWindow::onDestroyed() { UnRegisterEvent(); }

}  // namespace game
