/*
 * Shows the event's dates and required level together with the player's standing, and sends the
 * sign-up. The click only makes the request; the notice of success waits for the manager's event.
 * Moving on to the fights is left to FunGameWindow, which checks the sign-up on each update.
 */
#include "modes/fungame/pages/fungame_sign_page.h"

#include "content/language_manager.h"
#include "content/time_texts.h"
#include "kit/dates.h"
#include "kit/unlocks.h"
#include "modes/fungame/fungame_manager.h"
#include "ui/motion/slide.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(FunGameStandingUI)
DEFINE_VIEW(FunGameSignPage)

void FunGameStandingUI::Refresh() {
    const FunGameStanding& own = FunGameManager::Instance->standing;
    // A rank below 1 means there is none yet, and dashes stand in for it.
    mLabRank->setText(own.MyRank < 1 ? "---" : std::to_string(own.MyRank));
    mLabPoint->setText(own.MyPoint);
    mLabWinCount->setText(own.TotalCombatCount);
    mLabWinRate->setText(own.WinRate());
    mSprTier->setSprite(FunGameTierIcon(own.MyPoint));
}

void FunGameSignPage::OnRegisterEvent() {
    constexpr int signedUp = 3253;
    whileOpen += FunGameManager::Instance->actionFunGameSign.add([] { GameNotice::ShowNotcie(signedUp); });
}

void FunGameSignPage::OnOpenPage() {
    constexpr int datesText = 410778, levelText = 410805;
    const auto caption = [](int text) { return "[D0BAA0]" + LanguageManager::GetLanguage(text) + "[-]"; };
    const FunGameManager& arena = *FunGameManager::Instance;
    // Day values below 1 count as the first day, so 0 shows the note and 1 hides it.
    const bool firstDay = arena.StartDay() < 1;
    mStanding->Refresh();
    mLabTime->setText(caption(datesText) + DateText(arena.StartTime) + " - " + DateText(arena.EndTime));
    mLabDDD->setActive(firstDay);
    // The level line shifts with the note: it stands at -8 while the note is shown and at 26
    // without it.
    PlaceY(&mLabLevel->object(), firstDay ? -8 : 26);
    mLabLevel->setText(caption(levelText) + GameUtils::GetLevelString(FunManager::GetOpenLevel(FunType::fungame)));
}

void FunGameSignPage::OnClickSign() {
    constexpr int alreadySignedUp = 3247;
    GameUtils::PlaySound("click");
    if (FunGameManager::Instance->IsSign) return GameNotice::ShowNotcie(alreadySignedUp);
    // Asked after the sign-up test, so a player who is already in gets that notice and no second
    // request is sent.
    if (CheckUnlocked(FunType::fungame)) FunGameManager::Instance->FunGameSign();
}

}  // namespace game
