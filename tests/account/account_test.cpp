#include "account/account_check.h"
#include "account/outside/event_handle.h"
#include "account/web_loader.h"
#include "core/game_time.h"
#include "core/session.h"
#include "tests/account/sign_in.h"

namespace game {

using testing::ElementsAre;

TEST_F(SignIn, ANewPlayerRegistersAndIsRemembered) {
    const engine::LogCapture log;
    const auto regist = [&](const char* name, const char* word) {
        return outcome([=](auto done, auto failed) { accounts().RegistAccount(name, word, word, done, failed); });
    };
    EXPECT_EQ(regist("player01", "applepie1"), AccountError::Account_Name_Used);
    EXPECT_EQ(regist("orchard7", "applepie1"), AccountError::NoError);
    EXPECT_EQ(Session::accountUserID, 10002);
    EXPECT_EQ(Session::GameServerID(), "orchard7");

    const auto login = [&](const char* word) {
        return outcome([=](auto done, auto failed) { accounts().Login("orchard7", word, false, done, failed); });
    };
    EXPECT_EQ(login("applepie2"), AccountError::Server_NotMatch);
    EXPECT_EQ(login("applepie1"), AccountError::NoError);
    ASSERT_TRUE(accounts().GetLastServer());
    EXPECT_EQ(accounts().GetLastServer()->port, client.server().gamePort());

    const AccountManager later;  // after the next start of the game
    EXPECT_EQ(later.GetCacheAccountData()->AccountName, "orchard7");
    EXPECT_EQ(later.GetCacheAccountData()->Password, "applepie1");
    EXPECT_EQ(engine::settings().getText("ACCOUNT_LOCAL_SAVE").find("applepie1"), std::string::npos);
    EXPECT_EQ(log.count("applepie1"), 0);
}

TEST(AccountCheck, InputsAreCheckedInOrder) {
    using AccountCheck::CheckAccountInput, AccountCheck::CheckPhoneInput;
    const std::string good = "12345678", longName(33, 'a');
    EXPECT_EQ(CheckAccountInput("a", "x", "y"), AccountError::Psw_NotMatch);
    EXPECT_EQ(CheckAccountInput("a", "1234567", "1234567"), AccountError::Psw_Short);
    EXPECT_EQ(CheckAccountInput("a", "apple pie", "apple pie"), AccountError::Psw_Illegal_Error);
    EXPECT_EQ(CheckAccountInput("abcde", good, good), AccountError::Account_Length_Error);
    EXPECT_EQ(CheckAccountInput(longName, good, good), AccountError::Account_Length_Error);
    EXPECT_EQ(CheckAccountInput("abcdef", good, good), AccountError::NoError);
    EXPECT_EQ(CheckAccountInput("阿奥沃什诺夫", good, good), AccountError::NoError);  // letters, not bytes
    EXPECT_EQ(CheckPhoneInput("1234567890", good, good, "86"), AccountError::PhoneNo_Error);
    EXPECT_EQ(CheckPhoneInput("1234567890", good, good, ""), AccountError::PhoneNo_Error);
    EXPECT_EQ(CheckPhoneInput("12345678901", good, good, "86"), AccountError::NoError);
    EXPECT_EQ(CheckPhoneInput("12", good, good, "1"), AccountError::NoError);
}

TEST_F(SignIn, ReadsEveryLoginReply) {
    struct Case {
        const char* reply;
        std::vector<AccountError> errors;
        int successes, again;  // again: the player starts at the first panel
    };
    const auto again = std::make_shared<int>(0);
    const auto listening = accounts().actionSignInAgain.add([again] { ++*again; });
    accounts().SetSelectServer(ServerInfo::Create("7,Local,old.example,5,1"));
    const Case cases[] = {
        {"-1|3", {}, 0, 1},  // the first sign-in, of an account that waits for its deletion
        {"-1|20", {}, 0, 0},
        {"0", {AccountError::Server_NotMatch}, 0, 0},
        {"what?", {AccountError::Server_NotMatch}, 0, 0},
        {"5", {AccountError::Unkown}, 0, 0},
        {"-1|3", {}, 0, 0},  // asks now
        {"12|no server|", {}, 1, 0},
        {"12|7,Local,127.0.0.1,5,1|1|1|1|1", {}, 1, 0},
    };
    for (const Case& one : cases) {
        SCOPED_TRACE(one.reply);
        reply("xq7_login.php", one.reply);
        errors.clear();
        successes = *again = 0;
        accounts().Login("player01", "localtest1", false, success(), failure());
        ASSERT_TRUE(client.until([] { return !WebLoader::Instance->FindWebLoaderInfo("xq7/xq7_login.php?"); }));
        EXPECT_EQ(errors, one.errors);
        EXPECT_EQ(successes, one.successes);
        EXPECT_EQ(*again, one.again);
    }
    EXPECT_TRUE(asks());
    EXPECT_EQ(accounts().GetLastServer()->ServerAddr, "127.0.0.1");  // as it is now, also when it was chosen before
    EXPECT_TRUE(Session::RealIdCheck);
    EXPECT_TRUE(accounts().GetCacheAccountData()->bPhoneBind);
}

TEST_F(SignIn, TheAccountThatWasAskedForLastGetsIn) {
    reply("xq7_login.php", "12|7,Local,127.0.0.1,5,1|0");
    bool first = false;
    accounts().Login(
        "player01", "localtest1", false, [&] { first = true; }, failure());
    for (int tap = 0; tap < 3; ++tap) accounts().Login("orchard7", "applepie1", false, success(), failure());
    ASSERT_TRUE(client.until([this] { return successes > 0; }));
    EXPECT_FALSE(first);
    EXPECT_EQ(accounts().GetCacheAccountData()->AccountName, "orchard7");
    EXPECT_EQ(asked().size(), 2u);
}

TEST_F(SignIn, ReadsTheOtherReplies) {
    struct Case {
        const char *path, *reply;
        AccountError result;
    };
    const Case cases[] = {
        {"xq7_register.php", "1", AccountError::Account_Name_Error},
        {"xq7_register.php", "2", AccountError::Psw_Illegal_Error},
        {"xq7_register.php", "0", AccountError::Account_Name_Used},
        {"xq7_register.php", "123, orchard8 ", AccountError::NoError},
        {"xq7_modify_password.php", "wrong", AccountError::Server_NotMatch},
        {"xq7_modify_password.php", "success", AccountError::NoError},
        {"xq7_modify_password_msg.php", "failed", AccountError::PhoneNoBind_Error},
        {"xq7_modify_password_msg.php", "code_failed", AccountError::CheckCode_Error},
        {"xq7_modify_password_msg.php", "wrong", AccountError::Input_Error},
        {"xq7_modify_password_msg.php", "success|a", AccountError::Output_Error},
        {"xq7_modify_password_msg.php", "success|orchard8|123|1", AccountError::NoError},
        {"xq7_bing_account.php", "-2", AccountError::Server_NotMatch},
        {"xq7_bing_account.php", "-1", AccountError::Bind_Account_Used},
        {"xq7_bing_account.php", "", AccountError::Unkown},
        {"xq7_bing_account.php", "123,1", AccountError::NoError},
        {"xq7_unregister_account.php", "-1", AccountError::Psw_NotMatch},
        {"xq7_unregister_account.php", "1", AccountError::NoError},
    };
    const std::string word = "12345678", phone = "12345678901";
    for (const Case& one : cases) {
        SCOPED_TRACE(std::string(one.path) + " " + one.reply);
        reply(one.path, one.reply);
        const AccountError result = outcome([&](auto done, auto failed) {
            const std::string_view path = one.path;
            if (path == "xq7_register.php") accounts().RegistAccount("orchard7", word, word, done, failed);
            if (path == "xq7_modify_password.php")
                accounts().RequireChangePsw("old", word + "9", word + "9", done, failed);
            if (path == "xq7_modify_password_msg.php")
                accounts().RequireRetrieveAccount(phone, "86", "123456", word, word, done, failed);
            if (path == "xq7_bing_account.php")
                accounts().RequireGuestBind("orchard8", word, "guest", false, done, failed);
            if (path == "xq7_unregister_account.php") accounts().RequireLogOffAccount(word, "orchard8", done, failed);
        });
        EXPECT_EQ(result, one.result);
    }
    EXPECT_EQ(accounts().GetCacheAccountData()->AccountName, "orchard8");  // the service's spelling
    EXPECT_EQ(accounts().GetCacheAccountData()->uid, 123);
}

TEST_F(SignIn, EveryoneWhoAsksForTheServersGetsThem) {
    reply("xq7_server_list.php",
          "0|12,Alpha,a.example,5,1;;-5,Bad,b,1,1;13,Short;2005,Beta,b.example,6,3,Repairs,1,4,1,1,3");
    accounts().SaveServerInfo("12,Alpha,old.example,5,1");
    std::vector<AccountError> told;
    for (int i = 0; i < 3; ++i) accounts().RequestServerList([&](AccountError error) { told.push_back(error); });
    accounts().RequestServerList();
    ASSERT_TRUE(client.until([&] { return told.size() == 3; }));
    EXPECT_EQ(asked().size(), 1u);
    const auto& servers = accounts().GetServersList();
    ASSERT_EQ(servers.size(), 2u);
    EXPECT_EQ(accounts().GetLastServer(), servers[0]);  // the fresh record
    EXPECT_EQ(servers[1]->ServerShowID, "a5");
    EXPECT_EQ(servers[1]->SState(), ServerState::close);
    EXPECT_EQ(servers[1]->StateStr, "Repairs");
    EXPECT_TRUE(servers[1]->newServer && servers[1]->played && servers[1]->recommend);
    EXPECT_FALSE(servers[0]->newServer || servers[0]->played);

    reply("xq7_server_list.php", "0");
    accounts().RequestServerList([&](AccountError error) { told.push_back(error); });
    ASSERT_TRUE(client.until([&] { return told.size() == 4; }));
    EXPECT_EQ(told.back(), AccountError::Server_List_Error);
}

TEST_F(SignIn, ServersHaveShortCodes) {  // the sample world has rows for 0 to 7
    for (const auto& [id, code] :
         std::map<int, std::string>{{0, "st"}, {5, "s5"}, {500, "s500"}, {1002, "w2"}, {5999, "?999"}, {6001, "1"}})
        EXPECT_EQ(GameUtils::GetServerID(id), code);
}

TEST(Minors, PlayAnHourOnThreeEvenings) {
    const auto playable = [](std::int64_t age, const char* when) {
        GameTime::SetCurrentServerTime(DeviceDate::FromText(when)->time_since_epoch().count() * 1000LL);
        return AccountManager::IsPlayableTime(age);
    };
    EXPECT_TRUE(playable(17, "2026-12-26 20:30:00"));  // a Saturday
    EXPECT_FALSE(playable(17, "2026-12-26 21:00:00"));
    EXPECT_FALSE(playable(17, "2026-12-24 20:30:00"));
    EXPECT_TRUE(playable(18, "2026-12-24 03:00:00"));
}

// ---- what stays on the device

struct Remembered : SignIn {
    static inline DeviceDate::Time now;
    Remembered() {
        now = DeviceDate::systemTime();
        DeviceDate::Now = [] { return now; };
    }
    ~Remembered() override { DeviceDate::Now = DeviceDate::systemTime; }
    static std::vector<std::string> names(const AccountLocalStore& store) {
        std::vector<std::string> all;
        for (const AccountLocalData& one : store.GetList()) all.push_back(one.account);
        return all;
    }
};

TEST_F(Remembered, TheLatestIsTheLast) {
    AccountLocalStore store;
    for (const char* name : {"first1", "second", "first1"}) {
        now += std::chrono::milliseconds(5);
        store.SaveData(name, "localtest1", false, true, false);
    }
    EXPECT_THAT(names(AccountLocalStore()), ElementsAre("second", "first1"));
    store.Remove("first1");
    EXPECT_EQ(AccountLocalStore().GetLast()->account, "second");
}

// Lists of earlier versions have to be read.
TEST_F(Remembered, PasswordsAreEncipheredAsEver) {
    EXPECT_EQ(AccountLocalStore::Encrypt("localtest1", "player01"), "QTH3oL45zC6vNQ+/zYDEpQ==");
    EXPECT_EQ(AccountLocalStore::Decrypt("QTH3oL45zC6vNQ+/zYDEpQ==", "player01"), "localtest1");
    EXPECT_FALSE(AccountLocalStore::Decrypt("damaged", "player01"));
}

TEST_F(Remembered, ADamagedListLosesOnlyWhatIsDamaged) {
    const std::string key = "ACCOUNT_LOCAL_SAVE";
    const std::string entry =
        R"({"account":"player01","psw":"damaged","bPhone":true,"guest":false,"time":"7","rId":true,"protocol":false})";
    engine::settings().setText(key, "[" + entry + R"(,{"account":5},{"account":"x","psw":"","time":"soon"}])");
    const AccountManager some;
    ASSERT_EQ(some.GetCacheAccounts().size(), 1u);
    EXPECT_EQ(some.GetCacheAccountData()->Password, "");
    EXPECT_TRUE(some.GetCacheAccountData()->bPhoneBind);

    engine::settings().setText(key, "{broken");
    AccountManager none;
    none.RemoveCacheAccount("player01");
    none.SaveProtocol();
    EXPECT_FALSE(none.GetCacheAccountData());
    EXPECT_EQ(engine::settings().getText(key), "{broken");
}

TEST_F(Remembered, CodesWaitASecond) {
    const auto after = [](int milliseconds) {
        now += std::chrono::milliseconds(milliseconds);
        return accounts().RequestPhoneCheckCode("1", "86");
    };
    EXPECT_EQ(after(0), AccountError::NoError);
    EXPECT_EQ(after(500), AccountError::Wait_PhoneNo_Check);
    EXPECT_EQ(after(1000), AccountError::NoError);
    EXPECT_EQ(after(-3'600'000), AccountError::NoError);  // the clock was set back
}

// ---- with a store's own accounts

struct FakeChannel : ChannelService {
    bool present() const override { return true; }
    std::string userId() const override { return "store7"; }
    void login() override { EventHandle::Instance->onLoginSuccess({"store7", "Wren", "secrettoken"}); }
    void logout() override { ++logouts; }
    int logouts = 0;
};

TEST_F(SignIn, AChannelSignsInAndOut) {
    auto& channel = static_cast<FakeChannel&>(*(outside().channel = std::make_unique<FakeChannel>()));
    const engine::LogCapture log;
    EventHandle& events = *EventHandle::Instance;
    std::string user;
    events.Login([&](const std::string& id, const std::string&, const std::string&) { user += id; });
    events.onSwitchAccountSuccess({"other", "Pim", "secrettoken"});
    EXPECT_EQ(user, "store7");  // once
    EXPECT_EQ(events.UserName(), "Pim");
    EXPECT_EQ(log.count("secrettoken"), 0);

    int out = 0, unasked = 0;
    const auto listening = events.actionSignedOut.add([&] { ++unasked; });
    events.Logout([&] { ++out; });
    EXPECT_EQ(out, 0);
    events.onLogoutSuccess();
    events.onLogoutSuccess();
    EXPECT_EQ(out, 1);
    EXPECT_EQ(unasked, 1);
    EXPECT_EQ(channel.logouts, 1);
    outside() = {};
    events.Logout([&] { ++out; });  // nobody has to be asked
    EXPECT_EQ(out, 2);
}

}  // namespace game
