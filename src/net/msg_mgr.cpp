#include "net/msg_mgr.h"

#include <set>
#include <stdexcept>

#include "engine/base/log.h"

namespace game {

MsgMgr& MsgMgr::Instance() {
    static MsgMgr instance;
    return instance;
}

void MsgMgr::add(const char* id, std::function<void(std::string_view)> handler) {
    engine::Action<std::string_view>& handlers = mDicMsgHandler[id];
    if (handlers) engine::error("Register Repeat Msg = ", id);
    handlers.listen(std::move(handler));
}

void MsgMgr::decode(const wire::Type& type, void* message, std::string_view payload) {
    std::string wrong;
    if (!wire::Deserialize(type, message, payload, &wrong)) throw std::runtime_error("malformed payload: " + wrong);
    if (!wrong.empty()) engine::warn(type.id, ": ", wrong, " has another type here");
}

// What the schema knows and nobody listens to needs no word.
static void tellUnknown(std::string_view id) {
    if (wire::findType(id)) return;
    static std::set<std::string, std::less<>> told;
    constexpr std::size_t longest = 50, most = 100;
    if (told.size() < most && told.emplace(id.substr(0, longest)).second)
        engine::warn("nobody here knows the message ", *told.find(id.substr(0, longest)));
}

void MsgMgr::ProcessMsg(std::string_view text) {
    const wire::MessageText message(text);
    const auto found = mDicMsgHandler.find(message.id);
    if (found == mDicMsgHandler.end()) return tellUnknown(message.id);
    try {
        found->second(message.payload);
    } catch (const std::exception& failure) {
        constexpr std::size_t start = 200;  // a malformed message can be megabytes long
        engine::error(text.substr(0, start), text.size() > start ? "..." : "");
        engine::error(failure.what());
    }
}

}  // namespace game
