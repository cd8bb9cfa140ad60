#include "modes/legend/legend_records.h"

#include "content/cells.h"
#include "engine/base/log.h"
#include "schema/shares_util.h"

namespace game::Legend {
namespace {

using BattleLines = std::vector<NFMsg::MsgLegendHistoryLogData>;

// "piece|piece&piece|piece": the entries that have so many pieces. Empty pieces don't count.
std::vector<std::vector<std::string_view>> entriesOf(std::string_view text, std::size_t pieces) {
    std::vector<std::vector<std::string_view>> entries;
    if (text == "0") return entries;
    for (const std::string_view entry : split(text, '&')) {
        std::vector<std::string_view> its = split(entry, '|');
        std::erase(its, "");
        if (its.size() == pieces) entries.push_back(std::move(its));
    }
    return entries;
}

template <class Record> bool readLegendPiece(Record& record, std::string_view piece) {
    if (SharesUtil::Deserialize(record, piece)) return true;
    engine::error("the record of a Legend contest series is damaged");
    return false;
}

}  // namespace

std::vector<LegendHistoryLogData> GetDatas(const BattleLines& lines, bool isTeam1) {
    std::vector<LegendHistoryLogData> battles;
    for (const NFMsg::MsgLegendHistoryLogData& line : lines)
        battles.push_back({.myIndex = line.teamIndex,
                           .pIndex = line.teamIndex2,
                           .fightNum = int(battles.size()) + 1,
                           .isWin = (line.isP1Win == 1) == isTeam1,
                           .log = line.logID,
                           .vid = line.vidID});
    return battles;
}

std::vector<LegendHistoryLogData> BattlesOfResult(std::string_view vidID) {
    const auto entries = entriesOf(vidID, 1);
    BattleLines lines;
    if (entries.empty() || !readLegendPiece(lines, entries.back()[0])) return {};
    return GetDatas(lines, true);
}

std::vector<LegendSeries> MatchesOfReply(std::string_view reply) {
    std::vector<LegendSeries> matches;
    for (const auto& pieces : entriesOf(reply, 2)) {
        NFMsg::MsgLegendHistoryRecord record;
        BattleLines lines;
        if (readLegendPiece(record, pieces[0]) && readLegendPiece(lines, pieces[1]))
            matches.push_back({std::move(record), GetDatas(lines, true)});
    }
    return matches;
}

LegendBetState GetBetState(int state) {
    state %= 100;
    return state >= betOpen && state <= betOnSecond ? LegendBetState(state) : betNone;
}

std::pair<int, int> WinsOfScore(int score) {
    return score >= 0 && score < 100 ? std::pair(score / 10, score % 10) : std::pair(0, 0);
}

}  // namespace game::Legend
