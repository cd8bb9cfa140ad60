#include "items/cards/search_card_window.h"

#include "doors/items.h"
#include "engine/base/log.h"
#include "model/hero/partner_info.h"
#include "model/item/item_info.h"
#include "player/team_manager.h"
#include "ui/motion/slide.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(SearchCardUI)
DEFINE_VIEW(SearchCardWindow)

void Door::OpenSearchCard(MyWindow* beside, int card, bool left) {
    UIManager::Instance()->OpenRelatedWindowByParam<SearchCardWindow>(beside, {card, left});
}

void SearchCardUI::OnShow(const CardNeed& need) {
    const PartnerInfo& hero = *need.hero;
    labName->setText(hero.Name());
    labName->setColor(GameUtils::GetQualityColor(QualityType(hero.Quality())));
    labLevel->setText(hero.Level());
    sprIcon->setSprite(hero.Icon());
    sprRare->setSprite(hero.QualityIcon());
    mSprUpRare->setSprite(hero.UpQualityIcon());
    sprStar->setSprite(engine::join("ybtx-x", hero.Star()));
    sprStar->setNaturalSize();
    mLabCount->setText(need.owned < need.lacking ? engine::join("[ff8070]", need.owned, "[-]/", need.lacking)
                                                 : engine::join(need.owned, "/", need.lacking));
}

// The market sells the card beside it.
void SearchCardWindow::OnRegisterEvent() {
    whileOpen += TeamManager::Instance->actionItemUpdate.add(
        [this](const ItemInfoPtr&, int) { RefreshUI(param_.itemid, false); });
}

void SearchCardWindow::OnOpenWindow() {
    mTrClose->setLocalScale({param_.isLeft ? -1 : 1, 1, 1});
    PlaceX(mTrClose, param_.isLeft ? -503 : -66);
    PlaceX(mTrRoot, outOfSight());
    SlideX(mTrRoot, param_.isLeft ? -70 : 639);
    RefreshUI(param_.itemid);
}

void SearchCardWindow::RefreshUI(int itemid, bool fromStart) {
    param_.itemid = itemid;
    const ItemInfoPtr card = itemid ? ItemInfo::NewItemInfo(itemid, 1) : nullptr;
    mScroll->ShowList(card ? CardNeeds(*card) : std::vector<CardNeed>(), fromStart);
}

void SearchCardWindow::Hide() {
    UIManager* windows = UIManager::TryGetInstance();
    if (windows && windows->IsOpen<SearchCardWindow>()) windows->FindWindow<SearchCardWindow>()->HideWindow();
}

void SearchCardWindow::HideWindow() {
    SlideX(mTrRoot, outOfSight(), [self = Handle(this)] {
        if (self) self->Close();
    });
}

void SearchCardWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    HideWindow();
}

}  // namespace game
