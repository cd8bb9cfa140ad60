#include "modes/tavern/pub_stage.h"

#include "content/audio_source_manager.h"
#include "doors/tavern.h"
#include "modes/tavern/pub_shop_window.h"
#include "player/team_manager.h"
#include "shops/shop_manager.h"
#include "ui/ui_manager.h"

namespace game {

DEFINE_COMPONENT(PubStage)

void Door::OpenPub() { TeamManager::Instance->ChangeStage(StageType::PubStage); }
LoadingWatcher Door::GetPubLoadingProcess() { return PubStage::GetPubLoadingProcess(); }

LoadingWatcher PubStage::GetPubLoadingProcess() {
    if (!mProcess) mProcess = std::make_shared<PubLoadingWatcher>(StageType::PubStage);
    return mProcess;
}

void PubStage::EnterStartState() {
    LoadScene("pub", [this] { RunState(); });
}

void PubStage::OnInitScene(Completion completion) {
    ShopManager& shops = *ShopManager::Instance;
    shop_ += shops.actionPubShopBuy.add([this](int pos, bool success) { OnPubShopBuy(pos, success); });
    shop_ += shops.actionPubShopQuery.add([this](const std::vector<int>& posList, int) { OnPubShopQuery(posList); });
    AudioSourceManager::Instance->PlayBGM("bgm_pub", true);
    PlayerStage::OnInitScene(std::move(completion));
}

void PubStage::OnRunStart() {
    UIManager::Instance()->OpenWindow<PubShopWindow>();
    const int slots = PubActorCtrl::Instance ? PubActorCtrl::Instance->Count() : 0;
    for (int pos = 0; pos < slots; ++pos) mListActor.emplace_back(pos);
    PlayerStage::OnRunStart();
}

void PubStage::OnRunUpdate() {
    if (!mProcess) return;
    mProcess->Update(mListActor);
    if (mProcess->IsFinish()) mProcess.reset();
}

void PubStage::OnResetScene() {
    shop_.clear();
    for (PubActor& actor : mListActor) actor.Revert();
    if (mProcess) std::exchange(mProcess, {})->Update(mListActor);  // nobody waits for this visit any longer
    PlayerStage::OnResetScene();
}

void PubStage::OnPubShopQuery(const std::vector<int>& posList) {
    for (std::size_t pos = 0; pos < mListActor.size(); ++pos) {
        PubActor& actor = mListActor[pos];
        if (posList.empty() && actor.IsSettled()) continue;  // an empty answer only ends the loading
        if (pos < posList.size() && posList[pos] != 0)
            actor.CreatePartner(posList[pos]);
        else
            actor.Revert();
    }
}

void PubStage::OnPubShopBuy(int pos, bool success) {
    if (success && pos >= 0 && pos < int(mListActor.size())) mListActor[std::size_t(pos)].Revert();
}

}  // namespace game
