/*
 * Runs the tavern scene for its heirs: loads it, starts the music, makes one PubActor per slot and
 * feeds them to the shared loading watcher on each update until that has finished.
 */
#include "kit/tavern/pub_scene_stage.h"

#include "content/audio_source_manager.h"

namespace game {

LoadingWatcher PubSceneStage::GetPubLoadingProcess(StageType stage) {
    // While a watcher is pending, every caller gets that same one, whatever stage is passed.
    if (!mProcess) mProcess = std::make_shared<PubLoadingWatcher>(stage);
    return mProcess;
}

void PubSceneStage::EnterStartState() {
    LoadScene("pub", [this] { RunState(); });
}

void PubSceneStage::OnInitScene(Completion completion) {
    AudioSourceManager::Instance->PlayBGM("bgm_pub", true);
    PlayerStage::OnInitScene(std::move(completion));
}

void PubSceneStage::OnRunStart() {
    const int slots = PubActorCtrl::Instance ? PubActorCtrl::Instance->Count() : 0;
    for (int pos = 0; pos < slots; ++pos) mListActor.emplace_back(pos);
    PlayerStage::OnRunStart();
}

void PubSceneStage::OnRunUpdate() {
    if (!mProcess) return;
    mProcess->Update(mListActor);
    if (mProcess->IsFinish()) mProcess.reset();
}

void PubSceneStage::OnResetScene() {
    shop_.clear();
    for (PubActor& actor : mListActor) actor.Revert();
    // The slots have just been reverted and so are settled: this last Update finishes the watcher
    // for whoever still holds it.
    if (mProcess) std::exchange(mProcess, {})->Update(mListActor);  // nobody waits for this visit any longer
    PlayerStage::OnResetScene();
}

}  // namespace game
