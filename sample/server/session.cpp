#include "sample/server/session.h"

#include <cstring>
#include <map>

#include "core/build_settings.h"
#include "engine/base/log.h"
#include "sample/server/local_server.h"
#include "sample/server/new_day.h"
#include "sample/server/refusals.h"
#include "schema/login.wire.h"
#include "wire/frame.h"
#include "wire/str_revise.h"

namespace sample {
namespace {

// Made on first use: answers are registered before main.
auto& answers() {
    static std::map<std::string, const AnswerBase*, std::less<>> all;
    return all;
}
auto& loadings() {
    static std::multimap<int, std::function<void(Session&)>> all;
    return all;
}

struct Agenda {
    struct Work {
        int number;
        std::function<void(Session&)> run;
    };
    std::multimap<std::int64_t, Work> byTime;
    int count = 0;
};

}  // namespace

AnswerBase::AnswerBase(const char* id) {
    const std::string word(id, std::strcspn(id, " "));  // one id ends in a blank
    if (!answers().emplace(word, this).second) engine::error("answered twice: ", id);
}

Loading::Loading(int order, std::function<void(Session&)> load) { loadings().emplace(order, std::move(load)); }
void Loading::all(Session& session) {
    for (const auto& [order, load] : loadings()) load(session);
}

const Clock& Session::clock() const { return server.clock; }

int Session::later(double seconds, std::function<void(Session&)> work) {
    Agenda& agenda = player->of<Agenda>();
    agenda.byTime.insert({clock().milliseconds() + std::int64_t(seconds * 1000), {++agenda.count, std::move(work)}});
    return agenda.count;
}

void Session::cancel(int work) {
    std::erase_if(player->of<Agenda>().byTime, [work](const auto& one) { return one.second.number == work; });
}

bool Session::doDueWork() {
    while (!late_.empty() && (ending || late_.front().first <= clock().milliseconds())) {
        out += late_.front().second;
        late_.pop_front();
    }
    if (player != &nobody_) NewDay::beginIfDue(*this);
    auto& waiting = player->of<Agenda>().byTime;
    while (!waiting.empty() && waiting.begin()->first <= clock().milliseconds())
        waiting.extract(waiting.begin()).mapped().run(*this);
    return !waiting.empty() || !late_.empty();
}

void Session::sendText(std::string_view message) {
    const auto frame = wire::serverFrame(message);
    if (!frame)
        engine::error("too long for a frame: ", wire::MessageText(message).id);
    else if (server.lateness > 0 || !late_.empty())  // the server answers in turn
        late_.emplace_back(clock().milliseconds() + std::int64_t(server.lateness * 1000), *frame);
    else
        out += *frame;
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
    if (messageCount_++ == 0 && request.id != NFMsg::AccountReq::wireType.id)
        engine::error(request.id, " comes before the sign-in");
    if (heard) heard(text);
    constexpr int notNow = 10;
    if (request.id == server.common.of<Refusals>().kind) return send(NFMsg::HintTextAck{notNow});
    const auto answer = answers().find(request.id);
    if (answer == answers().end())
        engine::info("no answer to ", request.id);
    else
        answer->second->read(*this, request.payload);
}

}  // namespace sample
