#include "social/profile/pages/name_card_page.h"

#include "engine/base/log.h"
#include "model/hero/partner_info.h"
#include "net/network_manager.h"
#include "player/player_looks.h"
#include "player/team_manager.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(NameCardFormationUI)
DEFINE_VIEW(PartnerHeadFormationPage)

static bool isOnNameCard(const PartnerPtr& hero) {
    return std::ranges::count(TeamManager::Instance->looks->NameCardPartners(), hero) > 0;
}

void NameCardFormationUI::SetInfo(const PartnerPtr& hero) {
    mPartnerInfo = hero;
    for (Node* part : {&mSprIcon->object(), &mSprStar->object(), mTraLevel.get()}) part->setActive(hero != nullptr);
    mSprIconFrame->setSprite(hero ? hero->QualityIcon() : "txk-1");
    mSprIconBK->setSprite(hero ? hero->UpQualityIcon() : "");
    if (!hero) return;
    mSprIcon->setSprite(hero->Icon());
    mSprStar->setSprite(engine::join("ybtx-x", hero->Star()));
    mSprStar->setNaturalSize();
    mLabLevel->setText(hero->Level());
}

void NameCardFormationUI::OnShow(const PartnerPtr& hero) {
    SetInfo(hero);
    mTraMark->setActive(isOnNameCard(hero));
}

void NameCardFormationUI::ClickFormationUI() {
    GameUtils::PlaySound("click");
    actionOnClickUI(PartnerPtr(mPartnerInfo));  // a copy: the call gives this cell another hero
}

void PartnerHeadFormationPage::OnInitPage() {
    SidePage::OnInitPage();
    filter_.Init(mListCareerUI, [this] { RefreshPartners(); });
    mScrollPartner->WireCells<NameCardFormationUI>([](NameCardFormationUI& cell) {
        cell.actionOnClickUI = [](const PartnerPtr& hero) { TeamManager::Instance->looks->ChangeNameCarPartner(hero); };
    });
}

void PartnerHeadFormationPage::OnRegisterEvent() {
    whileOpen += TeamManager::Instance->looks->actionPartnerHeadMsg.add([this] { RefreshPartners(); });
}

void PartnerHeadFormationPage::OnOpenPage() {
    RefreshPartners();
    ShowRightPage(true);
}

void PartnerHeadFormationPage::RefreshPartners() {
    std::vector<PartnerPtr> heroes = TeamManager::Instance->GetPartnerList();
    filter_.Apply(heroes);
    std::ranges::stable_sort(heroes, std::greater(), [](const PartnerPtr& hero) {
        return std::tuple(isOnNameCard(hero), hero->Level(), hero->Star(), hero->Quality(), hero->ConfigID());
    });
    mScrollPartner->ShowList(heroes);
}

void PartnerHeadFormationPage::OnChooseRace() { filter_.ChooseRaces(); }

void PartnerHeadFormationPage::ClickSaveNameCard() {
    constexpr int chooseFirst = 61;
    NFMsg::NameCardPartnerReq card;
    for (const PartnerPtr& hero : TeamManager::Instance->looks->NameCardPartners()) card.id.push_back(hero->id);
    if (card.id.empty()) return GameNotice::ShowNotcie(chooseFirst);
    Send(card);
}

}  // namespace game
