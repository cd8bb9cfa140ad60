#include "account/event_handle.h"
#include "core/session.h"
#include "tests/account/sign_in.h"

using namespace game;
using testing::ElementsAre;

TEST_F(SignIn, RegistersAndSignsIn) {
    accounts.RegistAccount("orchard7", "apple pie", "apple pie", success(), failure());
    accounts.RegistAccount("orchard7", "applepie1", "applepie1", success(), failure());
    ASSERT_TRUE(answered(2));
    EXPECT_THAT(errors, ElementsAre(AccountError::Psw_Illegal_Error));
    EXPECT_EQ(Session::accountUserID, 10002);
    EXPECT_EQ(Session::GameServerID(), "orchard7");

    accounts.Login("orchard7", "applepie1", false, success(), failure());
    ASSERT_TRUE(answered(3));
    ASSERT_TRUE(accounts.GetLastServer());
    EXPECT_EQ(accounts.GetLastServer()->port, client.server().gamePort());
    EXPECT_TRUE(accounts.GetCacheAccountData()->bRealId);
}
