/*
 * Shows the hours and the amount of free stamina and lets the player claim it. The texts for the
 * hours and the amount are set once on opening, while the count and the button are redrawn
 * whenever the team manager signals a change. A claim only sends the request, so the new state
 * comes in through those signals.
 */
#include "shops/gifts/vp_window.h"

#include "content/joined_words.h"
#include "content/language_manager.h"
#include "core/text_format.h"
#include "doors/shops.h"
#include "player/player_requests.h"
#include "player/team_manager.h"
#include "schema/tables/client_rows.wire.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(VPWindow)

void Door::OpenFreeVp() { UIManager::Instance()->OpenWindow<VPWindow>(); }

void VPWindow::OnRegisterEvent() {
    whileOpen += TeamManager::Instance->actionFreeVPUpdate.add([this] { RefreshUI(); });
    whileOpen += TeamManager::Instance->actionTeamPropertyChange.add([this](AttributeName name, int, int) {
        // Team properties of other kinds don't affect this window.
        if (name == AttributeName::free_vp_flag) RefreshUI();
    });
}

void VPWindow::OnOpenWindow() {
    std::string hours;
    // The separator is left out while the text is empty: {12, 14} and {18, 20} give 12:00-14:00,
    // the comma, then 18:00-20:00.
    for (const IntPair& period : GameParamData::Instance.freeVpList)
        hours += engine::join(hours.empty() ? "" : GameUtils::Comma(), Utils::ToDoubleZeroString(period.first), ":00-",
                              Utils::ToDoubleZeroString(period.second), ":00");
    mLabDes->setText(LanguageManager::GetLanguage(410291, hours));
    mLabVP->setText(GameParamData::Instance.freeTiliCount);
    RefreshUI();
}

void VPWindow::RefreshUI() {
    const TeamManager& team = *TeamManager::Instance;
    mLabCount->setText(GameUtils::Fact(LanguageManager::GetLanguage(410712), team.FreeVpCount(), "/2"));
    // Must follow the text, as the background is fitted to the label's new width plus 38.
    mSprCount->setWidth(mLabCount->width() + 38);
    // The button needs both an open offer and an unset flag; exactly one of the two nodes shows.
    const bool waits = team.FreeVP && !team.FreeVpFlag();
    mTrBtn->setActive(waits);
    mTrRecived->setActive(!waits);
}

void VPWindow::OnClickReceive() {
    constexpr int notNow = 3139, takenAlready = 3138;
    GameUtils::PlaySound("click");
    const TeamManager& team = *TeamManager::Instance;
    // Whether an offer is open comes first, so outside the hours the player reads that notice even
    // if the flag is set.
    if (!team.FreeVP) return GameNotice::ShowNotcie(notNow);
    if (team.FreeVpFlag()) return GameNotice::ShowNotcie(takenAlready);
    team.requests->ReceiveFreeVp();
}

void VPWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
