/*
 * Lists the skins on sale and shows one of them with its preview, stats and price. Opening the
 * page, clicking a cell and a change in the owned skins all lead to Choose, which redraws the
 * whole detail side. mClothesInfo is the skin on show, while skin_ keeps its id for the next
 * opening. OnClickBuy only sends the request; the page changes when actionClothesUpdate fires.
 */
#include "shops/store/store_clothes_page.h"

#include "content/hero_lookups.h"
#include "content/language_manager.h"
#include "model/hero/model_info.h"
#include "model/hero/stat_texts.h"
#include "model/rows.h"
#include "player/player_looks.h"
#include "player/player_requests.h"
#include "player/team_manager.h"
#include "schema/tables/hero_rows.wire.h"
#include "ui/items/icon_grid.h"
#include "ui/mode_widgets.h"
#include "ui/notice/currency_shortage.h"
#include "ui/notice/game_notice.h"
#include "ui/notice/help.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(PurchaseClothesUI)
DEFINE_VIEW(StoreClothesPage)

static void showSkinIcon(engine::ui::Sprite& icon, engine::ui::Sprite& frame, const PartnerClothesData& skin) {
    const auto* hero = expectedRow<PartnerData>(skin.partnerid);
    icon.setSprite(GameUtils::GetModelIcon(skin.modelID));
    // A skin whose hero has no row gets the frame of quality 1, "txk-1".
    frame.setSprite(engine::join("txk-", hero ? hero->quality : 1));
}

void PurchaseClothesUI::OnShow(const PartnerClothesData* const& skin) { showSkinIcon(*mSprIcon, *mSprRare, *skin); }

void PurchaseClothesUI::OnClickCloth() {
    GameUtils::PlaySound("click");
    if (actionClickCloth) actionClickCloth(Data());
}

// ---- the page

void StoreClothesPage::OnInitPage() {
    mScroll->WireCells<PurchaseClothesUI>([this](PurchaseClothesUI& cell) {
        cell.actionClickCloth = [this](const PartnerClothesData* skin) {
            // A click on the skin already shown is ignored, which spares loading its preview
            // again.
            if (skin != mClothesInfo) Choose(skin);
        };
    });
}

void StoreClothesPage::OnRegisterEvent() {
    // Chooses the same skin again on purpose, to renew its state and buy button; Choose accepts
    // null if none is shown.
    whileOpen += TeamManager::Instance->looks->actionClothesUpdate.add([this](int) { Choose(mClothesInfo); });
}

void StoreClothesPage::OnOpenPage() {
    const auto skins = LoaderManager::Instance->GetAllConfigData<PartnerClothesData>();
    mScroll->ShowList(skins, !IsRecovery());
    // The order is: the skin asked for, the one shown last, the first in the table, none. With
    // initCloth 0 and 12 shown last, 12 comes back. Only a skin asked for is scrolled to.
    const auto* wanted = initCloth >= 1 ? expectedRow<PartnerClothesData>(initCloth) : nullptr;
    if (wanted) mScroll->MoveTo(wanted);
    if (!wanted && skin_.id()) wanted = row<PartnerClothesData>(skin_.id());
    Choose(wanted ? wanted : skins.empty() ? nullptr : &skins[0]);
}

void StoreClothesPage::Choose(const PartnerClothesData* skin) {
    mClothesInfo = skin;
    skin_ = skin ? skin->id : 0;
    // Done before the null test, so that the mark follows even when no skin is left to show.
    MarkRow(mTrSelect, *mScroll, [skin](const ScrollItem& entry) { return entry == ScrollItem(skin); });
    if (!skin) return;
    if (const ModelPtr model = ModelInfo::NewModelInfo(skin->modelID))
        mPreviewCtrl->PreviewActor(*model, {.showWin = true});
    showSkinIcon(*mSprIcon, *mSprRare, *skin);
    mLabName->setText(LanguageManager::GetLanguage(skin->nameLid));
    ShowStats();
    ShowBuyState();
}

void StoreClothesPage::ShowStats() {
    const bool any = mClothesInfo->propertyID >= 1;
    mTrNoProperty->setActive(!any);
    std::vector<std::pair<PropertyType, int>> stats;
    if (any)
        for (const auto [kind, value] : GameUtils::GetPropertyAttributeSet(mClothesInfo->propertyID))
            stats.emplace_back(PropertyType(kind), value);
    // Also called with no stats, so that the lines of the skin before aren't left standing.
    GameUtils::RefreshCells<PropertyUI>(
        *this, mGridProperty, stats.size(), mListBasePropertyUI, 1,
        [&](PropertyUI& line, std::size_t i) { line.SetProperty(stats[i].first, stats[i].second); });
}

void StoreClothesPage::ShowBuyState() {
    const TeamManager& team = *TeamManager::Instance;
    // An empty text means that the skin can be bought, and the buy node depends on just that. A
    // missing hero is tested first, so its message wins over "owned".
    std::string state;
    if (!team.GetPartnerByConfigID(mClothesInfo->partnerid)) {
        const ModelPtr model = ModelInfo::NewModelInfo(mClothesInfo->modelID);
        state = "[ff8070]" + LanguageManager::GetLanguage(410344, model ? model->Name() : "") + "[-]";
    } else if (team.looks->GetCloth(mClothesInfo->id)) {
        state = "[20dbf1]" + LanguageManager::GetLanguage(410356) + "[-]";
    }
    mLabState->setText(state);
    mTrBuy->setActive(state.empty());
    mLabCost->setText(mClothesInfo->cost);
}

void StoreClothesPage::OnClickBuy() {
    constexpr int ownedAlready = 3184;
    GameUtils::PlaySound("click");
    if (!mClothesInfo) return;
    const TeamManager& team = *TeamManager::Instance;
    if (team.looks->GetCloth(mClothesInfo->id)) return GameNotice::ShowNotcie(ownedAlready);
    // Having exactly the price is enough: 300 coins buy a skin that costs 300. The hero isn't
    // tested again, since ShowBuyState hides the button without him.
    if (team.Legend() < mClothesInfo->cost) return GameUtils::OnCurrencyNotEnough(AttributeName::legend_coin);
    team.requests->BuyClothes(mClothesInfo->id);
}

void StoreClothesPage::OnClickHelp() { ShowHelp(410348, 410349); }

}  // namespace game
