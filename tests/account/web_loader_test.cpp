#include "account/web_loader.h"

#include "account/crypto_3des.h"
#include "core/session.h"
#include "tests/account/sign_in.h"

namespace game {

struct WebLoaderTest : SignIn {
    // What the callback was told; "fail" for a failure.
    std::string ask(const std::string& path, int needver = 0) {
        std::string told;
        WebLoader::Instance->DownLoadPlatform(
            "xq7/" + path, needver, {{"empty", ""}, {"version", "mine"}},
            [&](WWWFormResult result, const engine::HttpRequest&, const std::string& text) {
                told = result == WWWFormResult::success ? "=" + text : "fail";
            });
        client.until([&] { return !told.empty(); });
        return told;
    }
};

TEST_F(WebLoaderTest, CleansTheReply) {
    const std::string mark = "\xef\xbb\xbf";
    for (const std::string& text :
         {mark + mark + "word", mark + "word", std::string("  word\r\n"), std::string("word")}) {
        reply("a.php", text);
        EXPECT_EQ(ask("a.php?"), "=word");
    }
    const auto form = asked().front().form;
    EXPECT_FALSE(form.contains("empty"));
    EXPECT_EQ(form.at("version"), "mine");  // sent twice: the caller's comes last
    EXPECT_EQ(form.at("verification"), "0");
}

TEST_F(WebLoaderTest, GivesUpAfterThreeTries) {
    reply("other.php", "");
    EXPECT_EQ(ask("missing.php"), "fail");
    EXPECT_EQ(asked().size(), 3u);

    // A service that never answers gets 90 s each time.
    bool failed = false;
    WebLoader::Instance->DownLoadPlatform("xq7/slow.php", 0, {},
                                          [&](WWWFormResult result, const engine::HttpRequest&, const std::string&) {
                                              failed = result == WWWFormResult::fail;
                                          });
    client.frames(2, 89'000 / 2);
    EXPECT_EQ(WebLoader::Instance->FindWebLoaderInfo("xq7/slow.php")->tryCount, 1);
    client.frames(1, 1'100);
    EXPECT_EQ(WebLoader::Instance->FindWebLoaderInfo("xq7/slow.php")->tryCount, 2);
    client.frames(2, 90'100);
    EXPECT_TRUE(failed);
}

TEST_F(WebLoaderTest, AsksOnceAndAgainFromTheCallback) {
    reply("a.php", "1");
    int calls = 0, dropped = 0;
    const auto count = [&](int& counter) {
        return [&counter](WWWFormResult, const engine::HttpRequest&, const std::string&) { ++counter; };
    };
    WebLoader::Instance->DownLoadPlatform("xq7/a.php", 0, {},
                                          [&](WWWFormResult, const engine::HttpRequest&, const std::string&) {
                                              ++calls;
                                              WebLoader::Instance->DownLoadPlatform("xq7/a.php", 0, {}, count(calls));
                                              throw std::runtime_error("of the caller");
                                          });
    WebLoader::Instance->DownLoadBoard("xq7/a.php", 0, {}, count(dropped));
    ASSERT_TRUE(client.until([&] { return calls == 2; }));
    EXPECT_EQ(dropped, 0);
    EXPECT_EQ(asked().size(), 2u);
}

TEST_F(WebLoaderTest, AnotherRequestForThePathWaitsForItsTurn) {
    reply("a.php", "1");
    std::string answered;
    for (const char* record : {"1", "1", "2", "3"})
        WebLoader::Instance->DownLoad(
            "xq7/a.php", 0, {{"record", record}},
            [&answered, record](WWWFormResult, const engine::HttpRequest&, const std::string&) { answered += record; });
    EXPECT_TRUE(client.until([&] { return answered.size() == 3; }));
    EXPECT_EQ(answered, "123");
}

TEST_F(WebLoaderTest, AVerifiedReplyProvesWhereItComesFrom) {
    EXPECT_EQ(Crypto3DES::Encrypt3DES("1234567890"), "3TJkvnHcLMg6eyJoYH8IuA==");
    EXPECT_STREQ(Crypto3DES::Decrypt3DES("3TJkvnHcLMg6eyJoYH8IuA==").c_str(), "1234567890");
    static const sample::WebAnswer proving("proof/xq7/a.php", [](const sample::WebRequest& request) {
        return "word  " + Crypto3DES::Encrypt3DES(request["verification"]);
    });
    reply("a.php", "word " + Crypto3DES::Encrypt3DES("7"));
    EXPECT_EQ(ask("a.php", 1), "fail");
    reply("a.php", "word");
    EXPECT_EQ(ask("a.php", 1), "fail");
    buildSettings().platformWeb = buildSettings().boardWeb + "proof/";
    EXPECT_EQ(ask("a.php", 1), "=word");
}

// Passwords must not go out readable, but game servers have no certificates.
TEST_F(WebLoaderTest, SendsSecretsOnlyOverSafeConnections) {
    buildSettings().platformWeb = "http://192.0.2.1/";
    EXPECT_EQ(ask("a.php"), "fail");
    Session::saveIp = "http://192.0.2.1";
    WebLoader::Instance->DownLoad("xq7/b.php", 0, {}, {});
    client.frames(3);
    EXPECT_EQ(WebLoader::Instance->FindWebLoaderInfo("xq7/b.php")->tryCount, 1);
}

}  // namespace game
