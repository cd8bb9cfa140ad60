// The application and its server, frame by frame.
#include <signal.h>
#include <unistd.h>

#include <chrono>
#include <thread>

#include "content/hero_lookups.h"
#include "content/loader_manager.h"
#include "core/session.h"
#include "core/stage_type.h"
#include "engine/base/clock.h"
#include "engine/device/device_info.h"
#include "engine/http/http.h"
#include "engine/render/lines.h"
#include "engine/render/renderer.h"
#include "net/network_manager.h"
#include "sample/content.h"
#include "sample/walks/support/interlude.h"
#include "sample/walks/support/play_inside.h"
#include "sample/walks/support/shown_views.h"
#include "start/launch/confirm_protocol_window.h"
#include "start/main_game.h"

namespace sample {
namespace {

// Each side has all that the other has sent.
bool nothingUnderWay(const LocalServer& server) {
    const game::Traffic client = game::NetworkManager::Instance().GetTraffic();
    if (client.changing) return false;
    return !client.open || std::ranges::any_of(server.sessions(), [&](const Session* session) {
        return !session->ending && session->out.empty() && session->bytesIn == client.sent &&
               session->bytesOut == client.received;
    });
}

// Sparks, trails and bolts move only in frames that are drawn. A picture is to show them as a player would see them.
void moveUndrawnEffects() {
    engine::advanceParticles(engine::clock().deltaTime());
    engine::advanceLines(engine::clock().deltaTime());
}

// A crash would take the captured log along, and with it the cause.
const engine::LogCapture* logOfThis = nullptr;
struct sigaction whoHeardBefore;

void tellTheEndOfTheLog(int signal) {
    sigaction(signal, &whoHeardBefore, nullptr);  // the fault comes again
    alarm(5);                                     // even if it is the log that is damaged
    const std::string text = logOfThis ? logOfThis->text() : "";
    constexpr std::size_t shown = 2000;
    const std::string end =
        "It crashes. The end of its log:\n" + text.substr(text.size() - std::min(text.size(), shown));
    [[maybe_unused]] const auto written = write(STDERR_FILENO, end.data(), end.size());
}

}  // namespace

Play::Play() {
    if (!options.display) engine::renderer().resize(options.width, options.height);
    engine::openAddress = [](const std::string&) { return true; };
    inside_ = std::make_unique<Inside>();
    server().clock.standStill();
    server().lateness = options.late;
    useServer(server());
    check();  // the wiring check has spoken: what is missing crashes sooner or later
    logOfThis = &log();
    struct sigaction tell {};
    tell.sa_handler = tellTheEndOfTheLog;
    sigaction(SIGSEGV, &tell, &whoHeardBefore);
    Session::heard = [this](std::string_view request) { inside_->requests.emplace_back(request); };
}

Play::~Play() {
    Session::heard = nullptr;
    sigaction(SIGSEGV, &whoHeardBefore, nullptr);
    logOfThis = nullptr;
}

void Play::signIn(std::int64_t account, Where where) {
    using namespace game;
    window<ConfirmProtocolWindow>(where);
    if (!LoaderManager::Instance->StartLoadLanguage() || !LoaderManager::Instance->StartLoadConfig())
        fail("the sample's content is missing", where);
    GameUtils::InitHeroLookups();
    UIManager::Instance()->DistoryWindow<ConfirmProtocolWindow>();
    game::Session::accountUserID = account;
    MainGame::Instance->Connect("127.0.0.1", server().gamePort());
    until([this] { return GetCurStageType() != StageType::LaunchStage && opened("LoadingWindow"); }, 20, "signed in",
          where);
    until([this] { return !opened("LoadingWindow"); }, 20, "the first scene is loaded", where);
    frames(3);
}

// ---- the server

LocalServer& Play::server() { return inside_->server; }

Player& Play::player(std::int64_t account) { return server().player(account); }

void Play::receiveText(std::string_view message) {
    const std::vector<Session*> sessions = server().sessions();
    if (sessions.empty()) fail("nobody is signed in");
    sessions.back()->sendText(message);
    frames();
    awaitAnswers();
}

// The patience of a player whose line is slow.
void Play::awaitAnswers() {
    inside_->readMeanwhile.clear();
    const auto isLate = [this] { return std::ranges::any_of(server().sessions(), &Session::keepsBack); };
    for (double waited = 0; waited <= options.late && isLate(); waited += Inside::frameTime) {
        frames();
        for (const ShownText& shown : shownTexts()) inside_->readMeanwhile.insert(shown.text);
    }
}

std::vector<std::string> Play::sentPayloads(std::string_view id) {
    exchange();
    std::vector<std::string> payloads;
    for (const std::string& request : inside_->requests)
        if (const wire::MessageText text(request); text.id == id) payloads.emplace_back(text.payload);
    return payloads;
}

// The one place that waits in real time, while the game's time stands still.
void Play::exchange() {
    using Real = std::chrono::steady_clock;
    // Random answers name random web addresses, which nobody serves.
    const auto end = Real::now() + (inside_->straying ? std::chrono::seconds(1) : std::chrono::seconds(120));
    for (int round = 0;; ++round) {
        server().serveOnce(0);
        if (engine::pollHttp() == 0 && nothingUnderWay(server())) return;
        if (Real::now() > end) break;
        if (round > 2) std::this_thread::sleep_for(std::chrono::microseconds(100));
    }
    if (!inside_->straying) fail("the client and the server never finish talking");
}

// ---- time

void Play::frames(int count) {
    for (; count > 0; --count) {
        if (interlude) interlude();
        const auto next = std::chrono::steady_clock::now() + std::chrono::duration<double>(Inside::frameTime);
        engine::clock().advance(Inside::frameTime);
        server().clock.advance(Inside::frameTime);
        exchange();
        inside_->loop.Frame();
        if (!inside_->straying) noteShownViews();
        if (!options.display) {
            if (!options.pictures.empty()) moveUndrawnEffects();
            continue;
        }
        if (!inside_->loop.Running()) throw Failure("the window was closed");
        std::this_thread::sleep_until(next);
    }
}

void Play::seconds(double time) { frames(int(std::ceil(time / Inside::frameTime))); }

void Play::until(const std::function<bool()>& condition, double within, std::string_view what, Where where) {
    for (double waited = 0; !condition(); waited += Inside::frameTime) {
        if (waited > within) return disappoint(engine::join("never came true: ", what), where);
        frames();
    }
}

}  // namespace sample
