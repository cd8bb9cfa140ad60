// The best runs of one difficulty, or of the endless mode.
#pragma once
#include "modes/mercenary/lobby/records/run_record_panel.h"
#include "social/ranks/views/rank_page.h"

namespace game {

class MercenaryRankUI : public RankCell {
public:
    DECLARE_VIEW(MercenaryRankUI)

protected:
    bool IsOwn(const RankRow& row) const override;
};

class MercenaryRankPage : public RankPage {
public:
    DECLARE_VIEW(MercenaryRankPage)
    UI(RunRecordPanel, mRecord)
    UI(Node, mTrMyRank)  // only the endless board tells it
    UI_ON(OnClickAddFriend)

    void OnInitPage() override;
    void OnSetPageParams(const WndParam& params) override;
    void OnRegisterEvent() override;

protected:
    ServerRankType Type() const override;
    std::vector<RankRow> Rows() const override;
    void Query() override;
    void AskDetails(const RankRow& row) override;

private:
    int level = 2;
    bool isEndless = false;
};

}  // namespace game
