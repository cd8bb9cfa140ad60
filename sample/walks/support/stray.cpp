// A player who taps anything, and a server that says anything.
#include <random>

#include "engine/ui/finger.h"
#include "engine/ui/input.h"
#include "engine/ui/screen.h"
#include "net/msg_mgr.h"
#include "sample/walks/support/play_inside.h"

namespace sample {
namespace {

class Dice {
public:
    explicit Dice(unsigned seed) : numbers_(seed) {}
    std::size_t below(std::size_t count) { return numbers_() % count; }
    template <class List> auto oneOf(const List& list) { return list[below(std::size(list))]; }
    engine::Vec2 pixel() {
        const float x = float(below(std::size_t(ui::screen().width)));
        return {x, float(below(std::size_t(ui::screen().height)))};
    }

    // Mostly numbers that could mean something.
    std::int64_t number() {
        static constexpr std::int64_t edges[] = {-1, INT32_MAX, INT32_MIN, INT64_MAX, INT64_MIN, Play::player01};
        switch (below(8)) {
            case 0: return oneOf(edges);
            case 1: return 1001 + std::int64_t(below(16));  // the heroes' rows
            case 2: return std::int64_t(below(5000));
            default: return std::int64_t(below(6));
        }
    }
    // None of them names a host.
    std::string text() {
        static constexpr const char* texts[] = {"",           "/Ann", "{0}{9", "[ff0000]red[-][-][",
                                                ",1,2|3;4:5", "?-1",  "[名字]"};
        return oneOf(texts);
    }

    void fill(const wire::Type& type, void* record, int depth = 0) {
        for (const wire::Member& member : std::span(type.members, type.count)) {
            void* const at = static_cast<char*>(record) + member.offset;
            switch (member.kind) {
                case wire::Kind::Int: set<std::int32_t>(member, at, [this] { return number(); }); break;
                case wire::Kind::Long: set<std::int64_t>(member, at, [this] { return number(); }); break;
                case wire::Kind::Bool: set<bool>(member, at, [this] { return below(2); }); break;
                case wire::Kind::Float: set<float>(member, at, [this] { return number(); }); break;
                case wire::Kind::Text: set<std::string>(member, at, [this] { return text(); }); break;
                case wire::Kind::Record:
                    for (std::size_t n = depth > 2 ? 0 : member.list ? below(4) : below(4) > 0; n > 0; --n)
                        fill(*member.nested->type, member.nested->add(at), depth + 1);
            }
        }
    }

private:
    template <class T, class Make> void set(const wire::Member& member, void* at, Make make) {
        if (!member.list) *static_cast<T*>(at) = T(make());
        for (std::size_t n = member.list ? below(5) : 0; n > 0; --n)
            static_cast<std::vector<T>*>(at)->push_back(T(make()));
    }
    std::mt19937 numbers_;
};

std::vector<const wire::Type*> shuffledAnswers(Dice& dice) {
    std::vector<const wire::Type*> answers;
    for (const wire::File* file = wire::files(); file; file = file->next)
        for (const wire::Type* type : std::span(file->types, file->count))
            if (type->id && type->id[0] == 's') answers.push_back(type);
    std::ranges::sort(answers, {}, [](const wire::Type* type) { return std::string_view(type->id); });
    for (std::size_t i = answers.size(); i > 1; --i) std::swap(answers[i - 1], answers[dice.below(i)]);
    return answers;
}

void answerAtRandom(const wire::Type& type, Dice& dice) {
    const std::unique_ptr<void, void (*)(void*)> record(type.make(), type.destroy);
    dice.fill(type, record.get());
    game::MsgMgr::Instance().ProcessMsg(wire::Serialize(type, record.get()));
}

}  // namespace

void Play::stray(unsigned seed) {
    constexpr std::size_t taps = 150;
    Dice dice(seed);
    inside_->straying = true;
    const auto touch = [&] {
        Vec2 at = dice.pixel();
        const std::vector<engine::Object*> nodes = reachableNodes();
        if (!nodes.empty() && dice.below(8)) ui::reach(dice.oneOf(nodes), at);
        ui::touchDown(Inside::finger, at.x, at.y);
        frames();
        if (dice.below(6) == 0) {
            at = dice.pixel();
            ui::touchMove(Inside::finger, at.x, at.y);
            frames();
        }
        ui::touchUp(Inside::finger, at.x, at.y);
        frames(dice.below(8) ? 1 : 10);
    };
    release();
    // First taps alone, which get further: some answers end the session.
    for (std::size_t i = 0; i < taps && inside_->loop.Running(); ++i) touch();
    const std::vector<const wire::Type*> answers = shuffledAnswers(dice);
    for (std::size_t i = 0; i < answers.size() && inside_->loop.Running(); ++i) {
        answerAtRandom(*answers[i], dice);
        if (i % (answers.size() / taps + 1) == 0) touch();
    }
}

}  // namespace sample
