#include "tests/app/mishaps.h"

#include <sys/socket.h>

#include <regex>
#include <sstream>

#include "battle/play/control/combat_manager.h"
#include "battle/play/field/battle_field_controller.h"
#include "battle/play/screen/battle_window.h"
#include "campaign/levels/adventure_helper.h"
#include "city/scene/camera_rotate.h"
#include "core/game_setting.h"
#include "core/generator_type.h"
#include "doors/tutorial.h"
#include "engine/base/clock.h"
#include "engine/scene/world.h"
#include "engine/ui/finger.h"
#include "engine/ui/input.h"
#include "engine/ui/screen.h"
#include "engine/ui/touch.h"
#include "items/equipment/forge_run.h"
#include "modes/tower/jialan_window.h"
#include "net/network_manager.h"
#include "sample/server/veteran.h"
#include "sample/walks/support/interlude.h"
#include "start/stage/exits.h"
#include "start/stage/loading_window.h"
#include "start/stage/player_stage.h"
#include "ui/notice/pop_queue.h"
#include "ui/notice/toasts.h"
#include "ui/under_way_window.h"
#include "ui/wait_for_loading_window.h"
#include "wire/frame.h"
#include "wire/str_revise.h"

namespace game {

unsigned MishapTests::luck(std::string_view walk) const {
    unsigned number = seed ? unsigned(std::atoi(seed)) : 0;
    for (const char letter : walk) number = number * factor + unsigned(letter);
    return number;
}

bool Interrupt(sample::Walk& walk, const std::function<bool()>& due, const std::function<void()>& mishap) {
    struct Over {};
    struct Interlude {
        ~Interlude() { sample::interlude = nullptr; }
    } const interlude;
    bool struck = false;
    sample::interlude = [&] {
        if (struck || !due()) return;
        struck = true;
        mishap();
        throw Over();
    };
    try {
        walk.play();
    } catch (const Over&) {
    }
    return struck;
}

void StopOnTheWay(const std::string& walk, const char* wish, std::mt19937& dice,
                  const std::function<void(const Stop&)>& between, bool alsoInFights) {
    struct Hook {
        ~Hook() { sample::afterStation = nullptr, sample::interlude = nullptr; }
    } const hook;
    const bool all = wish && wish == std::string_view("all");
    const int wanted = wish ? std::atoi(wish) : 0;
    constexpr int plays = 12;
    bool stopped = false, mayStop = true;
    for (int play = 0; play < plays && mayStop && !stopped; ++play) {
        const auto story = sample::Walk::all().at(walk)();
        Line line(*story);
        int number = 0;
        mayStop = false;
        sample::afterStation = [&](std::string_view station) {
            ++number;
            const bool isFree = line.isSignedIn() && line.underWay().empty() && Stage::GetStage<PlayerStage>() &&
                                (alsoInFights || GetCurStageType() != StageType::CombatStage) &&
                                !engine::ui::touchCount();
            if (!isFree || (stopped && !all)) return;
            mayStop = !wanted;
            if (wanted ? number != wanted : !all && dice() % 3 != 0) return;
            std::cout << "At station " << number << ", " << station << std::flush;
            stopped = true;
            between({*story, line});
        };
        try {
            story->play();
        } catch (const OnceMore&) {
            stopped = false;
        }
    }
}

// ---- the line

namespace {

bool isOfTheLine(std::string_view id) { return id == "cHeart" || id == "cPing"; }

}  // namespace

Line::Line(sample::Play& play) : play_(play) {
    for (const GeneratorType end : {GeneratorType::FirstConnectEnd, GeneratorType::ReConnectEnd})
        events_.RegisterEvent(end, [this] { signedIn_ = true; });
    for (const GeneratorType begin : {GeneratorType::FirstConnectBegin, GeneratorType::ReConnectBegin})
        events_.RegisterEvent(begin, [this] { signedIn_ = false; });
}

sample::Session* Line::session() const {
    const std::vector<sample::Session*> all = play_.server().sessions();
    if (all.empty() || all.back()->ending || !NetworkManager::Instance().GetTraffic().open) return nullptr;
    // A new connection is the server's only once it has read from it.
    const bool same = all.back()->bytesIn > 0 && all.back()->bytesIn <= NetworkManager::Instance().GetTraffic().sent;
    return same ? all.back() : nullptr;
}

std::string Line::unread(int flags) const {
    const sample::Session* server = session();
    std::string bytes(server ? NetworkManager::Instance().GetTraffic().sent - server->bytesIn : 0, 0);
    if (!bytes.empty() && recv(server->socket, bytes.data(), bytes.size(), MSG_WAITALL | flags) != std::ssize(bytes))
        play_.fail("the client's requests don't arrive");
    return bytes;
}

std::vector<std::string> Line::underWay() const {
    const std::string bytes = unread(MSG_PEEK);
    std::vector<std::string> ids;
    for (std::string_view left = bytes; !left.empty();) {
        const std::size_t size = std::size_t(std::uint8_t(left[0]) | std::uint8_t(left[1]) << 8);
        std::string text;
        wire::StrRevise::Decode(left.substr(2, size), text);
        ids.emplace_back(wire::MessageText(text).id);
        left.remove_prefix(2 + size);
    }
    std::erase_if(ids, isOfTheLine);
    return ids;
}

bool Line::carries(std::string_view id) const { return std::ranges::count(underWay(), id) > 0; }

void Line::cut(Loss loss) {
    sample::Connection* server = session();
    if (!server) play_.fail("there is no connection to cut");
    const std::string requests = unread(0);
    if (loss != Loss::Requests) {
        server->in += requests;
        server->received();
    }
    std::size_t kept = 0;
    for (int ping = 1; loss == Loss::Confirmation && kept == 0 && ping < 100; ++ping)
        if (const std::size_t at = server->out.find(*wire::serverFrame(engine::join("sPing ", ping)));
            at != std::string::npos)
            kept = at;
    server->out.resize(kept);
    server->ending = true;
    signedIn_ = false;
}

void Line::swallow() {
    if (sample::Session* server = session()) server->bytesIn += unread(0).size();
}

void Line::awaitRestored() {
    play_.until([this] { return signedIn_ && !play_.opened<WaitForLoadingWindow>() && !play_.opened<LoadingWindow>(); },
                15, "the player is back in the game");
}

// ---- the player

bool StagesItsOwnBattles(std::string_view walk) {
    return walk.starts_with("Battle") || walk.starts_with("Perform") || walk.starts_with("Field");
}

void GiveUpBattle(sample::Play& play) {
    const auto isFighting = [&play] {
        const auto* window = play.opened<BattleWindow>();
        return window && !CombatManager::Instance->IsRePlay() && !UIManager::Instance()->HasTopperWnd(window);
    };
    constexpr int patience = 300;  // frames
    for (int frame = 0; isFighting(); ++frame) {
        if (frame == 12 * patience) play.fail("the battle doesn't end");
        if (frame % patience == 0) CombatManager::Instance->GiveUp();  // again: nobody can before it has begun
        play.frames();
    }
}

void TapAnything(sample::Play& play, std::mt19937& dice) {
    engine::Vec2 at(40, 40);
    const std::vector<engine::Object*> nodes = sample::reachableNodes();
    if (!nodes.empty() && dice() % 4 != 0) engine::ui::reach(nodes[dice() % nodes.size()], at);
    play.tap(at);
}

void QuickTap(sample::Play& play, engine::Vec2 at) {
    constexpr int finger = 1;
    engine::ui::touchDown(finger, at.x, at.y);
    play.frames();
    engine::ui::touchUp(finger, at.x, at.y);
    play.frames(2);
}

std::optional<engine::Vec2> WayOut(std::mt19937& dice) {
    constexpr std::string_view names[] = {"close", "back", "leave", "quit", "exit", "city"};
    std::vector<engine::Object*> nodes = sample::reachableNodes();
    std::erase_if(nodes, [&](const engine::Object* node) { return !std::ranges::count(names, node->name()); });
    engine::Vec2 at;
    return !nodes.empty() && engine::ui::reach(nodes[dice() % nodes.size()], at) ? std::optional(at) : std::nullopt;
}

bool IsLoading(const sample::Play& play) {
    return play.opened<LoadingWindow>() || play.opened<WaitForLoadingWindow>() || play.opened<UnderWayWindow>();
}

// ---- where he is, and back there

namespace {

// The likeliest first.
constexpr std::string_view waysOut[] = {"mTrCancel", "close",   "cancel", "back",  "leave",      "quit",     "exit",
                                        "city",      "outside", "behind", "mask",  "background", "continue", "mTrOk",
                                        "ok",        "skip",    "giveUp", "later", "trOKBtn"};

std::vector<const MyWindow*> fromTheTop(const std::function<bool(const MyWindow&)>& meant) {
    std::vector<const MyWindow*> windows;
    for (const MyWindow* one : UIManager::Instance()->OpenWindows())
        if (!IsAside(*one) && meant(*one)) windows.push_back(one);
    std::ranges::sort(windows, std::greater(), &MyWindow::depth);
    return windows;
}

std::vector<sample::Target> waysOutOf(const std::vector<const MyWindow*>& windows) {
    std::vector<sample::Target> ways;
    const std::vector<engine::Object*> nodes = sample::reachableNodes();
    for (const MyWindow* window : windows)
        for (const std::string_view name : waysOut)
            for (const engine::Object* node : nodes)
                if (node->name() == name && node->getInParents<MyWindow>() == window)
                    ways.emplace_back(ShortPath(node));
    const engine::ui::Screen& screen = engine::ui::screen();
    const engine::Vec2 beside(0.03f * float(screen.width), 0.42f * float(screen.height));
    const bool isPopUp = !windows[0]->GetUIFlag(UIFlagType::FullScreen);
    if (isPopUp) ways.emplace(ways.begin() + (ways.empty() ? 0 : 1), beside);
    return ways;
}

}  // namespace

std::string ShortPath(const engine::Object* node) {
    static const std::regex clone("\\(Clone\\)|^UIRoot(\\(Clone\\))?/");
    return std::regex_replace(node->path(), clone, "");
}

bool IsAside(const MyWindow& window) {
    static const std::set<std::string_view> asides{
        "CurrencyWindow",     "ResourcesAchieveWindow", "NoticeWindow",           "SystemChatNoticeWindow",
        "ScrollTextWindow",   "BossTextWindow",         "AchieveFinishTipWindow", "QuickUseWindow",
        "IconFrameTipWindow", "AttributeChangeWindow"};
    return asides.contains(window.className());
}

std::set<std::string> OpenViews() {
    std::set<std::string> views{std::string(ToString(GetCurStageType()))};
    for (const MyWindow* one : UIManager::Instance()->OpenWindows())
        if (!IsAside(*one)) views.insert(one->wndName());
    return views;
}

bool IsWayOut(const engine::Object& node) { return std::ranges::count(waysOut, node.name()) > 0; }

void Settle(sample::Play& play) {
    play.seconds(0.7);
    play.until([&play] { return !IsLoading(play); }, 30, "nothing loads any more");
    play.seconds(0.7);
}

void Leave(sample::Play& play, const std::function<bool(const MyWindow&)>& windows) {
    constexpr int patience = 15;
    std::map<std::set<std::string>, std::size_t> tries;  // a question that was refused comes again
    for (int taps = 0; taps < patience && !fromTheTop(windows).empty(); ++taps) {
        const std::vector<sample::Target> ways = waysOutOf(fromTheTop(windows));
        if (ways.empty()) return;
        const sample::Target& way = ways[tries[OpenViews()]++ % ways.size()];
        std::cout << ", then " << way.name() << std::flush;
        if (const auto at = way.pixel()) play.tap(*at);
        Settle(play);
    }
}

void Pause(double seconds) {
    engine::world().pause(true);
    engine::clock().advance(seconds);
    engine::world().pause(false);
}

// ---- the next player

namespace {

Welcome welcomeNextPlayer(sample::Play& play, std::size_t logStart) {
    constexpr std::int64_t account = 77001;
    sample::Veteran::make(play.player(account), play.server().clock);
    play.player(account).of<sample::PlayerState>().user.name = "Next";
    Welcome met;
    const auto note = [&met](const auto&... parts) { met.facts.insert(engine::join(parts...)); };
    const auto heard = std::exchange(sample::Session::heard, [&note](std::string_view request) {
        if (const std::string_view id = wire::MessageText(request).id; !isOfTheLine(id)) note("request ", id);
    });
    play.signIn(account);
    play.seconds(0.7);
    sample::Session::heard = heard;

    for (const MyWindow* window : UIManager::Instance()->OpenWindows()) note("window ", window->className());
    for (const engine::Object* node : sample::reachableNodes())
        if (node->path().find("Window") != std::string::npos) note("button ", node->path());
    std::istringstream logged(play.log().text().substr(logStart));
    for (std::string line; std::getline(logged, line);)
        if (line.starts_with("error: ")) note(line);
    note("sees the first player ", play.sees("Rowan"));
    note("stage ", ToString(GetCurStageType()));
    note("speed ", engine::clock().timeScale);
    note("taps locked ", Door::IsUIAllowModel() || GameUtils::IsBlockingClick());
    note("notices held ", GameNotice::StopNotice() || GameNotice::StopItemNotice());
    note("toasts ", GameNotice::achieveInfoQueue.size() + GameNotice::quickShowInfoQueue.size() +
                        GameNotice::attributeNoticeQueue.size());
    note("toasts at the heroes ", GameNotice::isPartnerMode);
    note("in a battle ", BattleFieldController::Inst().IsInBattle());
    note("campaign mode ", int(AdventureHelper::Instance().mNowMode));
    note("fast forge ", ForgeRun::fastSpeed);
    note("tower link ", int(JiaLanStage::mType), " ", JiaLanStage::itemId);
    note("camera ", int(CameraRotate::Instance->object().localRotation().y * 1000));
    return met;
}

}  // namespace

Welcome Welcome::OnFreshClient() {
    sample::Play play;
    return welcomeNextPlayer(play, 0);
}

Welcome Welcome::AfterSignOut(sample::Play& play) {
    engine::ui::cancelTouches();
    const std::size_t logStart = play.log().text().size();
    GameSetting::KorvanePrivacyPolicy = false;  // the short way in begins at the consent
    GameUtils::GotoLogin();
    play.seconds(1);
    play.must(play.server().sessions().empty(), "the first player has left the server");
    return welcomeNextPlayer(play, logStart);
}

std::string Welcome::differenceTo(const Welcome& other) const {
    std::string text;
    for (const std::string& fact : facts)
        if (facts.count(fact) > other.facts.count(fact)) text += "+ " + fact + "\n";
    for (const std::string& fact : other.facts)
        if (facts.count(fact) < other.facts.count(fact)) text += "- " + fact + "\n";
    return text;
}

}  // namespace game
