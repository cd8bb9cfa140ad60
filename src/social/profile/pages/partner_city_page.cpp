#include "social/profile/pages/partner_city_page.h"

#include "content/attribute_texts.h"
#include "content/language_manager.h"
#include "doors/seasonal.h"
#include "model/rows.h"
#include "player/player_looks.h"
#include "player/player_requests.h"
#include "player/team_manager.h"
#include "schema/tables/city_rows.wire.h"
#include "ui/motion/slide.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(PartnerCityUI)
DEFINE_VIEW(PartnerCityPage)

namespace {

bool cityLookIsLent(int look) {
    constexpr int collectWordsLook = 2;
    return look == collectWordsLook && Door::IsCollectWordsTime() && !TeamManager::Instance->HasMainCityFlag(look);
}

bool canUseCityLook(int look) { return TeamManager::Instance->HasMainCityFlag(look) || cityLookIsLent(look); }

}  // namespace

void PartnerCityUI::OnShow(const MainCityData* const& look) {
    mSprIcon->setSprite(look->icon);
    mSprBK->setSprite(look->icond);
    mLabName->setText(LanguageManager::GetLanguage(look->nameLid));
    mTrEvent->setActive(cityLookIsLent(look->id));
}

void PartnerCityUI::SetInfo(int look, int price, int priceType) {
    constexpr int textCityLook = 410806;
    const auto* shown = expectedRow<MainCityData>(look);
    mSprIcon->setSprite(shown ? shown->icon : "");
    mSprBK->setSprite(shown ? shown->icond : "");
    mLabName->setText(LanguageManager::GetLanguage(textCityLook));
    mLabPrice->setText(price);
    mSprPrice->setSprite(GameUtils::GetAttributeIcon(priceType != 0 ? AttributeName::money : AttributeName::znq_point));
}

void PartnerCityUI::OnClickCIty() {
    GameUtils::PlaySound("click");
    if (const auto* look = BetterScrollObject::Data().as<const MainCityData*>()) actionClickCity(**look);
    actionClickCity2();
}

void PartnerCityPage::OnInitPage() {
    LookPage::OnInitPage();
    mScrollFrame->WireCells<PartnerCityUI>([this](PartnerCityUI& cell) {
        cell.actionClickCity = [this](const MainCityData& look) { RefreshDes(&look); };
    });
}

void PartnerCityPage::OnRegisterEvent() {
    whileOpen += TeamManager::Instance->actionTeamPropertyChange.add(
        [this](AttributeName name, int old, int now) { OnTeamAttributeChange(name, old, now); });
}

void PartnerCityPage::OnOpenPage() {
    PlaceX(mTrRightIcon, usualHiddenX);
    SlideIn();
}

void PartnerCityPage::RefreshRightIconFrame() {
    const TeamManager& team = *TeamManager::Instance;
    List(team.looks->GetMainCityList(mSelectFrameUnLock), nowChangeFrame, team.MainCity());
    RefreshDes(nowChangeFrame);
}

void PartnerCityPage::RefreshDes(const MainCityData* look) {
    nowChangeFrame = look;
    Mark(look);
    mTrFrameDes->setActive(look != nullptr);
    if (!look) return;
    const bool usable = canUseCityLook(look->id);
    mTrBtn->setActive(usable && look->id != TeamManager::Instance->MainCity());
    mLabLock->object().setActive(!usable);
}

void PartnerCityPage::OnClickFrameDes() {
    GameUtils::PlaySound("click");
    if (nowChangeFrame && canUseCityLook(nowChangeFrame->id))
        TeamManager::Instance->requests->ChangeCity(nowChangeFrame->id);
}

void PartnerCityPage::OnTeamAttributeChange(AttributeName name, int old, int now) {
    if (old == now) return;
    if (name == AttributeName::maincity_flag) RefreshRightIconFrame();
}

}  // namespace game
