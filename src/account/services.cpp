/*
 * Connects the lower modules to the web services. StartServices() adds the components and then
 * fills the function hooks of AssetLoader and ProblemReport, so that those modules needn't know
 * WebLoader or AccountManager. The hooks go through WebLoader::Instance, which is set when that
 * component is created.
 */
#include "account/services.h"

#include "account/account_manager.h"
#include "account/outside/event_handle.h"
#include "account/web_loader.h"
#include "content/asset_loader.h"
#include "ui/help/problem_report.h"

namespace game {

static void askVersion(std::vector<engine::HttpField> form, AssetLoader::VersionReply reply) {
    WebLoader::Instance->DownLoadPlatform(
        "xq7/xq7_get_version.php?", 0, std::move(form),
        [reply = std::move(reply)](WWWFormResult result, const engine::HttpRequest&, const std::string& text) {
            // A failed request becomes nullopt, which keeps it apart from an empty version text.
            reply(result == WWWFormResult::success ? std::optional(text) : std::nullopt);
        });
}

static void postReport(const std::string& path, const ProblemReport::Form& form, std::function<void()> onSuccess) {
    WebLoader::Form fields;
    for (const auto& [name, value] : form) fields.push_back({name, value});
    WebLoader::Instance->DownLoadPlatform(
        path, 0, std::move(fields),
        [onSuccess = std::move(onSuccess)](WWWFormResult result, const engine::HttpRequest&, const std::string&) {
            // A failure isn't reported back: onSuccess just doesn't run.
            if (result == WWWFormResult::success) onSuccess();
        });
}

void StartServices(engine::Object& application) {
    application.add<WebLoader>();
    application.add<EventHandle>();
    AssetLoader::askVersion = askVersion;
    ProblemReport::post = postReport;
    // Asked at the time of the report, so it names the server that is the last one then.
    ProblemReport::lastServer = [] {
        const ServerPtr& server = AccountManager::GetInst().GetLastServer();
        return server ? ProblemReport::Server{server->ServerId, server->ShowName()} : ProblemReport::Server();
    };
}

}  // namespace game
