#include "ui/view_base.h"

#include "content/ui_res_pool.h"
#include "ui/ui_manager.h"

namespace game {

engine::Object* IUIResHolder::LoadUIObject(const std::string& uiName, bool isInstan) {
    std::shared_ptr<UIResRef>& ref = mResRefTab[uiName];
    if (!ref || !ref->LoadObj) ref = UIResPool::GetInst().LoadUITemplate(uiName);
    engine::Object* original = ref->LoadObj;
    if (ref->bundleName.empty()) mResRefTab.erase(uiName);
    return original && isInstan ? &engine::copy(*original) : original;
}

void IUIResHolder::ReleaseUIObject(const std::string& uiName) {
    if (auto held = mResRefTab.extract(uiName)) UIResPool::GetInst().Release(held.mapped());
}

void IUIResHolder::ReleaseAllHold() {
    if (mResRefTab.empty()) return;
    for (const auto& [name, ref] : std::exchange(mResRefTab, {})) UIResPool::GetInst().Release(ref);
}

ViewBase::ViewBase() = default;
ViewBase::~ViewBase() = default;

void ViewBase::OnScreenResolution() {
    if (engine::ui::screen().width < engine::ui::screen().height) return;
    const float x = UIManager::normalXSpace();
    const auto place = [](Node* node, float x) {
        if (node) node->setLocalPosition({x, node->localPosition().y, node->localPosition().z});
    };
    for (Node* node : {RightTopWidget(), RightWidget(), RightBottomWidget()}) place(node, x);
    for (Node* node : {LeftTopWidget(), LeftWidget(), LeftBottomWidget()}) place(node, -x);
}

void ViewBase::RegisterEvent() {
    if (std::exchange(mHasRegisterEvent, true)) return;
    resized_ = engine::ui::screen().resized.add([this] { OnScreenResolution(); });
    OnRegisterEvent();
}

void ViewBase::UnRegisterEvent() {
    if (!std::exchange(mHasRegisterEvent, false)) return;
    mEventListener.UnRegisterAll();
    resized_.end();
    std::exchange(whileOpen, {});  // the end of a hold may open others
    OnUnRegisterEvent();
}

}  // namespace game
