#include "items/cards/up_star_window.h"

#include "content/language_manager.h"
#include "core/generator_type.h"
#include "doors/gear.h"
#include "model/item/item_info.h"
#include "model/rows.h"
#include "player/player_requests.h"
#include "player/team_manager.h"
#include "schema/tables/item_rows.wire.h"
#include "ui/motion/curve.h"
#include "ui/motion/slide.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

constexpr float cardsApart = 140;

DEFINE_VIEW(UpStarWindow)

void Door::OpenCardUpStar(int card) { UIManager::Instance()->OpenWindowByParam<UpStarWindow>(card); }

void UpStarWindow::OnSetWndParamList(const WndParam& param) {
    mOldInfo = ItemInfo::NewItemInfo(param.as<Param>(), 1);
    const int next = mOldInfo ? mOldInfo->ItemData().nextCombin : 0;
    mNewInfo = next > 0 ? ItemInfo::NewItemInfo(next, 1) : nullptr;
}

WndParam UpStarWindow::OnGetWndParamList() const {
    const ItemInfoPtr& card = mColBJ->active() ? mNewInfo : mOldInfo;  // once it is raised, the new one
    return card ? WndParam(card->ConfigId()) : WndParam();
}

void UpStarWindow::OnRegisterEvent() {
    // The answer may name the card as it was, or as it has become.
    whileOpen += TeamManager::Instance->actionPCUpStar.add([this](int card) {
        const bool fits = mNewInfo && (card == mOldInfo->ConfigId() || card == mNewInfo->ConfigId());
        if (fits && std::exchange(asked_, false)) OnLoadPCUpStar();
    });
    RegisterEvent(GeneratorType::ReConnectEnd, [this] {  // it may have been raised without a word
        if (std::exchange(asked_, false) && owned() < ownedBefore_) OnLoadPCUpStar();
    });
}

int UpStarWindow::owned() const { return TeamManager::Instance->GetItemCountByConfigID(mOldInfo->ConfigId()); }

void UpStarWindow::OnOpenWindow() {
    constexpr int withoutRecipe = 99999;
    const auto* recipe = mNewInfo ? row<BagCombinData>(mNewInfo->ConfigId()) : nullptr;
    needMoney = recipe ? recipe->needGold : withoutRecipe;
    mLabNeedMoney->setText(needMoney);
    canBack = true;
    asked_ = false;
    for (const auto& card : mListPartnerCardItemUI) {
        card->object().setActive(true);
        card->SetInfo(mOldInfo);
    }
    spread(cardsApart);
    showMerging(false);
}

void UpStarWindow::spread(float x) {
    PlaceX(&mListPartnerCardItemUI[0]->object(), -x);
    PlaceX(&mListPartnerCardItemUI[2]->object(), x);
}

void UpStarWindow::showMerging(bool merging) {
    mColBJ->setActive(merging);
    mTraBtn->setActive(!merging);
    mLabNeedMoney->object().setActive(!merging);
    mTrStats->setActive(false);
}

void UpStarWindow::ClickUpStar() {
    constexpr int notEnough = 49, gold = 100;
    GameUtils::PlaySound("click");
    if (!mNewInfo) return;
    if (TeamManager::Instance->Gold() < needMoney)
        return GameNotice::ShowNotcie(notEnough, LanguageManager::GetLanguage(gold));
    asked_ = true;
    ownedBefore_ = owned();
    TeamManager::Instance->requests->SendPCUpStar(mOldInfo->ConfigId());
}

void UpStarWindow::OnLoadPCUpStar() {
    if (!mNewInfo || mColBJ->active()) return;
    canBack = false;
    showMerging(true);
    Curve::StartCurve(
        &object(), Ease::Type::CubicIn, cardsApart, 0, 0.5f, [this](float x) { spread(x); }, [this] { showResult(); });
}

void UpStarWindow::showResult() {
    canBack = true;
    mListPartnerCardItemUI[0]->object().setActive(false);
    mListPartnerCardItemUI[2]->object().setActive(false);
    mListPartnerCardItemUI[1]->SetInfo(mNewInfo);
    mUIEffect.Celebrate(&mListPartnerCardItemUI[1]->object());
    mUIEffect2.Celebrate(mTrTitle, "eff_UIReward");
    const auto before = GameUtils::GetPropertyDesDic(mOldInfo->Property());
    const auto after = GameUtils::GetPropertyDesDic(mNewInfo->Property());
    if (before.empty() || after.empty()) return;
    mTrStats->setActive(true);
    mLabName->setText(before.front().first);
    mLabOldShuXing->setText(before.front().second);
    mLabNewShuXing->setText(after.front().second);
}

void UpStarWindow::ClickCloseWindow() {
    GameUtils::PlaySound("click");
    if (canBack) Close();
}

}  // namespace game
