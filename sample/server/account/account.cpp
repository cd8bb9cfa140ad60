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

const WebAnswer consent("xq7/xq7_read_agreement.php", [](const WebRequest&) { return "Welcome|Terms|0|0"; });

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

const WebAnswer notices("xq7/xq7_news_notice.php", [](const WebRequest&) { return "news:Welcome,w1"; });
const WebAnswer notice("xq7/xq7_news_notice_once.php",
                       [](const WebRequest&) { return "A server of your own.{today}"; });

const WebAnswer servers("xq7/xq7_server_list.php",
                        [](const WebRequest& request) { return "0|" + serverRecord(request.server) + ";"; });

}  // namespace
}  // namespace sample
