/*
 * Turns a comma-separated record into a ServerInfo, or into nothing if a needed field is bad. A
 * server id carries two things: its thousands are the group, which picks the letter and the name
 * column, and the rest picks the table row. Create() uses both to fill in the short code and the
 * name once, so ShowName() only joins them.
 */
#include "account/server_info.h"

#include "account/reply.h"
#include "content/joined_words.h"
#include "content/language_manager.h"
#include "content/loader_manager.h"
#include "core/game_setting.h"
#include "core/logging.h"
#include "schema/tables/client_rows.wire.h"

namespace game {

namespace {
constexpr const char* serverPrefix[] = {"s", "w", "a", "m", "g", "?"};
const ServerNameData* rowOf(int serverId) {
    // Groups share their rows: 15 and 1015 both read row 15, and GetLanID() then picks the column.
    return LoaderManager::Instance->GetConfigData<ServerNameData>(serverId % 1000);
}
}  // namespace

std::string GameUtils::GetServerID(int serverId) {
    const int group = serverId / 1000;
    // Group 0 shows the row's index instead of the id: index 7 gives "s7", index 0 gives "st".
    // Without a row, id 5 falls through to "s5"; 2015 gives "a15".
    if (const ServerNameData* row = group == 0 ? rowOf(serverId) : nullptr)
        return row->ServerIndex ? serverPrefix[0] + std::to_string(row->ServerIndex) : "st";
    const bool known = group >= 0 && group < int(std::size(serverPrefix));
    return (known ? serverPrefix[group] : "") + std::to_string(serverId % 1000);
}

int GameUtils::GetLanID(const ServerNameData& row, int group) {
    switch (group) {
        case 0: return row.NameLid;
        case 1: return row.winNameLid;
        case 2: return row.androidNameLid;
        default: return row.mixNameLid;
    }
}

std::string ServerInfo::ShowName() const { return GameUtils::JoinWords("(" + ServerShowID + ")", ServerName); }

ServerPtr ServerInfo::Create(const std::string& record) {
    const Pieces fields(record, ',');
    const auto id = toNumber(fields[0]), port = toNumber(fields[3]), state = toNumber(fields[4]);
    // Six prefixes allow ids from 0 to 5999. The test runs on 64 bits, before the id is narrowed
    // to int.
    const bool known = id && *id >= 0 && *id < 1000 * std::int64_t(std::size(serverPrefix));
    if (!known || fields[2].empty() || !port || *port < 1 || *port > 65535 || !state) {
        Debuger::LogError("no server record: " + record);
        return nullptr;
    }
    auto server = std::make_shared<ServerInfo>();
    server->ServerId = int(*id);
    server->ServerName = fields[1];
    server->ServerAddr = fields[2];
    server->port = int(*port);
    server->state = ServerState(*state);
    server->StateStr = fields[5];
    // From here on fields may be missing: they read as empty, which gives false or 0.
    server->newServer = fields[6] == "1";
    server->area = int(fields.number(7));
    server->played = fields[8] == "1";
    server->recommend = fields[9] == "1";
    server->langauge = int(fields.number(10));
    server->ServerShowID = GameUtils::GetServerID(server->ServerId);
    const ServerNameData* row = rowOf(server->ServerId);
    // The table's name replaces the one from the record, which stays if there is no row.
    if (row && GameSetting::SERVER_PLATFORM != ServerPlatform::Editor)
        server->ServerName = LanguageManager::GetLanguage(GameUtils::GetLanID(*row, server->ServerId / 1000));
    return server;
}

}  // namespace game
