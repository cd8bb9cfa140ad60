#include "social/profile/names/name_windows.h"

#include "content/language_manager.h"
#include "content/loader_manager.h"
#include "doors/profile.h"
#include "net/network_manager.h"
#include "player/player_requests.h"
#include "player/team_manager.h"
#include "schema/login.wire.h"
#include "schema/tables/client_rows.wire.h"
#include "social/profile/names/name_rules.h"
#include "ui/motion/slide.h"
#include "ui/notice/currency_shortage.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(PlayerNameWindow)
DEFINE_VIEW(NameInputWindow)

// ---- the player's name

void PlayerNameWindow::OnRegisterEvent() {
    whileOpen += TeamManager::Instance->actionStrName.add([this](const std::string&) { OnUpdateName(); });
}

void PlayerNameWindow::OnOpenWindow() {
    const bool paid = !actionOK;
    mInput->setPlaceholder("");
    if (!IsRecovery()) mInput->setText("");
    mTrCannel->setActive(paid);
    PlaceX(mTrCannel, -128);
    PlaceX(mTrOK, paid ? 128 : -2);
    mTrRoll->setActive(!paid);
    mLabCost->object().setActive(paid);
    mLabCost->setText(GameParamData::Instance.changeNameCost);
}

void PlayerNameWindow::OnClickOK() {
    GameUtils::PlaySound("click");
    if (IsUnderWay<NFMsg::ChangePartnerNameReq>()) return;  // another name would cost once more
    const auto [fault, name] = CheckPlayerName(mInput->text());
    if (fault != NameFault::none) return GameNotice::ShowNotcie(int(fault));
    TeamManager& team = *TeamManager::Instance;
    if (!actionOK && team.Money() < GameParamData::Instance.changeNameCost)
        return GameUtils::OnCurrencyNotEnough(AttributeName::money);
    team.requests->SendChangePartnerName(name);
}

void PlayerNameWindow::OnUpdateName() {
    const Param named = actionOK;  // it may close this window
    named ? named() : Close();
}

void PlayerNameWindow::OnRollName() {
    if (std::string name = RollName(); !name.empty()) mInput->setText(std::move(name));
}

void PlayerNameWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

// ---- any short name

void Door::OpenNameInput(int description, const std::string& name, std::function<void(const std::string&)> named) {
    UIManager::Instance()->OpenWindowByParam<NameInputWindow>({description, name, std::move(named)});
}

void NameInputWindow::OnOpenWindow() {
    mLabDes->setText(LanguageManager::GetLanguage(param_.lanID));
    mInput->setPlaceholder(param_.defaultStr);
    if (!IsRecovery()) mInput->setText(param_.defaultStr);
}

void NameInputWindow::OnClickOK() {
    GameUtils::PlaySound("click");
    const auto [fault, name] = CheckShortName(mInput->text());
    if (fault != NameFault::none) return GameNotice::ShowNotcie(int(fault));
    if (param_.actionOK) param_.actionOK(name);
    Close();
}

void NameInputWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
