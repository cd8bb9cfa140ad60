#include "social/chat/announcements.h"

#include <algorithm>

#include "content/language_manager.h"
#include "content/loader_manager.h"
#include "core/logging.h"
#include "doors/kingdom.h"
#include "doors/kingdom_map.h"
#include "model/rows.h"
#include "player/team_manager.h"
#include "schema/chat.wire.h"
#include "schema/tables/team_dungeon_rows.wire.h"
#include "social/chat/chat_format.h"
#include "wire/number.h"

namespace game {
namespace {

using Parameters = std::vector<std::string>;
constexpr int firstKingdomText = 410463, firstTeamText = 410379, firstStrongholdText = 410577;

std::optional<int> numberAt(const Parameters& parameters, std::size_t index) {
    return index < parameters.size() ? wire::readNumber<int>(parameters[index]) : std::nullopt;
}

std::size_t colourTagLength(std::string_view text) {
    if (text.starts_with("[-]")) return 3;
    const bool opens = text.size() >= 8 && text[0] == '[' && text[7] == ']' &&
                       text.substr(1, 6).find_first_not_of("0123456789abcdefABCDEF") == text.npos;
    return opens ? 8 : 0;
}

std::optional<std::string> kingdomText(int code, Parameters parameters) {
    constexpr int firstPostName = 45042, mapOpened = 65275;
    switch (code) {
        case 2:
        case 4:
        case 5:
        case 9:
        case 10: return AnnouncedText(firstKingdomText + code, {});
        case 3:
        case 6: return AnnouncedText(firstKingdomText + code, parameters);
        case 7:
        case 8:
            if (const auto post = numberAt(parameters, 2)) {
                parameters[2] = LanguageManager::GetLanguage(firstPostName + *post);
                return AnnouncedText(firstKingdomText + code, parameters);
            }
            Debuger::Log(parameters.size() < 3 ? engine::join("Analyze is False,Count = ", parameters.size())
                                               : "Analyze is False,Value = " + parameters[2]);
            return std::nullopt;
        case 11: {
            if (parameters.empty()) return std::nullopt;
            const auto map = numberAt(parameters, 1);
            return AnnouncedText(mapOpened, {parameters[0], map ? Door::GetMapCopyName(*map) : ""});
        }
        default: return std::nullopt;
    }
}

std::string teamText(int code, Parameters parameters) {
    const auto dungeon = code >= 5 && code <= 7 ? numberAt(parameters, 1) : std::nullopt;
    if (const TeamCopyData* data = dungeon ? row<TeamCopyData>(*dungeon) : nullptr)
        parameters[1] = LanguageManager::GetLanguage(data->nameLid);
    return AnnouncedText(firstTeamText + code, parameters);
}

ChatPtr announcedLine(const NFMsg::WorldChatLoadMsgAck& ack, int code, const Parameters& parameters) {
    const auto channel = ChatType(ack.type);
    const auto line = [&](const std::string& text) {
        return std::make_shared<FriendChatInfo>(0, text, TeamManager::Instance->AreaID, 0, channel, ack.title);
    };
    if (channel == ChatType::teamcopy) return line(teamText(code, parameters));
    if (channel == ChatType::country) {
        const auto text = kingdomText(code, parameters);
        return text ? line(*text) : nullptr;
    }
    const ChatPtr made = line(parameters.empty() ? AnnouncedText(firstStrongholdText + code, {}) : "");
    made->strongholdLange = firstStrongholdText + code;
    made->strongholdParam = parameters;
    made->kingdom = ack.kingdom;
    return made;
}

}  // namespace

bool IsAnnouncement(const NFMsg::WorldChatLoadMsgAck& ack) {
    const auto channel = ChatType(ack.type);
    return ack.id == 0 &&
           (channel == ChatType::country || channel == ChatType::teamcopy || channel == ChatType::stronghold);
}

ChatLines ReadAnnouncements(const NFMsg::WorldChatLoadMsgAck& ack) {
    constexpr std::size_t most = 100;  // each is shown by itself
    ChatLines lines;
    for (const std::string& item : ChatFormat::Pieces(ack.msg, ';')) {
        if (lines.size() == most) break;
        const Parameters pieces = ChatFormat::Pieces(item, ',');
        const auto code = numberAt(pieces, 0);
        if (ChatPtr line = code ? announcedLine(ack, *code, {pieces.begin() + 1, pieces.end()}) : nullptr)
            lines.push_back(std::move(line));
    }
    return lines;
}

std::string StrongholdText(int text, std::vector<std::string> parameters) {
    constexpr int firstColourName = 410583, hours = 12;
    const int code = text - firstStrongholdText;
    // These name a kingdom, and right after it a place as on a clock's face.
    const std::size_t at = code == 1 || code == 2 ? 1 : code == 5 ? 0 : parameters.size();
    if (const auto kingdom = at < parameters.size() ? wire::readNumber<std::int64_t>(parameters[at]) : std::nullopt)
        parameters[at] = AnnouncedText(firstColourName + Door::GetKindomColorByID(*kingdom), {});
    if (const auto hour = numberAt(parameters, at + 1))
        parameters[at + 1] = std::to_string(*hour % hours ? *hour % hours : hours);
    return AnnouncedText(text, parameters);
}

std::string AnnouncedText(int text, const std::vector<std::string>& parameters) {
    const std::string coloured = LanguageManager::GetLanguage(text);
    std::string plain;
    for (std::string_view rest = coloured; !rest.empty();) {
        const std::size_t tag = colourTagLength(rest);
        if (!tag) plain += rest[0];
        rest.remove_prefix(std::max<std::size_t>(tag, 1));
    }
    return parameters.empty() ? plain : LanguageManager::Format(plain, parameters);
}

}  // namespace game
