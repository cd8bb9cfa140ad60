#include "sample/content.h"

#include "core/build_settings.h"
#include "engine/assets/files.h"
#include "engine/assets/package.h"
#include "engine/base/log.h"
#include "engine/ui/view.h"
#include "sample/folders.h"
#include "sample/server/local_server.h"
#include "sample/server/web.h"
#include "sample/standins/standins.h"

namespace sample {

static const std::string folder = contentFolder;

// Windows that have an authored layout: layouts/NAME.json. Behind the first two stands a scene that only the stand-ins
// have.
static std::optional<std::string> layout(std::string_view view) {
    auto text = engine::resources().bytes(engine::join("Layout/", view));
    constexpr std::string_view nodes = "\"nodes\": [";
    if (text && (view == "LaunchWindow" || view == "LoginWindowEx"))
        text->insert(text->find(nodes) + nodes.size(), R"({"name": "backdrop", "SignInScene": {}}, )");
    return text;
}

void useContent() {
    engine::setApplicationFolder(folder);
    engine::setStandIns(standIn);
    ui::setLayoutSource(layout);
}

void useServer(const LocalServer& server) {
    game::BuildSettings& build = game::buildSettings();
    build.gameServerWebPort = server.webPort();
    build.platformWeb = "http://127.0.0.1:" + std::to_string(server.webPort()) + "/";
    build.testWeb = build.boardWeb = build.platformWeb;
}

// The packages are those of the application. The server calls its tables newer, so that there is something to download.
static std::string serverTable() {
    std::string table = engine::readFile(folder + "ver.txt").value_or("");
    const std::string tables = "config/configpackage,";
    if (const std::size_t at = table.find(tables); at != table.npos) table[at + tables.size()] = '2';
    return table;
}

// Content 1: a fresh client has 0.
static const WebAnswer version("xq7/xq7_get_version.php", [](const WebRequest& request) {
    return engine::join("151001,127.0.0.1:", request.server.webPort(), ",0,", engine::md5(serverTable()));
});

static const WebAnswer packages("xq7/StreamingAssets/android/", [](const WebRequest& request) {
    const std::string package = request.path.substr(std::strlen("xq7/StreamingAssets/android/"));
    if (package.find("..") != package.npos) return std::optional<std::string>();
    return package == "ver.txt" ? serverTable() : engine::readFile(folder + package);
});

}  // namespace sample
