// The teams that the player could join, and the ways to one of his own.
#pragma once
#include "modes/team_dungeon/lobby/team_copy_filter_ui.h"
#include "modes/team_dungeon/team_copy_cells.h"
#include "ui/my_page.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

class TeamCopyFindUI : public ScrollCell<TeamCopyFindInfo> {
public:
    DECLARE_VIEW(TeamCopyFindUI)
    UI(Label, mLabName)
    UI(Label, mLabMasterName)
    UI(Label, mLabProgress)
    UI(Sprite, mSprBtn)
    UI(Label, mLabBtn)
    UI_LIST(TeamCopyPartnerUI, mListPartner, {3})
    UI_ON(OnClickItemUI)  // applies
    void OnShow(const TeamCopyFindInfo& team) override;
};

class TeamCopyFindPage : public MyPage {
public:
    DECLARE_VIEW(TeamCopyFindPage)
    struct Param {
        bool createRoom = false;
    };
    UI(BetterScrollView, mScroll, ui::cell<TeamCopyFindUI>())
    UI(Node, mTraNoneTeam)
    UI(TeamCopyFilterUI, mFilter)
    UI(Input, mInputName)
    UI(Node, mTraSelect)  // on the head of the member who is shown at the right
    UI(Node, mTrRight)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprIconFrame)
    UI(Label, mLabLevel)
    UI(Label, mLabName)
    UI(Label, mLabProcess)
    UI(Label, mLabServerName)
    UI(Label, mLabKingName)
    UI(Node, mTraAddFriend)
    UI_ON(ClickCreatTeam)
    UI_ON(ClickMatchTeam)
    UI_ON(ClickRefreshTeam)
    UI_ON(ClickSerch)
    UI_ON(ClickClearInput)
    UI_ON(ClickAddFriend)

    void OnInitPage() override;
    void OnSetPageParams(const WndParam& param) override { param_ = param.as<Param>(); }
    void OnRegisterEvent() override;
    void OnOpenPage() override;
    void OnClosePage() override;

private:
    void RefreshTeamCopyFind(bool needReset);
    void OnClickTeamCopyIcon(const TeamCopyPartnerInfo& member, Node& head);
    void RefreshRightInfo(const TeamCopyPartnerInfo& member);

    Param param_;
    std::optional<std::int64_t> shownMember_;
};

}  // namespace game
