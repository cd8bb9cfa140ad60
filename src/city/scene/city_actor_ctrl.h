// All figures of the city. The scene tells it where they stand and walk; the stage calls Show and Revert.
#pragma once
#include "city/scene/city_dragons.h"
#include "city/scene/city_heroes.h"
#include "city/scene/city_npcs.h"
#include "city/scene/city_showcase.h"
#include "core/attribute_name.h"
#include "engine/base/signal.h"

namespace game {

class CityActorCtrl : public engine::Component {
public:
    DECLARE_COMPONENT(CityActorCtrl)
    static inline engine::Handle<CityActorCtrl> Instance;

    REF(engine::Object, startTrans)  // before the tavern's door
    REF(engine::Object, mTrDoor)
    REF_LIST(engine::Object, navmeshPosList)        // where heroes stroll to
    REF_LIST(engine::Object, mListNpcMovePosition)  // the walking one's round
    VALUE(std::vector<engine::Vec3>, mListNpcPosition, {})
    VALUE(std::vector<engine::Vec3>, mListNpcRotation, {})
    VALUE(engine::Vec3, TestPartnerPosition, engine::Vec3(3, 0, 2.5f))
    VALUE(engine::Vec3, TestPartnerRotation, engine::Vec3(0, -90, 0))

    TopPlayerFigure arena, peak;
    TestFigure herald;
    CityDragons dragons;
    CityHeroes heroes;
    StandingNpcs npcs;
    WalkingNpc walker;
    engine::Action<> actionBossUpdate;

    void Show();
    void Revert();

    void onCreated() override;
    void onUpdate() override;
    void onLateUpdate() override;

private:
    void ShowTopPlayers();
    void ShowBossActor();
    void ShowIdleNPC();
    void OnTeamPropertyChange(AttributeName attribute, int old, int now);
    void OnPress(const CityTouch& touch);
    void OnRelease(const CityTouch& touch);

    std::int64_t pressId = 0;  // of the top player or dragon on which the finger went down
    engine::Subscriptions whileShown_;
};

}  // namespace game
