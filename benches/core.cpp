// What the client's own services cost in every frame.
#include "benches/measure.h"
#include "core/event_bus.h"
#include "core/generator_type.h"
#include "core/timers.h"
#include "engine/base/clock.h"
#include "net/network_manager.h"

using namespace game;

int main() {
    TimerCtrl timers;
    int fired = 0;
    for (int i = 0; i < 500; ++i) {
        // The delays run from 0.5 to 5.49 seconds, and the framers from 20 to 519 frames, so they
        // do not all fire in the same frame.
        timers.StartTimer(0.5f + float(i) * 0.01f, TimeMode::Loop, [&] { ++fired; });
        timers.StartFramer(20 + i, TimeMode::Loop, [&] { ++fired; });
    }
    std::vector<EventListener> owners(300);
    for (EventListener& owner : owners) owner.RegisterEvent(GeneratorType::BattleEnd, [&] { ++fired; });

    report("frame_1000_timers_300_listeners",
           medianMs(2001,
                    [] {
                        engine::clock().nextFrame();
                        NetworkManager::Instance().Update();
                        TimerManager::Tick();
                        EventGenerator::FireEvent(GeneratorType::BattleEnd);
                    }),
           "ms");
    // Reading the count here keeps the callbacks' work observable, and the run fails if not one of
    // them was called.
    return fired > 0 ? 0 : 1;
}
