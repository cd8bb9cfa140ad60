// A client with its web services. They are those of the local server; a test that writes replies of its own gets these
// instead, and sees what was asked.
#pragma once
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "account/account_manager.h"
#include "account/services.h"
#include "engine/base/log.h"
#include "sample/server/web.h"
#include "tests/support/client.h"
#include "ui/notice/confirm_window.h"
#include "ui/ui_manager.h"

namespace game {

struct SignIn : testing::Test {
    Client client;
    std::vector<AccountError> errors;
    int successes = 0;

    SignIn() {
        client.loadContent();
        client.server();
        StartServices(engine::create("application"));
    }
    static AccountManager& accounts() { return AccountManager::GetInst(); }
    std::function<void()> success() {
        return [this] { ++successes; };
    }
    std::function<void(AccountError)> failure() {
        return [this](AccountError error) { errors.push_back(error); };
    }
    // How a call ended: NoError, or why it failed.
    AccountError outcome(const std::function<void(std::function<void()>, std::function<void(AccountError)>)>& call) {
        successes = 0;
        errors.clear();
        call(success(), failure());
        client.until([this] { return successes + errors.size() > 0; });
        return successes ? AccountError::NoError : errors.empty() ? AccountError(-100) : errors.front();
    }

    // ---- replies of the test's own, by path; written and read on the server's thread
    struct Asked {
        std::string path;
        std::map<std::string, std::string> form;
    };
    struct Script {
        std::map<std::string, std::string> replies;
        std::vector<Asked> asked;
    };
    void reply(const std::string& path, const std::string& text) {
        if (!buildSettings().platformWeb.ends_with("script/")) buildSettings().platformWeb += "script/";
        client.server().run([&] { client.server().common.of<Script>().replies["script/xq7/" + path] = text; });
    }
    std::vector<Asked> asked() {
        std::vector<Asked> all;
        client.server().run([&] { all = client.server().common.of<Script>().asked; });
        return all;
    }
    static inline const sample::WebAnswer page{
        "script/", [](const sample::WebRequest& request) -> std::optional<std::string> {
            Script& script = request.server.common.of<Script>();
            script.asked.push_back({request.path, request.form});
            const auto reply = script.replies.find(request.path);
            return reply == script.replies.end() ? std::nullopt : std::optional(reply->second);
        }};

    static bool asks() { return UIManager::Instance()->IsOpen<ConfirmWindow>(); }
};

}  // namespace game
