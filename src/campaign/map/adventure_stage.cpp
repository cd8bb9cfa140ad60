#include "campaign/map/adventure_stage.h"

#include "campaign/levels/adventure_helper.h"
#include "campaign/levels/adventure_loading_watcher.h"
#include "campaign/levels/adventure_manager.h"
#include "campaign/map/adventure_camera.h"
#include "campaign/map/adventure_map_window.h"
#include "content/audio_source_manager.h"
#include "core/game_setting.h"
#include "doors/campaign.h"
#include "player/team_manager.h"
#include "ui/notice/holds.h"
#include "ui/ui_manager.h"
#include "wire/number.h"

namespace game {

DEFINE_COMPONENT(AdventureStage)
DEFINE_COMPONENT(AdventureMapSystem)

static void enterCampaign(AdventureMode mode, int level = 0) {
    const auto param = std::make_shared<AdventureStageParam>();
    param->paramMode = mode;
    param->config = level;
    TeamManager::Instance->ChangeStage(StageType::AdventureStage, param);
}

void Door::OpenCampaign() { enterCampaign(AdventureHelper::Instance().mNowMode); }

void Door::OpenCampaignAt(int mode, int level) {
    AdventureHelper::Instance().mChapterInfoStar.reset();  // a link doesn't lead back to the stars
    enterCampaign(AdventureMode(mode), level);
}

void AdventureStage::EnterStartState() {
    LoadScene("sceneWorldMap", [this] { RunState(); });
}

void AdventureStage::OnInitScene(Completion completion) {
    untilShown_ = GameNotice::HoldNotices();  // the map comes later, and pop-ups belong above it
    PlayerStage::OnInitScene(std::move(completion));
    GameSetting::SetShadowDistanceRoam();
    AudioSourceManager::Instance->PlayBGM("bgm_adventure", true);
}

void AdventureStage::EnterRunstartState() {
    if (std::exchange(begun_, true)) return PlayerStage::EnterRunstartState();  // a lost connection is back
    mWaitLoading = AdventureManager::Instance->GetAdventureLoadingProcess();
    mWaitLoading->Begin([this] { ShowUI(); });
}

void AdventureStage::onUpdate() {
    PlayerStage::onUpdate();
    if (!mWaitLoading) return;
    mWaitLoading->Update();
    if (!mWaitLoading->IsFinish()) return;
    stopWaiting();
    stateMachine.Send(PlayerEventType::Runing);
}

void AdventureStage::OnResetScene() {
    stopWaiting();
    PlayerStage::OnResetScene();
}

void AdventureStage::stopWaiting() {
    untilShown_.end();
    if (std::exchange(mWaitLoading, {}) && AdventureManager::Instance)
        AdventureManager::Instance->ClearLoadingProcess();
}

void AdventureStage::ShowUI() {
    AdventureManager& campaign = *AdventureManager::Instance;
    const AdventureHelper& chosen = AdventureHelper::Instance();
    const auto* given = GetStageArgs<AdventureStageParam>();
    AdventureMapWindow::Param shown;
    if (given) shown = {given->paramMode, given->config};
    if (shown.level == 0 && chosen.mAdventure) shown.level = chosen.mAdventure->ConfigID();
    if (campaign.goldGroup) shown.level = 0;  // nothing may cover the point's effect
    UIManager::Instance()->OpenWindowByParam<AdventureMapWindow>(shown, true);

    const AdventurePtr level =
        campaign.LastAdventure ? campaign.LastAdventure : campaign.GetFarAdventure(chosen.mNowMode);
    AdventureCamera::ResetTargetPos(level ? level->ChapterID() : 1);
}

void AdventureMapSystem::onCreated() {
    Instance = this;
    for (const auto& point : mListPointTrans)
        if (const auto number = wire::readNumber<int>(point->name())) mListPointGroup.push_back({*number, point});
}

}  // namespace game
