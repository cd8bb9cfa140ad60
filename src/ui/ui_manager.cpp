#include "ui/ui_manager.h"

#include "core/game_setting.h"
#include "core/generator_type.h"
#include "core/new_day.h"
#include "core/session.h"
#include "core/sign_in_reset.h"
#include "doors/city.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/scene/visuals.h"
#include "engine/ui/corners.h"
#include "engine/ui/touch.h"
#include "engine/ui/unseen.h"
#include "net/network_manager.h"
#include "ui/await_answer.h"
#include "ui/my_page.h"
#include "ui/notice/pop_queue.h"
#include "ui/notice/toasts.h"

namespace game {

DEFINE_COMPONENT(UIManager)

namespace {
Handle<UIManager> sInstance;

constexpr int depthStep = 2;
constexpr std::size_t waitingAtMost = 10, destroyedAtOnce = 8;  // closed windows

bool covers(const MyWindow& window) {
    return window.GetUIFlag(UIFlagType::FullScreen) || window.GetUIFlag(UIFlagType::CloseCamera);
}

// Changes go by unheard while the player is signed in again after a lost connection, and at midnight much begins anew.
// Then every open window of a feature comes back as the window stack would bring it, and asks for what it shows.
class Renewal : public engine::Component {
public:
    COMPONENT(Renewal)
    void onCreated() override {
        constexpr float newsOfTheDay = 3;  // seconds until the server has them
        events_.RegisterEvent(GeneratorType::ReConnectEnd, [this] {
            timers_.StartFramer(1, TimeMode::Once, drawAnew);
            // Heroes that were made anew announce all their stats in the next frame. They are no news.
            timers_.StartFramer(2, TimeMode::Once, GameNotice::ClearAttrbuteNotice);
        });
        events_.RegisterEvent(newServerDay, [this] { timers_.StartTimer(newsOfTheDay, TimeMode::Once, drawAnew); });
    }

private:
    static bool comesBack(const MyWindow& window) {
        const bool feature = window.GetUIFlag(UIFlagType::FullScreen) || dynamic_cast<const PageWindowBase*>(&window);
        const bool inSnapshots =
            !window.GetUIFlag(UIFlagType::Independent) && !window.GetUIFlag(UIFlagType::LimitRecord);
        return window.openState == GuiOpenState::Opened &&
               ((feature && inSnapshots) || dynamic_cast<const DrawnAnew*>(&window));
    }
    static void drawAnew() {
        std::vector<std::pair<Handle<MyWindow>, int>> open;
        for (MyWindow* window : UIManager::Instance()->OpenWindows()) open.emplace_back(window, window->depth());
        for (const auto& [window, depth] : open) {
            if (!window || !window->HasOpen() || !comesBack(*window)) continue;
            window->ComeBack(window->State());
        }
        for (const auto& [window, depth] : open)  // some have opened their currency bar again
            if (window && window->HasOpen()) window->setDepth(depth);
    }
    EventListener events_;
    TimerCtrl timers_;
};

// What has sent a request acts once for two quick taps. After a late answer the player has to see what it did.
class UsedButtons : public engine::Component {
public:
    COMPONENT(UsedButtons)
    void onCreated() override {
        changes_ =
            NetworkManager::Instance().actionChange.add([this](bool done) { done ? showAnswers() : noteSender(); });
        events_.RegisterEvent(GeneratorType::ReConnectBegin, [this] {
            if (!std::exchange(waiting_, {}).empty()) closeUnanswered();
        });
    }

private:
    void noteSender() {
        const engine::ui::Touch* tap = engine::ui::currentTouch();
        if (!tap || !tap->pressed) return;
        engine::ui::acts(*tap->pressed);
        waiting_.emplace_back(tap->pressed, engine::clock().realtime());
    }
    void showAnswers() {
        for (const auto& [button, since] : std::exchange(waiting_, {}))
            if (button && engine::clock().realtime() - since > engine::ui::toRead) engine::ui::showsLate(*button);
    }
    static void closeUnanswered() {
        for (MyWindow* window : UIManager::Instance()->OpenWindows())
            if (dynamic_cast<const ClosesWithAnswer*>(window)) window->Close();
    }
    std::vector<std::pair<Handle<engine::Object>, double>> waiting_;
    engine::Subscription changes_;
    EventListener events_;
};

bool holds(const std::vector<Handle<MyWindow>>& owners, const MyWindow* window) {
    return std::find(owners.begin(), owners.end(), window) != owners.end();
}
}  // namespace

UIManager* UIManager::TryGetInstance() { return sInstance; }

std::vector<UIManager::OpNode> UIManager::sOpStack;
static const SignInReset forgetsWhatWasOpen([] {
    if (UIManager* windows = UIManager::Instance()) windows->ClearOpStack();
});

UIManager* UIManager::Instance() {
    if (!sInstance && !Session::QuitFlag) {
        sInstance = Handle(&engine::ui::makeRoot().add<UIManager>());
        sInstance->object().add<Renewal>();
        sInstance->object().add<UsedButtons>();
    }
    return sInstance;
}

void UIManager::onDestroyed() {
    GameNotice::Clear();
    windows_.clear();
    mListRemoveWnd.clear();
    mDicRelatedWnd.clear();
    ReleaseAllHold();
}

// ---- open

MyWindow* UIManager::Open(const std::string& name, const WndParam& param, bool usenode) {
    if (usenode) RecordCurrentNode(name);
    MyWindow* window = GetWindow(name);
    if (!window) return nullptr;
    Awaited::OnWindowOpens();
    window->BeginAnew(param);
    if (covers(*window))
        timers_.StartFramer(1, TimeMode::Once, [this, handle = Handle(window)] { fullScreenPass(handle); });
    window->setDepth(GetTheHighestDepth(window) + depthStep);
    window->OpenWindow();
    return window;
}

MyWindow* UIManager::OpenRelated(MyWindow* owner, const std::string& name, const WndParam& param) {
    if (!owner || !owner->HasOpen()) return nullptr;
    MyWindow* window = Open(name, param);
    if (!window) return nullptr;
    Owners& owners = mDicRelatedWnd[window];
    if (!holds(owners, owner)) owners.emplace_back(owner);
    return window;
}

void UIManager::OpenSideWindows(MyWindow& owner) {
    std::vector<std::pair<int, MyWindow*>> above;
    for (MyWindow* window : OpenWindows())
        if (window->depth() > owner.depth() && !window->GetUIFlag(UIFlagType::LockDepth))
            above.emplace_back(window->depth(), window);
    std::ranges::sort(above);
    const int highest = GetTheHighestDepth();
    owner.OnOperateRelatedWindow();
    if (GetTheHighestDepth() <= highest) return;
    for (const auto& [depth, window] : above)
        if (std::ranges::count(windows_, window) && window->HasOpen() && window->depth() == depth)
            window->setDepth(GetTheHighestDepth(window) + depthStep);
}

// A frame later, so that the new window is drawn before those under it go.
void UIManager::fullScreenPass(MyWindow* window) {
    if (window && window->HasOpen() && window->GetUIFlag(UIFlagType::FullScreen)) {
        for (MyWindow* other : OpenWindows()) {
            if (other == window || other->GetUIFlag(UIFlagType::Independent) || other->depth() > window->depth())
                continue;
            const auto owners = mDicRelatedWnd.find(other);
            if (owners != mDicRelatedWnd.end() && holds(owners->second, window)) continue;
            other->CloseWindow();
        }
    }
    restCamera();  // it may have closed within that frame
}

// ---- find and make

MyWindow* UIManager::FindWindow(std::string_view name) const {
    const auto found = std::ranges::find(windows_, name, &MyWindow::className);
    return found == windows_.end() ? nullptr : *found;
}

MyWindow* UIManager::GetWindow(const std::string& name) {
    MyWindow* window = FindWindow(name);
    return window ? window : CreateWindow(name);
}

MyWindow* UIManager::CreateWindow(const std::string& name) {
    // The template itself, since there is one window of a class: a copy would double its memory and the time it takes.
    engine::Object* made = LoadUIObject(name, false);
    if (!made) {
        engine::error("Can not find the path = ", name);
        return nullptr;
    }
    made->setName(made->name() + "(Clone)");  // paths of widgets call it so
    engine::ui::setParent(made, &object());
    MyWindow* window = made->get<MyWindow>();
    if (!window) {
        engine::error("Can not find the Component = ", name);
        return nullptr;
    }
    window->actionOpen.listen([this](MyWindow* opened) { std::erase(mListRemoveWnd, opened); });
    window->actionClose.listen([this](MyWindow* closed) {
        std::erase(mListRemoveWnd, closed);
        mListRemoveWnd.push_back(closed);
    });
    windows_.push_back(window);
    return window;
}

// ---- close

void UIManager::CloseWindow(MyWindow* window, bool usenode) {
    if (window && window->HasOpen()) window->CloseWindow();
    closeRelated(window);
    if (usenode) RecoveryCurrentNode();
    wakeCamera();
}

void UIManager::closeRelated(MyWindow* closed) {
    std::vector<MyWindow*> toClose;
    for (auto entry = mDicRelatedWnd.begin(); entry != mDicRelatedWnd.end();) {
        auto& [related, owners] = *entry;
        const bool owned = holds(owners, closed);
        std::erase_if(owners,
                      [&](const Handle<MyWindow>& owner) { return !owner || !owner->HasOpen() || owner == closed; });
        const bool open = std::ranges::find(windows_, related) != windows_.end() && related->HasOpen();
        const bool left = open && owned && owners.empty();
        if (left) toClose.push_back(related);
        entry = left || !open ? mDicRelatedWnd.erase(entry) : std::next(entry);
    }
    for (MyWindow* window : toClose) window->CloseWindow();
}

bool UIManager::cameraRests() const {
    return std::ranges::any_of(windows_, [](const MyWindow* window) { return window->HasOpen() && covers(*window); });
}
void UIManager::restCamera() {
    if (engine::Camera* cityCamera = Door::CityCamera(); cityCamera && cameraRests()) cityCamera->setEnabled(false);
}

void UIManager::wakeCamera() {
    engine::Camera* cityCamera = Door::CityCamera();
    if (!cityCamera || cameraRests()) return;
    cityCamera->setEnabled(true);
    GameSetting::actionCityUIShowChange(true);
}

void UIManager::destroyWindow(MyWindow* window) {
    const std::string name = window->wndName();
    std::erase(mListRemoveWnd, window);
    std::erase(windows_, window);
    mDicRelatedWnd.erase(window);
    window->ReleaseAllHold();
    window->StopTimers();  // it lives on to the end of the frame, but without its widgets
    engine::destroy(&window->object());
    ReleaseUIObject(name);
}

void UIManager::DistoryWindow(MyWindow* window) {
    if (!window) return;
    destroyWindow(window);
    wakeCamera();
}

void UIManager::CloseAllWnd(std::string_view except) {
    for (MyWindow* window : OpenWindows())
        if (window->HasOpen() && !window->GetUIFlag(UIFlagType::ProhibitClose) && window->className() != except)
            window->CloseWindow();
}

void UIManager::DestoryWnds() {
    for (MyWindow* window : OpenWindows())
        if (window->HasOpen() && !window->GetUIFlag(UIFlagType::ProhibitClose)) window->CloseWindow();
    while (!windows_.empty()) destroyWindow(windows_.back());
    ReleaseAllHold();
    mDicRelatedWnd.clear();
    ClearOpStack();
}

void UIManager::DestoryWndByFlagType(UIFlagType type, bool flag) {
    const std::vector<MyWindow*> all = windows_;
    for (auto window = all.rbegin(); window != all.rend(); ++window) {
        if ((*window)->GetUIFlag(type) != flag) continue;
        if ((*window)->HasOpen()) (*window)->CloseWindow();
        destroyWindow(*window);
    }
}

void UIManager::onUpdate() {
    if (!Session::isUpdateFrame || mListRemoveWnd.size() <= waitingAtMost) return;
    for (std::size_t i = 0; i < destroyedAtOnce; ++i) destroyWindow(mListRemoveWnd.front());
}

// ---- the window stack

std::string UIManager::RecordCurrentNode(const std::string& name) {
    OpNode node{name, {}};
    for (MyWindow* window : OpenWindows()) {
        if (window->GetUIFlag(UIFlagType::Independent) || window->GetUIFlag(UIFlagType::LimitRecord)) continue;
        WndSaveData& saved = node.visibleList.emplace_back();
        saved = {window->wndName(), window->State(), window->depth()};
        if (const auto owners = mDicRelatedWnd.find(window); owners != mDicRelatedWnd.end()) {
            saved.related = true;
            for (const auto& owner : owners->second)
                if (owner && owner->HasOpen()) saved.relatedWnd.push_back(owner->wndName());
        }
    }
    // Opened again from itself, and with nothing new beside it, it has its way back already.
    const auto isKnown = [&name](const WndSaveData& one) {
        return one.related || one.wndName == name ||
               std::ranges::count(sOpStack.back().visibleList, one.wndName, &WndSaveData::wndName) > 0;
    };
    if (!sOpStack.empty() && sOpStack.back().mainGui == name && std::ranges::all_of(node.visibleList, isKnown))
        return {};
    sOpStack.push_back(std::move(node));
    return name;
}

// What stands beside a window that isn't recorded is nothing without it: a new scene closes that one for good.
bool UIManager::bringsNothingBack(const OpNode& node) const {
    return std::ranges::all_of(node.visibleList, [this](const WndSaveData& saved) {
        return saved.related && std::ranges::none_of(saved.relatedWnd, [this](const std::string& name) {
                   const MyWindow* owner = FindWindow(name);
                   return owner && owner->HasOpen();
               });
    });
}

void UIManager::RecoveryCurrentNode() {
    while (!sOpStack.empty() && bringsNothingBack(sOpStack.back())) sOpStack.pop_back();
    if (sOpStack.empty()) {
        actionRecoveryEvent();
        return;
    }
    const OpNode node = std::move(sOpStack.back());
    sOpStack.pop_back();

    for (MyWindow* window : OpenWindows())
        if (window->HasOpen() && !window->GetUIFlag(UIFlagType::Independent) &&
            std::ranges::find(node.visibleList, window->className(), &WndSaveData::wndName) == node.visibleList.end())
            window->CloseWindow();
    for (const WndSaveData& saved : node.visibleList) {
        MyWindow* window = GetWindow(saved.wndName);
        if (!window) continue;  // logged; the others come back all the same
        // A related one that is open may have served the window that has gone.
        if (!window->HasOpen() || saved.related) window->ComeBack(saved.state);
        window->setDepth(saved.depth);
    }
    for (const WndSaveData& saved : node.visibleList) {
        MyWindow* window = saved.related ? FindWindow(saved.wndName) : nullptr;
        if (!window) continue;
        Owners& owners = mDicRelatedWnd[window];
        owners.clear();
        for (const std::string& name : saved.relatedWnd)
            if (MyWindow* owner = FindWindow(name)) owners.emplace_back(owner);
    }
    restCamera();
}

void UIManager::RecoveryNode(const std::string& name) {
    while (!sOpStack.empty() && sOpStack.back().mainGui != name) sOpStack.pop_back();
    RecoveryCurrentNode();
}

std::string UIManager::RecoveryLastNode(const std::string& name) {
    while (!sOpStack.empty() && sOpStack.back().mainGui != name) sOpStack.pop_back();
    if (!sOpStack.empty()) RecoveryCurrentNode();
    return name;
}

void UIManager::ClearOpStack() { sOpStack.clear(); }

// ---- queries

bool UIManager::IsCovered(const MyWindow& window) const {
    return std::ranges::any_of(
        windows_, [&](const MyWindow* one) { return one->HasOpen() && covers(*one) && one->depth() > window.depth(); });
}

std::vector<MyWindow*> UIManager::OpenWindows() const {
    std::vector<MyWindow*> open;
    std::ranges::copy_if(windows_, std::back_inserter(open), &MyWindow::HasOpen);
    return open;
}

int UIManager::GetTheHighestDepth(const MyWindow* except) const {
    int highest = 1;
    for (const MyWindow* window : windows_)
        if (window != except && window->HasOpen() && !window->GetUIFlag(UIFlagType::LockDepth))
            highest = std::max(highest, window->maxDepth());
    return highest;
}

bool UIManager::UIFlagWndOpen(UIFlagType type) const {
    return std::ranges::any_of(windows_,
                               [type](const MyWindow* one) { return one->HasOpen() && one->GetUIFlag(type); });
}
bool UIManager::NoticeWindowOpen() const {
    return std::ranges::any_of(OpenWindows(), [](MyWindow* one) { return dynamic_cast<NoticeWnd*>(one); });
}
bool UIManager::LightWindowOpen() const {
    return std::ranges::any_of(OpenWindows(), [](MyWindow* one) { return dynamic_cast<LightWnd*>(one); });
}
bool UIManager::HasCloseCameraWnd() const { return UIFlagWndOpen(UIFlagType::CloseCamera); }
bool UIManager::HasTopperWnd(const MyWindow* window) const {
    return std::ranges::any_of(
        windows_, [&](const MyWindow* one) { return one->HasOpen() && one->maxDepth() > window->maxDepth(); });
}

float UIManager::normalXSpace() { return engine::ui::cornerX(); }

bool UIManager::RaycastUI(Vec2 at) {
    const engine::ui::Screen& screen = engine::ui::screen();
    if (std::abs(at.x) > float(screen.width) || std::abs(at.y) > float(screen.height)) return true;
    return engine::ui::nodeUnder(at) != nullptr;
}

std::string UIManager::DumpDebugInfo() const {
    const std::string line = "================= ui window res ===================\n";
    std::string text = line;
    for (const auto& [name, ref] : held()) text += name + " wnd res hold\n";
    return text + line;
}

}  // namespace game
