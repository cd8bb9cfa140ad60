#include "start/console/console_commands.h"

#include <algorithm>

#include "engine/base/log.h"

namespace game {

namespace {

std::vector<std::string_view> wordsOf(std::string_view input) {
    std::vector<std::string_view> words;
    while (!input.empty()) {
        const std::size_t end = std::min(input.find(' '), input.size());
        if (end > 0) words.push_back(input.substr(0, end));
        input.remove_prefix(std::min(end + 1, input.size()));
    }
    return words;
}

std::string lower(std::string_view text) {
    std::string out(text);
    std::transform(out.begin(), out.end(), out.begin(), [](unsigned char c) { return char(std::tolower(c)); });
    return out;
}

#ifndef NDEBUG
bool say(const char* text) {
    engine::error(text);
    return true;
}
const ConsoleCommand test("Test", [] { return say("==Debug Test"); });
const ConsoleCommand test1("Test1", [] { return say("==Debug Test"); });
const ConsoleCommand test2("Test2", [] { return say("==Debug Test2"); });
const ConsoleCommand test3("Test3", [] { return say("==Debug Test3"); });
#endif

}  // namespace

std::vector<ConsoleCommand::Form>& ConsoleCommand::tab() {
    static std::vector<Form> all;
    return all;
}

void ConsoleCommand::add(std::string_view name, std::vector<Parameter> parameters,
                         std::function<bool(const std::vector<std::string_view>&)> call) {
    tab().push_back({lower(name), std::move(parameters), std::move(call)});
}

int ConsoleCommand::Form::matchCount(const std::vector<std::string_view>& words) const {
    if (words.size() > parameters.size() + 1) return -1;
    for (std::size_t i = 1; i < words.size(); ++i)
        if (!parameters[i - 1].converts(words[i])) return -1;
    return int(words.size()) - 1;
}

std::string ConsoleCommand::Form::option() const {
    std::string text = key + " ";
    for (const Parameter& one : parameters) text += engine::join("(", one.type, ")", one.name, " ");
    return text;
}

std::vector<std::string> ConsoleCommand::Options(std::string_view input) {
    const auto words = wordsOf(input);
    std::vector<std::string> options;
    if (words.empty()) return options;
    const std::string first = lower(words[0]);
    const bool complete = words.size() > 1 || input.back() == ' ';
    for (const Form& form : tab())
        if (complete ? form.key == first && form.matchCount(words) >= 0 : form.key.starts_with(first))
            options.push_back(form.option());
    std::sort(options.begin(), options.end());
    return options;
}

void ConsoleCommand::Run(std::string_view input) {
    const auto words = wordsOf(input);
    if (words.empty()) return;
    const std::string first = lower(words[0]);
    for (const Form& form : tab()) {
        const auto canStayEmpty = [](const Parameter& one) { return one.canEmpty; };
        if (form.key != first || form.matchCount(words) < 0) continue;
        if (!std::all_of(form.parameters.begin() + std::ptrdiff_t(words.size()) - 1, form.parameters.end(),
                         canStayEmpty))
            continue;
        bool success = false;
        try {
            success = form.call(words);
        } catch (const std::exception& failure) {
            engine::error(failure.what());
        }
        engine::info(success ? "success" : "error");
        return;
    }
}

}  // namespace game
