#include "sample/server/session.h"

#include <map>
#include <vector>

#include "core/build_settings.h"
#include "engine/base/log.h"
#include "wire/frame.h"
#include "wire/str_revise.h"

namespace sample {
namespace {

// Made on first use: answers are registered before main.
auto& answers() {
    static std::map<std::string, std::function<void(Session&, std::string_view)>, std::less<>> all;
    return all;
}
auto& loadings() {
    static std::vector<std::function<void(Session&)>> all;
    return all;
}

}  // namespace

AnswerBase::AnswerBase(const char* id, std::function<void(Session&, std::string_view)> answer) {
    if (!answers().emplace(id, std::move(answer)).second) engine::error("answered twice: ", id);
}

Loading::Loading(std::function<void(Session&)> load) { loadings().push_back(std::move(load)); }
void Loading::all(Session& session) {
    for (const auto& load : loadings()) load(session);
}

void Session::sendText(std::string_view message) {
    if (const auto frame = wire::serverFrame(message))
        out += *frame;
    else
        engine::error("too long for a frame: ", wire::MessageText(message).id);
}

void Session::received() {
    std::size_t used = 0;
    while (in.size() - used >= 2 && !ending) {
        const std::size_t size = static_cast<unsigned char>(in[used]) | static_cast<unsigned char>(in[used + 1]) << 8;
        if (in.size() - used - 2 < size) break;
        std::string message;
        if (wire::StrRevise::Decode(std::string_view(in).substr(used + 2, size), message))
            handle(message);
        else
            ending = true;
        used += 2 + size;
    }
    in.erase(0, used);
}

void Session::handle(std::string_view message) {
    const std::size_t blank = message.rfind(' ');
    const std::string_view text = message.substr(0, blank);
    const std::string check =
        std::to_string(wire::checkValue(text, messageCount_, game::buildSettings().checkConstant));
    const wire::MessageText request(text);
    if (blank == std::string_view::npos || message.substr(blank + 1) != check) {
        engine::error("wrong check value: ", request.id);
        ending = true;
        return;
    }
    ++messageCount_;
    if (heard) heard(text);
    const auto answer = answers().find(request.id);
    if (answer == answers().end())
        engine::info("no answer to ", request.id);
    else
        answer->second(*this, request.payload);
}

}  // namespace sample
