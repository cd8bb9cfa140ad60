// A door is a plain function that any room may call. It is declared here, in its feature's header, and defined by that
// feature, so a forgotten one is a link error:
//     void OpenItem(const ItemPtr& item);                                             // doors/items.h
//     void Door::OpenItem(const ItemPtr& item) { ... OpenWindowByParam<ItemWindow>({item}); }  // beside the window
// - Doors only forward. Unlock checks and their notices stay with the caller.
// - A question answers sensibly before the sign-in too, when its manager doesn't exist.
// - A door that opens a window records the window stack if all its callers want that; else it takes `usenode`.
// - A door whose feature has to ask the server first leads there by ui/await_answer.h.
// - To follow a higher manager's changes, a door takes a callback and returns the engine::Subscription.
// - A door that a module up to `start` calls needs a line in tests/support/closed_doors.cpp.
// These headers include nothing above core/. Here are the names that many of them need.
#pragma once
#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/signal.h"

namespace engine {
class Camera;
class Object;
namespace ui {
class Picture;
}
}  // namespace engine

namespace game {

class IItemInfo;
class ILoadingWatcher;
class MyWindow;
class PartnerInfo;
class SkillInfo;

using ItemPtr = std::shared_ptr<const IItemInfo>;
using LoadingWatcher = std::shared_ptr<ILoadingWatcher>;
using PartnerPtr = std::shared_ptr<PartnerInfo>;
using SkillPtr = std::shared_ptr<SkillInfo>;

}  // namespace game
