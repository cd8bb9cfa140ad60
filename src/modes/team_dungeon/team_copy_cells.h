// How the lists of the lobby and the room show a player.
#pragma once
#include "modes/team_dungeon/team_copy_info.h"
#include "ui/widgets/scroll_cell.h"

namespace game {

void ShowOnlineTime(ui::Label& label, std::int64_t lastSeen);

class TeamCopyPartnerUI : public ui::View {
public:
    DECLARE_VIEW(TeamCopyPartnerUI)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprIconFrame)
    UI(Label, mLabLevel)
    UI_ON(OnClickPartner)

    void SetInfo(const TeamCopyPartnerInfo* member);  // none: a free place
    std::function<void(const TeamCopyPartnerInfo&, Node& head)> actionClickIcon;

private:
    std::optional<TeamCopyPartnerInfo> mTeamBravePartner;
};

// An invitation, or an application.
class TeamCopyInviteUI : public ScrollCell<TeamCopyInviteInfo> {
public:
    DECLARE_VIEW(TeamCopyInviteUI)
    UI(TeamCopyPartnerUI, partner)
    UI(Label, mLabName)
    UI(Label, mLabNowLevel)
    UI(Label, mLabOnline)
    UI_ON(ClickAgree)
    UI_ON(ClickRefuse)

    void OnShow(const TeamCopyInviteInfo& request) override;
    std::function<void(const TeamCopyInviteInfo&, bool agree)> actionClickIsAgree;

private:
    void answer(bool agree);
};

}  // namespace game
