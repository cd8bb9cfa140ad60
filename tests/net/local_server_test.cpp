/*
 * Starts the local server and asks it over real HTTP, with two answers registered before the tests
 * run: one for a fixed path, one for paths below a folder.
 */
#include "sample/server/local_server.h"

#include <gtest/gtest.h>

#include "engine/http/http.h"
#include "sample/server/web.h"

namespace {

const sample::WebAnswer echo("test/echo.php",
                             [](const sample::WebRequest& request) { return request["a"] + "|" + request["b"]; });
const sample::WebAnswer below("test/content/", [](const sample::WebRequest& request) { return request.path; });

TEST(LocalServer, AnswersFormsAndFilesByPath) {
    const sample::LocalServer server;
    const std::string root = "http://127.0.0.1:" + std::to_string(server.webPort()) + "/";
    const auto answer = [](std::unique_ptr<engine::HttpRequest> request) {
        while (!request->done()) engine::pollHttp(10);
        // A failed request yields its status as text, so a missing path is compared with "404"
        // just as a body would be.
        return request->failed() ? std::to_string(request->status()) : request->bytes();
    };
    const std::string long_(100'000, 'y');
    // %2B in the query must come back as a plus, and the & and = inside field b must not split it.
    EXPECT_EQ(answer(engine::httpPost(root + "test/echo.php?a=1%2B1", {{"b", "x&y=z \xc3\xa9"}})),
              "1+1|x&y=z \xc3\xa9");
    EXPECT_EQ(answer(engine::httpPost(root + "test/echo.php?", {{"a", long_}, {"b", ""}})), long_ + "|");
    EXPECT_EQ(answer(engine::httpGet(root + "test/content/one/two.png")), "test/content/one/two.png");
    EXPECT_EQ(answer(engine::httpGet(root + "test/other")), "404");
}

}  // namespace
