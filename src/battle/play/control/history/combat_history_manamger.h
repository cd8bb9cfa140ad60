// The records of past fights, which the web services keep for four modes.
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "core/asked.h"
#include "core/game_data.h"
#include "engine/base/handle.h"
#include "engine/base/signal.h"
#include "schema/arena.wire.h"
#include "schema/battle.wire.h"
#include "schema/fungame.wire.h"
#include "schema/mercenary.wire.h"

namespace game {

template <class Msg> struct HistoryData {
    std::string id;  // by which its web service knows it
    Msg msg;
};
using MercenaryHistoryData = HistoryData<NFMsg::MsgMercenaryHistory>;
using ArenaHistoryData = HistoryData<NFMsg::MsgArenaHistory>;
using CompetitionHistoryData = HistoryData<NFMsg::MsgCompetitionHistory>;

class CombatHistoryManamger : public IGameData, public engine::Tracked {
public:
    template <class Record> using Records = std::vector<std::shared_ptr<Record>>;

    static inline engine::Handle<CombatHistoryManamger> Instance;
    void Init() override { Instance = this; }
    void Clear() override;

    // A page asks again unless it has records that are fresh.
    void QueryMercenaryHistory();
    void DeleteMercenaryHistory(const MercenaryHistoryData& record);
    const Records<MercenaryHistoryData>& GetMercenaryHistoryList() const { return mercenaryHistoryList; }
    Asked mercenaryHistoryAsked;
    engine::Action<> actionMercenaryHistoryChange;

    void QueryArenaHistory();
    const Records<ArenaHistoryData>& GetArenaHistoryList() const { return arenaHistoryList; }
    std::shared_ptr<ArenaHistoryData> GetArenaHistory(std::string_view id) const;
    Asked arenaHistoryAsked;
    engine::Action<> actionArenaHistoryChange;

    void QueryCompetitionHistory();
    const Records<CompetitionHistoryData>& GetCompetitionHistoryList() const { return competitionHistoryList; }
    std::shared_ptr<CompetitionHistoryData> GetCompetitionHistory(std::string_view id) const;
    Asked competitionHistoryAsked;
    engine::Action<> actionCompetitionHistoryChange;

    void QUeryFunGameHistory();
    const Records<NFMsg::FunGameHistroyRecord>& GetFunGameHistoryList() const {
        return mListFunGameHistory;
    }  // newest first
    engine::Action<> actionQueryFunGameHistory;

    // The other side's heroes in one fight, and its statistics if there are any.
    template <class Hero> using Details =
        engine::Action<const std::string& /*record*/, const std::vector<Hero>&, const NFMsg::KorSettlementAck*>;
    void QueryArenaHistoryPartners(const std::string& id);
    Details<NFMsg::MsgHistoryPartner> actionQueryHistory;
    void QueryCompetitionHistoryPartners(const std::string& id);
    Details<NFMsg::MsgFormationPartner> actionQueryCompetitionHistory;

    // The replies. A record that can't be read is logged and left out.
    void UpdateMercenaryHistory(std::string_view reply);
    void UpdateArenaHistory(std::string_view reply);
    void UpdateCompetitionHistory(std::string_view reply);
    void UpdateFunGameHistory(std::string_view reply);
    void UpdateHistoryPartners(std::string_view reply);
    void UpdateCompetitionPartners(std::string_view reply);

private:
    Records<MercenaryHistoryData> mercenaryHistoryList;
    Records<ArenaHistoryData> arenaHistoryList;
    Records<CompetitionHistoryData> competitionHistoryList;
    Records<NFMsg::FunGameHistroyRecord> mListFunGameHistory;
};

}  // namespace game
