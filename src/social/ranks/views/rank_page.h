// The bases of the modes' ranking pages, for a window that is like ModeWindow. An heir names its board and its rows:
//     class TowerRankPage : public CardRankPage {
//         ServerRankType Type() const override { return ServerRankType::JiaLanRank; }
//         std::vector<RankRow> Rows() const override;   // from RankManager::Instance->Boards().jiaLan.rankInfo
//     };
//     {"view": "TowerRankPage", "like": "CardRankPage", "rename": {"RankCell": "TowerRankUI"},
//      "change": {"scoreTitle": {"LanguageLabel": {"mLanguageId": 410379}}}}
// Each base has a layout of its name. A page without a podium is "without": ["mPartnerTip"].
#pragma once
#include "kit/heroes/team_view.h"
#include "social/ranks/views/rank_partner_tip.h"
#include "social/ranks/views/rank_tips_ui.h"
#include "ui/my_page.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

enum class ServerRankType;

// The list, and an empty panel that slides in while a player is chosen.
class RankPage : public MyPage {
public:
    using Self = RankPage;
    UI(BetterScrollView, mScrollRank, ui::cell<RankCell>())
    UI(Node, mTrLeft)
    UI(Node, mTrRight)
    UI(Label, mLabTodayZan)  // likes left
    UI(Label, mLabMyRank)
    UI(Label, mLabMyRankLab)
    UI(RankPartnerTip, mPartnerTip)
    UI(Node, mTrNobody)

    RankBoard board{this};
    void RefreshUI();  // with the stored board

    void OnInitPage() override;
    void OnOpenPage() override;
    void OnClosePage() override;
    void OnRegisterEvent() override;
    void OnUnRegisterEvent() override;

protected:
    virtual ServerRankType Type() const = 0;
    virtual std::vector<RankRow> Rows() const = 0;
    virtual void Query();                                 // shows a fresh board, and asks for any other
    virtual bool IsAsked() const { return true; }         // false: the stored board is for an earlier choice
    virtual int MyRank() const;                           // as the board tells it
    virtual bool FollowsUpvotes() const { return true; }  // else a like shows with the next board
    virtual void OnBoardShown() {}
    virtual bool AlwaysShowsOne() const { return false; }  // the first player, until another is chosen
    virtual void AskDetails(const RankRow&) {}             // when they are shown, call Choose
    void Choose(std::int64_t player);                      // 0: nobody

private:
    void OnClickRank(const RankRow& row);
    void showDetails();
};

// Beside the list: the chosen player's card.
class CardRankPage : public RankPage {
public:
    using Self = CardRankPage;
    UI(RankTipsUI, mRankTipsUI)

    void OnRegisterEvent() override;
    void OnUnRegisterEvent() override;

protected:
    void AskDetails(const RankRow& row) override;  // asks every time
};

// Beside the list: the chosen player's team. The heir asks in AskDetails, and hands the answer to ShowPlayer.
class TeamRankPage : public RankPage {
public:
    using Self = TeamRankPage;
    UI(Label, mLabName)
    UI(TeamView, mTeam)
    UI_ON(OnClickAddFriend)

protected:
    void ShowPlayer(std::int64_t id, const std::string& name, const std::vector<NFMsg::MsgFormationPartner>& heroes);
};

}  // namespace game
