// One game server, as the web service describes it.
#pragma once
#include <memory>
#include <string>

namespace game {

struct ServerNameData;

enum class ServerState { free = 1, busy = 2, close = 3 };

struct ServerInfo {
    int ServerId = 0;
    std::string ServerName, ServerAddr;
    int port = 0;
    ServerState state = ServerState::free;
    std::string StateStr;  // why it is closed
    bool newServer = false;
    int area = 0;
    bool played = false;  // the account has a player on it
    bool recommend = false;
    int langauge = 0;          // the language that it is meant for
    std::string ServerShowID;  // "s5"

    ServerState SState() const { return state; }
    std::string ShowName() const;

    // None, after a log line: the record isn't one of a server.
    static std::shared_ptr<const ServerInfo> Create(const std::string& record);
};
using ServerPtr = std::shared_ptr<const ServerInfo>;

namespace GameUtils {
// Short code of any server id: a letter for its thousands, and the number in them. Players show it with their names.
std::string GetServerID(int serverId);
int GetLanID(const ServerNameData& row, int group);  // the text id of a server's name
}  // namespace GameUtils

}  // namespace game
