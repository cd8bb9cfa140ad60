#include "start/launch/launch_stage.h"

#include "account/notices/board_window.h"
#include "account/outside/share_service_manager.h"
#include "content/hero_lookups.h"
#include "content/loader_manager.h"
#include "content/ui_res_pool.h"
#include "core/generator_type.h"
#include "core/logging.h"
#include "core/outside_links.h"
#include "core/text_format.h"
#include "engine/base/log.h"
#include "engine/device/device_info.h"
#include "engine/scene/world.h"
#include "start/launch/confirm_protocol_window.h"
#include "start/launch/launch_window.h"
#include "start/main_game.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"

namespace game {

DEFINE_COMPONENT(LaunchStage)

void LaunchStage::InitStateMachine() {
    Stage::InitStateMachine();
    fsm::State& protocol = mainloop->Child("Protocol");
    fsm::State& checkVersion = mainloop->Child("checkVersion");
    fsm::State& loadLanguage = mainloop->Child("LoadLanguageState");
    fsm::State& loadTable = mainloop->Child("LoadTableState");
    fsm::State& enterGame = mainloop->Child("enterGame");
    protocol.onEnter = [this](const fsm::Event&) { EnterProtocol(); };
    checkVersion.onEnter = [this](const fsm::Event&) { EnterCheckVersion(); };
    loadLanguage.onEnter = [this](const fsm::Event&) { EnterLoadLanguageState(); };
    loadTable.onEnter = [this](const fsm::Event&) { EnterLoadTableState(); };
    enterGame.onEnter = [this](const fsm::Event&) { EnterEnterGameState(); };
    protocol.Add(checkVersion, LaunchEventType::CheckVersion);
    checkVersion.Add(loadLanguage, LaunchEventType::LoadLanguage);
    loadLanguage.Add(loadTable, LaunchEventType::LoadTableState);
    loadTable.Add(enterGame, LaunchEventType::EnterGame);
    for (fsm::State* later : {&loadLanguage, &loadTable}) later->Add(checkVersion, LaunchEventType::CheckVersion);

    versionNotices_ = AssetLoader::Instance->actionVersionNotice.add([this](const std::string& text) { tell(text); });
    mEventListener.RegisterEvent(GeneratorType::ConfirmProtocol, [this](bool accepted) {
        if (accepted)
            stateMachine.Send(LaunchEventType::CheckVersion);
        else
            engine::world().quit();
    });
}

void LaunchStage::EnterStartState() {
    const bool stayHere = lastStage == StageType::None || lastStage == StageType::LoginStage;
    if (stayHere)
        RunState();
    else  // the scene of before would run on over managers that are cleared
        LoadScene("Empty", [this] { RunState(); });
}

void LaunchStage::OnDestroyStage(Completion completion) {
    mEventListener.UnRegisterAll();
    Stage::OnDestroyStage(std::move(completion));
    // Not before the login window is drawn.
    TimerManager::StartFramer(2, TimeMode::Once, [] { UIManager::Instance()->DistoryWindow<LaunchWindow>(); });
}

void LaunchStage::EnterProtocol() {
    LoaderManager::Instance->LoadLoaclLanguage();
    UIManager::Instance()->OpenWindow<LaunchWindow>();
    if (GameSetting::KorvanePrivacyPolicy)
        stateMachine.Send(LaunchEventType::CheckVersion);
    else
        UIManager::Instance()->OpenWindow<ConfirmProtocolWindow>();
}

// ---- version check and download

void LaunchStage::EnterCheckVersion() {
    ShareServiceManager::Instance().Init();  // the player has consented
    OnCheckVersion();
}

void LaunchStage::OnCheckVersion() {
    AssetLoader::Instance->UpdateAssetSize(
        [this, self = engine::Handle<LaunchStage>(this)](VersionResult result, std::int64_t size, auto packages) {
            if (self) OnVersion(result, size, packages);
        });
}

void LaunchStage::ask(int notice, std::function<void()> confirm, const std::string& parameter) {
    Debuger::Log(engine::join("The launch waits for the player: notice ", notice));
    GameNotice::ShowConfrimWindow(
        notice,
        [self = engine::Handle<LaunchStage>(this), confirm = std::move(confirm)] {
            if (self) confirm();
        },
        [] { engine::world().quit(); }, {parameter});
}

// The service lets nobody in, and says why. Who has read that, and the notices behind it, tries again.
void LaunchStage::tell(const std::string& why) {
    const auto tryAgain = [self = engine::Handle<LaunchStage>(this)] {
        if (self) self->OnCheckVersion();
    };
    GameNotice::ShowStringConfirmWindow(GameNoticeType::comfirm, why, [tryAgain] {
        if (UIManager::Instance()->IsOpen<BoardWindow>())
            UIManager::Instance()->OpenWindowByParam<BoardWindow>({tryAgain});
        else
            tryAgain();
    });
}

void LaunchStage::OnVersion(VersionResult result, std::int64_t size, const std::vector<std::string>& packages) {
    switch (result) {
        case VersionResult::Error: return ask(900004, [this] { OnCheckVersion(); });
        case VersionResult::VersionError: return ask(900006, [this] { OnCheckVersion(); });
        case VersionResult::BinaryUpdate:
            return ask(900002, [this] {
                GameUtils::GoAppStoreUpdate();
                OnCheckVersion();  // for a player who comes back without the update
            });
        case VersionResult::ResUpdate:
            if (packages.empty()) break;
            return ask(
                engine::onLocalNetwork() ? 900001 : 900000, [=, this] { download(size, packages); },
                Utils::GetFileSizeShow(size));
        case VersionResult::NoUpdate: break;
    }
    GameSetting::SetSubVersion(AssetLoader::Instance->serverSubVersion);
    stateMachine.Send(LaunchEventType::LoadLanguage);
}

void LaunchStage::download(std::int64_t size, std::vector<std::string> packages) {
    const int batch = ++batch_;
    AssetLoader::Instance->UpdateVersion(
        std::move(packages),
        [size](float progress) {
            MainGame::Instance->actionLoadProgress(LoadProgressType::updateResProgress, progress, size);
        },
        [this, batch, self = engine::Handle<LaunchStage>(this)](AssetLoader::EResult result) {
            // Each package that fails says so; the player is asked once.
            if (!self || batch != batch_) return;
            ++batch_;
            const bool success = result == AssetLoader::EResult::Success;
            Debuger::Log(success ? "UpdateVersion = Success" : "UpdateVersion = Failed");
            if (!success) return ask(900004, [this] { OnCheckVersion(); });
            UIResPool::GetInst().ForgetAtlases();
            GameSetting::SetSubVersion(AssetLoader::Instance->serverSubVersion);
            stateMachine.Send(LaunchEventType::LoadLanguage);
        });
}

// ---- texts and tables

void LaunchStage::EnterLoadLanguageState() {
    if (!LoaderManager::Instance->StartLoadLanguage([this] { stateMachine.Send(LaunchEventType::LoadTableState); }))
        contentDamaged(LoaderManager::LanguagePackage());
}

void LaunchStage::EnterLoadTableState() {
    MainGame::Instance->actionLoadProgress(LoadProgressType::decompressionProgress, 0, 0);
    if (!LoaderManager::Instance->StartLoadConfig([this] { stateMachine.Send(LaunchEventType::EnterGame); }))
        contentDamaged(LoaderManager::ConfigPackage);
}

void LaunchStage::contentDamaged(const std::string& package) {
    Debuger::LogError("the package " + package + " is missing or damaged");
    ask(900008, [this, package] {
        AssetLoader::Instance->FetchAnew(package);
        LoaderManager::Instance->LoadLoaclLanguage();  // the others are loaded again
        stateMachine.Send(LaunchEventType::CheckVersion);
    });
}

void LaunchStage::EnterEnterGameState() {
    GameUtils::InitHeroLookups();
    ChangeStage(StageType::LoginStage, nullptr);
}

}  // namespace game
