// The ranking of the Vortal war; beside it the chosen player's teams and the heroes that he has entered.
#pragma once
#include "modes/vortal/vortal_cells.h"
#include "social/ranks/views/rank_page.h"

namespace game {

class VortalRankItemUI : public RankCell {
public:
    DECLARE_VIEW(VortalRankItemUI)
    UI(Sprite, mSprDuanWeiIcon)
    UI(Label, mLabShengLv)  // the win rate
    void OnShow(const RankRow& row) override;
};

class VortalWarRankPage : public TeamRankPage {
public:
    DECLARE_VIEW(VortalWarRankPage)
    UI(TeamChoice, mChoice)
    UI_LIST(VortalHeroUI, mListSignUI, {5})
    UI(Node, mTraAddFriend)

    void OnInitPage() override;
    void OnRegisterEvent() override;

protected:
    ServerRankType Type() const override;
    std::vector<RankRow> Rows() const override;
    void Query() override;
    void AskDetails(const RankRow& row) override;

private:
    void OnQueryPartner();
};

}  // namespace game
