#include "modes/mercenary/run/mercenary_stage.h"

#include <algorithm>

#include "content/audio_source_manager.h"
#include "core/game_time.h"
#include "doors/mercenary.h"
#include "engine/base/log.h"
#include "modes/mercenary/run/mercenary_manager.h"
#include "modes/mercenary/run/shop/mercenary_shop_window.h"
#include "modes/mercenary/run/team/endless_choices.h"
#include "modes/mercenary/run/team/mercenary_team_window.h"
#include "modes/mercenary/run/team/mercenary_window.h"
#include "net/network_manager.h"
#include "ui/ui_manager.h"

namespace game {

DEFINE_COMPONENT(MercenaryStage)

LoadingWatcher Door::GetMercenaryLoadingProcess() { return MercenaryManager::Instance->GetMercenaryLoadingProcess(); }

std::shared_ptr<MercenaryLoadingWatcher> MercenaryManager::GetMercenaryLoadingProcess() {
    if (!mLoadingProcess) mLoadingProcess = std::make_shared<MercenaryLoadingWatcher>();
    return mLoadingProcess;
}

void MercenaryManager::ClearLoadingProcess() {
    if (mLoadingProcess) std::exchange(mLoadingProcess, {})->Cancel();
}

// ---- the watcher

MercenaryLoadingWatcher::MercenaryLoadingWatcher() : mBeginTime(GameTime::Time()) {}

void MercenaryLoadingWatcher::Begin() {
    MercenaryManager& run = *MercenaryManager::Instance;
    mercenaryLoadEnd = false;
    shop_ = run.actionPartnerRefresh.add([this](bool, const std::vector<int>& slots) { OnPartnerRefresh(slots); });
    if (auto* shop = UIManager::Instance()->FindWindow<MercenaryShopWindow>()) shop->ResetLoadState();
    UIManager::Instance()->OpenWindowByParam<MercenaryWindow>({.CheckOpenShop = true});
    run.QueryShop();
}

void MercenaryLoadingWatcher::OnPartnerRefresh(const std::vector<int>& slots) {
    if (std::ranges::count(slots, 0))  // the player has been shopping in this round
        mercenaryLoadEnd = true;
    else
        opensShop_ = true;
}

void MercenaryLoadingWatcher::Update() {
    constexpr float patience = 20;
    if (IsFinish()) return;
    UIManager& windows = *UIManager::Instance();
    // The window stack has to remember the main window with its list of heroes, which comes a frame after it.
    if (windows.IsOpen<MercenaryTeamWindow>() && std::exchange(opensShop_, false)) {
        itemsWait_ = windows.IsOpen<MercenaryConfirmWIndow>();
        if (itemsWait_) windows.CloseWindow<MercenaryConfirmWIndow>();
        windows.OpenWindow<MercenaryShopWindow>(true);
    }
    const auto* shop = windows.FindWindow<MercenaryShopWindow>();
    mercenaryLoadEnd = shop && shop->LoadEnd();
    if (mercenaryLoadEnd && std::exchange(itemsWait_, false)) windows.OpenWindow<MercenaryConfirmWIndow>();
    if (mercenaryLoadEnd || GameTime::Time() - mBeginTime <= patience) return;
    Cancel();
    engine::error("MercenaryLoad Time out.");
}

void MercenaryLoadingWatcher::Cancel() {
    bCancel = true;
    shop_.end();
}

float MercenaryLoadingWatcher::GetProgress() const {
    if (IsFinish()) return 1;
    return UIManager::Instance()->IsOpen<MercenaryWindow>() ? 0.5f : 0;
}

// ---- the stage

void MercenaryStage::OnBuildScene(Completion completion) {
    PlayerStage::OnBuildScene(std::move(completion));
    AudioSourceManager::Instance->PlayBGM("bgm_mercenary");
}

void MercenaryStage::EnterRunstartState() {
    if (std::exchange(begun_, true)) return PlayerStage::EnterRunstartState();  // a lost connection is back
    mWaitLoading = MercenaryManager::Instance->GetMercenaryLoadingProcess();
    mWaitLoading->Begin();
}

void MercenaryStage::onUpdate() {
    PlayerStage::onUpdate();
    if (!mWaitLoading) return;
    if (!NetworkManager::Instance().Connected()) mWaitLoading->Cancel();  // only a running stage restores it
    mWaitLoading->Update();
    if (!mWaitLoading->IsFinish()) return;
    stopWaiting();
    MercenaryManager::Instance->ShowWaiting();
    stateMachine.Send(PlayerEventType::Runing);
}

void MercenaryStage::OnResetScene() {
    if (mWaitLoading || nextStage() != StageType::MercenaryStage) MercenaryManager::Instance->ClearLoadingProcess();
    mWaitLoading = nullptr;
    PlayerStage::OnResetScene();
}

void MercenaryStage::stopWaiting() {
    mWaitLoading = nullptr;
    MercenaryManager::Instance->ClearLoadingProcess();
}

}  // namespace game
