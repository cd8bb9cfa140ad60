#include <cstdio>

#include "content/loader_manager.h"
#include "engine/assets/files.h"
#include "engine/render/png.h"
#include "engine/render/renderer.h"
#include "engine/ui/scroll.h"
#include "sample/walks/support/interlude.h"
#include "sample/walks/support/play_inside.h"
#include "sample/walks/support/wordings.h"
#include "schema/tables/client_rows.wire.h"

namespace sample {
namespace {

bool holds(std::string_view text, std::string_view part) { return text.find(part) != text.npos; }

// A finger that comes down on it moves nothing.
bool holdsItsListFast(const engine::Object& node) {
    if (node.get<ui::DragForwarder>()) return false;
    const auto* plain = node.getInParents<ui::ScrollView>();
    auto* list = node.getInParents<game::BetterScrollView>();
    return (plain && plain->shouldMove()) || (list && list->shouldMove());
}

std::vector<std::string> linesOf(const std::string& text) {
    std::vector<std::string> lines;
    std::istringstream stream(text);
    for (std::string line; std::getline(stream, line);) lines.push_back(line);
    return lines;
}

// "{0}", "{1:N0}" or "{rateParam}".
bool hasPlaceholder(std::string_view text) {
    for (std::size_t at = text.find('{'); at != text.npos; at = text.find('{', at + 1)) {
        std::size_t end = at + 1;
        while (end < text.size() && (std::isalnum(static_cast<unsigned char>(text[end])) || text[end] == '_')) ++end;
        if (end > at + 1 && end < text.size() && holds("}:,", text.substr(end, 1))) return true;
    }
    return false;
}

std::string_view longestFixedPart(std::string_view text) {
    std::string_view longest;
    while (!text.empty()) {
        const std::string_view part = text.substr(0, text.find('{'));
        if (part.size() > longest.size()) longest = part;
        text.remove_prefix(std::min(text.find('}', part.size()), text.size() - 1) + 1);
    }
    return longest;
}

}  // namespace

game::MyWindow* Play::opened(std::string_view window) const {
    if (!engine::ClassEntry::find(window)) throw Failure(engine::join("no window is called ", window));
    const game::UIManager* windows = game::UIManager::TryGetInstance();
    game::MyWindow* found = windows ? windows->FindWindow(window) : nullptr;
    return found && found->HasOpen() ? found : nullptr;
}

game::MyWindow& Play::window(std::string_view name, Where where) {
    until([&] { return opened(name); }, 20, engine::join(name, " is open"), where);
    if (!opened(name)) fail("there is no going on without it", where);
    return *opened(name);
}

static bool anyHolds(const std::set<std::string>& shown, std::string_view text) {
    return std::ranges::any_of(wordings(text, Match::Part), [&](std::string_view wording) {
        const std::string_view part = wording == text ? text : longestFixedPart(wording);
        return std::ranges::any_of(shown, [part](const std::string& one) { return holds(one, part); });
    });
}

bool Play::sees(std::string_view text) const {
    std::set<std::string> texts;
    for (const ShownText& shown : shownTexts()) texts.insert(shown.text);
    return anyHolds(texts, text);
}

bool Play::seesNotice(int id) const {
    const auto* row = game::LoaderManager::Instance->GetConfigData<game::GameNoticeData>(id);
    if (!row) return false;
    const std::string_view part = longestFixedPart(row->info);
    return sees(part) || anyHolds(inside_->readMeanwhile, part);
}

game::MyWindow& Play::station(std::string_view window, std::string_view name, Where where) {
    this->window(window, where);
    station(name, where);
    return this->window(window, where);
}

void Play::station(std::string_view name, Where where) {
    seconds(0.7);
    snapshot(name, where);
    if (afterStation) afterStation(name);
}

void Play::snapshot(std::string_view name, Where where) {
    check(where);
    keepPicture(name);
}

void Play::check(Where where) {
    for (const std::string& line : linesOf(log().text())) {
        const bool allowed =
            std::ranges::any_of(inside_->allowedErrors, [&line](const std::string& part) { return holds(line, part); });
        if (!allowed && (line.starts_with("error: ") || line.starts_with("warning: no row for ")))
            fail("the log says " + line, where);
    }
    for (const engine::Object* node : reachableNodes())
        if (holdsItsListFast(*node)) fail(node->path() + ": its list can't be dragged there", where);
    for (const ShownText& shown : shownTexts())
        if (hasPlaceholder(shown.text)) fail(engine::join(shown.node->path(), " shows \"", shown.text, '"'), where);
}

void Play::allowError(std::string part) { inside_->allowedErrors.push_back(std::move(part)); }
const engine::LogCapture& Play::log() const { return inside_->log; }

void Play::keepPicture(std::string_view name) {
    if (options.pictures.empty()) return;
    engine::Renderer& renderer = engine::renderer();
    renderer.setSmooth(true);
    renderer.frame();
    char number[16];
    std::snprintf(number, sizeof number, "/%02d-", ++inside_->pictures);
    const std::string file = engine::join(options.pictures, number, name, ".png");
    if (!engine::writeFile(file, engine::encodePng(renderer.capture()))) throw Failure("can't write " + file);
    renderer.setSmooth(false);
}

void Play::must(bool holds, std::string_view what, Where where) {
    if (!holds) disappoint(engine::join("not true: ", what), where);
}

void Play::disappoint(std::string_view why, Where where) {
    if (!options.chinese) fail(why, where);
    engine::info("Not judged in Chinese: ", where.file_name(), ':', where.line(), ": ", why);
}

void Play::fail(std::string_view why, Where where) {
    constexpr std::size_t shownLines = 25;
    keepPicture("failed");
    std::string text = engine::join(where.file_name(), ':', where.line(), ": ", why, "\n  open:");
    if (const game::UIManager* windows = game::UIManager::TryGetInstance())
        for (const game::MyWindow* open : windows->OpenWindows()) text += " " + open->object().name();
    text += "\n  the end of the log:";
    const std::vector<std::string> lines = linesOf(log().text());
    for (std::size_t i = lines.size() - std::min(lines.size(), shownLines); i < lines.size(); ++i)
        text += "\n    " + lines[i];
    throw Failure(text);
}

}  // namespace sample
