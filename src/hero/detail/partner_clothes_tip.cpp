#include "hero/detail/partner_clothes_tip.h"

#include "content/language_manager.h"
#include "core/quality.h"
#include "doors/shops.h"
#include "kit/heroes/fill_grid.h"
#include "model/hero/partner_clothes_info.h"
#include "model/hero/partner_info.h"
#include "model/hero/stat_texts.h"
#include "player/player_looks.h"
#include "player/player_requests.h"
#include "player/team_manager.h"
#include "ui/motion/slide.h"
#include "ui/notice/help.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(PartnerClothesUI)
DEFINE_VIEW(PartnerClothesTip)

static constexpr float clothesOutOfSight = 1200;

static int wornLook(const PartnerInfo& hero) { return std::max(0, hero.Cloth()); }

void PartnerClothesUI::OnShow(const ClothesPtr& look) {
    const auto& tip = *object().getInParents<PartnerClothesTip>();
    mSprIcon->setSprite(look->Icon());
    mSprRare->setSprite(engine::join("txk-", tip.GetRare()));
    mLabName->setText(look->Name());
    mLabName->setColor(GameUtils::GetQualityColor(QualityType(tip.GetRare())));
    mTrLock->setActive(look->IsLock());
    mSprBK->setSprite(tip.IsSelect(*look) ? "hy-wjd2" : "hy-wjd1");
}

void PartnerClothesUI::OnClickCloth() {
    GameUtils::PlaySound("click");
    object().getInParents<PartnerClothesTip>()->OnClickCloth(ClothesPtr(Data()));
}

void PartnerClothesTip::OnRegisterEvent() {
    whileOpen += TeamManager::Instance->actionPartnerAttributeChange.add(
        [this](PartnerInfo& hero, AttributeName name, int, int) {
            if (name != AttributeName::partner_cloth || !mPartner || !mClothInfo || hero.id != mPartner->id) return;
            wornLook(hero) == mClothInfo->ConfigID() ? Close() : RefreshUI();  // he may have gone on to another
        });
}

void PartnerClothesTip::OnCloseWindow() {
    mClothInfo = nullptr;
    EndPreview();
    Park();
}

void PartnerClothesTip::Park() {
    PlaceX(mTrLeft, -clothesOutOfSight);
    PlaceX(mTrRight, clothesOutOfSight);
}

void PartnerClothesTip::EndPreview() {
    if (const auto preview = std::exchange(callback, nullptr)) preview(nullptr);
}

void PartnerClothesTip::SetPartner(const PartnerPtr& hero, std::function<void(const ModelPtr&)> preview) {
    mPartner = hero;
    callback = std::move(preview);
    const std::vector<ClothesPtr> looks = TeamManager::Instance->looks->GetPartnerClothList(hero->ConfigID());
    const auto worn = std::ranges::find(looks, wornLook(*hero), &PartnerClothesInfo::ConfigID);
    mClothInfo = worn == looks.end() ? nullptr : *worn;
    mScroll->ShowList(looks);
    if (mClothInfo) RefreshUI();
}

bool PartnerClothesTip::IsSelect(const PartnerClothesInfo& look) const {
    return mClothInfo && mClothInfo->ConfigID() == look.ConfigID();
}

int PartnerClothesTip::GetRare() const { return mPartner ? mPartner->Quality() : 1; }

bool PartnerClothesTip::MustBuy() const {
    return mClothInfo->ConfigID() > 0 && !TeamManager::Instance->looks->GetCloth(mClothInfo->ConfigID());
}

void PartnerClothesTip::RefreshUI() {
    constexpr int textWear = 410341, textBuy = 410342;
    mScroll->RefreshCurrent(true);
    ShowRightPage(true);
    mSprIcon->setSprite(mClothInfo->Icon());
    mSprRare->setSprite(mPartner->QualityIcon());
    mLabName->setText(mClothInfo->Name());
    const bool plain = mClothInfo->PropertyID() < 1;
    const AttributeView stats = plain ? AttributeView() : GameUtils::GetPropertyAttributeSet(mClothInfo->PropertyID());
    mLabNoProperty->object().setActive(plain);
    FillGrid(*mGrid, *propertyUI, mListBasePropertyUI, std::size_t(stats.Count()),
             [&](PropertyUI& line, std::size_t i) {
                 line.SetProperty(PropertyType(stats.begin()[i].first), stats.begin()[i].second);
             });
    mTrBtn->setActive(MustBuy() || wornLook(*mPartner) != mClothInfo->ConfigID());
    mLabBtn->setText(LanguageManager::GetLanguage(MustBuy() ? textBuy : textWear));
}

void PartnerClothesTip::OnClickCloth(const ClothesPtr& look) {
    if (IsSelect(*look)) return;
    mClothInfo = look;
    RefreshUI();
    if (callback) callback(ModelInfo::NewModelInfo(look->ModelID()));
}

void PartnerClothesTip::OnClickChange() {
    GameUtils::PlaySound("click");
    if (!mClothInfo) return;
    const int look = mClothInfo->ConfigID();
    if (MustBuy()) return Door::OpenClothesShop(look);
    if (wornLook(*mPartner) != look && mClothInfo->Partner() == mPartner->ConfigID())
        TeamManager::Instance->requests->SetPartnerClothes(mPartner->id, look);
}

void PartnerClothesTip::OnClickTip() { ShowHelp(410348, 410349); }

void PartnerClothesTip::OnClickClose() {
    GameUtils::PlaySound("page");
    ShowLeftPage(false);
}

void PartnerClothesTip::ShowLeftPage(bool show) {
    if (show) return SlideX(mTrLeft, 0);
    EndPreview();
    ShowRightPage(false);
    SlideX(mTrLeft, -clothesOutOfSight, [this] { Close(); });
}

void PartnerClothesTip::ShowRightPage(bool show) { SlideX(mTrRight, show ? 0 : clothesOutOfSight); }

}  // namespace game
