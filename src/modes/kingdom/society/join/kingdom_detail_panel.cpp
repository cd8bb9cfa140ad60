#include "modes/kingdom/society/join/kingdom_detail_panel.h"

#include <algorithm>

#include "content/time_texts.h"
#include "engine/text/literal.h"
#include "modes/kingdom/society/kingdom_texts.h"
#include "modes/kingdom/society/kingdom_widgets.h"
#include "player/team_manager.h"
#include "ui/mode_widgets.h"

namespace game {

DEFINE_VIEW(KingdomRankMemberUI)
DEFINE_VIEW(KingdomDetailPanel)

void KingdomRankMemberUI::OnShow(const NFMsg::MsgKingdomMember& member) {
    ShowHead(mSprIcon, nullptr, member.icon);
    mLabName->setText(engine::literal(member.name));
    mLabPost->setText(ColouredPostName(member.post));
    mLabLevel->setText(GameUtils::GetLevelString(std::min(member.level, TeamManager::Instance->MaxLevel())));
}

void KingdomDetailPanel::OfferTabs(const std::function<void(Tab)>& tapped) {
    for (const auto& tab : mBtns) {
        tab->object().setActive(true);
        tab->SetInfo("fl-an2-2", "fl-an1-1", engine::rgb(0xfae3aa), engine::rgb(0xa0c8dc));
    }
    WireSubTabs(mBtns, [tapped](int index) { tapped(Tab(index)); });
}

void KingdomDetailPanel::show(Tab tab, const std::string& name, const std::string& king) {
    mLabName->setText(engine::literal(name));
    mLabKingName->setText(engine::literal(king));
    MarkSubTab(mBtns, int(tab));
    mTrMessage->setActive(tab == Tab::record);
    mTrMember->setActive(tab == Tab::members);
}

void KingdomDetailPanel::ShowRecord(const std::string& name, const NFMsg::QueyKingdomJoinAck& record) {
    show(Tab::record, name, record.king_name);
    const bool told = record.id != 0;
    mLabMoney->setText(told ? std::to_string(record.money) : "");
    mLabPrestige->setText(told ? std::to_string(record.glory) : "");
    mLabDes->setText(engine::literal(WithPlainBlanks(record.des)));
}

void KingdomDetailPanel::ShowMembers(const std::string& name, const std::string& king,
                                     std::vector<NFMsg::MsgKingdomMember> members) {
    show(Tab::members, name, king);
    std::ranges::stable_sort(members, {}, &NFMsg::MsgKingdomMember::post);
    mScrollMember->ShowList(members);
}

}  // namespace game
