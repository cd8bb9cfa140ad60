// The numbers and words that rise from a fighter.
#pragma once
#include <functional>
#include <string>

#include "battle/play/perform/fwd.h"
#include "core/timers.h"
#include "engine/base/handle.h"
#include "engine/base/math.h"

namespace engine {
class Object;
}

namespace game {

enum class HurtShowType {
    Normal = 0,
    Miss = 1,
    Critical = 2,
    Daduan = 3,   // interrupted
    Gebulin = 4,  // goblin
    Dalay = 5,    // delayed
    Mainyi = 6,   // immune
    Mofa = 7,     // magic
    Yichang = 8,  // status damage
    MoHun = 9,
    WuFaHuiFu = 10,  // can't be healed
    LianHun = 11,
    UseSkillFaild = 12,
    DaiDing = 13,
    ShangZhi = 14,  // the cap on hit points
    ReWrite = 15,
    XiShou = 16,  // absorbed
    NoXiShou = 17,
    Lead = 18,
    LunHui = 19,
    SwordMaster = 20,
    XianShou = 21,
    Float = 22,  // an ability's name
    HuDun = 23,  // shield
};

struct HurtData {
    int hurtValue = 0;           // lost; negative: healed
    std::string hurtValueStr{};  // shown with the number or in its place
    HurtShowType hurtShowType = HurtShowType::Normal;
    engine::Vec3 hurtDir{0};
};

// Keeps the texts of one fighter apart in time. Those that still wait end with the queue.
class HurtQueue {
public:
    using Show = std::function<void(BattleActor*, const HurtData&)>;
    explicit HurtQueue(Show show) : mCall(std::move(show)) {}
    void EnqueueShow(BattleActor* actor, const HurtData& hurt);

private:
    Show mCall;
    double mLastHurtTime = -1;  // game time at which the last text was or will be shown
    TimerCtrl timers_;
};

// The point that a text follows on its flight.
struct HurtTranData {
    static constexpr float FLY_TRANS_GRAVITY = 10;
    engine::Handle<engine::Object> tran;
    float lifeTime = 0;  // game seconds left
    engine::Vec3 v{0};

    void Update();  // once a frame
};

}  // namespace game
