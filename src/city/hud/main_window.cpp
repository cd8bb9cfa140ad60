#include "city/hud/main_window.h"

#include "content/attribute_texts.h"
#include "doors/items.h"
#include "engine/base/log.h"
#include "hero/detail/partner_window.h"
#include "model/hero/partner_info.h"
#include "player/partner_returns.h"
#include "player/team_manager.h"
#include "ui/notice/pop_queue.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(MainPartnerUI)
DEFINE_VIEW(MainWindow)

void MainPartnerUI::OnShow(const PartnerPtr& hero) {
    sprIcon->setSprite(hero->Icon());
    sprQuality->setSprite(hero->QualityIcon());
    labLevel->setText(hero->Level());
    labName->setText(hero->Name());
    sprStar->setSprite(engine::join("yp-x", hero->Star()));
    sprStar->setNaturalSize();
}

void MainPartnerUI::OnClickPartner() {
    GameUtils::PlaySound("click");
    OpenHero(Data());
}

void MainWindow::OnRegisterEvent() {
    TeamManager& team = *TeamManager::Instance;
    whileOpen += team.actionTeamPropertyChange.add([this](AttributeName attribute, int, int) {
        switch (attribute) {
            case AttributeName::exp:
            case AttributeName::level:
            case AttributeName::head: RefreshHead(); [[fallthrough]];  // stamina grows with the level
            case AttributeName::vp:
            case AttributeName::gold:
            case AttributeName::money: RefreshCurrency(); break;
            default: break;
        }
    });
    whileOpen += team.actionStrName.add([this](const std::string&) { RefreshHead(); });
    whileOpen += team.actionResetClearData.add([this](bool begins) {
        if (!begins) OnOpenWindow();
    });
    whileOpen += team.actionPartnerChange.add([this](const PartnerPtr&, bool) { heroesChanged_ = true; });
    whileOpen +=
        team.actionPartnerAttributeChange.add([this](PartnerInfo&, AttributeName, int, int) { heroesChanged_ = true; });
}

void MainWindow::OnOpenWindow() {
    sprVp->setSprite(GameUtils::GetAttributeIcon(AttributeName::vp));
    sprGold->setSprite(GameUtils::GetAttributeIcon(AttributeName::gold));
    sprMoney->setSprite(GameUtils::GetAttributeIcon(AttributeName::money));
    RefreshHead();
    RefreshCurrency();
    RefreshPartners(true);
    GameNotice::ShowPopShowWnd();  // some may show only here
}

void MainWindow::OnClickBag() {
    GameUtils::PlaySound("click");
    Door::OpenBag();
}

void MainWindow::OnUpdate() {
    if (std::exchange(heroesChanged_, false)) RefreshPartners(false);
}

void MainWindow::RefreshHead() {
    const TeamManager& team = *TeamManager::Instance;
    labName->setText(team.name);
    labLevel->setText(team.Level());
    sprIcon->setSprite(team.HeadIcon());
    sprIconFrame->setSprite(team.HeadIconFrame());
    sliExp->setValue(float(team.Exp()) / float(std::max(1, team.MaxExp())));
}

void MainWindow::RefreshCurrency() {
    const TeamManager& team = *TeamManager::Instance;
    labVp->setText(engine::join(team.Vp(), "/", team.MaxVp()));
    labGold->setText(team.Gold());
    labMoney->setText(team.Money());
}

void MainWindow::RefreshPartners(bool fromStart) {
    std::vector<PartnerPtr> heroes = TeamManager::Instance->GetPartnerList();
    TeamManager::Instance->returns->PartnerListSort(heroes);
    mScrollPartner->ShowList(heroes, fromStart);
    mScrollPartner->RefreshCurrent(true);
}

}  // namespace game
