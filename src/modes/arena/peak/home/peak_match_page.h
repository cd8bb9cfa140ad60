// The tournament's home. At the left the stages or the best of the season, at the right its hero and what the player
// can do. The list of players slides over the one, a player's card over the other.
#pragma once
#include "modes/arena/peak/home/peak_player_list.h"
#include "modes/arena/peak/home/peak_showcase.h"
#include "modes/arena/peak/home/peak_stage_view.h"
#include "social/ranks/views/rank_tips_ui.h"
#include "ui/my_page.h"

namespace game {

class PeakMatchPage : public MyPage {
public:
    DECLARE_VIEW(PeakMatchPage)
    UI(Node, mTrLeft)
    UI(PeakStageView, mStages)
    UI(Node, mTrChampionRank)
    UI_LIST(Node, mGoChampionList, {4})
    UI_LIST(Label, mLabChampionNameList, {4})
    UI_LIST(Sprite, mSprChampionIconList, {4})
    UI(Node, mTrRankSelect)

    UI(Node, mTrRight)
    UI(PeakShowcase, mShowcase)
    UI(Label, mLabBuyTime)
    UI_LIST(Node, mTrBtnList, {3})
    UI_LIST(Label, mLabBtnList, {3})
    UI(Node, mTrSupportFlag)  // he has yet to support somebody

    UI(Node, mTrRank)
    UI(PeakPlayerList, mPlayers)
    UI(Node, mTrPlayerTeam)
    UI(RankTipsUI, mRankTipsUI)
    UI(Node, mTrLeave)  // the list has a way back of its own
    UI(Node, mTrSupport)
    UI(Node, mTrAddFriend)

    UI_ON(OnClickAction, Node&)
    UI_ON(OnClickDetails)
    UI_ON(OnClickShowPlyaer, Node&)
    UI_ON(OnClickFinalRank)
    UI_ON(OnClickSupportPlayer)
    UI_ON(OnClickAddPlayer)
    UI_ON(OnClickCloseSupport)

    void OnInitPage() override;
    void OnRegisterEvent() override;
    void OnUnRegisterEvent() override;
    void OnOpenPage() override;
    void OnClosePage() override;

private:
    struct Command {
        int caption;
        void (*run)();
    };
    static std::vector<Command> commandsOf(PeakType phase);

    void OnLoadPeak();
    void showChampions();
    void showCommands();
    enum class List { None, Ranking, Finalists };
    void showList(List which), showRanking();
    void askForCard(std::int64_t player, bool ofRanking);
    void showPlayer(std::int64_t player, bool ofRanking);
    void choose(std::int64_t player);
    void showHome();

    PeakType phase_{};
    Kept<List> list_{this};          // that lies over the page's home
    Kept<std::int64_t> card_{this};  // whose lies there
    std::vector<Command> commands_;  // behind the buttons
    bool queryRank = false;          // the card was asked for from the ranking, not from the finalists
};

}  // namespace game
