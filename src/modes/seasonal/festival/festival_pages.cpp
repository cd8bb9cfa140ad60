/*
 * Shows the festival's three pages: the hero to summon, the shop and the gifts. They keep no
 * festival state of their own but read FestivalManager and TeamManager when shown. Player actions
 * go out as requests, and the shop and gift pages redraw on signals held in whileOpen. Both pages
 * with a hero picture load its texture on display and unload it on closing.
 */
#include "modes/seasonal/festival/festival_pages.h"

#include "content/attribute_texts.h"
#include "content/hero_lookups.h"
#include "content/joined_words.h"
#include "content/language_manager.h"
#include "content/ui_res_pool.h"
#include "doors/team_dungeon.h"
#include "engine/base/log.h"
#include "modes/seasonal/festival/festival_manager.h"
#include "player/city_event.h"
#include "player/team_manager.h"
#include "schema/tables/battle_rows.wire.h"
#include "schema/tables/client_rows.wire.h"
#include "schema/tables/hero_rows.wire.h"
#include "schema/tables/item_rows.wire.h"
#include "schema/tables/seasonal_rows.wire.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(FestivalEventPage)
DEFINE_VIEW(FestivalShopUI)
DEFINE_VIEW(FestivalShopPage)
DEFINE_VIEW(FestivalGiftUI)
DEFINE_VIEW(FestivalGiftPage)

namespace {

void showFestivalHero(ui::Picture& picture) {
    // Unloaded before the lookups, so a missing hero or model doesn't leave the former picture's
    // texture loaded.
    UIResPool::GetInst().UnloadTexture(&picture);
    const auto* hero = row<PartnerData>(FestivalManager::Instance->FestivalPartner);
    const auto* model = hero ? expectedRow<ModelData>(hero->modelID) : nullptr;
    if (!model) return;
    picture.setTexture(UIResPool::GetInst().GetUITexture("jrhd-" + model->icon));
    // Must follow setTexture, since the size is taken from the new picture.
    picture.setNaturalSize();
}

std::string teamDungeonProgress() {
    constexpr int complete = 138;
    const std::optional<std::pair<int, int>> levels = Door::CurrentTeamCopyProgress();
    // Without any progress to report, a fixed "0/3" is shown.
    if (!levels) return "0/3";
    const auto [done, all] = *levels;
    // One of three gives "1/3"; three of three gives the text for complete.
    return done >= all ? LanguageManager::GetLanguage(complete) : engine::join(done, "/", all);
}

}  // namespace

// ---- the hero

void FestivalEventPage::OnOpenPage() {
    constexpr int ended = 410769, summon = 410428;
    // Goes by the activities' end, so the summoning side closes even while the shop is still open.
    // An end of 0 also counts as over.
    const bool over = FestivalManager::Instance->Activities().HasEnded();
    mLabFinish->object().setActive(over);
    mLabFinish->setText(LanguageManager::GetLanguage(ended));
    mTrTeamCopy->setActive(!over);
    mLabTeamCopy->object().setActive(!over);
    mLabBtn->setText(LanguageManager::GetLanguage(summon));
    SummonPage::OnOpenPage();
}

void FestivalEventPage::OnHeroShown() {
    constexpr int howToSummon = 410424;
    // The hero's name is put into the text between colour tags; "[-]" ends the colour.
    mLabDes->setText(LanguageManager::GetLanguage(howToSummon, "[2aff4d]" + GameUtils::GetPartnerName(Hero()) + "[-]"));
    showFestivalHero(*mSprGame);
    // The icon depends on a game parameter, and 0 or less hides it.
    mTrRechargeIcon->setActive(GameParamData::Instance.festivalHeadIcon > 0);
    mTrDot->setActive(TeamManager::Instance->GetDotShow(CityEventType::TeamCopy));
    mLabTeamCopy->setText(teamDungeonProgress());
}

// Releases the texture that OnHeroShown loaded through showFestivalHero.
void FestivalEventPage::OnClosePage() { UIResPool::GetInst().UnloadTexture(mSprGame.get()); }

int FestivalEventPage::Hero() const { return FestivalManager::Instance->FestivalPartner; }
// The dates are those of the activities; the shop's later days are not part of them.
std::string FestivalEventPage::Dates() const { return FestivalManager::Instance->Activities().DaysAndTimes(); }
void FestivalEventPage::Summon() { FestivalManager::Instance->FestivalSummon(); }

void FestivalEventPage::OnClickTeamCopy() {
    GameUtils::PlaySound("click");
    Door::OpenTeamCopy();
}

// ---- the shop

void FestivalShopPage::OnRegisterEvent() {
    // Covers both a freshly loaded list and a purchase, since the manager signals the same action
    // after either.
    whileOpen += FestivalManager::Instance->actionLoadShop.add([this] { RefreshUI(); });
    // Offers cost either gold or money, so both balances are followed.
    whileOpen += FollowBalance(AttributeName::festival_gold);
    whileOpen += FollowBalance(AttributeName::money);
}

const GoodsList& FestivalShopPage::Goods() const { return FestivalManager::Instance->ShopList; }
void FestivalShopPage::Query() { FestivalManager::Instance->QueryShop(); }

void FestivalShopPage::Buy(const ShopGoods& goods, int count) {
    // Passes the config id, not the offer's place in the list.
    FestivalManager::Instance->ShopBuy(goods.ConfigID(), count);
}

// ---- the gifts

void FestivalGiftUI::OnShow(const FestivalGiftData* const& gift) {
    // At most one of three marks shows: received, the button, or the progress. With a cost of 100,
    // having spent 40 shows "40/100", and having spent 100 shows the button. An unknown reward
    // hides them all and logs an error.
    const bool known = row<RewardData>(gift->rewardId) != nullptr;
    if (!known) engine::error("can not find reward id = ", gift->rewardId, ", FestivalGiftData id = ", gift->id);
    const bool claimed = FestivalManager::IsClaimed(*gift), earned = FestivalManager::IsEarned(*gift);
    mRewardList->object().setActive(known);
    if (known) mRewardList->Show(gift->rewardId);
    mTrReceived->setActive(known && claimed);
    mTrBtn->setActive(known && !claimed && earned);
    mLabNeed->object().setActive(known && !claimed && !earned);
    mLabNeed->setText(engine::join(TeamManager::Instance->FestivalCostMoney(), "/", gift->cost));
    mLabNeed2->setText(known ? GameUtils::JoinWords(gift->cost, GameUtils::GetAttributeName(AttributeName::money))
                             : "");
}

void FestivalGiftUI::OnClickGift() {
    constexpr int alreadyClaimed = 3097, spentTooLittle = 3199;
    GameUtils::PlaySound("click");
    const FestivalGiftData& gift = *Data();
    // Checked before the spending, so a gift already taken gets its own notice.
    if (FestivalManager::IsClaimed(gift)) return GameNotice::ShowNotcie(alreadyClaimed);
    if (!FestivalManager::IsEarned(gift)) return GameNotice::ShowNotcie(spentTooLittle);
    // Nothing is marked as claimed here; the row changes when the festival_gift attribute does and
    // the page refreshes.
    FestivalManager::Instance->FestivalGift(gift.id);
}

void FestivalGiftPage::OnRegisterEvent() {
    whileOpen += TeamManager::Instance->actionTeamPropertyChange.add([this](AttributeName name, int, int) {
        // These two attributes decide whether a gift is claimed or earned; other changes would
        // only rebuild the list for nothing.
        if (name == AttributeName::festival_gift || name == AttributeName::festival_cost_money) RefreshUI();
    });
}

void FestivalGiftPage::OnOpenPage() {
    constexpr int spendNow = 410430, spendingIsOver = 410431;
    const bool over = FestivalManager::Instance->Activities().HasEnded();
    mLabDes->setText(LanguageManager::GetLanguage(over ? spendingIsOver : spendNow));
    showFestivalHero(*mSprGame);
    RefreshUI();
}

void FestivalGiftPage::OnClosePage() { UIResPool::GetInst().UnloadTexture(mSprGame.get()); }

// Gifts() is built and sorted anew each time, so a gift just claimed moves to the end.
void FestivalGiftPage::RefreshUI() { mScroll->ShowList(FestivalManager::Instance->Gifts()); }

}  // namespace game
