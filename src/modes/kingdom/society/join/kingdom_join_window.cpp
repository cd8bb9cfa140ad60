#include "modes/kingdom/society/join/kingdom_join_window.h"

#include "content/language_manager.h"
#include "doors/kingdom.h"
#include "engine/base/clock.h"
#include "engine/ui/touch.h"
#include "modes/kingdom/kingdom_manager.h"
#include "modes/kingdom/society/kingdom_texts.h"
#include "player/team_manager.h"
#include "schema/tables/kingdom_rows.wire.h"
#include "ui/change_colors.h"
#include "ui/notice/currency_shortage.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(KingdomJoinWindow)
DEFINE_VIEW(KingdomUI)
DEFINE_VIEW(KingdomJoinPage)
DEFINE_VIEW(KingdomBuildTip)

void Door::OpenKingdomJoin() { UIManager::Instance()->OpenWindow<KingdomJoinWindow>(true); }

void KingdomJoinWindow::OnInitWindow() {
    MyPageWindow::OnInitWindow();
    SetUIFlag(UIFlagType::FullScreen);
}

void KingdomJoinWindow::OnRegisterEvent() {
    whileOpen += KingdomManager::Instance->actionLoadKingdomID.add([this] { OnLoadKingdom(); });
    whileOpen += KingdomManager::Instance->actionKingdom.add([this] { OnLoadKingdom(); });
}

void KingdomJoinWindow::OnLoadKingdom() {
    if (!KingdomManager::Instance->HasKingdom()) return;
    UIManager::Instance()->CloseWindow<KingdomBuildTip>();
    UIManager::Instance()->CloseWindow(this, true);
    Door::OpenKingdom();
}

void KingdomJoinWindow::OnClickClose() { CloseAndGoBack(*this); }

// ---- the list

void KingdomUI::OnShow(const KingdomPtr& kingdom) {
    KingdomCell::OnShow(kingdom);
    mLabNum->setText(engine::join(kingdom->msg.member, "/", kingdom->MaxMember));
    mLabFlag->object().setActive(kingdom->Applied());
    mLabValue->setText(kingdom->msg.prestige);
}

void KingdomJoinPage::OnOpenPage() {
    KingdomListPage::OnOpenPage();
    IsRecovery() ? Society().LoadKingdom(sought_) : search("");
}

void KingdomJoinPage::search(const std::string& name) {
    sought_ = name;
    chosen_.BeginAnew();  // among those that are found
    mInput->setQuietly(name);
    OnInputUpdate();
    mScroll->ResetPosition();
    Society().LoadKingdom(name);
}

void KingdomJoinPage::OnInputUpdate() { mTrEmpty->setActive(!mInput->text().empty()); }

void KingdomJoinPage::OnClickEmpty() {
    GameUtils::PlaySound("click");
    search("");
}

void KingdomJoinPage::OnClickFind() {
    GameUtils::PlaySound("click");
    search(std::string(mInput->text()));
}

void KingdomJoinPage::OnLoadKingdom() {
    ShowKingdoms(Society().GetKingdomInfoList(), false);
    mTrNone->setActive(mScroll->items().empty());
    refreshJoinButton();
}

void KingdomJoinPage::ShowTip() {
    KingdomListPage::ShowTip();
    refreshJoinButton();
}

void KingdomJoinPage::refreshJoinButton() {
    constexpr int apply = 410208, withdraw = 410209;
    if (Chosen()) mLabJoin->setText(LanguageManager::GetLanguage(Chosen()->Applied() ? withdraw : apply));
}

void KingdomJoinPage::OnClickJoin() {
    constexpr int kingdomFull = 3216;
    GameUtils::PlaySound("click");
    const KingdomPtr kingdom = Chosen();
    const double now = engine::clock().realtime();
    if (now - std::exchange(lastTap_, now) <= engine::ui::doubleClickTime) return;  // it would withdraw at once
    if (!kingdom || !Society().CheckRejoinWait()) return;
    if (!kingdom->Applied() && kingdom->msg.member >= kingdom->MaxMember) return GameNotice::ShowNotcie(kingdomFull);
    Society().KingdomApply(kingdom->ID(), !kingdom->Applied());
}

void KingdomJoinPage::OnClickBuild() {
    GameUtils::PlaySound("click");
    if (Society().CheckRejoinWait()) UIManager::Instance()->OpenWindow<KingdomBuildTip>();
}

// ---- founding

static bool canPayFounding() { return TeamManager::Instance->Money() >= KingdomParamData::Instance.createCost; }

void KingdomBuildTip::OnRegisterEvent() {
    whileOpen += KingdomManager::Instance->actionChangeNameOrNotice.add([this] { Close(); });
}

void KingdomBuildTip::OnOpenWindow() {
    if (!IsRecovery()) {
        mInputName->setText("");
        mInputDes->setText("");
    }
    mLabMoney->setText(KingdomParamData::Instance.createCost);
    mLabMoney->setColor(canPayFounding() ? Color() : lossColor);
}

void KingdomBuildTip::OnClickOK() {
    GameUtils::PlaySound("click");
    if (!canPayFounding()) return GameUtils::OnCurrencyNotEnough(AttributeName::money);
    const auto [refusal, name, notice] = CheckFounding(mInputName->text(), mInputDes->text());
    refusal ? GameNotice::ShowNotcie(refusal) : Society().CreateKingdom(name, notice);
}

void KingdomBuildTip::OnClickCannel() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
