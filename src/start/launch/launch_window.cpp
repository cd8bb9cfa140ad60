#include "start/launch/launch_window.h"

#include "account/notices/board_window.h"
#include "account/outside/messa_manager.h"
#include "content/asset_loader.h"
#include "content/language_manager.h"
#include "core/game_setting.h"
#include "core/scene_helpers.h"
#include "core/text_format.h"
#include "ui/help/buy_report_window.h"
#include "ui/ui_manager.h"

namespace game {

DEFINE_VIEW(LaunchWindow)

using LanguageManager::GetLanguage;

void LaunchWindow::OnOpenWindow() {
    mLab1->setText(GetLanguage(1000015));
    mLab2->setText(GetLanguage(1000016));
    mLabVersion->setText(engine::join(GameSetting::GameVersionStr(), ".", GameSetting::littleClientVersion));
    mLabTips->setText(GetLanguage(1000000));
    for (Node* hidden : {mTrProcess.get(), mTrBtn1.get(), mTrBtn2.get()}) Utils::SetActive(hidden, false);
}

void LaunchWindow::OnRegisterEvent() {
    whileOpen += MainGame::Instance->actionLoadProgress.add(
        [this](LoadProgressType type, float progress, std::int64_t size) { OnLoadProgress(type, progress, size); });
    whileOpen += AssetLoader::Instance->actionGetVersion.add([this](bool success) { OnGetVersion(success); });
    whileOpen += MessaManager::Instance().actionQueryBoard.add([this] {
        if (std::exchange(awaitsNews_, false)) UIManager::Instance()->OpenWindow<BoardWindow>();
    });
}

void LaunchWindow::OnGetVersion(bool success) {
    // The notices may say why it failed. Without an answer from them either, there is nothing to show.
    awaitsNews_ = !success;
    Utils::SetActive(mTrBtn1, !success);
    if (success)
        UIManager::Instance()->CloseWindow<BoardWindow>();
    else
        MessaManager::Instance().QueryBoard();
}

void LaunchWindow::OnLoadProgress(LoadProgressType type, float progress, std::int64_t size) {
    Utils::SetActive(mTrProcess, true);
    mSliProcess->setValue(progress);
    std::string tips;
    if (type == LoadProgressType::decompressionProgress) {
        tips = GetLanguage(1000005);
    } else if (type == LoadProgressType::updateResProgress) {
        const auto loaded = std::int64_t(float(size) * progress);
        tips =
            engine::join(GetLanguage(1000000), ": ", Utils::GetFileSizeShow(loaded), "/", Utils::GetFileSizeShow(size));
    }
    mLabTips->setText(tips);
}

void LaunchWindow::OnClickBtn1() { UIManager::Instance()->OpenWindow<BoardWindow>(); }
void LaunchWindow::OnClickBtn2() { UIManager::Instance()->OpenWindow<BuyReportWindow>(); }

}  // namespace game
