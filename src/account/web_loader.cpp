/*
 * Sends forms to four web services and hands the replies to callbacks. issue() drops a request
 * that is already listed, starts one whose path is free, and leaves others waiting in mListLoader.
 * onUpdate() does the rest: it repeats failed or late tries, takes finished requests off the list,
 * starts the next one for a free path, and last runs the callbacks through OnFinish().
 * StartLoader() builds the form anew for each try.
 */
#include "account/web_loader.h"

#include <random>

#include "account/crypto_3des.h"
#include "account/reply.h"
#include "core/game_setting.h"
#include "core/logging.h"
#include "core/session.h"

namespace game {

DEFINE_COMPONENT(WebLoader)

namespace {

constexpr float tryTime = 90;  // seconds
// A service that stays silent holds its path for about 270 seconds, three tries of 90, before the
// callback hears of the failure.
constexpr int maxTries = 3;
constexpr engine::HttpLimits limits{.seconds = tryTime, .bytes = 1 << 20, .stallSeconds = tryTime};

// Services mark their texts with one or two U+FEFF.
std::string_view withoutMarks(std::string_view text) {
    constexpr std::string_view mark = "\xef\xbb\xbf";
    for (int i = 0; i < 2 && text.starts_with(mark); ++i) text.remove_prefix(mark.size());
    return text;
}

// The reply's text when the token behind it is right.
std::optional<std::string_view> verified(std::string_view reply, int value) {
    // The first space parts the text from its token: "ok|5 Ab12" gives "ok|5" and "Ab12". So a
    // text that has to be proved can't contain spaces, and a reply without one fails.
    const std::size_t end = reply.find(' ');
    const std::string_view text = reply.substr(0, end);
    const std::string_view token = end == reply.npos ? std::string_view() : trimmed(reply.substr(end));
    if (text.empty() || token.empty()) return std::nullopt;
    // Only the first word of the token counts. If it doesn't decrypt to a number, the 0 used
    // instead can't match, as StartLoader() draws far larger values.
    const std::string number = Crypto3DES::Decrypt3DES(std::string(token.substr(0, token.find(' '))));
    // Zeros of the padding stand behind it.
    return toNumber(number.c_str()).value_or(0) == value ? std::optional(trimmed(text)) : std::nullopt;
}

}  // namespace

// Both are defined here because the list owns WebLoaderInfo objects, and that type is only
// declared where the class begins.
WebLoader::WebLoader() = default;
WebLoader::~WebLoader() = default;

void WebLoader::onCreated() { Instance = this; }

void WebLoader::DownLoad(std::string head, int needver, Form param, CallBack callback, InitFun initfun) {
    issue(Service::GameServer, std::move(head), needver, std::move(param), std::move(callback), std::move(initfun));
}
void WebLoader::DownLoadPlatform(std::string head, int needver, Form param, CallBack callback, InitFun initfun) {
    issue(Service::Platform, std::move(head), needver, std::move(param), std::move(callback), std::move(initfun));
}
void WebLoader::DownLoadCenter(std::string head, int needver, Form param, CallBack callback, InitFun initfun) {
    issue(Service::Center, std::move(head), needver, std::move(param), std::move(callback), std::move(initfun));
}
void WebLoader::DownLoadBoard(std::string head, int needver, Form param, CallBack callback, InitFun initfun) {
    issue(Service::Board, std::move(head), needver, std::move(param), std::move(callback), std::move(initfun));
}

void WebLoader::issue(Service service, std::string head, int needver, Form param, CallBack callback, InitFun initfun) {
    const auto sameField = [](const engine::HttpField& a, const engine::HttpField& b) {
        return a.name == b.name && a.value == b.value;
    };
    const auto isSame = [&](const auto& other) {
        return other->head == head && std::ranges::equal(other->param, param, sameField);
    };
    // The same path with the same fields in the same order is a repeat, and its callback is
    // dropped with it.
    if (std::ranges::any_of(mListLoader, isSame)) return;
    // Has to be asked before head is moved away and before this request is listed, or it would
    // find itself.
    const bool waits = FindWebLoaderInfo(head);
    auto info = std::make_unique<WebLoaderInfo>();
    info->head = std::move(head);
    info->param = std::move(param);
    info->actionCallBack = std::move(callback);
    info->actionInitFun = std::move(initfun);
    info->platform = service;
    info->proves = needver != 0;
    if (!waits) StartLoader(*info);
    mListLoader.push_back(std::move(info));
}

const WebLoaderInfo* WebLoader::FindWebLoaderInfo(std::string_view head) const {
    const auto found = std::ranges::find_if(mListLoader, [head](const auto& info) { return info->head == head; });
    return found == mListLoader.end() ? nullptr : found->get();
}

std::string WebLoader::language() { return std::to_string(int(LanguageType(GameSetting::LanguagePackage))); }

bool WebLoader::IsWWWError(const engine::HttpRequest* request) { return !request || request->failed(); }

void WebLoader::StartLoader(WebLoaderInfo& info) {
    // Drawn again for each try, so the reply has to fit the current one. Requests that need no
    // proof send 0.
    info.mVerificationValue = 0;
    if (info.proves) {
        std::random_device random;
        info.mVerificationValue = std::uniform_int_distribution(0x3fffffff, 0x7fffffff)(random);
    }
    Form form{{"account", Session::GameServerID()},
              {"version", std::to_string(GameSetting::GameVersion())},
              {"verification", std::to_string(info.mVerificationValue)}};
    for (const engine::HttpField& field : info.param) {
        // The caller's field replaces the usual one of that name, and an empty value only removes
        // it: {"account", ""} sends no account. Of two fields with the same name the last one
        // counts.
        std::erase_if(form, [&field](const engine::HttpField& usual) { return usual.name == field.name; });
        if (!field.value.empty()) form.push_back(field);
    }
    // Runs last and sees this try's form only. info.param stays as it was issued, so added fields
    // don't pile up over the tries.
    if (info.actionInitFun) info.actionInitFun(form);

    // Game servers have no certificates of their own, and get no secrets.
    const bool open = info.platform == Service::GameServer || info.platform == Service::Center;
    const std::string base = info.platform == Service::GameServer ? Session::WWWIp()
                             : info.platform == Service::Platform ? Session::WWWPlatform()
                             : info.platform == Service::Center   ? Session::WWWCenterIP()
                                                                  : Session::WWWBoardIP();
    info.newWWW = engine::httpPost(base + info.head, std::move(form), limits,
                                   open ? engine::FormHolds::NoSecrets : engine::FormHolds::Secrets);
    ++info.tryCount;
    info.loaderTime = GameTime::Time();
}

void WebLoader::onUpdate() {
    std::vector<std::unique_ptr<WebLoaderInfo>> finished;
    for (auto& info : mListLoader) {
        if (!info->newWWW) continue;
        // Failure is tested before done(), so that a failed request isn't taken for one with a
        // reply.
        if (GameTime::Time() - info->loaderTime >= tryTime || IsWWWError(info->newWWW.get())) {
            // tryCount includes the current try: after the first and second a new one starts,
            // after the third the request is given up with isSuccess still false.
            if (info->tryCount < maxTries)
                StartLoader(*info);
            else
                finished.push_back(std::move(info));
        } else if (info->newWWW->done()) {
            info->isSuccess = true;
            // Moving leaves a null in the list, which keeps its size while the loop runs; the
            // nulls are erased afterwards.
            finished.push_back(std::move(info));
        }
    }
    // They are gone before their callbacks run, so that these can ask for the same path again.
    std::erase(mListLoader, nullptr);
    // If two requests wait for one path, the search finds the older for both, so only that one
    // starts and the order of issue is kept.
    for (const auto& info : mListLoader)
        if (!info->newWWW && FindWebLoaderInfo(info->head) == info.get()) StartLoader(*info);
    // Callbacks may issue requests and so change mListLoader; this loop runs over a list of its
    // own.
    for (const auto& info : finished) OnFinish(*info);
}

void WebLoader::OnFinish(const WebLoaderInfo& info) {
    // newWWW is there even after a failure, since onUpdate() only finishes requests that were
    // started.
    if (!info.isSuccess) Debuger::LogWarning(info.newWWW->address() + "  " + info.newWWW->error());
    if (!info.actionCallBack) return;
    std::optional<std::string_view> text;
    if (info.isSuccess) {
        const std::string_view reply = withoutMarks(info.newWWW->bytes());
        // A reply that fails its proof reaches the callback as a failure with an empty text, and
        // isn't tried again. Without proof, even an empty reply is a success.
        text = info.proves ? verified(reply, info.mVerificationValue) : trimmed(reply);
    }
    // The other finished requests have already left the list, so an exception that got out of here
    // would cost them their callbacks.
    try {
        info.actionCallBack(text ? WWWFormResult::success : WWWFormResult::fail, *info.newWWW,
                            std::string(text.value_or("")));
    } catch (const std::exception& error) {
        Debuger::LogError(info.head + "  " + error.what());
    }
}

}  // namespace game
