// A client with its web services, on the local server.
#pragma once
#include "account/account_manager.h"
#include "account/services.h"
#include "gmock/gmock.h"
#include "gtest/gtest.h"
#include "sample/server/web.h"
#include "support/client.h"

struct SignIn : testing::Test {
    Client client;
    game::AccountManager& accounts = game::AccountManager::GetInst();
    std::vector<game::AccountError> errors;
    int successes = 0;

    SignIn() {
        client.loadContent();
        client.server();
        game::StartServices(engine::create("application"));
    }
    std::function<void()> success() {
        return [this] { ++successes; };
    }
    std::function<void(game::AccountError)> failure() {
        return [this](game::AccountError error) { errors.push_back(error); };
    }
    bool answered(std::size_t count = 1) {
        return client.until([&] { return std::size_t(successes) + errors.size() >= count; });
    }
};
