#include "modes/kingdom/stronghold/map/stronghold_member_window.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/text/literal.h"
#include "modes/kingdom/society/kingdom_widgets.h"
#include "modes/kingdom/stronghold/stronghold_manager.h"
#include "schema/tables/kingdom_rows.wire.h"

namespace game {

DEFINE_VIEW(StrongholdMemberUI)
DEFINE_VIEW(StrongholdMemberWindow)

void StrongholdMemberUI::OnShow(const NFMsg::StrongholdMember& member) {
    const int heroes = StrongholdParamData::Instance.StrongholdMaxPartnerNum - member.left_partner;
    mSprBK->setSprite(MemberRowSprite(member.name));
    mLabName->setText(engine::literal(member.name));
    mLabPoint->setText(member.point);
    mLabCount->setText(engine::join("x", std::max(heroes, 0)));
}

void StrongholdMemberWindow::OnRegisterEvent() {
    SidePanelWindow::OnRegisterEvent();
    whileOpen += StrongholdWar().actionQueryMermber.add([this](std::vector<NFMsg::StrongholdMember> members) {
        std::ranges::stable_sort(members, std::greater(), &NFMsg::StrongholdMember::point);
        mScroll->ShowList(members, false);
    });
}

void StrongholdMemberWindow::OnOpenWindow() {
    SidePanelWindow::OnOpenWindow();
    mScroll->ResetPosition();
    StrongholdWar().QueryMember();
}

}  // namespace game
