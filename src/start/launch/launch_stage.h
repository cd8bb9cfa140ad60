// The way from the start, or from the game back to it, to the sign-in: consent, version check and download, texts,
// design tables.
#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "content/asset_loader.h"
#include "core/event_bus.h"
#include "start/stage/stage.h"

namespace game {

class LaunchStage : public Stage {
public:
    DECLARE_COMPONENT(LaunchStage)
    struct LaunchEventType {
        static constexpr int CheckVersion = 1006, LoadLanguage = 1007, LoadTableState = 1008, EnterGame = 1009;
    };

protected:
    void InitStateMachine() override;
    void EnterStartState() override;
    void OnDestroyStage(Completion completion) override;

private:
    void EnterProtocol();
    void EnterCheckVersion();
    void EnterLoadLanguageState();
    void EnterLoadTableState();
    void EnterEnterGameState();

    void OnCheckVersion();
    void OnVersion(VersionResult result, std::int64_t size, const std::vector<std::string>& packages);
    void download(std::int64_t size, std::vector<std::string> packages);
    void ask(int notice, std::function<void()> confirm, const std::string& parameter = {});
    void contentDamaged(const std::string& package);
    void tell(const std::string& why);

    engine::Subscription versionNotices_;
    EventListener mEventListener;
    int batch_ = 0;  // the download in progress
};

}  // namespace game
