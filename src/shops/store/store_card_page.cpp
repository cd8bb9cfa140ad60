/*
 * Shows the month card and the season card, turns them over on a click and asks the server for
 * their rewards. Days and flags are read afresh from TeamManager at each refresh and claim, so a
 * card looks claimed only once the team's data says so and the property event redraws it.
 */
#include "shops/store/store_card_page.h"

#include "content/language_manager.h"
#include "engine/ui/tween.h"
#include "net/network_manager.h"
#include "player/team_manager.h"
#include "schema/gifts.wire.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(StoreCardUI)
DEFINE_VIEW(StoreCardPage)

// ---- one card

void StoreCardUI::Show(int duration, int daysLeft, bool claimed) {
    // With 0 days left neither the button nor the claimed mark shows.
    const bool held = daysLeft >= 1;
    mLabDuration->setText(LanguageManager::GetLanguage(410596, duration));
    mLabState->setText(LanguageManager::GetLanguage(held ? 410555 : 410556));
    mLabDays->setText(held ? LanguageManager::GetLanguage(410596, daysLeft) : "");
    mTrBtn->setActive(held && !claimed);
    mTrClaimed->setActive(held && claimed);
}

void StoreCardUI::ShowFront() {
    // The page may have been left in mid-turn, so the turn is stopped and the angle put back.
    engine::ui::Tween::stop(object());
    object().setLocalEuler(Vec3(0));
    showsBack_ = false;
    ShowSide();
}

void StoreCardUI::ShowSide() {
    mTrFront->setActive(!showsBack_);
    mTrBack->setActive(showsBack_);
}

void StoreCardUI::OnClickCard() {
    constexpr float halfTurn = 0.3f;
    const Vec3 edgeOn(0, 90, 0);
    GameUtils::PlaySound("click");
    showsBack_ = !showsBack_;
    // The sides are swapped at 90 degrees, where the card is seen edge on and the change doesn't
    // show. The second tween then turns it back to 0.
    engine::ui::Tween::rotation(object(), halfTurn, edgeOn).finished = [this, edgeOn] {
        ShowSide();
        engine::ui::Tween::rotation(object(), halfTurn, Vec3(0)).setFrom(edgeOn);
    };
}

void StoreCardUI::OnClickClaim() {
    if (actionClaim) actionClaim();
}

// ---- the page

template <class Request> void StoreCardPage::Claim(int daysLeft, bool otherWaits) {
    if (daysLeft < 1) return;
    GameUtils::PlaySound("click");
    Send(Request{});
    // Doesn't wait for the server's answer. With both rewards open, claiming the month card finds
    // the season card waiting and reports nothing; claiming the season card reports, provided the
    // month card's flag has been set by then.
    if (!otherWaits && allClaimed) allClaimed();
}

void StoreCardPage::OnInitPage() {
    mMonthCard->actionClaim = [this] {
        const TeamManager& team = *TeamManager::Instance;
        Claim<NFMsg::MonthCardReq>(team.MonthCard(), team.SeasonCard() > 0 && !team.SeasonCardFlag());
    };
    mSeasonCard->actionClaim = [this] {
        const TeamManager& team = *TeamManager::Instance;
        Claim<NFMsg::SeasonCardReq>(team.SeasonCard(), team.MonthCard() > 0 && !team.MonthCardFlag());
    };
}

void StoreCardPage::OnRegisterEvent() {
    whileOpen += TeamManager::Instance->actionTeamPropertyChange.add([this](AttributeName, int, int) { RefreshUI(); });
}

void StoreCardPage::OnOpenPage() {
    mMonthCard->ShowFront();
    mSeasonCard->ShowFront();
    RefreshUI();
}

void StoreCardPage::RefreshUI() {
    const TeamManager& team = *TeamManager::Instance;
    mMonthCard->Show(30, team.MonthCard(), team.MonthCardFlag());
    mSeasonCard->Show(90, team.SeasonCard(), team.SeasonCardFlag());
}

}  // namespace game
