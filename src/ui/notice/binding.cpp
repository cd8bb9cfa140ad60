#include "ui/notice/binding.h"

#include <algorithm>
#include <map>

#include "engine/base/signal.h"
#include "net/network_manager.h"

namespace game::GameNotice {
namespace {

struct UnderWay final : engine::Subscription::List {
    std::map<std::uint32_t, std::string> questions;
    std::uint32_t last = 0;
    void drop(std::uint32_t id) override { questions.erase(id); }
};
const auto underWay = std::make_shared<UnderWay>();

}  // namespace

bool Bind(const std::string& question, Answer& ok) {
    NetworkManager& network = NetworkManager::Instance();
    const auto isIt = [&question](const auto& one) { return one.second == question; };
    if (!ok) return true;
    if (!network.IsAnswering() && std::ranges::any_of(underWay->questions, isIt)) return false;
    ok = [question, ok = std::move(ok), &network] {
        const int before = network.MessagesSent();
        ok();
        if (network.MessagesSent() == before) return;
        underWay->questions[++underWay->last] = question;
        network.KeepUntilAnswered({underWay, underWay->last});
    };
    return true;
}

}  // namespace game::GameNotice
