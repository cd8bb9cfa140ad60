// Commands for developers, typed into the debug console:
//     static const ConsoleCommand give("Give", {"item", "count"}, [](int item, std::optional<int> count) { ... });
// Numbers and texts are converted; an optional parameter may be left out. A command that gives false has failed.
#pragma once
#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "wire/number.h"

namespace game {

class ConsoleCommand {
public:
    template <class Call> ConsoleCommand(std::string_view name, std::vector<std::string> parameterNames, Call call)
        : ConsoleCommand(name, std::move(parameterNames), std::function(std::move(call))) {}
    template <class Call> ConsoleCommand(std::string_view name, Call call)
        : ConsoleCommand(name, {}, std::move(call)) {}

    // What fits the input so far, sorted: the commands that begin like it, or all forms of the one that is complete.
    static std::vector<std::string> Options(std::string_view input);
    static void Run(std::string_view input);  // the first form that fits

private:
    struct Parameter {
        const char* type;
        std::string name;
        bool canEmpty;
        bool (*converts)(std::string_view word);
    };
    struct Form {
        std::string key;  // lower case
        std::vector<Parameter> parameters;
        std::function<bool(const std::vector<std::string_view>& words)> call;
        int matchCount(const std::vector<std::string_view>& words) const;  // -1: doesn't fit
        std::string option() const;
    };

    template <class T> struct Of {
        static constexpr const char* type = std::is_same_v<T, int>            ? "Int32"
                                            : std::is_same_v<T, std::int64_t> ? "Int64"
                                            : std::is_same_v<T, float>        ? "Single"
                                                                              : "String";
        static constexpr bool canEmpty = false;
        static std::optional<T> read(std::string_view word) {
            if constexpr (std::is_same_v<T, std::string>) {
                return std::string(word);
            } else {
                return wire::readNumber<T>(word);
            }
        }
    };
    template <class T> struct Of<std::optional<T>> : Of<T> { static constexpr bool canEmpty = true; };

    template <class Result, class... Args>
    ConsoleCommand(std::string_view name, std::vector<std::string> names, std::function<Result(Args...)> call) {
        names.resize(sizeof...(Args));
        std::size_t index = 0;
        std::vector<Parameter> parameters{
            Parameter{Of<std::remove_cvref_t<Args>>::type, names[index++], Of<std::remove_cvref_t<Args>>::canEmpty,
                      [](std::string_view word) { return Of<std::remove_cvref_t<Args>>::read(word).has_value(); }}...};
        add(name, std::move(parameters), [call = std::move(call)](const std::vector<std::string_view>& words) {
            return invoke(call, words, std::index_sequence_for<Args...>{});
        });
    }
    template <class T> static T argument(const std::vector<std::string_view>& words, std::size_t index) {
        if constexpr (Of<T>::canEmpty)
            return index < words.size() ? Of<T>::read(words[index]) : std::nullopt;
        else
            return *Of<T>::read(words[index]);
    }
    template <class Result, class... Args, std::size_t... Index>
    static bool invoke(const std::function<Result(Args...)>& call,
                       [[maybe_unused]] const std::vector<std::string_view>& words, std::index_sequence<Index...>) {
        if constexpr (std::is_void_v<Result>) {
            call(argument<std::remove_cvref_t<Args>>(words, Index + 1)...);
            return true;
        } else {
            return bool(call(argument<std::remove_cvref_t<Args>>(words, Index + 1)...));
        }
    }
    static void add(std::string_view name, std::vector<Parameter> parameters,
                    std::function<bool(const std::vector<std::string_view>&)> call);
    static std::vector<Form>& tab();
};

}  // namespace game
