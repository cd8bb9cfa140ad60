#include "app/road.h"

#include "account/notices/board_window.h"
#include "city/hud/main_window.h"
#include "hero/detail/partner_window.h"
#include "hero/growth/partner_add_exp_window.h"
#include "start/launch/confirm_protocol_window.h"
#include "start/login/login_account_panel.h"
#include "start/login/login_frist_panel.h"
#include "start/login/login_main_panel.h"
#include "start/login/login_server_select_panel.h"
#include "start/login/login_window_ex.h"
#include "start/stage/loading_window.h"
#include "ui/ui_manager.h"

namespace game {

template <class Panel> static bool panelOpen() {
    const auto* window = UIManager::Instance()->FindWindow<LoginWindowEx>();
    return window && window->object().getInChildren<Panel>();
}

const std::vector<Station>& road() {
    static const std::vector<Station> all = {
        {"consent", {}, [] { return UIManager::Instance()->IsOpen<ConfirmProtocolWindow>(); }},
        {"login", {"ConfirmProtocolWindow(Clone)/ok", "mTrOk", "mTrOk"}, [] { return panelOpen<LoginFristPanel>(); }},
        {"sign-in", {"loginFristPanel/account"}, [] { return panelOpen<LoginAccountPanel>(); }},
        {"register", {"loginAccountPanel/regist"}, [] { return panelOpen<LoginAccountRegPanel>(); }},
        {"notices",
         {"mAccountName", "type:newcomer", "mPsw", "type:pumpkin7", "mCheckPsw", "type:pumpkin7", "regist"},
         [] { return UIManager::Instance()->IsOpen<BoardWindow>(); }},
        {"signed-in", {"BoardWindow(Clone)/close"}, [] { return panelOpen<LoginMainPanel>(); }},
        {"servers", {"loginMainPanel/server"}, [] { return panelOpen<LoginServerSelectPanel>(); }},
        {"city",
         {"row", "loginMainPanel/start"},
         [] { return UIManager::Instance()->IsOpen<MainWindow>() && !UIManager::Instance()->IsOpen<LoadingWindow>(); }},
        {"hero", {"MainPartnerUI(Clone)/card"}, [] { return UIManager::Instance()->IsOpen<PartnerWindow>(); }},
        {"level-up",
         {"levelUp", "mItemUIList/add", "mItemUIList/add"},
         [] { return UIManager::Instance()->IsOpen<PartnerAddExpWindow>(); }},
    };
    return all;
}

}  // namespace game
