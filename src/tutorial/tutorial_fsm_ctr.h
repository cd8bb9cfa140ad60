// Runs the state machine of one step, on an object that outlives scenes.
#pragma once
#include "engine/base/handle.h"
#include "engine/machine/machine.h"

namespace game {

struct TutorialData;

class TutorialFsmCtr {
public:
    explicit TutorialFsmCtr(const TutorialData& step) : mData(&step) {}
    const TutorialData& Data() const { return *mData; }

    void Begin();   // a template that can't be loaded leaves the machine empty
    void EndFsm();  // with the exits of its active state
    bool CheckBeginFsm(const engine::Object& machine) const { return mGuideFsm && &mGuideFsm->object() == &machine; }

private:
    const TutorialData* mData;
    engine::Handle<engine::ActionMachine> mGuideFsm;
};

}  // namespace game
