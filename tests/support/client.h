// A client in a test: no screen, stand-in content, a folder of its own, and a clock that only the test moves.
//     struct MailTest : testing::Test { Client client; };
//     client.frames(3);                                             // of 33 ms each
//     client.server();                                              // starts the local server; the client knows it
//     ASSERT_TRUE(client.until([&] { return mails.loaded; }));      // for what has to come over the network
#pragma once
#include <unistd.h>

#include <chrono>
#include <filesystem>
#include <functional>
#include <memory>
#include <stdexcept>
#include <string>
#include <thread>
#include <vector>

#include "content/audio_source_manager.h"
#include "content/loader_manager.h"
#include "core/build_settings.h"
#include "core/event_bus.h"
#include "core/loading_process.h"
#include "core/session.h"
#include "core/timers.h"
#include "engine/assets/files.h"
#include "engine/assets/package.h"
#include "engine/assets/settings.h"
#include "engine/base/clock.h"
#include "engine/base/random.h"
#include "engine/device/device_info.h"
#include "engine/http/http.h"
#include "engine/scene/world.h"
#include "sample/content.h"
#include "sample/fresh_start.h"
#include "sample/server/local_server.h"
#include "sample/standins/standins.h"

class Client {
    sample::FreshStart device_;  // first and last: everything else may write files to the end
    std::unique_ptr<sample::LocalServer> server_;

public:
    Client() {
        world.onStep(engine::World::Step::Input, [this] {
            if (pumpsTimers) game::TimerManager::Tick();
        });
        engine::Object& services = engine::create("services");
        engine::surviveSceneChange(services);
        services.add<game::AudioSourceManager>();
        engine::openAddress = [this](const std::string& address) {
            opened.push_back(address);
            return true;
        };
    }
    Client(const Client&) = delete;

    engine::World world;
    bool pumpsTimers = true;          // until an application object does
    std::vector<std::string> opened;  // addresses outside the game that were opened

    void frames(int count = 1, int milliseconds = 33) {
        for (; count > 0; --count) {
            engine::clock().advance(milliseconds / 1000.0);
            world.frame();
        }
    }

    // All texts and design rows of the sample world.
    void loadContent() {
        game::LoaderManager::Instance->LoadLoaclLanguage();
        if (!game::LoaderManager::Instance->StartLoadLanguage() || !game::LoaderManager::Instance->StartLoadConfig())
            throw std::runtime_error("the sample world is missing");
    }

    sample::LocalServer& server() {
        if (!server_) {
            server_ = std::make_unique<sample::LocalServer>();
            server_->run([this] { server_->clock.standStill(); });
            sample::useServer(*server_);
        }
        return *server_;
    }

    void stopServer() { server_.reset(); }

    // Runs frames of 10 ms until the condition holds. Each takes a little real time, so that answers can come before
    // the client gives up on them. False after 10 real seconds.
    bool until(const std::function<bool()>& condition) {
        using Real = std::chrono::steady_clock;
        const auto end = Real::now() + std::chrono::seconds(10);
        while (!condition()) {
            const auto next = Real::now() + std::chrono::microseconds(300);
            if (next > end) return false;
            engine::pollHttp(1);
            frames(1, 10);
            while (Real::now() < next) std::this_thread::yield();
        }
        return true;
    }
};
