// What the web service knows of boards: other players' runs and teams, and the player's own fights.
#include <algorithm>

#include "account/web_loader.h"
#include "content/cells.h"
#include "core/logging.h"
#include "player/team_manager.h"
#include "schema/shares_util.h"
#include "social/ranks/rank_manager.h"
#include "wire/number.h"

namespace game {
namespace {

bool saysNothing(std::string_view reply) { return reply.empty() || reply == "0"; }

template <class Record> bool readPiece(Record& record, std::string_view piece) {
    if (SharesUtil::Deserialize(record, piece)) return true;
    Debuger::LogError("a ranking's web reply holds a damaged record");
    return false;
}

// One that stands between two marks.
template <class Record> bool readMarkedPiece(Record& record, std::string_view piece) {
    return piece.size() >= 2 && readPiece(record, piece.substr(1, piece.size() - 2));
}

WebLoader::Form rankForm(std::int64_t player, WebLoader::Form fields = {}) {
    fields.insert(fields.begin(), {"account", std::to_string(player)});
    fields.push_back({"area", std::to_string(TeamManager::Instance->AreaID)});
    return fields;
}

WebLoader::CallBack onRankReply(std::weak_ptr<void> signedIn, std::function<void(std::string_view)> use) {
    return [signedIn, use](WWWFormResult result, const engine::HttpRequest&, const std::string& text) {
        if (result == WWWFormResult::success && !signedIn.expired()) use(text);
    };
}

template <class Fight> void newestFirst(std::vector<Fight>& fights) {
    std::ranges::stable_sort(fights, std::greater(), [](const Fight& fight) { return fight.history.time; });
}

}  // namespace

void RankManager::QueryMercenaryRankPartner(std::int64_t player, int level, int endless) {
    const auto& known = boards_.mercenary.playerQueryInfo;
    if (const auto stored = known.find(player); stored != known.end())
        return actionQueryMercenaryRankPartner(player, stored->second);
    const char* path = "xq7/xq7_mercenary_rank_partner.php?";
    const auto form = rankForm(
        player, {{"level", endless == 1 ? "10" : std::to_string(level)}, {"isendless", std::to_string(endless)}});
    const auto then =
        onRankReply(signedIn_, [this, player](std::string_view reply) { UpdateMercenaryRankPartner(player, reply); });
    if (endless == 1)
        WebLoader::Instance->DownLoadCenter(path, 0, form, then);
    else
        WebLoader::Instance->DownLoad(path, 0, form, then);
}

void RankManager::UpdateMercenaryRankPartner(std::int64_t player, std::string_view reply) {
    NFMsg::MsgMercenaryHistory run;
    if (reply.size() <= 2 || !readMarkedPiece(run, reply)) return;
    boards_.mercenary.playerQueryInfo[player] = run;
    actionQueryMercenaryRankPartner(player, run);
}

void RankManager::QueryEternalRankPartner(std::int64_t player, int type) {
    const auto& known = boards_.eternal.playerQueryInfo;
    if (const auto stored = known.find(player); stored != known.end()) return tellEternalTeam(player, stored->second);
    WebLoader::Instance->DownLoad(
        "xq7/xq7_eternal_rank_partner.php?", 0, rankForm(player, {{"type", std::to_string(type)}}),
        onRankReply(signedIn_, [this](std::string_view reply) { UpdateEternalRankPartner(reply); }));
}

void RankManager::UpdateEternalRankPartner(std::string_view reply) {
    const auto parts = split(reply, '|');
    std::int64_t player = 0;
    FormationPartners team;
    if (parts.size() < 2 || !wire::readNumber(parts[0], player) || !readMarkedPiece(team, parts[1])) return;
    boards_.eternal.playerQueryInfo[player] = team;
    tellEternalTeam(player, team);
}

void RankManager::tellEternalTeam(std::int64_t player, const FormationPartners& team) {
    const NFMsg::MsgEternalRank* row = boards_.eternal.Find(player);
    actionQueryEternalRankPartner(player, row ? row->name : "", team);
}

void RankManager::QueryVortalHistory() {
    if (boards_.vortalHistory.HasRows()) actionQueryVortalWarHistory(boards_.vortalHistory);
    WebLoader::Instance->DownLoad(
        "xq7/xq7_vortal_history.php?", 0, rankForm(TeamManager::Instance->id),
        onRankReply(signedIn_, [this](std::string_view reply) { UpdateVortalWarHistory(reply); }));
}

void RankManager::UpdateVortalWarHistory(std::string_view reply) {
    if (!saysNothing(reply)) {
        std::map<std::string_view, std::string_view> entries;  // of two with one record the later counts
        for (const std::string_view entry : split(reply, '&'))
            if (const auto pieces = split(entry, '|'); pieces.size() >= 2) entries[pieces[0]] = pieces[1];
        auto& fights = boards_.vortalHistory.rankInfo;
        fights.clear();
        for (const auto& [record, teams] : entries)
            if (VortalHistoryData fight; readPiece(fight.history, record) && readPiece(fight.partners, teams))
                fights.push_back(std::move(fight));
        newestFirst(fights);
    }
    actionQueryVortalWarHistory(boards_.vortalHistory);
}

void RankManager::QueryLegendHistory() {
    if (boards_.legendHistory.HasRows()) actionQueryLegendWarHistory(boards_.legendHistory);
    Debuger::Log("sent query legend history");
    WebLoader::Instance->DownLoadPlatform(
        "xq7/xq7_legend_war_history.php?", 0, rankForm(TeamManager::Instance->id),
        onRankReply(signedIn_, [this](std::string_view reply) { UpdateLegendWarHistory(reply); }));
}

void RankManager::UpdateLegendWarHistory(std::string_view reply) {
    if (!saysNothing(reply)) {
        auto& fights = boards_.legendHistory.rankInfo;
        fights.clear();
        for (const std::string_view entry : split(reply, '&')) {
            const auto pieces = split(entry, '|');
            LegendHistoryData fight;
            if (pieces.size() == 3 && readPiece(fight.history, pieces[0]) && readPiece(fight.Logs, pieces[1]) &&
                readPiece(fight.partners, pieces[2]))
                fights.push_back(std::move(fight));
        }
        newestFirst(fights);
    }
    actionQueryLegendWarHistory(boards_.legendHistory);
}

}  // namespace game
