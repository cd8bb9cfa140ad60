// The kingdoms that have invited the player.
#pragma once
#include "modes/kingdom/society/join/kingdom_detail_panel.h"
#include "modes/kingdom/society/kingdom_widgets.h"

namespace game {

class KingdomInviteUI : public ScrollCell<NFMsg::MsgKingdomInvite> {
public:
    DECLARE_VIEW(KingdomInviteUI)
    UI(Sprite, mSprBK)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprIconFrame)
    UI(Label, mLabName)  // who invites
    UI(Label, mLabDes)   // into which kingdom
    UI_ON(OnClickItem)
    UI_ON(OnClickJoin)
    UI_ON(OnClickRefuse)
    void OnShow(const NFMsg::MsgKingdomInvite& invitation) override;
};

class KingdomInvitePage : public SplitPage {
public:
    DECLARE_VIEW(KingdomInvitePage)
    UI(BetterScrollView, mScroll, ui::cell<KingdomInviteUI>())
    UI(Node, mTrNone)  // says that there are none
    UI(KingdomDetailPanel, mDetail)
    UI_ON(OnClickJoin)
    UI_ON(OnClickRefuse)

    void OnClickKingdom(const NFMsg::MsgKingdomInvite& invitation);  // a second tap drops the choice
    bool IsChosen(std::int64_t invitation) const { return invitation == chosen_.id(); }

    void OnRegisterEvent() override;
    void OnOpenPage() override;

private:
    void dropChoice();
    void choose(const NFMsg::MsgKingdomInvite& invitation);
    void OnLoadKingdomInvite();
    void showKingdom(const NFMsg::QueyKingdomJoinAck& record);

    KeptEntry<std::int64_t> chosen_{this};
    std::optional<NFMsg::MsgKingdomInvite> mMsgKingdomInvite;  // that one, as it is listed
};

}  // namespace game
