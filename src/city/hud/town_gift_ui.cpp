#include "city/hud/town_gift_ui.h"

#include "content/language_manager.h"
#include "core/game_setting.h"
#include "doors/shops.h"
#include "doors/tasks.h"
#include "player/player_gifts.h"
#include "player/player_services.h"
#include "player/team_manager.h"
#include "ui/notice/game_notice.h"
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
    return page && TeamManager::Instance->HasTeamFlag(TeamFlag::weekShare) ? updateGift : shareGift;
}

}  // namespace

std::vector<TownGift> OfferedTownGifts() {
    const TeamManager& team = *TeamManager::Instance;
    std::vector<TownGift> gifts;
    if (freeGiftPage() || !team.HasTeamFlag(TeamFlag::weekShare)) gifts.push_back(TownGift::FreeGifts);
    if (team.FreeVP && !team.FreeVpFlag()) gifts.push_back(TownGift::FreeStamina);
    return gifts;
}

void TownGiftUI::SetGift(TownGift gift) {
    constexpr int freeStamina = 410261;
    const TeamManager& team = *TeamManager::Instance;
    const bool stamina = (index = gift) == TownGift::FreeStamina;
    object().setName(stamina ? "stamina" : "gifts");
    mSprIcon->setSprite(stamina ? "icon-czsk" : "icon-kflb");
    mSprIcon->setNaturalSize();
    mLab->setText(LanguageManager::GetLanguage(stamina ? freeStamina : freeGiftCaption()));
    ShowEffect(stamina || (sevenGiftsRun() && !team.SevenGiftFlag()) || team.gifts->HasFreeGift());
    const LanguageType language = GameSetting::LanguagePackage;
    if (language != LanguageType::Chinese && language != LanguageType::ChineseTraditional)
        mLab->setSpacing({mLab->spacing().x, -2});
}

void TownGiftUI::OnClickGift() {
    constexpr int alreadyTaken = 3138, noneNow = 3139;
    GameUtils::PlaySound("click");
    const TeamManager& team = *TeamManager::Instance;
    if (index == TownGift::FreeGifts) {
        if (const auto page = freeGiftPage()) Door::OpenFreeGift(*page);
    } else if (!team.FreeVP) {
        GameNotice::ShowNotcie(noneNow);
    } else if (team.FreeVpFlag()) {
        GameNotice::ShowNotcie(alreadyTaken);
    } else {
        Door::OpenFreeVp();
    }
}

}  // namespace game
