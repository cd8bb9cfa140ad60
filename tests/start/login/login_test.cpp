// What players do to get into the game, on the local server.
#include <gmock/gmock.h>

#include "account/notices/account_notice_window.h"
#include "account/notices/board_window.h"
#include "account/outside/event_handle.h"
#include "core/generator_type.h"
#include "engine/ui/finger.h"
#include "engine/ui/input.h"
#include "net/msg_mgr.h"
#include "net/network_manager.h"
#include "sample/server/web.h"
#include "schema/login.wire.h"
#include "start/login/login_account_panel.h"
#include "start/login/login_frist_panel.h"
#include "start/login/login_guest_panels.h"
#include "start/login/login_main_panel.h"
#include "start/login/login_phone_panels.h"
#include "start/login/login_real_name_panel.h"
#include "start/login/login_server_select_panel.h"
#include "start/login/login_window_ex.h"
#include "start/main_game.h"
#include "start/stage/loading_window.h"
#include "start/stage/stage.h"
#include "support/client.h"
#include "ui/notice/confirm_window.h"
#include "ui/ui_manager.h"
#include "ui/wait_for_loading_window.h"

namespace game {

using testing::ElementsAre;

struct LoginRoad : testing::Test {
    Client client;
    LoginRoad() {
        client.pumpsTimers = false;
        client.server();
        GameSetting::KorvanePrivacyPolicy = true;
        GameSetting::SetForbidShowBoard(true);
        MainGame::Create();
        client.frames(3);
        client.loadContent();  // in place of the launch, which begins without
    }
    void openLogin() {
        ChangeStage(StageType::LoginStage);
        ASSERT_TRUE(client.until([] { return window() != nullptr; }));
    }
    static LoginWindowEx* window() { return UIManager::Instance()->FindWindow<LoginWindowEx>(); }
    template <class Panel> static Panel* panel() { return window()->object().getInChildren<Panel>(true); }
    // The only panel that can be seen, once it stands still.
    template <class Panel> bool shows() {
        const bool there = client.until([] { return panel<Panel>()->object().active(); });
        client.frames(20);
        return there && shown() == 1;
    }
    static int shown() {
        std::vector<LoginPanelBase*> visible;
        window()->object().collect(visible);
        return int(visible.size());
    }
    bool tap(const std::string& path) { return engine::ui::tap("UIRoot(Clone)/LoginWindowEx(Clone)/" + path); }
    void type(const std::string& path, const std::string& text) {
        EXPECT_TRUE(tap(path));
        engine::ui::text(text);
    }
    void remember(const std::string& name, const std::string& word, bool guest = false) {
        AccountLocalStore().SaveData(name, word, false, guest, true);
        engine::world().part<AccountManager>() = AccountManager();
    }
};

TEST_F(LoginRoad, ANewPlayerRegistersAndPlays) {
    openLogin();
    ASSERT_TRUE(shows<LoginFristPanel>());
    EXPECT_TRUE(tap("loginFristPanel/account"));
    ASSERT_TRUE(shows<LoginAccountPanel>());
    EXPECT_TRUE(tap("loginAccountPanel/regist"));
    ASSERT_TRUE(shows<LoginAccountRegPanel>());
    type("loginAccountRegPanel/mAccountName", " orchard7 ");
    type("loginAccountRegPanel/mPsw", "applepie1");
    type("loginAccountRegPanel/mCheckPsw", "applepie1");
    EXPECT_TRUE(tap("loginAccountRegPanel/regist"));
    ASSERT_TRUE(shows<LoginMainPanel>());
    EXPECT_EQ(panel<LoginMainPanel>()->serverLabel->text(), "(s1) Willowgate");

    for (int twice = 0; twice < 2; ++twice) EXPECT_TRUE(tap("loginMainPanel/server"));  // before the list is there
    ASSERT_TRUE(shows<LoginServerSelectPanel>());
    auto& servers = *panel<LoginServerSelectPanel>();
    ASSERT_TRUE(client.until([&] { return servers.scrollList->ready(); }));
    client.frames(2);
    EXPECT_TRUE(engine::ui::tap(servers.scrollList->cells()[0]->object().find("row")));
    ASSERT_TRUE(shows<LoginMainPanel>());

    EXPECT_TRUE(tap("loginMainPanel/start"));
    window()->OnClickStart();  // a second tap changes nothing
    EXPECT_TRUE(UIManager::Instance()->IsOpen<WaitForLoadingWindow>());
    ASSERT_TRUE(client.until([] { return Session::accountPlayerID != 0; }));
    EXPECT_EQ(Session::accountPlayerID, 10002);
    bool loads = false;
    EXPECT_TRUE(client.until([&] {
        const bool shown = UIManager::Instance()->IsOpen<LoadingWindow>();
        EXPECT_TRUE(shown || !loads) << "the scenes behind it flash up";
        loads |= shown;
        return GetCurStageType() == StageType::RoamStage;
    }));
    EXPECT_TRUE(loads);
    client.frames(3);
    EXPECT_FALSE(window());
    client.server().run([this] { EXPECT_EQ(client.server().sessions().size(), 1u); });
}

// The line was lost between the new account and its first sign-in.
TEST_F(LoginRoad, WhoTriesAgainGetsIntoHisNewAccount) {
    openLogin();
    window()->OpenPanel(LoginPanelType::AccountRegist);
    AccountManager& accounts = AccountManager::GetInst();
    accounts.RegistAccount(
        "orchard7", "applepie1", "applepie1", [] {}, [](AccountError) {});
    ASSERT_TRUE(client.until([&] { return accounts.GetCacheAccountData() != nullptr; }));
    ASSERT_TRUE(shows<LoginAccountRegPanel>());
    type("loginAccountRegPanel/mAccountName", "orchard7");
    type("loginAccountRegPanel/mPsw", "applepie1");
    type("loginAccountRegPanel/mCheckPsw", "applepie1");
    EXPECT_TRUE(tap("loginAccountRegPanel/regist"));
    EXPECT_TRUE(shows<LoginMainPanel>());
}

TEST_F(LoginRoad, ARememberedPlayerIsSignedInAtOnce) {
    remember("player01", "localtest1");
    openLogin();
    ASSERT_TRUE(shows<LoginMainPanel>());
    EXPECT_EQ(Session::accountUserID, 10001);
    EXPECT_TRUE(tap("loginMainPanel/mWidgetTopRight/out"));
    ASSERT_TRUE(shows<LoginFristPanel>());
    window()->PanelBack();  // nothing to go back to
    EXPECT_TRUE(shows<LoginFristPanel>());
}

TEST_F(LoginRoad, TheNextPlayerFindsNothingOfTheFormerOne) {
    remember("player01", "localtest1");
    openLogin();
    window()->OpenPanel(LoginPanelType::Account);  // before the remembered player is signed in
    ASSERT_TRUE(client.until([] { return Session::accountUserID != 0; }));
    ASSERT_TRUE(shows<LoginAccountPanel>()) << "somebody else is typing there";
    auto& login = *panel<LoginAccountPanel>();
    type("loginAccountPanel/pwdInput", "localtest1");
    login.pswToggle->setValue(true);
    EXPECT_FALSE(login.pwdInput->password());
    EXPECT_TRUE(tap("loginAccountPanel/login"));
    ASSERT_TRUE(shows<LoginMainPanel>());
    AccountManager& accounts = AccountManager::GetInst();
    accounts.SetSelectServer(ServerInfo::Create("2,Other,127.0.0.1,5,1"));

    EXPECT_TRUE(tap("loginMainPanel/mWidgetTopRight/out"));
    ASSERT_TRUE(shows<LoginFristPanel>());
    EXPECT_TRUE(tap("loginFristPanel/account"));
    ASSERT_TRUE(shows<LoginAccountPanel>());
    EXPECT_EQ(login.pwdInput->text(), "");
    EXPECT_TRUE(login.pwdInput->password());
    login.nameInput->setText("");
    type("loginAccountPanel/pwdInput", "localtest1");
    EXPECT_TRUE(tap("loginAccountPanel/login"));
    ASSERT_TRUE(client.until([] { return !AccountManager::IsSigningIn(); }));
    EXPECT_TRUE(shows<LoginAccountPanel>()) << "no name isn't the former one";
    window()->OpenPanel(LoginPanelType::AccountRegist);
    ASSERT_TRUE(shows<LoginAccountRegPanel>());
    type("loginAccountRegPanel/mAccountName", "orchard8");
    type("loginAccountRegPanel/mPsw", "applepie1");
    type("loginAccountRegPanel/mCheckPsw", "applepie1");
    EXPECT_TRUE(tap("loginAccountRegPanel/regist"));
    ASSERT_TRUE(shows<LoginMainPanel>());
    EXPECT_FALSE(accounts.GetSelectServer()) << "the former player's";
}

TEST_F(LoginRoad, WhoWasSignedInMeanwhileNeedsNoPassword) {
    remember("player01", "localtest1");
    openLogin();
    window()->OpenPanel(LoginPanelType::Account);
    ASSERT_TRUE(client.until([] { return Session::accountUserID != 0; }));
    ASSERT_TRUE(shows<LoginAccountPanel>());
    EXPECT_TRUE(tap("loginAccountPanel/back"));
    EXPECT_TRUE(shows<LoginMainPanel>());
}

// Out of patience, he types in what is being sent already.
TEST_F(LoginRoad, WhoSignsInHimselfMeanwhileGetsIn) {
    remember("player01", "localtest1");
    const std::string web = buildSettings().platformWeb;
    buildSettings().platformWeb = "http://127.0.0.1:" + std::to_string(client.server().gamePort()) + "/";  // is silent
    openLogin();
    ASSERT_TRUE(shows<LoginFristPanel>());
    EXPECT_TRUE(tap("loginFristPanel/account"));
    ASSERT_TRUE(shows<LoginAccountPanel>());
    type("loginAccountPanel/pwdInput", "localtest1");
    EXPECT_TRUE(tap("loginAccountPanel/login"));
    ASSERT_TRUE(AccountManager::IsSigningIn());
    buildSettings().platformWeb = web;
    client.frames(90 * 30);
    ASSERT_TRUE(client.until([] { return !AccountManager::IsSigningIn(); }));
    EXPECT_TRUE(shows<LoginMainPanel>());
}

TEST_F(LoginRoad, AWrongPasswordLeavesThePlayerAtTheStart) {
    remember("player01", "changed since");
    openLogin();
    client.frames(60);
    EXPECT_TRUE(shows<LoginFristPanel>());
}

TEST_F(LoginRoad, ASlowSignInIsTold) {
    openLogin();
    ASSERT_TRUE(shows<LoginFristPanel>());
    const std::string web = buildSettings().platformWeb;
    buildSettings().platformWeb = "http://127.0.0.1:" + std::to_string(client.server().gamePort()) + "/";  // is silent
    AccountManager::GetInst().Login(
        "player01", "localtest1", false, [] {}, [](AccountError) {});
    const auto told = [] { return UIManager::Instance()->IsOpen<WaitForLoadingWindow>(); };
    client.frames(10);
    EXPECT_FALSE(told());
    client.frames(20);
    EXPECT_TRUE(told());
    EXPECT_TRUE(tap("loginFristPanel/account"));
    buildSettings().platformWeb = web;
    client.frames(90 * 30);
    EXPECT_TRUE(client.until([&] { return !told(); }));  // the next try succeeds
}

// Each switch ends what the one before has begun, however fast they follow.
TEST_F(LoginRoad, OnePanelShowsAtATime) {
    openLogin();
    using enum LoginPanelType;
    for (const LoginPanelType type : {Main, Account, First, Account, Guest, Account, Main}) {
        window()->OpenPanel(type);
        client.frames(2);
    }
    EXPECT_TRUE(shows<LoginMainPanel>());
    window()->PanelBack();
    window()->PanelBack();
    EXPECT_TRUE(shows<LoginGuestPanel>());
    window()->PushAndOpen(Main, GuestNotice);
    window()->PanelBack();
    EXPECT_TRUE(shows<LoginMainPanel>());
}

TEST_F(LoginRoad, AGuestsPasswordIsLocked) {
    remember("guest-1", "0123456789", true);
    for (int i = 0; i < 11; ++i)
        AccountLocalStore().SaveData("player" + std::to_string(i), "localtest1", false, false, false);
    AccountManager& accounts = AccountManager::GetInst() = AccountManager();
    openLogin();
    window()->JumpToPanel(LoginPanelType::Account);
    auto& login = *panel<LoginAccountPanel>();
    ASSERT_TRUE(shows<LoginAccountPanel>());
    EXPECT_EQ(login.popUpGrid->cells().size(), 10u);
    EXPECT_EQ(login.nameInput->text(), "player10");
    EXPECT_TRUE(login.pwdInput->enabled());
    login.nameInput->setText(" guest-1 ");
    EXPECT_EQ(login.pwdInput->text(), "0123456789");
    EXPECT_FALSE(login.pwdInput->enabled());
    login.choose("player3");
    EXPECT_EQ(login.pwdInput->text(), "");
    EXPECT_TRUE(login.pwdInput->enabled());
    login.forget("player10");
    EXPECT_EQ(login.nameInput->text(), "player9");
    EXPECT_EQ(accounts.GetCacheAccounts().size(), 11u);
}

TEST_F(LoginRoad, AClosedServerSaysWhy) {
    openLogin();
    AccountManager& accounts = AccountManager::GetInst();
    accounts.SaveServerInfo("1,Local,127.0.0.1,5,3,Back at noon");
    window()->DoGameLogin();
    auto* question = UIManager::Instance()->FindWindow<ConfirmWindow>();
    ASSERT_TRUE(question);
    client.frames(2);
    EXPECT_THAT(question->mLabInfo->text(), testing::HasSubstr("Back at noon"));
    EXPECT_FALSE(NetworkManager::Instance().Connected());
    question->OnOk();
    EXPECT_TRUE(client.until([&] { return accounts.GetLastServer()->SState() == ServerState::free; }));
}

TEST_F(LoginRoad, AFailedConnectionCanBeTriedAgain) {
    openLogin();
    AccountManager& accounts = AccountManager::GetInst();
    const auto asks = [] { return UIManager::Instance()->IsOpen<ConfirmWindow>(); };
    const auto waits = [] { return UIManager::Instance()->IsOpen<WaitForLoadingWindow>(); };
    accounts.SaveServerInfo("1,Local,127.0.0.1,1,1");  // nobody listens there
    window()->DoGameLogin();
    ASSERT_TRUE(client.until(asks));
    accounts.SaveServerInfo("1,Local,127.0.0.1," + std::to_string(client.server().gamePort()) + ",1");
    UIManager::Instance()->FindWindow<ConfirmWindow>()->OnOk();
    EXPECT_TRUE(waits());
    EXPECT_TRUE(client.until([] { return NetworkManager::Instance().Connected(); }));
}

TEST_F(LoginRoad, ARefusedPlayerMayTryAgainAtOnce) {
    openLogin();
    client.frames(3);
    bool connected = false;
    EventListener events;
    events.RegisterEvent(GeneratorType::FirstConnectBegin, [&] { connected = true; });
    const auto waits = [] { return UIManager::Instance()->IsOpen<WaitForLoadingWindow>(); };
    AccountManager::GetInst().SaveServerInfo("1,Local,127.0.0.1," + std::to_string(client.server().gamePort()) + ",1");
    window()->DoGameLogin();
    ASSERT_TRUE(client.until([&] { return connected; }));
    EXPECT_TRUE(waits());
    MsgMgr::Instance().ProcessMsg(wire::Serialize(NFMsg::AccountFailAck{.ret = 1}));
    EXPECT_FALSE(waits());
    window()->DoGameLogin();
    EXPECT_TRUE(waits());
}

// ---- other ways in

TEST_F(LoginRoad, AGuestPlaysWithoutAName) {
    openLogin();
    ASSERT_TRUE(shows<LoginFristPanel>());
    panel<LoginFristPanel>()->OnClickGuestRegist();
    ASSERT_TRUE(shows<LoginGuestNoticePanel>());
    const AccountInfo& guest = *AccountManager::GetInst().GetCacheAccountData();
    EXPECT_TRUE(guest.bTemp);
    EXPECT_EQ(guest.AccountName.size(), 36u);
    ASSERT_TRUE(client.until([] { return AccountManager::GetInst().GetLastServer() != nullptr; }));
    window()->PanelBack();
    ASSERT_TRUE(shows<LoginMainPanel>());
    EXPECT_TRUE(tap("loginMainPanel/start"));
    EXPECT_TRUE(shows<LoginRealNamePanel>());  // a guest has to say who he is
    window()->JumpToPanel(LoginPanelType::GuestNotice);
    panel<LoginGuestNoticePanel>()->OnClickNext();
    EXPECT_TRUE(client.until([] { return Session::accountPlayerID != 0; }));
}

struct Codes : PhoneCodeService {
    static inline std::string sent;
    void send(const std::string& phone, const std::string& country) override { sent = country + " " + phone; }
    void check(const std::string& phone, const std::string& country, const std::string& code,
               std::function<void(bool)> answer) override {
        answer(sent == country + " " + phone && code == "123456");
    }
};
static const sample::WebAnswer numberIsFree("xq7/xq7_register_query.php",
                                            [](const sample::WebRequest&) { return "0"; });

TEST_F(LoginRoad, APhoneOfAnyCountryRegisters) {
    outside().phoneCodes = std::make_unique<Codes>();
    openLogin();
    window()->JumpToPanel(LoginPanelType::PhoneRegist);
    ASSERT_TRUE(shows<LoginPhoneRegPanel>());
    auto& number = *panel<LoginPhoneRegPanel>();
    EXPECT_EQ(number.mLabCurRegion->text(), "+1");
    EXPECT_TRUE(tap("loginPhoneRegPanel/region"));
    ASSERT_TRUE(client.until([&] { return number.scroll->ready(); }));
    client.frames(2);
    EXPECT_TRUE(engine::ui::tap(number.scroll->cells()[2]->object().find("row")));
    EXPECT_EQ(number.mLabCurRegion->text(), "+44");
    type("loginPhoneRegPanel/mInputPhone", "2079460000");
    EXPECT_TRUE(tap("loginPhoneRegPanel/go"));
    ASSERT_TRUE(shows<LoginPhoneRegCheckPanel>());
    EXPECT_EQ(Codes::sent, "44 2079460000");
    type("loginPhoneRegCheckPanel/mCheckCode", "123456");
    type("loginPhoneRegCheckPanel/mPsw", "applepie1");
    type("loginPhoneRegCheckPanel/mCheckPsw", "applepie1");
    EXPECT_TRUE(tap("loginPhoneRegCheckPanel/regist"));
    EXPECT_TRUE(shows<LoginMainPanel>());
    EXPECT_EQ(AccountManager::GetInst().GetCacheAccountData()->PhoneCountry, "44");
    EXPECT_TRUE(tap("loginMainPanel/start"));  // nobody has told him a server yet
    EXPECT_TRUE(shows<LoginServerSelectPanel>());
    outside() = {};
}

struct Store : ChannelService {
    bool present() const override { return true; }
    std::string userId() const override { return "store7"; }
    void login() override { EventHandle::Instance->onLoginSuccess({"store7", "Wren", "storetoken"}); }
};

TEST_F(LoginRoad, APlayerOfAStoreGetsAnAccount) {
    outside().channel = std::make_unique<Store>();
    openLogin();
    ASSERT_TRUE(shows<LoginFristPanel>());
    EXPECT_TRUE(tap("loginFristPanel/account"));
    EXPECT_TRUE(shows<LoginMainPanel>());
    EXPECT_EQ(AccountManager::GetInst().GetCacheAccountData()->AccountName, "store7");
    outside() = {};
}

}  // namespace game
