#include "shops/offers/level_gift_page.h"

#include "content/language_manager.h"
#include "model/rows.h"
#include "player/bits.h"
#include "player/player_gifts.h"
#include "player/team_manager.h"
#include "schema/tables/shop_rows.wire.h"
#include "ui/notice/currency_shortage.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(LevelGiftListUI)
DEFINE_VIEW(LevelGiftPage)

static bool isBought(const LevelGiftData& gift) { return HasBit(TeamManager::Instance->LevelGiftFlag(), gift.id - 1); }

void LevelGiftListUI::OnShow(const LevelGiftData* const& gift) {
    object().setName(std::to_string(CurIndex()));
    mLabLevel->setText(LanguageManager::GetLanguage(46, gift->needLevel));
    mReward->Show(gift->reward);
    mLabPrice->setText(gift->price);
    mTrBtn->setActive(!isBought(*gift));
    mTrDone->setActive(isBought(*gift));
    GameUtils::setGrey(mTrBtn, gift->needLevel > TeamManager::Instance->Level());
}

void LevelGiftListUI::Btn_buyClick() {
    constexpr int levelTooLow = 121;
    const LevelGiftData& gift = *Data();
    const TeamManager& team = *TeamManager::Instance;
    if (team.Money() < gift.price) {
        GameUtils::PlaySound("click");
        return GameUtils::OnCurrencyNotEnough(AttributeName::money);
    }
    if (team.Level() < gift.needLevel) return GameNotice::ShowNotcie(levelTooLow);
    team.gifts->LevelGiftBuy(gift.id);
}

// ---- the page

void LevelGiftPage::OnRegisterEvent() {
    whileOpen += TeamManager::Instance->gifts->actionLevelGiftSuccess.add([this](int) { OnBought(); });
}

void LevelGiftPage::OnOpenPage() {
    const TeamManager& team = *TeamManager::Instance;
    std::vector<const LevelGiftData*> gifts;
    for (const LevelGiftData& gift : LoaderManager::Instance->GetAllConfigData<LevelGiftData>())
        if (gift.needLevel <= team.MaxLevel()) gifts.push_back(&gift);
    std::ranges::stable_sort(gifts, {}, [&team](const LevelGiftData* gift) {
        return isBought(*gift) ? 2 : gift->id * 10 > team.Level() ? 1 : 0;
    });
    mScroll->ShowList(gifts);
}

void LevelGiftPage::OnBought() {
    if (TeamManager::Instance->gifts->BuyAllLevelGift())
        OfferIsGone();
    else
        mScroll->RefreshCurrent(true);
}

}  // namespace game
