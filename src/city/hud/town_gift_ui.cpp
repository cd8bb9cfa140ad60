/*
 * Decides which gift icons the city offers, how each looks and where a click leads.
 * OfferedTownGifts lists those due now, SetGift dresses an icon as one of them and remembers
 * which, and OnClickGift acts on that memory. The free gifts share one icon, whose page is worked
 * out by freeGiftPage each time it is needed. Caption and click therefore follow the player's
 * state at their own moment, and an icon has to be set again to show a change.
 */
#include "city/hud/town_gift_ui.h"

#include "content/language_manager.h"
#include "core/game_setting.h"
#include "doors/shops.h"
#include "doors/tasks.h"
#include "player/player_gifts.h"
#include "player/player_services.h"
#include "player/team_manager.h"
#include "shops/offers/gift_window.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(TownGiftUI)

namespace {

bool sevenGiftsRun() {
    const int day = TeamManager::Instance->SevenGiftCount();
    return day >= 1 && day <= 7;
}

// The first that has something to show.
std::optional<FreeGiftPageType> freeGiftPage() {
    const TeamManager& team = *TeamManager::Instance;
    // The order is the priority: the seven days hide the other pages while they run, and the
    // version gift comes up only when all the free gifts are bought.
    if (sevenGiftsRun()) return FreeGiftPageType::SevenGift;
    if (!team.gifts->BuyAllFreeGift()) return FreeGiftPageType::FreeGift;
    if (team.services->version_flag > 0) return FreeGiftPageType::VersionGift;
    return {};
}

int freeGiftCaption() {
    constexpr int sevenDays = 65249, levelGifts = 410618, updateGift = 410811, shareGift = 410767;
    const auto page = freeGiftPage();
    if (page == FreeGiftPageType::SevenGift) return sevenDays;
    if (page == FreeGiftPageType::FreeGift) return levelGifts;
    // The update caption needs both a version page and the weekShare flag. Without the flag, or
    // with no page at all, the share caption is used.
    return page && TeamManager::Instance->HasTeamFlag(TeamFlag::weekShare) ? updateGift : shareGift;
}

struct Look {
    const char *name, *icon;
    int caption;
    bool glows = false;
};

Look lookOf(TownGift gift) {
    constexpr int storeText = 5019025, offersText = 5026016, freeStamina = 410261;
    const TeamManager& team = *TeamManager::Instance;
    switch (gift) {
        case TownGift::Store: return {"store", "city/store", storeText};
        case TownGift::Offers: return {"offers", "city/offers", offersText};
        case TownGift::FreeStamina: return {"stamina", "icon-czsk", freeStamina, true};
        // Its caption and glow depend on the player, so it is put together below the switch.
        case TownGift::FreeGifts: break;
    }
    // It glows for a running seven-day gift whose flag isn't set, or for any free gift waiting.
    return {"gifts", "icon-kflb", freeGiftCaption(),
            (sevenGiftsRun() && !team.SevenGiftFlag()) || team.gifts->HasFreeGift()};
}

void openFreeStamina() {
    constexpr int alreadyTaken = 3138, noneNow = 3139;
    const TeamManager& team = *TeamManager::Instance;
    // Checked again at the click, since the stamina may have been taken or run out after the icon
    // was set. Having none now is told before having taken it.
    if (!team.FreeVP) return GameNotice::ShowNotcie(noneNow);
    if (team.FreeVpFlag()) return GameNotice::ShowNotcie(alreadyTaken);
    Door::OpenFreeVp();
}

}  // namespace

std::vector<TownGift> OfferedTownGifts() {
    const TeamManager& team = *TeamManager::Instance;
    std::vector<TownGift> gifts{TownGift::Store};
    if (!GiftWindow::OpenOffers().empty()) gifts.push_back(TownGift::Offers);
    // Even with no page due, the icon stays until the weekShare flag is set.
    if (freeGiftPage() || !team.HasTeamFlag(TeamFlag::weekShare)) gifts.push_back(TownGift::FreeGifts);
    if (team.FreeVP && !team.FreeVpFlag()) gifts.push_back(TownGift::FreeStamina);
    return gifts;
}

void TownGiftUI::SetGift(TownGift gift) {
    // The gift is stored in the same step, so that a later click leads where the look promises.
    const Look look = lookOf(index = gift);
    object().setName(look.name);
    mSprIcon->setSprite(look.icon);
    mSprIcon->setNaturalSize();
    mLab->setText(LanguageManager::GetLanguage(look.caption));
    ShowEffect(look.glows);
    // Outside the two Chinese settings the lines are drawn closer together; the spacing across is
    // kept.
    const LanguageType language = GameSetting::LanguagePackage;
    if (language != LanguageType::Chinese && language != LanguageType::ChineseTraditional)
        mLab->setSpacing({mLab->spacing().x, -2});
}

void TownGiftUI::OnClickGift() {
    GameUtils::PlaySound("click");
    switch (index) {
        case TownGift::Store: return Door::OpenPurchase();
        case TownGift::Offers: return void(UIManager::Instance()->OpenWindow<GiftWindow>());
        case TownGift::FreeStamina: return openFreeStamina();
        case TownGift::FreeGifts:
            if (const auto page = freeGiftPage()) Door::OpenFreeGift(*page);
    }
}

}  // namespace game
