#include "modes/tavern/pub_select_window.h"

#include "content/joined_words.h"
#include "content/language_manager.h"
#include "doors/hero.h"
#include "figures/preview_utils.h"
#include "kit/heroes/hero_badges.h"
#include "kit/heroes/hero_facts.h"
#include "model/hero/partner_info.h"
#include "model/item/item_info.h"
#include "model/rows.h"
#include "modes/tavern/pub_items.h"
#include "player/player_requests.h"
#include "player/team_manager.h"
#include "schema/tables/client_rows.wire.h"
#include "schema/tables/hero_rows.wire.h"
#include "shops/shop_manager.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(PubSelectUI)
DEFINE_VIEW(PubSelectWindow)

namespace {

constexpr int choicePrice = 10, recommendedChoice = 2;
constexpr int textChooseOne = 410388, textRedeem = 410389, noticeRedeem = 3003, noticeNoChoiceLeft = 3188;

int heroCoin() { return GameParamData::Instance.partnerCoin; }
bool ownsHero(int config) { return bool(TeamManager::Instance->GetPartnerByConfigID(config)); }

}  // namespace

std::vector<int> ChoosableHeroes() {
    std::vector<int> ids;
    for (const PartnerData& hero : LoaderManager::Instance->GetAllConfigData<PartnerData>())
        if (hero.canQiyuan > 0) ids.push_back(hero.id);
    std::ranges::sort(ids, {}, [](int id) { return std::tuple(-row<PartnerData>(id)->canQiyuan, ownsHero(id), id); });
    return ids;
}

// ---- a hero of the list

void PubSelectUI::OnShow(const int& partnerID) {
    const PartnerPtr hero = PartnerInfo::NewPartnerInfo(0, partnerID);
    if (!hero) return;
    HeroHead{.icon = mSprIcon, .rare = mSprRare, .name = mLabName}.Show(*hero);
    GameUtils::ShowCareerRaces(mSprRaces, {}, *hero);
    mTrTuijian->setActive(hero->CanQiyuan() == recommendedChoice);
    mTrHas->setActive(ownsHero(partnerID));
    mSprBk->setSprite(GetSelectID && GetSelectID() == partnerID ? "yb-d1-2" : "yb-d1");
}

void PubSelectUI::OnClickPartner() {
    GameUtils::PlaySound("click");
    if (actionClickPartner) actionClickPartner(Data());
}

// ---- the window

void PubSelectWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::FullScreen);
    WireRaceBadges(mSprRaces, [this] { return mPartner; });
    mScroll->WireCells<PubSelectUI>([this](PubSelectUI& cell) {
        cell.actionClickPartner = [this](int id) { OnClickPartner(id); };
        cell.GetSelectID = [this] { return select_id; };
        cell.OnChange();
    });
    if (const ItemInfoPtr coin = ItemInfo::NewItemInfo(heroCoin(), 1)) mSprCoin->setSprite(coin->Icon());
}

void PubSelectWindow::OnRegisterEvent() {
    PreviewUtils::Instance().WindowActiveLight(*this, true);
    TeamManager& team = *TeamManager::Instance;
    whileOpen += ShopManager::Instance->actionLoadPubContract.add([this](int) { RefreshType(); });
    whileOpen += team.actionPartnerChange.add([this](const PartnerPtr&, bool) { mScroll->RefreshCurrent(true); });
    whileOpen += team.actionItemUpdate.add([this](const ItemInfoPtr& item, int) {
        if (item->ConfigId() == heroCoin()) showCost();
    });
    whileOpen += team.actionTeamPropertyChange.add([this](AttributeName name, int, int) {
        if (name == AttributeName::partner_select_count) showChoicesLeft();
    });
}

void PubSelectWindow::OnUnRegisterEvent() {
    PreviewUtils::Instance().WindowActiveLight(*this, false);
    mPreviewCtrl->Recycle();
}

void PubSelectWindow::RefreshType() {
    showChoicesLeft();
    const std::vector<int> ids = ChoosableHeroes();
    if (select_id < 1 && !ids.empty()) select_id = ids.front();
    mScroll->ShowList(ids, false);
    mLabRefresh->setText("[d0baa0]" + LanguageManager::GetLanguage(textChooseOne) + "[-]");
    RefreshUI();
}

void PubSelectWindow::RefreshUI() {
    mScroll->RefreshCurrent(true);
    showCost();
    if (select_id < 1) return;
    const PartnerPtr hero = OwnOrNewHero(select_id);
    const bool same = mPartner && hero && mPartner->ConfigID() == hero->ConfigID() && mPartner->id == hero->id;
    if (!hero || (same && mPreviewCtrl->thePreview())) return;
    mPartner = hero;
    HeroHead{.name = mLabName}.Show(*mPartner);
    mPreviewCtrl->PreviewActor(*mPartner);
    GameUtils::ShowCareerRaces(mSprRaces, mLabRaces, *mPartner);
    mLabMoveRange->setText(mPartner->MoveRange());
    mLabAttackRange->setText(mPartner->AttackRange());
    mLabDes->setText(LanguageManager::GetLanguage(mPartner->Data().desLid));
}

void PubSelectWindow::showChoicesLeft() {
    mLabBtn->setText(
        GameUtils::WithNote(LanguageManager::GetLanguage(textRedeem), TeamManager::Instance->PartnerSelectCount()));
}

void PubSelectWindow::showCost() {
    mLabCost->setText(engine::join(TeamManager::Instance->GetItemCountByConfigID(heroCoin()), "/", choicePrice));
}

void PubSelectWindow::OnClickPartner(int id) {
    if (std::exchange(select_id, id) != id) RefreshUI();
}

void PubSelectWindow::OnClickRecharge() {
    GameUtils::PlaySound("click");
    if (!mPartner) return;
    TeamManager& team = *TeamManager::Instance;
    if (team.PartnerSelectCount() < 1) return GameNotice::ShowNotcie(noticeNoChoiceLeft);
    if (team.GetItemCountByConfigID(heroCoin()) < choicePrice) return TellOfLackingItem(heroCoin());
    GameNotice::ShowConfrimWindow(
        noticeRedeem, [id = select_id] { TeamManager::Instance->requests->PartnerSelect(id); }, {}, {mPartner->Name()});
}

void PubSelectWindow::OnClickMoveRange() { ExplainMoveRange(); }
void PubSelectWindow::OnClickAttackRange() { ExplainAttackRange(); }

void PubSelectWindow::OnClickView() {
    GameUtils::PlaySound("click");
    if (mPartner) Door::OpenPartner(mPartner);
}

void PubSelectWindow::OnClickItem() {
    GameUtils::PlaySound("click");
    ShowOneItem(heroCoin());
}

void PubSelectWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->CloseWindow(this, true);
}

}  // namespace game
