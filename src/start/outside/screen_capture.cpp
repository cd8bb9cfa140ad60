#include "start/outside/screen_capture.h"

#include <filesystem>

#include "account/account_manager.h"
#include "content/language_manager.h"
#include "content/object_pool.h"
#include "core/event_bus.h"
#include "core/generator_type.h"
#include "core/random_draws.h"
#include "engine/assets/files.h"
#include "engine/assets/settings.h"
#include "engine/base/log.h"
#include "engine/render/png.h"
#include "engine/render/renderer.h"
#include "model/player_store.h"
#include "ui/ui_manager.h"

namespace game {

DEFINE_VIEW(CaptureScreenUI)

namespace {

// The name says jpg, as everything that shares the picture expects; what stands in it is PNG.
std::string fileOf(int index) {
    return engine::persistentFolder() + "/screenshot" + (index == 0 ? "" : std::to_string(index)) + ".jpg";
}

std::string save(const engine::Texture& picture) {
    constexpr const char* key = "vortalCaptureIndex";
    const int index = engine::settings().getInt(key, 1);
    engine::settings().setInt(key, index + 1);
    const std::string file = fileOf(index);
    engine::writeFile(file, engine::encodePng(picture));
    std::error_code ignored;
    std::filesystem::remove(fileOf(index - 1), ignored);
    return file;
}

}  // namespace

void CaptureScreenUI::onCreated() { Sprite->setActive(false); }

engine::Routine CaptureScreen(std::string overlay, std::function<void(const std::string& path)> callback) {
    EventGenerator::FireEvent(GeneratorType::CaptureScreen, true);
    UIManager& windows = *UIManager::Instance();
    engine::Object* over = SceneObjectPool::Instance().GetObject(overlay);
    if (auto* view = over ? over->get<CaptureScreenUI>() : nullptr) {
        engine::ui::setParent(over, &windows.object());
        view->Panel->setDepth(windows.GetTheHighestDepth() + 100);
        view->textLabel->setText(playerStore().PlayerName());
        if (const ServerPtr& server = AccountManager::GetInst().GetLastServer())
            view->serverLabel->setText(LanguageManager::GetLanguage(350, server->ServerId, server->ServerName));
    }
    co_await engine::EndOfFrame{};
    const std::string file = save(engine::renderer().capture());
    if (over) PoolCtrl::Revert(over);
    EventGenerator::FireEvent(GeneratorType::CaptureScreen, false);
    if (callback) callback(file);
}

engine::Routine SaveScreenshot() {
    co_await engine::EndOfFrame{};
    const int number = GameUtils::Random(10'000'000, 90'000'000);
    engine::writeFile(engine::join(engine::persistentFolder(), "/Screenshot", number, ".png"),
                      engine::encodePng(engine::renderer().capture()));
}

}  // namespace game
