// What windows and pages have in common: templates they hold, edge anchors, and subscriptions that live while open.
#pragma once
#include <map>
#include <memory>
#include <string>

#include "core/event_bus.h"
#include "core/timers.h"
#include "engine/ui/view.h"
#include "ui/kept.h"

namespace game {

// Every view speaks of these.
using engine::Color;
using engine::Handle;
using engine::Vec2;
using engine::Vec3;

struct UIResRef;

// Whoever loads view templates by name and lets go of them together. Windows do, and so does the window manager.
class IUIResHolder {
public:
    IUIResHolder() = default;
    IUIResHolder(const IUIResHolder&) {}
    IUIResHolder& operator=(const IUIResHolder&) { return *this; }
    virtual ~IUIResHolder() { ReleaseAllHold(); }

    // A copy of the template, or the template itself; none, with a line in the log, when there is no such view.
    virtual engine::Object* LoadUIObject(const std::string& uiName, bool isInstan = true);
    void ReleaseUIObject(const std::string& uiName);
    virtual void ReleaseAllHold();
    const std::map<std::string, std::shared_ptr<UIResRef>>& held() const { return mResRefTab; }

private:
    std::map<std::string, std::shared_ptr<UIResRef>> mResRefTab;
};

// A copy of the template below `parent` with its component of that class; none when either is missing.
template <class T> T* GetNewUI(IUIResHolder& holder, engine::Object* parent, const std::string& uiName) {
    engine::Object* made = holder.LoadUIObject(uiName);
    if (!made) return nullptr;
    engine::ui::setParent(made, parent);
    return made->get<T>();
}

class ViewBase : public engine::ui::View, public IUIResHolder, public Keeper {
public:
    ViewBase();
    ~ViewBase() override;

    // Widgets that stand at the left or right edge on screens of any width.
    virtual Node* RightTopWidget() const { return nullptr; }
    virtual Node* RightWidget() const { return nullptr; }
    virtual Node* RightBottomWidget() const { return nullptr; }
    virtual Node* LeftTopWidget() const { return nullptr; }
    virtual Node* LeftWidget() const { return nullptr; }
    virtual Node* LeftBottomWidget() const { return nullptr; }
    virtual void OnScreenResolution();  // puts them there

    // Called once the view opens and once it closes. What is registered here ends by itself at the close:
    //     whileOpen += team.actionLevelUp.add([this] { Refresh(); });
    //     RegisterEvent(GeneratorType::EquipUpdate, [this] { Refresh(); });
    virtual void OnRegisterEvent() {}
    virtual void OnUnRegisterEvent() {}
    virtual void OnUpdate() {}  // every frame while open

    void RegisterEvent();
    void UnRegisterEvent();
    void StopTimers() { timers_.StopAll(); }

protected:
    engine::Subscriptions whileOpen;
    TimerCtrl timers_;  // end with the view
    template <class Handler> void RegisterEvent(GeneratorType type, Handler handler) {
        mEventListener.RegisterEvent(type, std::move(handler));
    }

private:
    EventListener mEventListener;
    engine::Subscription resized_;
    bool mHasRegisterEvent = false;
};

}  // namespace game
