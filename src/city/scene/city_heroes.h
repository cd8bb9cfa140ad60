// The heroes who came from the tavern last. New ones step out of its door; then all stroll about.
#pragma once
#include <deque>

#include "city/scene/city_actor_info.h"
#include "model/fwd.h"
#include "ui/motion/curve.h"

namespace game {

class CityHeroes {
public:
    static constexpr std::size_t show_pubpartner_count = 5;
    struct Places {
        std::vector<engine::Vec3> walks;  // where they stroll to
        engine::Vec3 start{0};            // before the door
        engine::Handle<engine::Object> door;
    };
    struct Walker : CityActorInfo {
        float waitTime = 0, NeedWaitTime = 0;  // of its pause; 0: it has none
    };

    void ShowPartners(Places places);
    void Update();
    void Revert();
    const std::deque<Walker>& All() const { return actorList; }

private:
    void LoadPartners(const std::vector<PartnerPtr>& heroes);
    void AddNewPartner();
    Walker* Add(const PartnerInfo& hero, engine::Vec3 at);  // none: it has no model
    void SwingDoor(float from, float to, Curve::Done then = {});
    void Stroll(Walker& walker);

    Places places_;
    std::deque<Walker> actorList;
    std::deque<PartnerPtr> arriving_;
    int randomSeed = 0;
    TimerCtrl timers_;
    CurveCtrl curves_;
};

}  // namespace game
