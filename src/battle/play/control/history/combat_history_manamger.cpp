#include "battle/play/control/history/combat_history_manamger.h"

#include "account/web_loader.h"
#include "content/cells.h"
#include "engine/base/log.h"
#include "player/team_manager.h"
#include "schema/shares_util.h"
#include "wire/number.h"

namespace game {

namespace {

const GameDataEntry<CombatHistoryManamger> historyEntry{"CombatHistoryManamger"};

constexpr std::string_view noRecords = "0";
using RecordParts = std::vector<std::string_view>;

WebLoader::Form askingAs(const char* field, std::string value) {
    return {{"account", std::to_string(TeamManager::Instance->id)}, {field, std::move(value)}};
}
WebLoader::Form askingForOwnList() { return askingAs("area", std::to_string(TeamManager::Instance->AreaID)); }

// Not for a manager of a later sign-in.
WebLoader::CallBack replyTo(CombatHistoryManamger* manager, void (CombatHistoryManamger::*update)(std::string_view)) {
    return [self = engine::Handle(manager), update](WWWFormResult result, const engine::HttpRequest&,
                                                    const std::string& text) {
        if (self && result == WWWFormResult::success) (self.get()->*update)(text);
    };
}

template <class Record, class Read>
void readList(std::string_view reply, CombatHistoryManamger::Records<Record>& list, Read read) {
    list.clear();
    if (reply == noRecords) return;
    for (const std::string_view text : split(reply, '&')) {
        const auto record = std::make_shared<Record>();
        if (const RecordParts parts = split(text, '|'); !parts.empty() && read(parts, *record))
            list.push_back(record);
        else
            engine::error("can't read a record of a battle history");
    }
}

template <class Msg> bool readWithId(const RecordParts& parts, HistoryData<Msg>& record) {
    record.id = parts[0];
    return parts.size() >= 2 && SharesUtil::Deserialize(record.msg, parts[1]);
}

template <class Hero> void readDetails(std::string_view reply, const CombatHistoryManamger::Details<Hero>& tell) {
    if (reply == noRecords) return;
    const RecordParts parts = split(reply, '|');
    const bool settled = parts.size() >= 3 && parts[2] != noRecords;
    std::vector<Hero> heroes;
    NFMsg::KorSettlementAck settlement;
    if (parts.size() < 2 || !SharesUtil::Deserialize(heroes, parts[1]) ||
        (settled && !SharesUtil::Deserialize(settlement, parts[2])))
        return engine::error("can't read the details of a past fight");
    tell(std::string(parts[0]), heroes, settled ? &settlement : nullptr);
}

template <class Record>
std::shared_ptr<Record> recordById(const CombatHistoryManamger::Records<Record>& list, std::string_view id) {
    const auto found = std::ranges::find_if(list, [id](const auto& record) { return record->id == id; });
    return found == list.end() ? nullptr : *found;
}

}  // namespace

void CombatHistoryManamger::Clear() {
    mercenaryHistoryList.clear();
    arenaHistoryList.clear();
    competitionHistoryList.clear();
    mListFunGameHistory.clear();
}

// ---- Mercenary runs

void CombatHistoryManamger::QueryMercenaryHistory() {
    WebLoader::Instance->DownLoad("xq7/xq7_mercenary_history.php?", 0, askingForOwnList(),
                                  replyTo(this, &CombatHistoryManamger::UpdateMercenaryHistory));
}

void CombatHistoryManamger::UpdateMercenaryHistory(std::string_view reply) {
    mercenaryHistoryAsked.Now();
    const auto read = [](RecordParts parts, MercenaryHistoryData& record) {
        if (parts.size() < 2 || parts[1].size() < 2) return false;
        parts[1] = parts[1].substr(1, parts[1].size() - 2);  // it comes in quotes
        return readWithId(parts, record);
    };
    readList(reply, mercenaryHistoryList, read);
    actionMercenaryHistoryChange();
}

void CombatHistoryManamger::DeleteMercenaryHistory(const MercenaryHistoryData& record) {
    const std::string id = record.id;
    if (!std::erase_if(mercenaryHistoryList, [&id](const auto& one) { return one->id == id; })) return;
    WebLoader::Instance->DownLoad("xq7/xq7_mercenary_history_delete.php?", 0, askingAs("record", id),
                                  [](WWWFormResult, const engine::HttpRequest&, const std::string&) {});
    actionMercenaryHistoryChange();
}

// ---- The arena's ladder

void CombatHistoryManamger::QueryArenaHistory() {
    WebLoader::Instance->DownLoad("xq7/xq7_arena_history.php?", 0, askingForOwnList(),
                                  replyTo(this, &CombatHistoryManamger::UpdateArenaHistory));
}

void CombatHistoryManamger::UpdateArenaHistory(std::string_view reply) {
    arenaHistoryAsked.Now();
    const auto read = [](const RecordParts& parts, ArenaHistoryData& record) {
        const std::optional<int> flag = parts.size() >= 3 ? wire::readNumber<int>(parts[2]) : std::nullopt;
        if (!flag || !readWithId(parts, record)) return false;
        record.msg.flag = *flag;
        return true;
    };
    readList(reply, arenaHistoryList, read);
    actionArenaHistoryChange();
}

std::shared_ptr<ArenaHistoryData> CombatHistoryManamger::GetArenaHistory(std::string_view id) const {
    return recordById(arenaHistoryList, id);
}

void CombatHistoryManamger::QueryArenaHistoryPartners(const std::string& id) {
    WebLoader::Instance->DownLoad("xq7/xq7_arena_partner.php?", 0, askingAs("id", id),
                                  replyTo(this, &CombatHistoryManamger::UpdateHistoryPartners));
}

void CombatHistoryManamger::UpdateHistoryPartners(std::string_view reply) { readDetails(reply, actionQueryHistory); }

// ---- The competition

void CombatHistoryManamger::QueryCompetitionHistory() {
    WebLoader::Instance->DownLoadCenter("xq7/xq7_competition_history.php?", 0, askingForOwnList(),
                                        replyTo(this, &CombatHistoryManamger::UpdateCompetitionHistory));
}

void CombatHistoryManamger::UpdateCompetitionHistory(std::string_view reply) {
    competitionHistoryAsked.Now();
    readList(reply, competitionHistoryList, readWithId<NFMsg::MsgCompetitionHistory>);
    actionCompetitionHistoryChange();
}

std::shared_ptr<CompetitionHistoryData> CombatHistoryManamger::GetCompetitionHistory(std::string_view id) const {
    return recordById(competitionHistoryList, id);
}

void CombatHistoryManamger::QueryCompetitionHistoryPartners(const std::string& id) {
    WebLoader::Instance->DownLoadCenter("xq7/xq7_competition_partner.php?", 0, askingAs("id", id),
                                        replyTo(this, &CombatHistoryManamger::UpdateCompetitionPartners));
}

void CombatHistoryManamger::UpdateCompetitionPartners(std::string_view reply) {
    readDetails(reply, actionQueryCompetitionHistory);
}

// ---- FunGame

void CombatHistoryManamger::QUeryFunGameHistory() {
    WebLoader::Instance->DownLoadCenter("xq7/xq7_fun_game_history.php?", 0, askingForOwnList(),
                                        replyTo(this, &CombatHistoryManamger::UpdateFunGameHistory));
}

void CombatHistoryManamger::UpdateFunGameHistory(std::string_view reply) {
    const auto read = [](const RecordParts& parts, NFMsg::FunGameHistroyRecord& record) {
        return SharesUtil::Deserialize(record, parts[0]);
    };
    readList(reply, mListFunGameHistory, read);
    std::ranges::stable_sort(mListFunGameHistory, std::greater(), &NFMsg::FunGameHistroyRecord::time);
    actionQueryFunGameHistory();
}

}  // namespace game
