#include "ui/notice/holds.h"

#include "net/network_manager.h"
#include "ui/notice/pop_queue.h"
#include "ui/notice/toasts.h"
#include "ui/ui_manager.h"

namespace game::GameNotice {

constinit engine::Subscriptions untilNextScene;

namespace {

struct Hold {
    std::uint32_t id;
    bool popUps;
    const MyWindow* whileSeen;

    bool holdsToasts() const { return !whileSeen || !UIManager::Instance()->IsCovered(*whileSeen); }
};

struct Holds final : engine::Subscription::List {
    std::vector<Hold> all;
    std::uint32_t last = 0;

    void drop(std::uint32_t id) override {
        const bool toastsWaited = StopItemNotice(), popUpsWaited = StopNotice();
        std::erase_if(all, [id](const Hold& one) { return one.id == id; });
        if (!UIManager::TryGetInstance()) return;
        if (toastsWaited && !StopItemNotice()) ShowHeldToasts();
        if (popUpsWaited && !StopNotice()) ShowPopShowWnd();
    }
};
const auto holds = std::make_shared<Holds>();

engine::Subscription hold(bool popUps, const MyWindow* whileSeen = nullptr) {
    holds->all.push_back({++holds->last, popUps, whileSeen});
    return {holds, holds->last};
}

}  // namespace

engine::Subscription HoldToasts() { return hold(false); }
engine::Subscription HoldToasts(const MyWindow& whileSeen) { return hold(false, &whileSeen); }
engine::Subscription HoldNotices() { return hold(true); }

void HoldToastsForAnswer() { NetworkManager::Instance().KeepUntilAnswered(HoldToasts()); }
void HoldNoticesForAnswer() { NetworkManager::Instance().KeepUntilAnswered(HoldNotices()); }

bool StopItemNotice() { return PopUpFollows() || std::ranges::any_of(holds->all, &Hold::holdsToasts); }
bool StopNotice() { return std::ranges::any_of(holds->all, &Hold::popUps); }
bool ToastsKeptAway() {
    return std::ranges::any_of(holds->all, [](const Hold& one) { return one.whileSeen && one.holdsToasts(); });
}

void EndHolds() {
    holds->all.clear();
    std::exchange(untilNextScene, {});
}

}  // namespace game::GameNotice
