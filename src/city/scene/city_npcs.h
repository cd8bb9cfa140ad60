// The townsfolk: up to six who stand, each with a gift, and one who does his round.
#pragma once
#include "city/scene/city_actor_info.h"

namespace game {

struct NPCData;

class StandingNpcs {
public:
    struct Npc : CityActorInfo {
        const NPCData* NpcData = nullptr;
        int DialogCount = 0;  // lines said so far
    };

    void ShowIdleNPC(const std::vector<CityActorInfo::Spot>& spots);  // by id, from 1
    void OnRelease(const CityTouch& touch);
    void Revert();
    const std::vector<Npc>& All() const { return mNpcList; }

private:
    std::vector<Npc> mNpcList;
};

class WalkingNpc {
public:
    void Show(std::vector<CityActorInfo::Spot> round);
    void Update();
    void OnRelease(const CityTouch& touch);
    bool WalkOn();  // at once; false: he doesn't stand
    void Revert() { mMoveNpc.Revert(); }
    const CityActorInfo& Figure() const { return mMoveNpc; }

private:
    void ShowMoveNPC(std::size_t start);
    void Halt(bool speak);

    std::vector<CityActorInfo::Spot> round_;
    CityActorInfo mMoveNpc;
    std::size_t now_pos = 0;  // the point he heads for
    bool walks_ = false;
    bool move_error = false;  // he was off the navigation mesh
    float NeedWaitTime = 0;   // seconds of this walk or rest
    int DialogCount = 0;
};

}  // namespace game
