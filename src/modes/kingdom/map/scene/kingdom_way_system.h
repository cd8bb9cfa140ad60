// The map's scene: its way points with their markers, which of them are in view, the bosses' models, and the agent.
#pragma once
#include <map>

#include "engine/base/signal.h"
#include "engine/scene/visuals.h"

namespace game {

class Actor;
class KingdomAgent;

struct KingdomWayPoint {
    std::string Name;
    int number = 0;  // the same
    engine::Handle<engine::Object> Point;
    engine::Handle<engine::MeshRenderer> marker{};
    bool inView = false;
};

class KingdomWaySystem : public engine::Component {
public:
    using Vec3 = engine::Vec3;
    DECLARE_COMPONENT(KingdomWaySystem)
    static inline engine::Handle<KingdomWaySystem> Inst;
    REF_LIST(engine::Object, mWayPoints)  // named by their numbers; the agent starts on the first
    REF(engine::Object, WayPointTemplate)
    REF(engine::MeshRenderer, normalPointTex)  // two hidden samples, whose materials the markers take
    REF(engine::MeshRenderer, activePointTex)
    VALUE(float, CheckViewableTime, 0.1f)

    // ---- points
    const KingdomWayPoint* FindWayPoint(std::string_view name) const;
    std::vector<const KingdomWayPoint*> GetViewablePoint() const;
    engine::Action<const KingdomWayPoint&, bool> actionPointView;  // true: it has come into view
    void SetWayPointColor(std::string_view name, bool active);
    void NormalShowWayPoint();

    // ---- bosses
    void CreateBoss(std::int64_t mob, int model, std::string_view point);
    void ClearBoss(std::int64_t mob);  // 0: all
    Vec3 GetBossTopPosition(std::int64_t mob) const;
    engine::Action<std::int64_t, const KingdomWayPoint&> actionClickBoss;

    // ---- the agent
    std::vector<Vec3> GetPathBetweenPoint(Vec3 from, Vec3 to) const;
    void AgentGoto(std::string_view point, std::function<void()> arrived);  // at once, if there is no such point
    void AgentReset(std::string_view point);                                // the camera hurries there
    void AgentResetNotFollow(std::string_view point);
    void AgentCameraReset(std::string_view point);  // the camera jumps there
    Vec3 GetAgentPosition() const;

    void onStarted() override;
    void onUpdate() override;
    void onDestroyed() override { ClearBoss(0); }

private:
    struct KingdomBoss {
        engine::Handle<Actor> mActor;
        const KingdomWayPoint* mPoint = nullptr;
    };
    void makeMarkers();
    void paint(const KingdomWayPoint& point, bool active) const;
    void checkView();
    void checkBossTap(engine::Vec2 pixel);

    std::vector<KingdomWayPoint> points_;  // filled once
    std::map<std::int64_t, KingdomBoss> mDicKingdomBoss;
    engine::Handle<KingdomAgent> currAgent;
    double mLastCheckTime = 0, wait_click_time = 0;
    engine::Subscription releases_;
};

}  // namespace game
