// The fighters of both kingdoms by their fame, and the three formations of the chosen one.
#pragma once
#include "schema/kingdom_war.wire.h"
#include "social/ranks/views/rank_page.h"

namespace game {

class KingdomWarPlayerRankUI : public RankCell {
public:
    DECLARE_VIEW(KingdomWarPlayerRankUI)
    UI(Label, mLabKill)
    UI(Label, mLabSurvival)
    UI(Label, mLabKingdom)
    void OnShow(const RankRow& row) override;

protected:
    std::string Background(bool chosen, bool own) const override { return RankCell::Background(chosen && !own, own); }
};

class KingdomWarRankPage : public TeamRankPage {
public:
    DECLARE_VIEW(KingdomWarRankPage)
    UI_LIST(SimpleBtn, mPlayerBtns, {3})

    void OnInitPage() override;
    void OnRegisterEvent() override;
    void OnClosePage() override;

protected:
    ServerRankType Type() const override { return ServerRankType{-1}; }  // none of the ranking service's boards
    std::vector<RankRow> Rows() const override;
    void Query() override;
    int MyRank() const override { return 0; }
    void AskDetails(const RankRow& row) override;

private:
    void showTeam(std::size_t index);

    std::vector<NFMsg::KingdomWarPlayerRank> playerList;
    NFMsg::QueryKingdomWarPlayerRankAck pm;  // the chosen player
    Kept<std::size_t> playerTeam{this};      // and which of his formations is shown
};

}  // namespace game
