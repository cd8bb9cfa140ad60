#include "sample/walks/ways/ways.h"

#include "city/hud/main_window.h"
#include "core/stage_type.h"
#include "kit/currency/currency_window.h"
#include "player/team_manager.h"
#include "sample/walks/support/shown_views.h"
#include "ui/notice/notice_window.h"

namespace sample {

void Ways::take(const Way& way) {
    try {
        follow(way);
        goHome();
        play_.check();
    } catch (const Failure& failure) {
        faults_ += engine::join("\n== ", way.name, ": ", failure.what());
        recover();
    }
}

void Ways::finish() {
    const std::string log = play_.log().text();
    if (const std::size_t at = log.find("no answer to "); at != log.npos)
        faults_ += "\n== the server has " + log.substr(at, log.find('\n', at) - at);
    if (!faults_.empty()) throw Failure(faults_);
}

void Ways::follow(const Way& way) {
    constexpr double patience = 3;
    if (way.approach) {
        way.approach();
        settle();
    }
    const std::set<std::string> before = sight();
    way.enter();
    const auto seesNews = [&] { return !std::ranges::includes(before, sight()); };
    play_.until(way.arrived ? way.arrived : seesNews, patience, "it leads somewhere");
    settle();
    play_.snapshot(way.name);
}

std::set<std::string> Ways::sight() const {
    std::set<std::string> names = shownViews();
    names.erase(game::CurrencyWindow::kind);  // it comes and goes with others
    names.insert(ToString(game::GetCurStageType()));
    return names;
}

void Ways::settle() {
    play_.frames(3);
    play_.until([this] { return !play_.opened("LoadingWindow") && !game::GameUtils::IsBlockingClick(); }, 20,
                "the scene is loaded");
    play_.seconds(0.6);
}

bool Ways::isHome() const {
    return sight() == std::set<std::string>{game::MainWindow::kind, ToString(game::StageType::TownStage)};
}

// As a player would: by the button that leads back, or else by a tap beside the window.
void Ways::goHome() {
    constexpr int mostTaps = 8;
    constexpr const char* exits[] = {"close", "back", "city", "mTrCancel", "cancel", "mTrOk", "ok"};
    for (int taps = 0;; ++taps) {
        play_.until([this] { return !play_.opened<game::NoticeWindow>(); }, 20, "the notice has faded");
        if (isHome()) break;
        if (taps == mostTaps) play_.fail("no way leads back to the city");
        const auto exit = std::ranges::find_if(exits, [this](const char* name) { return play_.canTap(name); });
        play_.tap(exit == std::end(exits) ? Target(engine::Vec2(40, 40)) : Target(*exit));
        settle();
    }
    play_.must(play_.canTap("MainWindow/head"), "the city takes taps again");
}

// So that one fault doesn't hide the next.
void Ways::recover() {
    std::istringstream lines(play_.log().text());
    for (std::string line; std::getline(lines, line);)
        if (line.starts_with("error: ") || line.starts_with("warning: no row")) play_.allowError(line);
    game::UIManager& windows = *game::UIManager::Instance();
    windows.ClearOpStack();
    if (game::GetCurStageType() != game::StageType::TownStage)
        game::TeamManager::Instance->ChangeStage(game::StageType::TownStage);
    settle();
    windows.CloseAllWnd();
    windows.OpenWindow<game::MainWindow>();
    settle();
}

}  // namespace sample
