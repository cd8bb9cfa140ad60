/*
 * Compares the server's day number at each update with the one noted after the first connection,
 * and fires an event when it has risen.
 */
#include "core/new_day.h"

#include "core/game_data.h"
#include "core/game_time.h"
#include "core/generator_type.h"

namespace game {
namespace {

class DayWatch final : public IGameData {
public:
    void Init() override {
        events_.RegisterEvent(GeneratorType::FirstConnectEnd, [this] { today_ = day(); });
    }
    void Clear() override { events_.UnRegisterAll(); }
    void OnUpdate() override {
        // A clock set back fires nothing, and a jump over several days fires once.
        if (today_ == 0 || day() <= today_) return;
        today_ = day();
        EventGenerator::FireEvent(newServerDay);
    }

private:
    static std::int64_t day() { return GameTime::CurrentTime() / GameTime::daySecond; }
    EventListener events_;
    std::int64_t today_ = 0;  // since 1970; 0: the server has yet to tell the time
};

const GameDataEntry<DayWatch> entry{"DayWatch"};

}  // namespace
}  // namespace game
