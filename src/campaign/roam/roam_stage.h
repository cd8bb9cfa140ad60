// The roaming map's scene, and the places on it.
#pragma once
#include "start/stage/player_stage.h"

namespace game {

struct MapData;

class RoamStage : public PlayerStage {
public:
    DECLARE_COMPONENT(RoamStage)

protected:
    void EnterStartState() override;
    void OnInitScene(Completion completion) override;
    void OnRunStart() override;
};

// One place; its marker stands over this object.
class RoamMapPointGroup : public engine::Component {
public:
    DECLARE_COMPONENT(RoamMapPointGroup)
    VALUE(int, index, 0)   // how far along the road it lies; several may share one
    VALUE(int, config, 0)  // its event point; 0: none

    const MapData* Data() const;  // may be none
    bool Finish() const;
};

class NewRoamMapPointSystem : public engine::Component {
public:
    DECLARE_COMPONENT(NewRoamMapPointSystem)
    static inline engine::Handle<NewRoamMapPointSystem> Instance;

    REF_LIST(RoamMapPointGroup, mListPointGroup)  // in the scene it begins with a placeholder
    const std::vector<engine::Handle<RoamMapPointGroup>>& GetPointList() const { return mListPointGroup; }
    static void ResetCamera();  // over the furthest group reached

    void onCreated() override;
};

}  // namespace game
