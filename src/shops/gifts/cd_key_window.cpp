/*
 * Shows the player's ID and sends the typed code, stripped of outer blanks, to the server; a blank
 * entry gets a notice and sends nothing.
 */
#include "shops/gifts/cd_key_window.h"

#include "content/language_manager.h"
#include "doors/shops.h"
#include "net/network_manager.h"
#include "player/team_manager.h"
#include "schema/gifts.wire.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"

namespace game {

DEFINE_VIEW(CdKeyWindow)

void Door::OpenCdKey() { UIManager::Instance()->OpenWindow<CdKeyWindow>(); }

void CdKeyWindow::ExchangeClientCDKey(const std::string& code) { Send(NFMsg::CdKeyReq{.key = code}); }

void CdKeyWindow::OnOpenWindow() {
    mLabPlayerID->setText(TeamManager::Instance->IDStr());
    mInput->setPlaceholder(LanguageManager::GetLanguage(175));
}

void CdKeyWindow::OnClickUse() {
    constexpr int enterOne = 1025;
    constexpr const char* blanks = " \t\r\n";
    const std::string& typed = mInput->text();
    const std::size_t first = typed.find_first_not_of(blanks);
    if (first == typed.npos) return GameNotice::ShowNotcie(enterOne);
    // The length is last minus first plus one: for " AB1 " first is 1 and last is 3, so 3
    // characters are sent. Blanks inside the code stay.
    ExchangeClientCDKey(typed.substr(first, typed.find_last_not_of(blanks) + 1 - first));
}

void CdKeyWindow::OnClickClose() { Close(); }

}  // namespace game
