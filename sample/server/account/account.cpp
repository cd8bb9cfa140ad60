// The web services on the way from the consent into the game.
#include "sample/server/local_server.h"
#include "sample/server/web.h"

namespace sample {
namespace {

struct Account {
    std::int64_t id;
    std::string password;
};
struct Accounts {
    std::map<std::string, Account> byName{{"player01", {10001, "localtest1"}}};
};

std::string serverRecord(const LocalServer& server) {
    return "1,Local,127.0.0.1," + std::to_string(server.gamePort()) + ",1,ok,0,1,1,1,3";
}

const char* inLanguageOf(const WebRequest& request, const char* english, const char* chinese) {
    return request["language"] == "1" ? chinese : english;
}

const WebAnswer consent("xq7/xq7_read_agreement.php", [](const WebRequest& request) {
    return inLanguageOf(request,
                        "Welcome!|You are about to play on a server that runs on this machine. Your account and all "
                        "that you do stay here.|0|0",
                        "欢迎！|你即将在本机运行的服务器上游戏。你的账号和全部游戏记录只保存在本机。|0|0");
});

const WebAnswer registration("xq7/xq7_register.php", [](const WebRequest& request) -> std::string {
    auto& accounts = request.server.common.of<Accounts>().byName;
    const std::int64_t id = 10001 + std::int64_t(accounts.size());
    const bool isNew = accounts.try_emplace(request["account"], id, request["password"]).second;
    return isNew ? std::to_string(id) + "," + request["account"] + ",1,0" : "0";
});

const WebAnswer signIn("xq7/xq7_login.php", [](const WebRequest& request) -> std::string {
    const auto& accounts = request.server.common.of<Accounts>().byName;
    const auto account = accounts.find(request["account"]);
    if (account == accounts.end() || account->second.password != request["password"]) return "0";
    return std::to_string(account->second.id) + "|" + serverRecord(request.server) + "|0|0|1|0";
});

const WebAnswer notices("xq7/xq7_news_notice.php", [](const WebRequest& request) {
    return inLanguageOf(request, "news:Welcome,w1", "news:欢迎,w1");
});
const WebAnswer notice("xq7/xq7_news_notice_once.php", [](const WebRequest& request) {
    return inLanguageOf(request,
                        "The gates of Brightwater are open. Follow the road, win your first fight, and see who joins "
                        "you.{The City Council}",
                        "明水城的大门已经打开。沿着大路前进，赢下第一场战斗，看看谁会加入你吧。{市议会}");
});

const WebAnswer servers("xq7/xq7_server_list.php",
                        [](const WebRequest& request) { return "0|" + serverRecord(request.server) + ";"; });

}  // namespace
}  // namespace sample
