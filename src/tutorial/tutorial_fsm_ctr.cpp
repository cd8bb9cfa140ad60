/*
 * Starts and ends the state machine of a tutorial step, built from the template asset that fsmName
 * names.
 */
#include "tutorial/tutorial_fsm_ctr.h"

#include "content/bundle_load_helper.h"
#include "engine/base/log.h"
#include "schema/tables/tutorial_rows.wire.h"

namespace game {

static std::shared_ptr<const engine::MachineTemplate> LoadTempleate(const std::string& name) {
    std::string package = "TutorialFsm/" + name;
    // The package is sought in lower case, the asset by its unchanged name: "Step1" lies in
    // "tutorialfsm/step1". The cast is needed because tolower is undefined for negative chars.
    for (char& letter : package) letter = char(std::tolower(static_cast<unsigned char>(letter)));
    if (const auto text = BundleLoadHelper::GetInst().ReadAsset(package, name)) return engine::readMachine(*text, name);
    engine::error("not find tutorial template:", name);
    return nullptr;
}

void TutorialFsmCtr::Begin() {
    // A running machine isn't started twice, and a row with lastId above 0 gets none.
    if (mGuideFsm || mData->lastId > 0) return;
    engine::Object& holder = engine::create(mData->fsmName + " GuideFSM");
    engine::surviveSceneChange(holder);
    mGuideFsm = &holder.add<engine::ActionMachine>();
    mGuideFsm->setTemplate(LoadTempleate(mData->fsmName));
}

void TutorialFsmCtr::EndFsm() {
    // The handle is emptied before the exits run, so an exit that comes back here or asks
    // CheckBeginFsm finds no machine.
    engine::ActionMachine* machine = std::exchange(mGuideFsm, {}).get();
    if (!machine) return;
    machine->leave();
    engine::destroy(&machine->object());
}

}  // namespace game
