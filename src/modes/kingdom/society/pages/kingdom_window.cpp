#include "modes/kingdom/society/pages/kingdom_window.h"

#include <algorithm>

#include "content/language_manager.h"
#include "doors/kingdom.h"
#include "kit/currency/currency_window.h"
#include "modes/kingdom/kingdom_manager.h"
#include "modes/kingdom/society/kingdom_society.h"
#include "modes/kingdom/society/kingdom_texts.h"
#include "modes/kingdom/society/kingdom_widgets.h"
#include "modes/kingdom/society/pages/kingdom_event_page.h"
#include "player/city_event.h"
#include "player/team_manager.h"
#include "ui/motion/slide.h"
#include "ui/notice/game_notice.h"
#include "ui/notice/help.h"
#include "ui/ui_manager.h"

namespace game {

DEFINE_VIEW(KingdomWindow)

void Door::OpenKingdom() { UIManager::Instance()->OpenWindow<KingdomWindow>(true); }

void KingdomWindow::OnInitWindow() {
    MyPageWindow::OnInitWindow();
    SetUIFlag(UIFlagType::FullScreen);
}

void KingdomWindow::OnOperateRelatedWindow() { CurrencyWindow::OpenFor(*this, CurrencyType::KingdomMarket); }

void KingdomWindow::OnRegisterEvent() {
    KingdomManager& kingdom = *KingdomManager::Instance;
    whileOpen += kingdom.actionLoadKingdomID.add([this] { OnLoadKingdom(); });
    whileOpen += kingdom.actionKingdom.add([this] { OnLoadKingdom(); });
    whileOpen += kingdom.actionChangeNameOrNotice.add([this] { showName(); });
    OnLoadKingdom();  // not every page asks for it
}

void KingdomWindow::OnLoadKingdom() {
    mTrMemberFlag->setActive(Society().HasApplicantsToAnswer());
    showName();
}

void KingdomWindow::showName() {
    if (KingdomManager::Instance->HasKingdom()) mLabName->setText(KingdomTitle(Door::KingdomName()));
    PlaceX(mTrDetail, mLabName->object().localPosition().x + float(mLabName->width()) + 40);
}

void KingdomWindow::OnRefreshPage() {
    using enum CityEventType;
    TeamManager& team = *TeamManager::Instance;
    showName();
    if (GetCurrPage() == KingdomPageType::KingdomMember) mTrMemberFlag->setActive(false);
    if (team.KingdomTaxesGoldCount() >= KingdomEventPage::remindedTaxes) team.OperaNewMsg(Kingdom, false);
    const bool news = std::ranges::any_of(std::array{Kingdom, KingdomTask, KingdomSpoil, KingdomMap},
                                          [&team](CityEventType dot) { return team.GetDotShow(dot); });
    mTrDot->setActive(news && GetCurrPage() != KingdomPageType::KingdomEvent);
}

void KingdomWindow::OnClickTipDetail() { ShowHelp(45015, 45012); }
void KingdomWindow::OnClickClose() { CloseAndGoBack(*this); }

void AskForRecall(std::function<void()> asked) {
    constexpr int asBishop = 3201, asMember = 3202, askedAlready = 3214, notPossible = 3215;
    KingdomManager& kingdom = *KingdomManager::Instance;
    if (!kingdom.Kingdom().can_recall) return GameNotice::ShowNotcie(notPossible);
    if (kingdom.recall) return GameNotice::ShowNotcie(askedAlready);
    GameNotice::ShowConfrimWindow(kingdom.Post() == KingdomPost::bishop ? asBishop : asMember, [asked] {
        KingdomManager::Instance->Recall();
        if (asked) asked();
    });
}

}  // namespace game
