#include "modes/kingdom/society/join/kingdom_list_page.h"

#include <algorithm>

#include "engine/text/literal.h"
#include "social/ranks/views/rank_board.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(KingdomCell)

void KingdomCell::OnShow(const KingdomPtr& kingdom) {
    const auto* page = object().getInParents<KingdomListPage>();
    mSprBK->setSprite(page && page->Chosen() == kingdom ? "wg-zd2" : "wg-zd1");
    ShowPlace(mSprRank, mLabRank, Place());
    mLabName->setText(engine::literal(kingdom->msg.name));
    mLabLevel->setText(kingdom->msg.level);
}

void KingdomCell::OnClickItem() {
    GameUtils::PlaySound("ui_toggle");
    object().getInParents<KingdomListPage>()->OnClickKingdom(KingdomPtr(Data()));
}

// ---- the page

void KingdomListPage::OnInitPage() {
    SplitPage::OnInitPage();
    mDetail->OfferTabs([this](KingdomDetailPanel::Tab tab) { OnClickChangePage(tab); });
}

void KingdomListPage::OnRegisterEvent() {
    KingdomSociety& society = Society();
    whileOpen += society.actionLoadKingdomJoin.add([this] { OnLoadKingdom(); });
    whileOpen += society.actionQueryKingdom.add([this](const auto& ack) { OnQueryKingdom(ack); });
    whileOpen += society.actionLoadKingdomMember.add(
        [this](std::int64_t kingdom, const auto& list) { OnLoadKingdomMember(kingdom, list); });
}

void KingdomListPage::OnClosePage() {
    SplitPage::OnClosePage();
    choose(nullptr);
}

void KingdomListPage::ShowKingdoms(const std::vector<KingdomPtr>& list, bool fromStart) {
    const KingdomPtr kingdom = chosen_.In(list, &KingdomInfo::ID);
    const bool isAnother = !mKingdomInfo || !kingdom || mKingdomInfo->ID() != kingdom->ID();
    if (isAnother) choose(kingdom);
    mKingdomInfo = kingdom;
    mScroll->ShowList(list, fromStart);
    if (!kingdom) return ShowRightHalf(false);
    if (isAnother) ShowTip();
    if (record_.id != kingdom->ID()) askDetails();
}

void KingdomListPage::choose(const KingdomPtr& kingdom) {
    mKingdomInfo = kingdom;
    record_ = {};
    membersTold_ = false;
    members.clear();
}

void KingdomListPage::dropChoice() {
    chosen_.Drop();
    choose(nullptr);
    mScroll->RefreshCurrent(true);
    ShowRightHalf(false);
}

void KingdomListPage::OnClickKingdom(const KingdomPtr& kingdom) {
    if (kingdom == mKingdomInfo) return dropChoice();
    choose(kingdom);
    chosen_ = kingdom->ID();
    ShowTip();  // what the list knows, until the server says more
    askDetails();
}

void KingdomListPage::askDetails() {
    Society().QueyKingdom(chosen_.id());
    if (type == KingdomDetailPanel::Tab::members) Society().LoadKingdomMember(chosen_.id());
}

void KingdomListPage::OnClickChangePage(KingdomDetailPanel::Tab tab) {
    if (!mKingdomInfo || std::exchange(*type, tab) == tab) return;
    ShowTip();
    if (tab == KingdomDetailPanel::Tab::members && !membersTold_) Society().LoadKingdomMember(chosen_.id());
}

void KingdomListPage::OnQueryKingdom(const NFMsg::QueyKingdomJoinAck& ack) {
    if (!mKingdomInfo || ack.id != mKingdomInfo->ID()) return;
    record_ = ack;
    if (type == KingdomDetailPanel::Tab::record) ShowTip();
}

void KingdomListPage::OnLoadKingdomMember(std::int64_t kingdom, const KingdomSociety::Members& list) {
    if (type != KingdomDetailPanel::Tab::members || !mKingdomInfo || kingdom != mKingdomInfo->ID()) return;
    membersTold_ = true;
    members = list;
    ShowTip();
}

void KingdomListPage::ShowTip() {
    const std::string& name = mKingdomInfo->msg.name;
    if (type == KingdomDetailPanel::Tab::record)
        mDetail->ShowRecord(name, record_);
    else
        mDetail->ShowMembers(name, record_.king_name, members);
    mScroll->RefreshCurrent(true);
    ShowRightHalf(true);
}

}  // namespace game
