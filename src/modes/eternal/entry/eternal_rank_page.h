// The expedition's board of one difficulty, and beside it the teams of the chosen player.
#pragma once
#include "social/ranks/views/rank_page.h"

namespace game {

class EternalRankUI : public RankCell {
public:
    DECLARE_VIEW(EternalRankUI)
    UI(Label, mLabTotal)
    void OnShow(const RankRow& row) override;

protected:
    bool IsOwn(const RankRow& row) const override;
};

class EternalRankPage : public RankPage {
public:
    DECLARE_VIEW(EternalRankPage)
    UI(Label, mLabName)
    UI_LIST(Label, mLabTeam, {3})
    UI_LIST(ArenaFormationUI, mListFormationUI, {15})
    UI_ON(OnClickAddFriend)

    void OnSetPageParams(const WndParam& params) override;
    WndParam OnGetPageParams() const override { return {}; }
    void OnRegisterEvent() override;

protected:
    ServerRankType Type() const override;
    std::vector<RankRow> Rows() const override;
    void Query() override;
    bool AlwaysShowsOne() const override { return true; }
    void AskDetails(const RankRow& row) override;

private:
    void ShowPlayer(std::int64_t id, const std::string& name, const std::vector<NFMsg::MsgFormationPartner>& heroes);
    int Level = 1;
};

}  // namespace game
