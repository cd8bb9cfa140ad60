#include "modes/kingdom/society/join/kingdom_invite_page.h"

#include "engine/text/literal.h"
#include "modes/kingdom/society/kingdom_society.h"
#include "ui/mode_widgets.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(KingdomInviteUI)
DEFINE_VIEW(KingdomInvitePage)

static void answerInvitation(const NFMsg::MsgKingdomInvite& invitation, bool accept) {
    GameUtils::PlaySound("click");
    if (!accept || Society().CheckRejoinWait()) Society().HandleKingdomInvite(invitation.id, accept);
}

void KingdomInviteUI::OnShow(const NFMsg::MsgKingdomInvite& invitation) {
    const auto* page = object().getInParents<KingdomInvitePage>();
    mSprBK->setSprite(page && page->IsChosen(invitation.id) ? "hy-wjd2" : "hy-wjd1");
    ShowHead(mSprIcon, mSprIconFrame, invitation.player_head);
    mLabName->setText(engine::literal(invitation.player_name));
    mLabDes->setText(engine::literal(invitation.kingdom_name));
}

void KingdomInviteUI::OnClickItem() {
    GameUtils::PlaySound("ui_toggle");
    object().getInParents<KingdomInvitePage>()->OnClickKingdom(Data());
}

void KingdomInviteUI::OnClickJoin() { answerInvitation(Data(), true); }
void KingdomInviteUI::OnClickRefuse() { answerInvitation(Data(), false); }

// ---- the page

void KingdomInvitePage::OnRegisterEvent() {
    whileOpen += Society().actionLoadKingdomInvite.add([this] { OnLoadKingdomInvite(); });
    whileOpen += Society().actionQueryKingdom.add([this](const auto& ack) {
        if (mMsgKingdomInvite && mMsgKingdomInvite->kingdom_id == ack.id) showKingdom(ack);
    });
}

void KingdomInvitePage::OnOpenPage() {
    SplitPage::OnOpenPage();
    if (!IsRecovery()) mScroll->ResetPosition();
    Society().LoadKingdomInvite();
}

void KingdomInvitePage::dropChoice() {
    chosen_.Drop();
    mMsgKingdomInvite.reset();
    mScroll->RefreshCurrent(true);
    ShowRightHalf(false);
}

void KingdomInvitePage::OnLoadKingdomInvite() {
    const auto invitations = Society().GetKingdomInviteList();
    mScroll->ShowList(invitations, false);
    const NFMsg::MsgKingdomInvite* same = chosen_.Find(invitations, &NFMsg::MsgKingdomInvite::id);
    same ? choose(*same) : dropChoice();
    mTrNone->setActive(mScroll->items().empty());
}

void KingdomInvitePage::OnClickKingdom(const NFMsg::MsgKingdomInvite& invitation) {
    IsChosen(invitation.id) ? dropChoice() : choose(invitation);
}

void KingdomInvitePage::choose(const NFMsg::MsgKingdomInvite& invitation) {
    const bool another = !mMsgKingdomInvite || mMsgKingdomInvite->id != invitation.id;
    chosen_ = invitation.id;
    mMsgKingdomInvite = invitation;
    if (another) showKingdom({});  // what the list knows, until the server says more
    Society().QueyKingdom(invitation.kingdom_id);
}

void KingdomInvitePage::showKingdom(const NFMsg::QueyKingdomJoinAck& record) {
    mDetail->ShowRecord(mMsgKingdomInvite->kingdom_name, record);
    mScroll->RefreshCurrent(true);
    ShowRightHalf(true);
}

void KingdomInvitePage::OnClickJoin() {
    if (mMsgKingdomInvite) answerInvitation(*mMsgKingdomInvite, true);
}

void KingdomInvitePage::OnClickRefuse() {
    if (mMsgKingdomInvite) answerInvitation(*mMsgKingdomInvite, false);
}

}  // namespace game
