// The general ranking: of this server or of all, of all heroes, of one career or of one hero.
#pragma once
#include "social/ranks/views/rank_partner_tip.h"
#include "social/ranks/views/rank_tips_ui.h"
#include "ui/mode_widgets.h"
#include "ui/widgets/better_scroll_view.h"
#include "ui/widgets/career_race_ui.h"

namespace game {

class ServiceRankUI : public RankCell {
public:
    DECLARE_VIEW(ServiceRankUI)
};

class RankWindow : public MyWindow {
public:
    DECLARE_VIEW(RankWindow)
    struct Param {
        int partner = 0;  // the kind of hero whose board it is; 0: all
    };
    UI(Node, mTrRight)
    UI(Node, mTrRank)
    UI(Label, mLabTitle)
    UI_LIST(ModeTab, mServiceBtns, {2})  // this server, all servers
    UI(Node, mTrCareer)
    UI_LIST(CareerRaceUI, mListCareerUI, {10})
    UI(BetterScrollView, mScroll, ui::cell<ServiceRankUI>())
    UI(Label, mLabMyRank)
    UI(Label, mLabMyRankLab)
    UI(Label, mLabTodayZan)
    UI(RankTipsUI, mRankTipsUI)
    UI(RankPartnerTip, mPartnerTip)
    UI(Node, mTrNobody)
    UI_ON(OnClickCross, Node&)
    UI_ON(OnClickClose)

    RankBoard board{this};

    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { partner = param.as<Param>().partner; }
    WndParam OnGetWndParamList() const override { return Param{partner}; }
    void OnOpenWindow() override;
    void OnCloseWindow() override;
    void OnRegisterEvent() override;
    void OnUnRegisterEvent() override;

private:
    void OnChooseCareer(int chosen);
    void OnClickRank(const RankRow& row);
    void RefreshCurUI();
    void showFilters();
    std::string title() const;
    void choose(std::int64_t player);
    void load();

    int partner = 0;
    Kept<int> cross{this}, career{this};
};

}  // namespace game
